#include "classic/run/guest.h"

#include <algorithm>

#include "classic/levels/found_rivals.h"
#include "classic/levels/played_level.h"
#include "data/firebase_parameters.h"
#include "data/level_description_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace classic {

float Guest::Density() const {
  if (_played.IsRace()) return _parameters.RaceDensityMul;
  if (_played.IsCyber()) return _parameters.CyberDensityMul;
  if (_played.IsHeist()) return _parameters.HeistDensityMul * _played.CurrentJob.density;
  if (_played.IsEndless()) return _parameters.EndlessDensityMul;
  return _played.CurrentJob.density;
}

void Guest::GiveBackBike() {
  if (_ownBike) _progress.Player().Moto.Selected = *std::exchange(_ownBike, {});
}

void Guest::Publish() {
  Accident level = _played.CurrentJob;
  level.ID = game::GuestLevel;
  for (auto& car : level.NewTrafficSettings.Options) car.SpaceAfter /= Density();
  const auto& rivals = _rivals.All();
  level.OpponentCount = _played.IsRace() ? static_cast<int>(rivals.size()) : 0;
  if (level.OpponentCount > 0) {
    const float difficulty = rivals.front().Skill - _parameters.RaceDefaultDifficult;
    const int more =
        engine::RoundToInt(std::max(difficulty, 0.f) * _parameters.RaceOpponentUpgradeFactor);
    for (int* points : {&level.RivalSpeed, &level.RivalHandling, &level.RivalNitro})
      *points += more;
  }
  _levels.SetGuest(level);

  // Changes the main game's progress in memory only. These changes are never saved.
  game::PlayerData& player = _progress.Player();
  // Removes rivals that were chosen for another level.
  player.Moto.Rivals.clear();
  // Removes the main game's upgrades, because they do not count in the classic game.
  for (game::CarData& bike : player.Moto.Bought) bike.Upgrades = {};
  GiveBackBike();
  if (const auto bike = _played.CurrentJob.bike)
    _ownBike = std::exchange(player.Moto.Selected, *bike);
  if (_played.IsRace() && !rivals.empty())
    player.Progress.Skill.Value = rivals.front().Skill * FoundRivals::EvenSkill;
}

}  // namespace classic
