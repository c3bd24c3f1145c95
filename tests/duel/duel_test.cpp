// Tests the start duel with real bikes. The needle of the tachometer follows the finger. Its
// position at GO decides how good the start is.
#include "../ride/race_fixture.h"
#include "bike/moto_wheelie.h"
#include "duel/drag_race_hint.h"
#include "duel/tachometer_view.h"
#include "engine/audio/engine_sound.h"
#include "race/game_service.h"
#include "riders/personage_control.h"
#include "riders/personage_ik_visualizer.h"
#include "riders/personage_on_game_moto_spawner.h"

namespace {

using namespace engine;
using game::ZoneType;

// A duel with the events of its HUD recorded. The constructor only builds it: a test starts it
// with Initialize or InitializeTutor. The times in `told` count from the end of the constructor.
class Duel : public ride::Race {
 protected:
  Duel() {
    Put();
    Seat();
    auto& factory = game.services.Get<game::GameFactory>();
    factory.WarmUp().Result();
    duel = factory.CreateDragRaceHud()->Get<game::DragRace>();
    duel->TimeToStartChanged.Add(&*duel, [this](int left) {
      told += fmt::format("{}@{:.1f} ", left, Time::RealNow() - begin);
    });
    duel->DragRaceStopped.Add(&*duel, [this](ZoneType zone) { result = zone; });
    begin = Time::RealNow();
  }
  /// Holds the throttle until GO. Returns the zone in which the needle then is. The parameters set
  /// where the excellent and the good zone begin.
  ZoneType StopAt(float excellentFrom, float goodFrom) {
    // The zones are replaced after Initialize, so that these values count at GO. An edge of 2 lies
    // beyond the end at 1, and such a zone is never hit: StopAt(2, 0) leaves only the good zone.
    duel->Initialize();
    duel->Zones.ExcellentZone = {excellentFrom, 1};
    duel->Zones.GoodZone = {goodFrom, 1};
    input.Press(Vector2{720, 600});
    // GO comes 3.5 s after the start of the countdown. The 4 s must reach past it, because
    // `result` is empty before and must not be dereferenced.
    Pass(4);
    return *result;
  }

  Ref<game::DragRace> duel;
  std::string told;
  double begin = 0;
  // Empty until the duel reports GO, so tests can also check that GO has not come yet.
  std::optional<ZoneType> result;
};

TEST_F(Duel, the_needle_answers_a_touch_in_the_same_frame) {
  duel->Initialize();
  Pass(0.2);
  const auto needle = duel->Get<game::TachometerView>()->needle;
  const float idle = needle->turn;
  input.Press(Vector2{720, 600});
  Pass(1 / 60.);
  // The needle turns to smaller values as the revs rise, so the press must lower `turn` and the
  // release must raise it.
  EXPECT_LT(needle->turn, idle - 1);
  Pass(0.3);
  const float revved = needle->turn;
  input.Release();
  Pass(1 / 60.);
  EXPECT_GT(needle->turn, revved + 1);
}

TEST_F(Duel, the_rider_leans_forward_with_the_throttle) {
  const auto rider = bike->Get<game::PersonageOnGameMotoSpawner>()->Personage();
  const auto height = [&] { return rider->PersonageIK->bones[game::Head]->transform.Position().y; };
  // The whole test takes 2.1 s, so it ends before GO, while the bike still stands in its place.
  duel->Initialize();
  Pass(0.5);
  const float upright = height();
  input.Press(Vector2{720, 600});
  Pass(0.6);
  EXPECT_LT(height(), upright - 0.04f);
  input.Release();
  Pass(1);
  EXPECT_NEAR(height(), upright, 0.01f);
}

TEST_F(Duel, the_countdown_runs_while_the_bike_stands_still) {
  duel->Initialize();
  duel->Initialize();  // a second call must change nothing
  input.Press(Vector2{720, 600});
  Pass(0.1);
  const Vector3 place = bike->body->Position();
  // Together with the 0.1 s above, 170 frames end at about 2.9 s, still before GO at 3.5 s. The
  // next 2 s then take in both GO and the last call, -1 at 4.5 s.
  for (int i = 0; i < 170; ++i) {
    Pass(1 / 60.);
    ASSERT_LT(Length(bike->body->Position() - place), 0.01f) << i;
  }
  Pass(2);
  EXPECT_EQ(told, "3@0.5 2@1.5 1@2.5 0@3.5 -1@4.5 ");
  EXPECT_GT(Speed(), 15);
  Pass(2);
  EXPECT_FALSE(duel);
}

TEST_F(Duel, an_excellent_start_pushes_and_is_reported) {
  EXPECT_EQ(StopAt(0, 0), ZoneType::ExcellentZone);
  EXPECT_FLOAT_EQ(bike->nitro_boost, duel->excellentNitroBoost);
  // No frame passes between this line and the check, so the wheelie must count as raised at once
  // with IsKeepLine set.
  game.services.Get<game::GameService>().IsKeepLine = true;
  EXPECT_TRUE(bike->Get<game::MotoWheelie>()->IsRaised());
  EXPECT_EQ(game.services.Get<game::Race>().start, ZoneType::ExcellentZone);
}
TEST_F(Duel, a_good_start_changes_nothing) {
  EXPECT_EQ(StopAt(2, 0), ZoneType::GoodZone);
  EXPECT_FLOAT_EQ(bike->nitro_boost, 1);
}
TEST_F(Duel, a_bad_start_costs_speed_and_pushes_several_rivals) {
  const std::array rivals{PutRival(), PutRival()};
  EXPECT_EQ(StopAt(2, 2), ZoneType::Empty);
  EXPECT_FLOAT_EQ(bike->nitro_boost, duel->badNitroBoost);
  for (const auto& rival : rivals)
    EXPECT_FLOAT_EQ(rival->Get<game::CarControl>()->nitro_boost, duel->excellentNitroBoost);
}

TEST_F(Duel, the_first_countdown_starts_when_the_player_has_found_the_green_zone) {
  const Ref<game::DragRaceHint> hint = duel->GetInChildren<game::DragRaceHint>();
  duel->InitializeTutor();
  duel->Zones.ExcellentZone = {0.5f, 0.8f};
  hint->Show();
  // With InitializeTutor, the countdown waits. An ordinary one would have reached GO long before
  // these 10 s are over.
  Pass(10);
  EXPECT_FALSE(result);
  EXPECT_EQ(hint->text->text, "TAP & HOLD TO ACCELERATE");
  // Presses below `rpm` and releases otherwise, decided anew in each frame, so the needle hovers
  // around the target. The targets 0.65 and 0.95 lie inside and above the green zone of 0.5 to
  // 0.8.
  const auto keepAt = [&](float rpm, double seconds) {
    for (int i = 0; i < 60 * seconds; ++i) {
      if (duel->playerEngine->Rpm() < rpm)
        input.Press(Vector2{720, 600});
      else
        input.Release();
      Pass(1 / 60.);
    }
  };
  keepAt(0.65f, 1.5);
  EXPECT_EQ(hint->text->text, "KEEP IT GREEN UNTIL GO");
  keepAt(0.95f, 0.7);
  EXPECT_EQ(hint->text->text, "LET GO TO REV DOWN");
  EXPECT_FALSE(result);
  keepAt(0.65f, 2.5);
  EXPECT_EQ(result, ZoneType::ExcellentZone);
  Pass(1.5);
  EXPECT_FALSE(hint);
}

TEST_F(Duel, a_player_who_holds_too_early_in_the_first_duel_is_told_to_let_go) {
  const Ref<game::DragRaceHint> hint = duel->GetInChildren<game::DragRaceHint>();
  duel->InitializeTutor();
  duel->Zones.ExcellentZone = {0.3f, 0.5f};
  input.Press(Vector2{720, 600});
  Pass(0.9);
  hint->Show();
  Pass(3);
  EXPECT_EQ(hint->text->text, "LET GO TO REV DOWN");
  input.Release();
  Pass(1);
  // In the last second, the needle has fallen below the green zone.
  EXPECT_EQ(hint->text->text, "HOLD TO REV UP");
}

TEST_F(Duel, a_slow_start_shows_its_reason_and_the_engine_stutters) {
  bike->upgrades->start_push = 0.3f;
  bool& areLetGo = game.services.Get<game::GameService>().StabilizationAllowed;
  areLetGo = false;
  duel->Initialize();
  // Both zones end at 0.6. The held throttle carries the needle past that by GO, so neither zone
  // matches, and the reason names too many revs.
  duel->Zones.ExcellentZone = duel->Zones.GoodZone = {0.3f, 0.6f};
  input.Press(Vector2{720, 600});
  Pass(3.6);
  ASSERT_EQ(result, ZoneType::Empty);
  EXPECT_EQ(duel->Get<game::TachometerView>()->reason->text, "Too many revs at GO");
  areLetGo = true;
  Pass(1.2);
  const auto engine = bike->GetInChildren<EngineSound>();
  EXPECT_LT(engine->currentRpm, 0.6f * engine->maxRpm);
}

}  // namespace
