/*
 * Gives static data records their own behaviour: lookup, clamped changes, prices taken from club
 * tables, and copying to and from plain data structs. ExportData and ImportData mirror each other,
 * so a field that should survive the round trip has to be in both. An import whose id differs from
 * the record's logs an error and changes nothing.
 */
#include <algorithm>

#include "data/static_data.h"
#include "engine/log.h"

namespace game {

std::string Range::ToString() const {
  return fmt::format("{}: {}, {}: {}", "Min", Min, "Max", Max);
}

// Returns the first entry that matches, as a reference into Reactions, so it is valid only while
// that list stays unchanged. A type that is not listed throws instead of giving a default.
const balance::ReactionOnKick& balance::SideKick::ReactionOn(AttackTypeId typeId) const {
  for (const ReactionOnKick& reaction : Reactions.Vle)
    if (reaction.AttackTypeId == typeId) return reaction;
  throw std::out_of_range(fmt::format("typeId: nothing is known of a blow {}", int(typeId)));
}

items::Upgrades items::Upgrades::ChangePoint(int additionalPoints) const {
  // Clamps each value separately at 0 and sets no upper limit. With -3 points, a Speed of 2
  // becomes 0 while a Handle of 5 becomes 2.
  const auto change = [&](int value) { return std::max(value + additionalPoints, 0); };
  return {change(Speed), change(Handle), change(Nitro)};
}

MotoData MotoStaticData::ExportData() const {
  return {.MotoTypeId = MotoTypeId,
          .IsVisibleInGarage = IsVisibleInGarage,
          .BaseCharacteristics = BaseCharacteristics,
          .UpgradeLimit = UpgradeLimit,
          .MaxSpeed = static_cast<int>(MaxSpeed)};
}

void MotoStaticData::ImportData(const MotoData& motoData) {
  if (motoData.MotoTypeId != MotoTypeId) {
    engine::log::Error("You are trying load config with id {} for moto with id {}",
                       static_cast<int>(motoData.MotoTypeId), static_cast<int>(MotoTypeId));
    return;
  }
  BaseCharacteristics = motoData.BaseCharacteristics;
  UpgradeLimit = motoData.UpgradeLimit;
  IsVisibleInGarage = motoData.IsVisibleInGarage;
  // ExportData cuts MaxSpeed to a whole number, so a speed of 87.5 comes back from a round trip as
  // 87.
  MaxSpeed = static_cast<float>(motoData.MaxSpeed);
}

void SetClubPrice(MotoStaticData& moto, const ClubsStaticData& clubs,
                  const ClubMotoPricesStaticData& prices) {
  // Clubs and prices are paired by position, and surplus entries in the longer list are ignored.
  // If several clubs list the bike, the last one sets the price.
  for (size_t i = 0; i < std::min(clubs.Configs.size(), prices.Configs.size()); ++i) {
    const auto& motos = clubs.Configs[i].Motos;
    const auto place = std::ranges::find(motos, moto.MotoTypeId) - motos.begin();
    // Place 0 takes the First price and place 1 the Second. For a bike that is not in the list,
    // place equals the list's size, so a club with two bikes gives 2 and is skipped. A bike
    // skipped in every club keeps the prices it already had.
    if (place > 1) continue;
    const ClubPrices& price = prices.Configs[i];
    moto.Prices = {{CurrencyTypeId::Money, place == 0 ? price.First : price.Second}};
  }
}

LevelData ScriptableAccident::ExportData() const {
  return {.Id = ID,
          .TrafficType = TrafficType,
          .LevelTypeId = LevelTypeId,
          .StartDistance = StartDistance,
          .LevelLength = LevelLength,
          .CoinsAddCount = CoinsAddCount,
          .CoinsGroupAddCount = CoinsGroupAddCount,
          .ReactionDistanceCoefficient = ReactionDistanceCoefficient,
          .Reward = Reward,
          .WinRewards = WinRewards,
          .LoseRewards = LoseRewards,
          .Traffic = NewTrafficSettings,
          .SceneName = SceneName,
          .HasLight = HasLight,
          .OpponentCount = OpponentCount,
          .HasRedWall = HasRedWall};
}

void ScriptableAccident::ImportData(const LevelData& levelData) {
  if (levelData.Id != ID) {
    engine::log::Error("You are trying load config with id {} for level with id {}", levelData.Id,
                       ID);
    return;
  }
  TrafficType = levelData.TrafficType;
  LevelTypeId = levelData.LevelTypeId;
  StartDistance = levelData.StartDistance;
  LevelLength = levelData.LevelLength;
  CoinsAddCount = levelData.CoinsAddCount;
  CoinsGroupAddCount = levelData.CoinsGroupAddCount;
  ReactionDistanceCoefficient = levelData.ReactionDistanceCoefficient;
  Reward = levelData.Reward;
  WinRewards = levelData.WinRewards;
  LoseRewards = levelData.LoseRewards;
  // This field is called Traffic in LevelData, so the names differ on the two sides of the copy.
  NewTrafficSettings = levelData.Traffic;
  SceneName = levelData.SceneName;
  HasLight = levelData.HasLight;
  OpponentCount = levelData.OpponentCount;
  HasRedWall = levelData.HasRedWall;
}

}  // namespace game
