// The two shots that show a crash. The first shows bike and rider, low from behind. The second
// shows the rider alone, until the fall is over. CameraDirector cuts from one to the other.
//
// Both have one best place. If it isn't free, the camera glides to the nearest free place: first
// beside the best one, then higher.
#pragma once
#include "camera/camera_view.h"
#include "engine/physics/collider.h"

namespace engine {
class Physics;
}

namespace game {

class Race;

/// What both shots have in common.
class CrashCamera : public engine::Component,
                    public ICameraViewCalculator,
                    public ILateUpdateCalculator {
 public:
  // --- set by the template
  // Nothing may come closer to the camera than `keepsAway` metres in the next `foresees` seconds.
  float keepsAway = 0.7f, foresees = 0.4f;
  float glideSpeed = 9;  // how fast the camera moves to another place, m/s in real time
  float tilt = 5;        // degrees
  // Least and greatest x of the camera, m. Lamps and walls are farther out.
  float farthestLeft = -11.5f, farthestRight = 3.4f;
  float highest = 5.8f;  // m above the road. Trucks are lower, signs and bridges are higher
  // How dark the edges of the picture are. They deepen the sky and lead the eye to the rider.
  float darkEdges = 0.18f;

  void Constructor(engine::Physics& physics, const Race& race);
  /// Sets whom to show: the hip of the thrown rider.
  void Follow(engine::Ref<engine::SceneObject> hip) override;
  void LateCalculate() override;
  void OnExit() override;

 protected:
  /// Returns where the camera should be, if nothing is in its way.
  virtual engine::Vector3 BestPlace(engine::Vector3 hip) = 0;
  /// Turns the camera and sets its field of view. `isCut` is true in the first picture.
  virtual void Aim(engine::Vector3 hip, bool isCut) = 0;
  /// True for things that may come close, because the camera moves along with them.
  virtual bool MovesAlong(const engine::Collider& thing) const { return false; }
  engine::Quaternion Toward(engine::Vector3 place) const;
  float Road(engine::Vector3 place) const;

  const Race* _race = nullptr;
  engine::Ref<engine::SceneObject> _hip;

 private:
  struct Thing {
    engine::Bounds bounds;
    engine::Vector3 way;  // how it moves past the camera in the next seconds, m
  };
  engine::Vector3 FreePlace(engine::Vector3 best, engine::Vector3 hip) const;
  std::vector<Thing> ThingsNear(engine::Vector3 place) const;
  bool IsFree(engine::Vector3 place, engine::Vector3 hip, const std::vector<Thing>& things) const;

  engine::Physics* _physics = nullptr;
  engine::Vector3 _detour{0, 0, 0};  // from the best place to the camera, m
  bool _isNew = false;
};

/// Shows bike and rider together, with the car that was hit and the sun between them.
class MotoDeathCamera : public CrashCamera {
 public:
  // --- set by the template; in metres and degrees
  float behind = 4.6f, beside = 1.6f, aboveRoad = 0.8f;
  // Scenery is at most this many degrees above the horizon: lower than the sun.
  float highestScenery = 5;
  // Largest and smallest height of the rider, as a share of the screen's height.
  float mostShare = 0.33f, leastShare = 0.25f;

  void Follow(engine::Ref<engine::SceneObject> hip) override;
  void OnExit() override;

 protected:
  engine::Vector3 BestPlace(engine::Vector3 hip) override;
  void Aim(engine::Vector3 hip, bool isCut) override;
  bool MovesAlong(const engine::Collider& thing) const override;

 private:
  static constexpr float WidthToHeight = 9 / 16.f;  // of the picture
  /// A part of the picture, as seen from the camera. Sizes are metres for each metre ahead.
  struct Area {
    engine::Vector2 low{INFINITY, INFINITY}, high{-INFINITY, -INFINITY};

    void Add(engine::Vector3 inView, float room) {
      const float distance = std::max(inView.z, 0.5f);
      low = glm::min(low, (engine::Vector2(inView) - room) / distance);
      high = glm::max(high, (engine::Vector2(inView) + room) / distance);
    }
    void Add(const Area& other) {
      low = glm::min(low, other.low);
      high = glm::max(high, other.high);
    }
    engine::Vector2 Middle() const { return (low + high) / 2.f; }
    engine::Vector2 Size() const { return high - low; }
    /// Returns the height of the smallest picture that shows this whole area.
    float Height() const { return std::max(Size().x / WidthToHeight, Size().y); }
  };
  struct Frame {
    Area rider, bike;
    // Also has the near side of the car that was hit, and the place to which the rider flies up.
    Area all;
  };
  /// Returns the car that was hit, if there is one.
  engine::Ref<engine::Collider> Companion() const;
  Frame Seen(engine::Quaternion rotation, engine::Vector3 hip) const;
  engine::Vector3 NearSide(const engine::Collider& car) const;
  void PlaceSun(bool isCut);

  engine::Ref<engine::SceneObject> _bike;
  float _side = 1;    // 1 if the car that was hit is on the right of the bike, -1 if on the left
  float _height = 1;  // of the picture on a screen of 9:16, m for each metre ahead
};

/// Shows the rider alone, from a little above, so that players see the road.
class ThrownRiderCamera : public CrashCamera {
 public:
  ThrownRiderCamera() {
    // This camera flies as high as street lamps, whose arms reach over the outer lanes.
    farthestLeft = -9.9f;
    farthestRight = 1.9f;
  }

  // --- set by the template; in metres and degrees
  float behind = 3.3f, beside = 0.8f, aboveRider = 0.75f;
  float leastAboveRider = 0.3f;  // even if a car lifts the rider; lower, players would only see sky
  float fieldOfView = 50;
  float raised = 8;              // the camera looks this far above the rider, to show some sky
  float sunBeside = 5;           // from the middle of the picture to the sun
  float farthestFromHip = 0.6f;  // the camera looks at most this far past the rider's hip

  void Follow(engine::Ref<engine::SceneObject> hip) override;

 protected:
  engine::Vector3 BestPlace(engine::Vector3 hip) override;
  void Aim(engine::Vector3 hip, bool isCut) override;

 private:
  float _side = 1;  // 1 if the camera is on the right of the rider, -1 if on the left
  // The place that the camera follows. It is close to the rider's hip, but never jerks.
  engine::Vector3 _followed{0, 0, 0};
};

}  // namespace game
