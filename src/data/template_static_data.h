// Says which image or template belongs to each country, each currency and each kind of item on the
// road. Also describes the red walls beside the road.
#pragma once
#include <string>
#include <vector>

#include "data/type_ids.h"
#include "engine/content/record.h"

namespace game {

struct FlagsProp {
  RECORD(FlagsProp);
  FIELD_AS(game::Country, Country, "country") = Country::Russia;
  FIELD(std::string, FlagAssetReference);
};
struct FlagsCollection {
  RECORD(FlagsCollection);
  FIELD_AS(std::vector<FlagsProp>, Flags, "flags");
};

struct CurrencySpriteConfig {
  RECORD(CurrencySpriteConfig);
  FIELD(game::CurrencyTypeId, CurrencyTypeId) = CurrencyTypeId::Money;
  FIELD(std::string, Sprite);  // name of the image in the interface's atlas
};
struct CurrencySpriteStaticData {
  RECORD(CurrencySpriteStaticData);
  FIELD_AS(std::vector<CurrencySpriteConfig>, CurrencySprites, "_currencySprites");
};

struct PickableItemConfig {
  RECORD(PickableItemConfig);
  FIELD(PickableTypeId, TypeId) = PickableTypeId::Nitro;
  FIELD(std::string, Prefab);
};
struct PickableItemStaticData {
  RECORD(PickableItemStaticData);
  FIELD(std::vector<PickableItemConfig>, Config);
};

struct ActivityConfig {
  RECORD(ActivityConfig);
  FIELD(LevelActivityTypeId, TypeId) = LevelActivityTypeId::Unknown;
  FIELD(std::string, Spawner);
};
struct ActivityStaticData {
  RECORD(ActivityStaticData);
  FIELD(std::vector<ActivityConfig>, Configs);
};

/// The look of the walls beside the road: bands of light with arrows that point ahead.
struct WallMaterial {
  RECORD(WallMaterial);
  FIELD(engine::Color, Tint) = engine::Color::Hex(0xFF2A1C);
  FIELD(float, ArrowEvery) = 12;       // m from one arrow to the next; 0 shows no arrows
  FIELD(float, ArrowLength) = 3;       // length of an arrow, m
  FIELD(float, ArrowStrength) = 0.7f;  // brightness relative to the wall's edges
};
/// The red walls that close the lanes that a level does not use.
struct WallStaticData {
  RECORD(WallStaticData);
  FIELD(WallMaterial, Material);
  /// Arrows on the red walls. x is the number of rows, one above the other. y multiplies the number
  /// of arrows in a row.
  FIELD(engine::Vector2, UvScale) = {1, 1};
};

}  // namespace game
