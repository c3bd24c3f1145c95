// The bikes of the classic game as they ship: assets/Car Storage.json. Each rides and looks like
// one of the live game.
#pragma once
#include <string>
#include <vector>

#include "data/type_ids.h"
#include "engine/content/record.h"
#include "engine/enum_names.h"

namespace classic {

/// What can be improved.
NAMED_ENUM(CarParametr, Speed, Handling, Armor);

/// A step of each, or a level.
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
  FIELD(bool, isBonus) = false;  // only a reward opens it
};

struct CarProps {
  static constexpr size_t MostPatterns = 4;  // that the garage shows

  RECORD(CarProps);
  FIELD(int, carID) = 0;
  FIELD(game::MotoTypeId, Type) = game::MotoTypeId::Cross;
  FIELD(bool, HideInGame) = false;
  FIELD(bool, isBonus) = false;  // levels lend it; nobody can buy it, and the garage hides it
  FIELD(int, carCost) = 0;       // gems
  FIELD(CarLevels, Base);
  FIELD(int, CanUp) = 8;                      // the highest level of each
  FIELD(std::string, Upgrades) = "Upgrades";  // what steps bring: a file of StaticData/Classic
  FIELD(std::vector<CarSkin_Pattern>, Patterns);
};
struct CarStorageData {
  RECORD(CarStorageData);
  FIELD(std::vector<CarProps>, _carProps);  // in the order of the garage
};

}  // namespace classic
