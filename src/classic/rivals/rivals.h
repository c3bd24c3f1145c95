// Who one rides against: some 850 riders with a name, a country and a skill. The same people stand
// on the boards.
//
//   rivals.Pick(3)                       // three different ones
//   rivals.Pick(1, {"BadgerKing"})       // never he
#pragma once
#include <string>
#include <vector>

#include "data/type_ids.h"
#include "engine/content/record.h"

namespace engine {
class Resources;
}

namespace classic {

/// How much better than the player somebody rides. `Nothing`: about as well.
enum class RivalSkillForPlayer { StrongUP, Up, Down, Nothing };

struct RaceModeEnemy {
  RECORD(RaceModeEnemy);
  FIELD_AS(std::string, Name, "_name");
  FIELD_AS(game::Country, Country, "_country") = game::Country::Russia;
  FIELD_AS(float, Skill, "_skill") = 1;  // 1 rides like a player at the beginning

  /// `balance`: RivalDifficult::CyclesBalance.
  RivalSkillForPlayer GetRivalSkillForPlayer(int balance) const;
};

struct RaceMode_EnemyList {
  RECORD(RaceMode_EnemyList);
  FIELD(std::vector<RaceModeEnemy>, enemy);
};

class Rivals {
 public:
  explicit Rivals(engine::Resources& resources);

  const std::vector<RaceModeEnemy>& All() const { return _list.enemy; }
  /// Different ones, by chance; none who bears one of these names, however it is written.
  std::vector<RaceModeEnemy> Pick(int count, const std::vector<std::string>& except = {}) const;
  /// Nobody bears the player's name: whoever did is a "Player_" with a number from then on.
  void Validate(const std::string& nickName);
  /// None of them has it, however it is written: a player may take it.
  bool IsValidName(const std::string& name) const;

 private:
  RaceMode_EnemyList& _list;
};

}  // namespace classic
