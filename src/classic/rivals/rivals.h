// A list of about 850 riders with name, country and skill. They are the rivals in races and also
// appear on leaderboards.
//
//   rivals.Pick(3)                       // three different rivals
//   rivals.Pick(1, {"BadgerKing"})       // any rival but BadgerKing
#pragma once
#include <string>
#include <vector>

#include "data/type_ids.h"
#include "engine/content/record.h"

namespace engine {
class Resources;
}

namespace classic {

/// How well a rival rides compared with the player. StrongUP: much better. Up: better. Nothing:
/// hardly better. Down: equal or worse.
enum class RivalSkillForPlayer { StrongUP, Up, Down, Nothing };

struct RaceModeEnemy {
  RECORD(RaceModeEnemy);
  FIELD_AS(std::string, Name, "_name");
  FIELD_AS(game::Country, Country, "_country") = game::Country::Russia;
  FIELD_AS(float, Skill, "_skill") = 1;  // how well the rival rides; 1 is the skill of a new player

  /// Says whether this rival is better or weaker than the player. `balance` stands for the player's
  /// skill: it grows after many wins and falls after many losses (see RivalDifficult).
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
  /// Picks different rivals at random. Skips the names in `except`. Upper and lower case do not
  /// matter.
  std::vector<RaceModeEnemy> Pick(int count, const std::vector<std::string>& except = {}) const;
  /// If a rival has the same name as the player, changes the rival's name to "Player_" and a
  /// number.
  void Validate(const std::string& nickName);
  /// True if no rival has this name, so the player may use it. Upper and lower case do not matter.
  bool IsValidName(const std::string& name) const;

 private:
  RaceMode_EnemyList& _list;
};

}  // namespace classic
