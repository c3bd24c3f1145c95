// Watches the player's fights in a race. Counts hits, knockouts and words about blows, and measures
// how long each falling rival is on the screen.
//
//   FightWatch fights(game);  // in a running race
//   fights.Look();            // once per frame
#pragma once
#include <map>

#include "../flow/whole_game.h"
#include "../support/crash_watch.h"
#include "bike/car_control.h"
#include "race/race.h"
#include "riders/fighting_hits_viewer.h"
#include "rivals/player_fighting_behaviour.h"

namespace game {

class FightWatch {
 public:
  std::map<AttackTypeId, int> landed;
  int skulls = 0;
  std::vector<float> seen;  // how long each fall of a rival could be seen, s
  float hidden = 0;         // longest time for which a rival hid the player, s
  // How often a word such as HIT appeared, and how many of these words the screen's edge has cut.
  int words = 0, cutWords = 0;

  explicit FightWatch(WholeGame& game) : _game(game) {
    _game.game.services.Get<engine::Graphics>().SetTarget({.width = 720, .height = 1280});
    game.race.player->Get<PlayerFightingBehaviour>()->Attacked.Add(
        &game, [this](AttackTypeId typeId) { ++landed[typeId]; });
    game.Get<Race>().KnockedOut.Add(&game, [this](engine::Ref<engine::SceneObject> rival) {
      ++skulls;
      _falls.push_back({rival});
    });
  }
  ~FightWatch() { _game.Get<Race>().KnockedOut.RemoveAll(&_game); }

  int Landed() const {
    int all = 0;
    for (const auto& [typeId, count] : landed) all += count;
    return all;
  }

  void Look() {
    const auto camera = _game.Get<engine::Graphics>().MainCamera();
    if (!camera || !_game.race.player) return;
    const engine::View view = camera->GetView();
    const bool isRiding = _game.levelMachine.IsIn<LevelStates::RaceLoop>();
    _hiddenNow = isRiding && IsHidden(view.eye.position) ? _hiddenNow + Frame : 0;
    hidden = std::max(hidden, _hiddenNow);
    std::erase_if(_falls, [&](Fall& fall) { return IsOver(fall, view); });
    for (const auto& viewer : _game.game.world.FindAll<FightingHitsViewer>())
      LookAtWord(*viewer, view);
  }

 private:
  static constexpr float Frame = engine::Time::FrameLength;
  struct Fall {
    engine::Ref<engine::SceneObject> rival;
    float waits = 0;  // time from the blow to the fall, s
    float since = 0;  // time since the fall, s
    float time = 0;   // time for which the player could see the fall, s
  };

  struct Word {
    bool isShown = false, isCut = false;
  };

  void LookAtWord(const FightingHitsViewer& viewer, const engine::View& view) {
    const auto text = viewer.Shown();
    Word& word = _words[&viewer];
    if (!std::exchange(word.isShown, bool(text)) && text) {
      ++words;
      word.isCut = false;
    }
    if (!text || word.isCut) return;
    const engine::Vector3 half = view.eye.rotation * engine::Right * (text->Width() / 2);
    for (const float side : {-1.f, 1.f}) {
      const auto end = Seen(view, text->transform.Position() + half * side);
      word.isCut |= end && (std::abs(end->x) > 1 || std::abs(end->y) > 1);
    }
    cutWords += word.isCut;
  }

  /// True if a rival is between the camera and the player.
  bool IsHidden(engine::Vector3 eye) const {
    constexpr float Rear = 1;          // m from the middle of a bike to its rear end
    constexpr float HalfWidth = 0.5f;  // half the width of a bike, m
    const engine::Vector3 player = _game.race.player->transform.Position();
    return std::ranges::any_of(_game.race.rivals, [&](const auto& rival) {
      if (!rival) return false;
      const engine::Vector3 place = rival->transform.Position();
      const float share = (place.z - eye.z) / (player.z - eye.z);
      return place.z > eye.z - Rear && place.z < player.z - Rear && share > 0 &&
             std::abs(place.x - engine::Lerp(eye.x, player.x, share)) < HalfWidth;
    });
  }

  /// Measures how long a rival who was knocked out is on the screen. Returns true when the
  /// measurement has ended.
  bool IsOver(Fall& fall, const engine::View& view) {
    // A rival who has not fallen after this time was not knocked out, s.
    constexpr float LatestFall = 4;
    constexpr float WatchedTime = 1.5f;  // how long the fall is watched, s
    if (!fall.rival) return true;
    if (!fall.rival->template Get<MotoDeath>()->IsDied()) return (fall.waits += Frame) > LatestFall;
    // Stops, because the player has crashed.
    if (_game.levelMachine.IsIn<LevelStates::Death>()) return true;
    const auto isIn = [&](engine::Vector3 place) {
      const auto at = Seen(view, place);
      return at && std::abs(at->x) < 1 && std::abs(at->y) < 1;
    };
    const auto rider = fall.rival->template Get<PersonageOnGameMotoSpawner>()->Personage();
    const bool isSeen = rider && rider->Root() && isIn(rider->Root()->transform.Position()) &&
                        isIn(fall.rival->transform.Position() + engine::Up * 0.5f);
    fall.time += isSeen ? Frame : 0;
    if ((fall.since += Frame) < WatchedTime) return false;
    seen.push_back(fall.time);
    return true;
  }

  WholeGame& _game;
  std::vector<Fall> _falls;
  std::map<const FightingHitsViewer*, Word> _words;
  float _hiddenNow = 0;
};

}  // namespace game
