// Tests the game for players who drive on the left. The game then mirrors the whole view, and
// touches must still hit what the player sees. Each test runs once normally and once mirrored.
#include "bike/car_control.h"
#include "classic/hud/game_play_radar.h"
#include "engine/physics/physics.h"
#include "engine/render/graphics.h"
#include "flow/whole_game.h"
#include "garage/moto_preview_service.h"
#include "hud/game_hud.h"
#include "race/race.h"
#include "road/rhd_flipper.h"
#include "shop/personage_view_rotator.h"
#include "shop/shop_view.h"
#include "support/own_level.h"

namespace {

using engine::Ref, engine::SceneObject, engine::Vector2, engine::Vector3;

// Starts in the lobby with the chosen side of the road. The helpers measure where things appear on
// the screen, so a test can expect the same result for both sides.
struct Ride : game::WholeGame {
  explicit Ride(bool isMirrored)
      : game::WholeGame({.level = 9,
                         .hasLobby = true,
                         .settings = [=](auto& kept) { kept.SetInt("DrivesOnLeft", isMirrored); },
                         .change = test::BecomesOwn("city_night_with_airship"),
                         .player = MarkAllSeen}) {
    // A constructor cannot use ASSERT, which returns a value-less result from the function, so a
    // failure here is recorded and the test goes on.
    EXPECT_TRUE(RunUntil([this] { return Find("START").has_value(); })) << Buttons();
    EXPECT_EQ(Get<game::RHDFlipper>().IsFlipped(), isMirrored);
  }

  /// Marks all lessons and introductions as seen.
  static void MarkAllSeen(game::PlayerData& player) {
    player.Progress.ClubPoints = 30;  // enough club points to open the garage
    player.OnceShowedWindowsData = {game::OnceShowedWindowTypeId::FirstBikeWindow,
                                    game::OnceShowedWindowTypeId::GarageTutorial};
    // Walks the table of the enum instead of a written list, so a tutorial added to that table is
    // marked as well.
    for (const auto& [value, name] : engine::TableOf<game::TutorialTypeId>().Entries())
      player.TutorialsProgress.ShowedTutorials.push_back(static_cast<game::TutorialTypeId>(value));
  }

  /// Returns how far left or right a place is on the screen. The left edge is at -1, the right edge
  /// at 1.
  float ShownAside(const engine::Camera& camera, Vector3 place) {
    // Works on a copy of the view, which takes over the mirroring from Graphics so that the
    // projection matches the picture on the screen.
    engine::View view = camera.GetView();
    view.isMirrored = Get<engine::Graphics>().isMirrored;
    // The rotation has unit length, so its conjugate is its inverse and turns the way from the
    // world into the camera's own axes.
    const Vector3 way = glm::conjugate(view.eye.rotation) * (place - view.eye.position);
    const engine::Vector4 seen = view.Projection(9 / 16.f) * engine::Vector4(way, 1);
    // Holds only for places in front of the camera. Behind it `w` changes its sign, and left and
    // right would swap.
    return seen.x / seen.w;
  }
  float ShownAside(Vector3 place) {
    return ShownAside(*Get<engine::Graphics>().MainCamera(), place);
  }

  /// Drags a finger to the right over the object. The side of the object that faces the player must
  /// follow the finger.
  void ExpectToFollowTheFinger(const SceneObject& thing, const engine::Camera& camera,
                               Vector2 finger) {
    // Leaves out the height, so that the chosen point lies level with the object's origin. The
    // camera must not be straight above the object, or no direction would be left to normalize.
    Vector3 toEye = camera.GetView().eye.position - thing.transform.Position();
    toEye.y = 0;
    // Kept in the object's own coordinates, so the point travels with the object as it turns.
    // `aside` converts it back to the world at each call.
    const Vector3 touched =
        thing.transform.PointToLocal(thing.transform.Position() + engine::Normalized(toEye) * 0.4f);
    const auto aside = [&] { return ShownAside(camera, thing.transform.PointToWorld(touched)); };
    const float before = aside();
    input.Press(finger);
    // The first frame runs before the finger moves, so the game sees the press at its starting
    // place. After that the finger goes 12 further per frame, 480 in all.
    for (int frame = 0; frame < 40; ++frame) {
      Frame();
      finger.x += 12;
      input.Drag(finger);
    }
    // The limit of 0.005 is 3.6 on a screen 1440 wide. The same sign is right for both hands,
    // because ShownAside already includes the mirroring.
    EXPECT_GT(aside(), before + 0.005f) << thing.Path();
    // Lets a frame pass after the release, so that the drag is over before the test presses the
    // next button.
    input.Release();
    Frame();
  }
};

TEST(BothHands, signs_skulls_and_drags_are_on_the_side_that_the_player_sees) {
  for (const bool isMirrored : {false, true}) {
    SCOPED_TRACE(isMirrored ? "mirrored" : "as it is");
    Ride ride(isMirrored);
    constexpr Vector2 PicturePlace{600, 1400};
    ride.Run(2);
    const auto stand = ride.factory.ShopView->Get<game::ShopView>();
    ride.ExpectToFollowTheFinger(*stand->motoPosition, *ride.Get<engine::Graphics>().MainCamera(),
                                 PicturePlace);

    ASSERT_TRUE(ride.Press("GARAGE")) << ride.Buttons();
    ride.Run(2);
    const auto turntable = ride.game.world.Find<game::MotoPreviewService>();
    ASSERT_TRUE(turntable);
    ride.ExpectToFollowTheFinger(*turntable->motoPosition, *turntable->camera, {600, 1700});
    ASSERT_TRUE(ride.Press("LOBBY")) << ride.Buttons();

    ASSERT_TRUE(ride.Press("OUTFIT")) << ride.Buttons();
    ride.Run(2);
    const auto figure = ride.game.world.Find<game::PersonageViewRotator>();
    ASSERT_TRUE(figure);
    Ref<engine::Camera> eye;
    // The figure is checked through a camera that draws into an image, not through the main
    // camera.
    for (const auto& camera : ride.game.world.FindAll<engine::Camera>())
      if (camera->image) eye = camera;
    ASSERT_TRUE(eye);
    ride.ExpectToFollowTheFinger(*figure->personage, *eye, PicturePlace);
    ASSERT_TRUE(ride.Press("LowerMenu/house")) << ride.Buttons();

    // Checks that two marks of the HUD are on the correct side: the mark of a rival behind the
    // player, and the skull of a rival who was knocked out.
    ride.pilot.emplace(ride.game.services);
    ASSERT_TRUE(ride.RunUntilIn<game::LevelStates::RaceLoop>(60)) << ride.Buttons();
    ride.Run(5);
    const auto& race = ride.Get<game::Race>();
    ASSERT_FALSE(race.rivals.empty());
    const auto rival = race.rivals[0];
    // Puts the chosen rival at an offset from the player and the others 200 ahead, out of the way.
    // The bikes keep moving, so the loops below call it before every frame.
    const auto put = [&](Vector3 fromPlayer) {
      for (const auto& other : race.rivals)
        other->Get<engine::RigidBody>()->SetPosition(
            race.player->transform.Position() + (other == rival ? fromPlayer : Vector3{0, 0, 200}));
    };
    const auto hud = ride.race.hud->Get<game::GameHUD>();
    const auto& sign = *hud->Get<game::RivalDistancePresentor>()->sign;
    for (const float aside : {2.5f, -2.5f}) {
      for (int frame = 0; frame < 60; ++frame) {
        put({aside, 0, -8});
        ride.Frame();
      }
      // Measures which way `aside` points on the screen, from a place level with the player. The
      // rival's own place, 8 further back, could lie behind the camera, where ShownAside does not
      // hold.
      const float right =
          ride.ShownAside(race.player->transform.Position() + Vector3{aside, 0, 0}) -
          ride.ShownAside(race.player->transform.Position());
      // The product is positive only if the sign is on the same side of the middle, 720, as the
      // rival. If `right` is negative in the mirrored view, the sign must be left of 720.
      EXPECT_GT((sign.ScreenPosition().x - 720) * right, 0) << "a rider behind, at " << aside;
    }

    // Now the rival is ahead, where the camera sees him and ShownAside can tell where his skull
    // belongs.
    put({3, 0, 25});
    ride.Frame();
    ride.Get<game::Race>().KnockedOut(rival);
    for (int frame = 0; frame < 10; ++frame) {
      put({3, 0, 25});
      ride.Frame();
    }
    const auto skulls = hud->object.GetAllInChildren<engine::Image>();
    const auto flying = std::ranges::find_if(skulls, [&](const auto& image) {
      // The check of the parent leaves out skulls that sit deeper in the HUD.
      return image->sprite == game::Icon::Skull && image->object.Parent() == &hud->object;
    });
    ASSERT_NE(flying, skulls.end());
    // Turns the range from -1 to 1 into 0 to 1440: a value of 0.25 gives 720 * 1.25 = 900. The
    // skull may be off by 60.
    EXPECT_NEAR((*flying)->ScreenPosition().x,
                720 * (1 + ride.ShownAside(rival->transform.Position())), 60);
  }
}

TEST(BothHands, the_classic_radar_shows_the_player_on_the_right_side_of_the_road) {
  for (const bool isLeft : {false, true}) {
    game::WholeGame game(
        {.level = {},
         .hasPilot = true,
         .scene = "ClassicSplash/Race",
         .settings = [=](auto& settings) { settings.SetInt("DrivesOnLeft", isLeft); }});
    ASSERT_TRUE(game.RunUntilIn<game::LevelStates::RaceLoop>(60)) << game.Buttons();
    game.Run(3);
    const auto radar = game.game.world.Find<classic::GamePlayRadar>();
    ASSERT_TRUE(radar);
    const float middle = radar->Get<engine::Rectangle>()->Width() / 2;
    // Normally the player's mark must be right of the middle; for those who drive on the left it
    // must not be.
    EXPECT_EQ(radar->player->place.position.x > middle, !isLeft);
  }
}

}  // namespace
