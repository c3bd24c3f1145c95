#include <gtest/gtest.h>

#include "bike/car_control.h"
#include "bike/moto_death.h"
#include "camera/camera_follower.h"
#include "engine/render/graphics.h"
#include "flow/whole_game.h"

namespace game {
namespace {

using namespace engine;

/// Plays the game and compares each picture with the one before. The camera may jump to a new view.
/// Between two such cuts, neither the camera nor the sun may jerk.
class SteadyPicture : public testing::Test {
 protected:
  /// What the camera shows. Angles are in degrees.
  struct Picture {
    Quaternion rotation;
    Vector3 player;  // position of the player, m from the camera
    float sun;       // how far the sun is to the right of the middle of the screen
    float zoom;      // logarithm of the height that the picture shows
    StateType view;
  };

  /// Plays until `isOver` returns true. Returns the number of cuts.
  template <class Condition>
  int CutsUntil(WholeGame& game, Condition isOver) {
    constexpr float Longest = 90;  // s
    int cuts = 0;
    for (float left = Longest; !isOver(); left -= Time::FrameLength) {
      if (left < 0) {
        ADD_FAILURE() << "still in " << game.levelMachine.ActiveStateName();
        break;
      }
      game.Frame();
      cuts += Look(game);
    }
    return cuts;
  }

  /// Compares this picture with the last one. Returns true if there is a cut between them.
  bool Look(WholeGame& game) {
    constexpr float MostTurn = 5, MostSunTurn = 2;  // degrees in one picture
    constexpr float MostMove = 2;                   // m in one picture
    constexpr float MostZoom = 0.12f;               // as a share of the picture's height
    constexpr int ShortestShot = 6;                 // pictures
    const auto& graphics = game.Get<Graphics>();
    const Ref<Camera> camera = graphics.MainCamera();
    const auto follower = camera ? camera->object.Get<CameraFollower>() : nullptr;
    ++_sinceCut;
    if (!follower || !graphics.hero) {
      _last.reset();
      return false;
    }
    const View view = camera->GetView();
    constexpr float TopSpeed = 170;  // m/s, also for a camera that hurries after a crash
    EXPECT_LT(Length(camera->Velocity()), TopSpeed) << "the speed blur smears the picture";
    const auto heading = [](Vector3 way) { return std::atan2(way.x, way.z) * RadiansToDegrees; };
    const Picture now{view.eye.rotation, graphics.hero->transform.Position() - view.eye.position,
                      heading(graphics.air.SunDirection()) - heading(view.eye.rotation * Forward),
                      std::log(std::tan(view.fieldOfView / 2 * DegreesToRadians)),
                      follower->State()};
    const auto last = std::exchange(_last, now);
    if (!last) return false;
    const float turn = Angle(last->rotation, now.rotation);
    const float sunTurn = std::abs(DeltaAngle(last->sun, now.sun));
    const float move = Distance(last->player, now.player);
    const float zoom = std::abs(last->zoom - now.zoom);
    if (turn < MostTurn && sunTurn < MostSunTurn && move < MostMove && zoom < MostZoom)
      return false;
    const auto text = fmt::format(
        "{} at {:.2f} s: the camera turns by {:.1f} degrees and moves by {:.1f} m, the sun moves "
        "by {:.1f} degrees, the zoom changes by {:.2f}",
        game.levelMachine.ActiveStateName(), Time::Now(), turn, move, sunTurn, zoom);
    EXPECT_FALSE(follower->IsTransition()) << text;
    EXPECT_GE(std::exchange(_sinceCut, 0), ShortestShot) << "two cuts in a row: " << text;
    return true;
  }

 private:
  std::optional<Picture> _last;
  int _sinceCut = 100;  // number of pictures
};

TEST_F(SteadyPicture, jumps_only_at_cuts_from_the_lobby_to_the_finish) {
  constexpr int Level = 21;  // here the sun is far beside the road
  WholeGame game({.level = Level, .hasPilot = true, .hasLobby = true});
  EXPECT_EQ(CutsUntil(game, [&] { return game.levelMachine.IsIn<LevelStates::RaceLoop>(); }), 1)
      << "the start line";
  EXPECT_EQ(CutsUntil(game, [&] { return game.levelMachine.IsIn<LevelStates::End>(); }), 1)
      << "the winner";
  float left = 3;  // s
  EXPECT_EQ(CutsUntil(game, [&] { return (left -= Time::FrameLength) < 0; }), 0);
}

TEST_F(SteadyPicture, jumps_only_at_cuts_during_a_crash) {
  WholeGame game({.level = 6, .hasPilot = true});
  constexpr float Fast = 70;  // m/s
  const auto player = [&] { return game.race.player; };
  CutsUntil(game, [&] { return player() && player()->Get<CarControl>()->speed > Fast; });
  player()->Get<MotoDeath>()->Die();
  EXPECT_EQ(CutsUntil(game, [&] { return !player()->Get<MotoDeath>()->IsDied(); }), 3)
      << "to bike and rider, to the rider alone, and back to the race";
}

TEST_F(SteadyPicture, jumps_only_at_cuts_in_the_classic_game) {
  WholeGame game({.hasPilot = true, .scene = "ClassicSplash/Normal"});
  ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
  float left = 10;  // s
  EXPECT_EQ(CutsUntil(game, [&] { return (left -= Time::FrameLength) < 0; }), 0);
  const auto death = game.race.player->Get<MotoDeath>();
  death->Die();
  EXPECT_EQ(CutsUntil(game, [&] { return !death->IsDied(); }), 3) << "a fall";
  EXPECT_EQ(CutsUntil(game, [&] { return game.levelMachine.IsIn<LevelStates::End>(); }), 1)
      << "the winner";
}

}  // namespace
}  // namespace game
