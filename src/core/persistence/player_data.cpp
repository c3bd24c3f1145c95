/*
 * Changes the player's progress records in place and formats some of them as text. Each currency
 * method changes its amount first, then raises that currency's own event and last the shared
 * CurrencyChanged, so a handler of either one already reads the new amount.
 */
#include "core/persistence/player_data.h"

#include <fmt/format.h>

namespace core {

// Searches by type and appends an entry with 0 if none matches, so even a lookup can change the
// saved data.
PromoProgression& Progression::GetMotoProgression(MotoTypeId type) {
  for (auto& promo : PromoProgressions)
    if (promo.MotoTypeId == type) return promo;
  return PromoProgressions.emplace_back(PromoProgression{type, 0});
}

CarsProgressData CarsProgressData::StartingWith(MotoTypeId type) {
  return {.Selected = type, .Bought = {{.TypeId = type}}};
}

// Replaces only the slot of the cloth's category and keeps the other two.
void ClotheSet::Apply(const ClothStaticData& cloth) {
  switch (cloth.ClothCategory) {
    case ClothCategory::Top:
      Top = cloth.ClothTypeID;
      return;
    case ClothCategory::Legs:
      Legs = cloth.ClothTypeID;
      return;
    case ClothCategory::Bots:
      Boots = cloth.ClothTypeID;
      return;
  }
}

std::string ClotheSet::ToString() const {
  return fmt::format("Top: {}; Legs:{}; Boots: {}", engine::NameOf(Top), engine::NameOf(Legs),
                     engine::NameOf(Boots));
}

std::string RacerProfile::ToString() const {
  return fmt::format("{}: {}, {}: {}, {}: {}", "Name", Name, "Cup", Cup, "Country",
                     engine::NameOf(Country));
}

// A negative amount subtracts: 100 with -30 gives 70. The sum is not limited at zero.
void PlayerProgressData::AddMoney(int amount) {
  Money += amount;
  MoneyChanged();
  CurrencyChanged();
}
void PlayerProgressData::AddPrestige(int amount) {
  Prestige += amount;
  PrestigeChanged();
  CurrencyChanged();
}
void PlayerProgressData::AddCup(int amount) {
  Cup += amount;
  CupChanged();
  CurrencyChanged();
}

void LoadingData::Reset(const std::string& currentVersion) {
  Version = currentVersion;
  LoadedKeys.clear();
}

}  // namespace core
