// Measures how exciting and how fair a race is.
//
//   Rivalry rivalry(game);
//   rivalry.Ride();  // to the end of the race
//   EXPECT_LT(rivalry.leap, 25);
#pragma once
#include <deque>
#include <numeric>

#include "../flow/whole_game.h"
#include "bike/car_control.h"
#include "duel/drag_race.h"
#include "finish/finish.h"
#include "riders/fight_animation.h"
#include "rivals/player_fighting_behaviour.h"

namespace game {

/// Ends the duel in `zone`, wherever the needle is. Returns false if no race begins.
inline bool BeginRace(WholeGame& game, ZoneType zone) {
  const TachometerZone everywhere{0, 2}, nowhere{2, 2};
  return game.RunUntil([&] {
    if (const auto duel = game.race.duelHud) {
      auto& zones = duel->Get<DragRace>()->Zones;
      zones.ExcellentZone = zone == ZoneType::ExcellentZone ? everywhere : nowhere;
      zones.GoodZone = zone == ZoneType::GoodZone ? everywhere : nowhere;
    }
    return game.levelMachine.IsIn<LevelStates::RaceLoop>();
  });
}

class Rivalry {
 public:
  int changes = 0;  // how often the lead changed; riders must be at least 2 m ahead
  int sprint = 0;   // how often the lead changed in the last 500 m
  int places = 0;   // how often one of the first three was overtaken
  int blows = 0;    // blows by rivals
  int hits = 0;     // blows by rivals that have hit the player
  int crashes = 0;  // how often the player crashed
  float lead = 0;   // the player's lead over the best rival at the end, m
  // How much a rival far behind the player has caught up within 2 s at most, m. Only measured in
  // the last third of the race.
  float leap = 0;
  // Numbers of frames in which the player led, a rival was near, or a rival was on the screen.
  // `time` is the number of all frames.
  double led = 0, near = 0, seen = 0, time = 0;
  bool hasWon = false;

  /// Begins to measure. The race must be running.
  explicit Rivalry(WholeGame& game) : _game(game) {
    _start = game.race.player->transform.Position().z;
    const auto& rivals = game.race.rivals;
    _order.resize(rivals.size() + 1);
    std::iota(_order.begin(), _order.end(), size_t{0});
    for (const auto& rival : rivals) {
      const auto animation = rival->GetInChildren<FightAnimation>();
      const auto strike = [this](AttackTypeId) { ++blows; };
      animation->LeftKicked.Add(&game, strike);
      animation->RightKicked.Add(&game, strike);
    }
    if (const auto fighting = game.race.player->Get<PlayerFightingBehaviour>())
      fighting->Defended.Add(&game, [this](bool hasHit) { hits += hasHit; });
  }

  /// Returns how far the player is ahead of the best rival now, m.
  float Lead() const {
    float best = -1e9f;
    for (const auto& rival : _game.race.rivals)
      if (rival) best = std::max(best, rival->transform.Position().z);
    return _game.race.player->transform.Position().z - best;
  }

  void Ride() {
    constexpr int LongestRace = 60 * 150;  // frames
    for (int frame = 0; frame < LongestRace && !_game.levelMachine.IsIn<LevelStates::End>();
         ++frame) {
      _game.Frame();
      if (!_game.race.player || !_game.race.gate) break;
      Watch();
    }
    const auto gate = _game.race.gate;
    hasWon = gate && gate->Get<Finish>()->PlayerPlace() == 1;
  }

 private:
  struct Moment {
    float speed;                // the player's speed, m/s
    std::vector<float> behind;  // distance of each rival behind the player, m
    bool isLastThird;
  };

  void Watch() {
    const float playerZ = _game.race.player->transform.Position().z;
    const float gate = _game.race.gate->transform.Position().z;
    std::vector<float> places{playerZ};
    bool isSeen = false;
    float best = -1e9f, nearest = 1e9f;
    for (const auto& rival : _game.race.rivals) {
      const float z = rival ? rival->transform.Position().z : -1e9f;
      places.push_back(z);
      best = std::max(best, z);
      nearest = std::min(nearest, std::abs(z - playerZ));
      isSeen |= z > playerZ - 1 && z < playerZ + 60;
    }
    const bool isDead = _game.levelMachine.IsIn<LevelStates::Death>();
    crashes += isDead && !_wasDead;
    _wasDead = isDead;
    lead = playerZ - best;
    if (_isLeading ? lead < -2 : lead > 2) {
      _isLeading = !_isLeading;
      ++changes;
      sprint += gate - playerZ < 500;
    }
    led += lead > 0;
    near += nearest < 15;
    seen += isSeen;
    ++time;
    CountPlaces(places);
    const float passed = (playerZ - _start) / (gate - _start);
    Remember(places, isDead, passed > 2 / 3.f);
  }

  void CountPlaces(const std::vector<float>& z) {
    constexpr float ClearLead = 2;  // a rider who is this far ahead has taken the place, m
    for (size_t place = 0; place + 1 < _order.size(); ++place)
      if (z[_order[place + 1]] > z[_order[place]] + ClearLead) {
        std::swap(_order[place], _order[place + 1]);
        places += place < 3;
      }
  }

  /// Looks for rivals who catch up too fast. For this, keeps the positions of the last 2 s, but
  /// only while the player rides at normal speed.
  void Remember(const std::vector<float>& z, bool isDead, bool isLastThird) {
    constexpr size_t Frames = 120;  // number of frames in 2 s
    // The player rides normally above this share of the top speed.
    constexpr float NormalSpeedShare = 2 / 3.f;
    constexpr float FarBehind = 20;  // only a rival who was this far behind 2 s ago counts, m
    // Does not count rivals who catch up because the player has lost more speed than this, m/s.
    constexpr float LostSpeed = 2;
    const float speed = _game.race.player->Get<CarControl>()->body->velocity.z;
    _fastest = std::max(_fastest, speed);
    while (!_past.empty() && (isDead || speed < _past.front().speed - LostSpeed)) _past.pop_front();
    if (isDead || speed < NormalSpeedShare * _fastest) return _past.clear();
    Moment now{speed, {}, isLastThird};
    for (size_t rival = 1; rival < z.size(); ++rival) now.behind.push_back(z[0] - z[rival]);
    _past.push_back(now);
    if (_past.size() <= Frames) return;
    const Moment& then = _past.front();
    for (size_t rival = 0; rival < now.behind.size(); ++rival)
      if (then.isLastThird && then.behind[rival] >= FarBehind)
        leap = std::max(leap, then.behind[rival] - now.behind[rival]);
    _past.pop_front();
  }

  WholeGame& _game;
  float _start = 0;    // z of the start
  float _fastest = 0;  // the player's top speed, m/s
  bool _isLeading = true, _wasDead = false;
  std::vector<size_t> _order;  // the riders from first to last; 0 is the player
  std::deque<Moment> _past;
};

}  // namespace game
