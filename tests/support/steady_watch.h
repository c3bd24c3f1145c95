// Compares each picture with the one before. Between two cuts, neither the camera nor the sun may
// jerk, and the light may not jump.
#pragma once
#include <fmt/core.h>

#include "camera/camera_follower.h"
#include "engine/render/graphics.h"

namespace game {

class SteadyWatch {
 public:
  int cuts = 0;  // how often the camera has jumped to another view

  explicit SteadyWatch(engine::Graphics& graphics) : _graphics(graphics) {}

  /// Call this after each frame. Returns what is wrong with this picture, or an empty text.
  std::string Look() {
    using namespace engine;
    constexpr float MostTurn = 5, MostSunTurn = 2;  // degrees in one picture
    constexpr float MostMove = 1.3f;                // m in one picture; a car can throw the rider
    constexpr float MostZoom = 0.06f;               // as a share of the picture's height
    constexpr float MostDarker = 0.03f;             // see Vignette::intensity
    constexpr int ShortestShot = 6;                 // pictures
    const Ref<Camera> camera = _graphics.MainCamera();
    const auto follower = camera ? camera->object.Get<CameraFollower>() : nullptr;
    ++_sinceCut;
    if (!follower || !_graphics.hero) {
      _last.reset();
      return {};
    }
    const View view = camera->GetView();
    const auto heading = [](Vector3 way) { return std::atan2(way.x, way.z) * RadiansToDegrees; };
    const Atmosphere& sky = camera->air ? *camera->air : _graphics.air;
    const Picture now{view.eye.rotation,
                      _graphics.hero->transform.Position() - view.eye.position,
                      heading(sky.SunDirection()) - heading(view.eye.rotation * Forward),
                      std::log(std::tan(view.fieldOfView / 2 * DegreesToRadians)),
                      view.vignette.intensity,
                      bool(_graphics.sparks),
                      follower->Cuts()};
    const auto last = std::exchange(_last, now);
    constexpr float TopSpeed = 170;  // m/s, also for a camera that hurries after a crash
    if (const float speed = Length(camera->Velocity()); speed > TopSpeed)
      return fmt::format("the speed blur of {:.0f} m/s smears the picture: ", speed);
    if (!last) return {};
    if (now.cuts != last->cuts) {
      ++cuts;
      const int shot = std::exchange(_sinceCut, 0);
      return shot < ShortestShot ? fmt::format("two cuts within {} pictures: ", shot) : "";
    }
    if (std::abs(last->edges - now.edges) > MostDarker || last->hasSparks != now.hasSparks)
      return "without a cut, the light jumps: ";
    const float turn = Angle(last->rotation, now.rotation);
    const float sunTurn = std::abs(DeltaAngle(last->sun, now.sun));
    const float move = Distance(last->player, now.player);
    const float zoom = std::abs(last->zoom - now.zoom);
    if (turn < MostTurn && sunTurn < MostSunTurn && move < MostMove && zoom < MostZoom) return {};
    return fmt::format(
        "without a cut, the camera turns by {:.1f} degrees and moves by {:.1f} m, the sun moves by "
        "{:.1f} degrees, the zoom changes by {:.2f}: ",
        turn, move, sunTurn, zoom);
  }

 private:
  /// What the camera shows. Angles are in degrees.
  struct Picture {
    engine::Quaternion rotation;
    engine::Vector3 player;  // position of the player, m from the camera
    float sun;               // how far the sun is to the right of the middle of the screen
    float zoom;              // logarithm of the height that the picture shows
    float edges;             // how dark the edges of the picture are
    bool hasSparks;          // true while the sparks of a crash light the bike
    int cuts;                // see CameraFollower::Cuts
  };

  engine::Graphics& _graphics;
  std::optional<Picture> _last;
  int _sinceCut = 100;  // number of pictures
};

}  // namespace game
