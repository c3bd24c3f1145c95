#include "classic/levels/found_rivals.h"

#include <algorithm>

#include "classic/purse/player_stats.h"
#include "classic/rivals/rival_difficult.h"
#include "data/firebase_parameters.h"
#include "engine/math.h"

namespace classic {

void FoundRivals::Find(int count) {
  std::vector<std::string> others{_player.NickName()};
  for (const RaceModeEnemy& rival : _found) others.push_back(rival.Name);
  _found = _rivals.Pick(count, others);
  _next = 0;
  // In a group, rivals have different skills. A single rival has exactly the chosen skill.
  const float variety = count > 1 ? _parameters.RaceMultiCautiousnessVariety : 0;
  constexpr int NamelessPercent = 10;  // percent of rivals with a name such as "Player1234"
  for (RaceModeEnemy& rival : _found) {
    rival.Skill = std::max(_difficult.GetDifficult() + engine::random::Range(-variety, variety),
                           RivalDifficult::Least);
    if (engine::random::Range(1, 101) <= NamelessPercent)
      rival.Name = "Player" + std::to_string(engine::random::Range(1000, 1000001));
  }
}

const game::RacerProfile& FoundRivals::NextRival() {
  if (_found.empty()) Find(1);
  const RaceModeEnemy& rival = _found[_next++ % _found.size()];
  return _current.emplace(game::RacerProfile{
      .Name = rival.Name, .Country = rival.Country, .skill = rival.Skill * EvenSkill});
}

}  // namespace classic
