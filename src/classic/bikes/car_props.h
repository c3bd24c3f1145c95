// The bikes of the classic game, from assets/Car Storage.json. Each one rides and looks like a bike
// of the main game.
#pragma once
#include <string>
#include <vector>

#include "data/type_ids.h"
#include "engine/content/record.h"
#include "engine/enum_names.h"

namespace classic {

/// The kinds of upgrades.
NAMED_ENUM(CarParametr, Speed, Handling, Armor);

/// A number for each kind of upgrade, such as its level.
struct CarLevels {
  RECORD(CarLevels);
  FIELD(int, Speed) = 0;
  FIELD(int, Handling) = 0;
  FIELD(int, Armor) = 0;

  int& Of(CarParametr what) {
    return what == CarParametr::Speed ? Speed : what == CarParametr::Handling ? Handling : Armor;
  }
  int Of(CarParametr what) const { return const_cast<CarLevels*>(this)->Of(what); }
};

struct CarSkin_Pattern {
  RECORD(CarSkin_Pattern);
  FIELD(engine::Color, Color) = {1, 1, 1, 1};
  FIELD(bool, isBonus) = false;  // only available as a reward
};

struct CarProps {
  // Maximum number of colours for a bike. The garage has no room for more.
  static constexpr size_t MostPatterns = 4;

  RECORD(CarProps);
  FIELD(int, carID) = 0;
  FIELD(game::MotoTypeId, Type) = game::MotoTypeId::Cross;
  FIELD(bool, HideInGame) = false;
  FIELD(bool, isBonus) = false;  // only lent by some levels; the garage does not show it
  FIELD(int, carCost) = 0;       // price in gems
  FIELD(CarLevels, Base);
  FIELD(int, CanUp) = 8;  // highest level of each upgrade
  // File in StaticData/Classic with the effects of upgrades.
  FIELD(std::string, Upgrades) = "Upgrades";
  FIELD(std::vector<CarSkin_Pattern>, Patterns);
};
struct CarStorageData {
  RECORD(CarStorageData);
  FIELD(std::vector<CarProps>, _carProps);  // all bikes, in the order of the garage
};

}  // namespace classic
