// The items that a player can own or wear: bikes, helmets and clothes. Also the packs and levels
// that give these items, and the clubs that sell bikes. A content address such as "Moto/Cross" is
// the name of a template or image that the content provider loads.
#pragma once
#include <string>
#include <vector>

#include "data/balance_static_data.h"
#include "data/type_ids.h"
#include "engine/content/record.h"

namespace game {

// --- bikes

namespace items {

/// Points for speed, power and nitro. A bike has some from the start, and each upgrade adds one.
/// `Handle` holds the points for power.
struct Upgrades {
  RECORD(Upgrades);
  FIELD(int, Speed) = 0;
  FIELD(int, Handle) = 0;
  FIELD(int, Nitro) = 0;

  /// Returns a copy with `additionalPoints` added to each value. No value gets below 0.
  Upgrades ChangePoint(int additionalPoints) const;
};

}  // namespace items

/// The three bars that the garage shows for a bike. `tool_bikes` checks whether a bike rides as its
/// bars say.
struct MotoFakeValues {
  RECORD(MotoFakeValues);
  FIELD(int, Speed) = 3;
  FIELD(int, Power) = 2;
  FIELD(int, Nitro) = 2;
};

/// The part of a bike's data that remote values can replace.
struct MotoData {
  RECORD(MotoData);
  FIELD(game::MotoTypeId, MotoTypeId) = MotoTypeId::SportMoto;
  FIELD(int, Price) = 0;  // not used by any code
  FIELD(bool, IsVisibleInGarage) = false;
  FIELD(items::Upgrades, BaseCharacteristics);
  FIELD(items::Upgrades, UpgradeLimit);
  FIELD(int, MaxSpeed) = 0;
};
struct MotoConfigs {
  RECORD(MotoConfigs);
  FIELD(std::vector<MotoData>, Motos);
};

struct MotoStaticData {
  RECORD(MotoStaticData);
  FIELD(game::MotoTypeId, MotoTypeId) = MotoTypeId::SportMoto;
  FIELD(std::string, MotoName);
  /// The game sorts all bikes by their first price. For club bikes, this price comes from
  /// ClubMotoPrices.
  FIELD(std::vector<Price>, Prices);
  FIELD(int, StepPriceBase) = 0;  // in coins; the higher, the more the bike's upgrades cost
  FIELD(float, MaxSpeed) = 90;    // top speed without upgrades, m/s
  FIELD(items::Upgrades, BaseCharacteristics);  // points of the bike without upgrades
  FIELD(items::Upgrades, UpgradeLimit);
  FIELD(float, EnginePitch) = 1;
  FIELD(float, WheelieAngle) = 33;  // how far the bike rises in a wheelie, degrees
  FIELD(std::string, Prefab);       // content address of the template
  FIELD(std::string, IcoSprite);    // content address of the icon
  FIELD(bool, IsVisibleInGarage) = true;
  FIELD(MotoFakeValues, FakeValuesBase);          // what the garage's bars show without upgrades
  FIELD(MotoFakeValues, FakeValuesUpgradeLimit);  // what the garage's bars show with all upgrades

  MotoData ExportData() const;
  /// Replaces the data of this bike. If `motoData` belongs to another bike, only logs an error.
  void ImportData(const MotoData& motoData);
};

// --- helmets and clothes

struct HelmetStaticData {
  RECORD(HelmetStaticData);
  FIELD(game::HelmetTypeId, HelmetTypeId) = HelmetTypeId::Nothing;
  FIELD(std::string, AssetReference);  // content address of the model
  FIELD(std::vector<Price>, Prices);
  FIELD(std::string, AssetReferenceSprite);  // content address of the icon
  FIELD(int, Stars) = 1;                     // quality, 1 to 3
};
struct ClothStaticData {
  RECORD(ClothStaticData);
  FIELD(game::ClothTypeID, ClothTypeID) = ClothTypeID::Nothing;
  FIELD(game::ClothCategory, ClothCategory) = ClothCategory::Top;
  FIELD(std::string, AssetReference);
  FIELD(std::vector<Price>, Prices);
  FIELD(std::string, ClothAssetReferenceSprite);
  FIELD(int, Stars) = 1;
};
struct PersonageStaticData {
  RECORD(PersonageStaticData);
  FIELD(game::PersonageID, PersonageID) = PersonageID::GirlSimple;
  FIELD(std::string, AssetReference);
};

/// Items that the player gets at the same time.
struct ItemsPack {
  RECORD(ItemsPack);
  FIELD(game::PackTypeId, PackTypeId) = PackTypeId::Nothing;
  FIELD(std::vector<MotoTypeId>, Motos);
  FIELD(std::vector<HelmetTypeId>, Helmets);
  FIELD(std::vector<ClothTypeID>, Clothes);
};

// --- items that levels give

struct MotoProgressLevelPreset {
  RECORD(MotoProgressLevelPreset);
  FIELD_AS(game::MotoTypeId, MotoTypeId, "_motoTypeId") = MotoTypeId::SportMoto;
  FIELD_AS(int, Level, "_levelID") = 0;  // number of the level that gives the bike
};
struct MotoProgressPromoPreset {
  RECORD(MotoProgressPromoPreset);
  FIELD_AS(game::MotoTypeId, MotoTypeId, "_motoTypeId") = MotoTypeId::SportMoto;
  FIELD_AS(int, NeedWatchAds, "_needWatchAds") = 3;
};
struct MotoProgressStaticData {
  RECORD(MotoProgressStaticData);
  FIELD_AS(std::vector<MotoProgressLevelPreset>, MotoProgressPresets, "_motoProgressPresets");
  FIELD(std::vector<MotoProgressPromoPreset>, PromoMotos);
};

struct ItemPackProgressPreset {
  RECORD(ItemPackProgressPreset);
  FIELD_AS(game::PackTypeId, PackTypeId, "_packTypeId") = PackTypeId::Nothing;
  FIELD_AS(int, Level, "_levelID") = 0;
};
struct ItemPackProgressStaticData {
  RECORD(ItemPackProgressStaticData);
  FIELD_AS(std::vector<ItemPackProgressPreset>, ItemPackProgressPresets,
           "_itemPackProgressPresets");
};

// --- clubs

struct ClubConfig {
  RECORD(ClubConfig);
  FIELD(std::string, Name);
  FIELD(std::string, NameKey);  // key of the translated name
  FIELD(ClubTypeId, TypeId) = ClubTypeId::Unknown;
  FIELD(int, PointsToUnlock) = 0;
  FIELD(engine::Color, CardColor);
  FIELD(std::vector<MotoTypeId>, Motos);  // two bikes for coins, the third for watching ads
};
struct ClubsStaticData {
  RECORD(ClubsStaticData);
  FIELD(std::vector<ClubConfig>, Configs);  // in the order in which the clubs open
};

/// The prices of a club's first and second bike.
struct ClubPrices {
  RECORD(ClubPrices);
  FIELD(int, First) = 0;
  FIELD(int, Second) = 0;
};
struct ClubMotoPricesStaticData {
  RECORD(ClubMotoPricesStaticData);
  FIELD(std::vector<ClubPrices>, Configs);  // one for each club
};

/// Sets the price of a club bike from ClubMotoPrices. Other bikes keep their price.
void SetClubPrice(MotoStaticData& moto, const ClubsStaticData& clubs,
                  const ClubMotoPricesStaticData& prices);

struct RivalMotoPack {
  RECORD(RivalMotoPack);
  FIELD(std::vector<MotoTypeId>, RivalMotoPacList);
};

}  // namespace game
