#include "flow/run_level_service.h"

#include <fmt/format.h>

#include "bike/car_trailer.h"
#include "bike/nitro.h"
#include "data/item_static_data.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "data/static_data_service.h"
#include "flow/bike_factory.h"
#include "garage/garage_service.h"
#include "hud/racer_info.h"
#include "race/race.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "rivals/player_fighting_behaviour.h"
#include "road/level_road_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "social/match_making_service.h"

namespace game {

using engine::Vector3;

namespace {

/// Returns the x of a rival on the start line. With the player at 1.5 m, the three rivals stand at
/// -1.5, 0 and -3 m.
float RivalX(size_t number, float playerX) {
  constexpr float PlayerXFactors[RunLevelService::MostRivals] = {-1, 0, -2};
  if (number >= std::size(PlayerXFactors))
    throw std::out_of_range(fmt::format("a race has {} rivals at most", std::size(PlayerXFactors)));
  return PlayerXFactors[number] * playerX;
}

}  // namespace

GameFactory::Making RunLevelService::Run(int level, bool withOpponents) {
  const ScriptableAccident& description = _levels.ForLevel(level);
  _road.Describe(description);
  const Vector3 start = StartPosition(level);
  const Object player = co_await CreatePlayer(level, start);
  if (!withOpponents) {
    // Turns the bike a little, as if it came from the side of the road.
    constexpr float StartAngle = -8.5f;  // degrees
    player->Get<engine::RigidBody>()->SetRotation(engine::FromEuler(0, StartAngle, 0));
    // Hides the player's name, because there are no other riders.
    player->GetInChildren<RacerInfoUI>()->object.SetActive(false);
  }
  if (withOpponents)
    _race.startMarks = co_await _factory.Create(StartMarksAddress, _world.FindByName("Level"),
                                                engine::Pose{{0, 0, start.z}});
  _race.rivals.clear();
  if (withOpponents) {
    // Chooses rivals if the player skipped the lobby. Normally the lobby chooses them.
    if (_progress.Player().Moto.Rivals.size() != RivalCount(level)) co_await PickRivals(level);
    const auto rivals = _progress.Player().Moto.Rivals;
    for (size_t i = 0; i < rivals.size(); ++i)
      co_await CreateRival(level, rivals[i], {RivalX(i, start.x), start.y, start.z});
  }
  if (const auto fighter = player->Get<PlayerFightingBehaviour>())
    fighter->Initialize(_race.rivals);
  co_return player;
}

Vector3 RunLevelService::StartPosition(int level) const {
  Vector3 start = _garage.GetGaragePosition(_levels.ForLevel(level));
  if (_road.HasRoad() && _road.CanGetDataAtDistance(start.z))
    start.y += _road.PointOnDistance(start.z).y;
  return start;
}

engine::Task<RunLevelService::Object> RunLevelService::CreatePlayer(int level, Vector3 position) {
  const auto& description = _levels.ForLevel(level);
  const auto& player = _progress.Player();
  const Object bike = co_await _bikes.CreatePlayer({.type = player.Moto.Selected,
                                                    .position = position,
                                                    .profile = player.Profile,
                                                    .withLight = description.HasLight,
                                                    .lineCount = description.LineCount});
  if (_factory.ShopView) _factory.ShopView->Destroy();  // removes the lobby's copy of the bike
  const auto spawner = bike->Get<PersonageOnGameMotoSpawner>();
  if (_staticData.Balance().Rider.Hair)
    spawner->EnableHair();
  else
    spawner->DisableHair();
  co_await spawner->CreatePersonage(player.Cloth.SelectedClotheSet, player.Helmets.Selected, true);
  bike->Get<Nitro>()->Enable();
  if (description.UseTrailer) co_await CarTrailer::HangOn(bike, _factory);
  co_return bike;
}

engine::Task<> RunLevelService::CreateRival(int level, MotoTypeId type, Vector3 position) {
  const auto& description = _levels.ForLevel(level);
  const Object bike = co_await _bikes.CreateOpponent({.type = type,
                                                      .position = position,
                                                      .profile = _matchMaking.NextRival(),
                                                      .withLight = description.HasLight,
                                                      .lineCount = description.LineCount});
  _race.rivals.push_back(bike);
  if (_race.rivals.size() == 1) _firstLook = engine::looks::Range(0, 1000);

  const auto& balance = _staticData.Balance();
  const auto spawner = bike->Get<PersonageOnGameMotoSpawner>();
  if (HasHair(level)) spawner->EnableHair();
  const auto& pack = _staticData.ForPackId(PackTypeId::RivalClothPack);
  co_await spawner->CreatePersonage(GetRivalClotheSet(pack), GetRivalHelmet(pack), false);
  if (_progress.Player().Progress.Skill.Value > balance.Gameplay.RaceNitroFromDifficulty)
    bike->Get<Nitro>()->Enable();
}

/// Decides at random whether this rival has long hair. The balance data say how many rivals have
/// it.
bool RunLevelService::HasHair(int level) {
  const auto& rules = _staticData.Balance().Rider;
  if (!rules.Hair) return false;
  const size_t turn = (static_cast<size_t>(_firstLook) + _race.rivals.size()) % RivalCount(level);
  return static_cast<int>(turn) < rules.CountOfOpponentsWithHair;
}

/// Gives each rival a different helmet, if there are enough helmets.
HelmetTypeId RunLevelService::GetRivalHelmet(const ItemsPack& pack) {
  if (pack.Helmets.empty()) return {};
  const size_t next = static_cast<size_t>(_firstLook) + _race.rivals.size();
  return pack.Helmets[next % pack.Helmets.size()];
}

/// Picks random clothes. Two rivals in a row have different jackets, if possible.
ClotheSet RunLevelService::GetRivalClotheSet(const ItemsPack& pack) {
  const auto draw = [&](ClothCategory category, ClothTypeID taken = ClothTypeID::Nothing) {
    std::vector<ClothTypeID> fitting;
    for (const ClothTypeID type : pack.Clothes)
      if (type != taken && _staticData.ForCloth(type).ClothCategory == category)
        fitting.push_back(type);
    const int drawn = engine::looks::Range(0, static_cast<int>(fitting.size()));
    return fitting.empty() ? taken : fitting[static_cast<size_t>(drawn)];
  };
  _lastTop = draw(ClothCategory::Top, _lastTop);
  return {_lastTop, draw(ClothCategory::Legs), draw(ClothCategory::Bots)};
}

size_t RunLevelService::RivalCount(int level) const {
  return static_cast<size_t>(_levels.ForLevel(level).OpponentCount);
}

engine::Task<> RunLevelService::PickRivals(int level) {
  _progress.Player().Moto.Rivals.clear();
  while (_progress.Player().Moto.Rivals.size() < RivalCount(level)) {
    const MotoTypeId type = GetRandomRivalMoto(RivalCount(level) + 1);
    co_await _factory.WarmUp(type);
    _progress.Player().Moto.Rivals.push_back(type);
  }
}

/// Picks one of the player's bikes for a rival. If the player has fewer bikes than there are
/// riders, other bikes are also used. Each rider gets a different bike, if possible. `riders`:
/// number of riders, including the player.
MotoTypeId RunLevelService::GetRandomRivalMoto(size_t riders) const {
  const auto& pack = _staticData.GetRivalMotoPack().RivalMotoPacList;
  std::vector<MotoTypeId> ready;
  for (const bool isOwn : {true, false})
    for (const MotoTypeId type : pack)
      if (_garage.IsBought(type) == isOwn && _garage.IsLoaded(type) &&
          (isOwn || ready.size() < riders))
        ready.push_back(type);
  std::vector<MotoTypeId> taken = _progress.Player().Moto.Rivals;
  taken.push_back(_progress.Player().Moto.Selected);
  std::vector<MotoTypeId> free;
  for (const MotoTypeId type : ready)
    if (std::ranges::count(taken, type) == 0) free.push_back(type);
  if (ready.empty()) ready.push_back(pack.at(0));
  const auto& choice = free.empty() ? ready : free;
  return choice[static_cast<size_t>(engine::random::Range(0, static_cast<int>(choice.size())))];
}

}  // namespace game
