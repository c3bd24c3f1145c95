/*
 * Holds the functions of the saved records that do more than store fields: finding promo progress,
 * changing clothes, writing texts and changing balances. Money, prestige and cups follow one
 * pattern, in which Add changes the balance first and the events follow, so listeners already read
 * the new value.
 */
#include "save/player_data.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>

namespace game {

PromoProgression& Progression::GetMotoProgression(MotoTypeId type) {
  for (auto& promo : PromoProgressions)
    if (promo.MotoTypeId == type) return promo;
  // The reference points into the vector, so a later call that adds another bike can make it
  // invalid.
  return PromoProgressions.emplace_back(PromoProgression{type, 0});
}

CarsProgressData CarsProgressData::StartingWith(MotoTypeId type) {
  return {.Selected = type, .Bought = {{.TypeId = type}}};
}

void ClotheSet::Apply(const ClothStaticData& cloth) {
  // Only the slot of the garment's category changes; the other two stay as they are.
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

namespace {
/// Adds an amount to a balance. If the result is too large for an int, the balance stays at the
/// highest int instead of becoming negative.
void Add(int& balance, int amount) {
  // Adds in 64 bits, because an int could overflow before the clamp. For example, 2,000,000,000 +
  // 500,000,000 becomes 2,147,483,647. Withdrawals arrive as negative amounts, and the balance may
  // drop below zero.
  balance = static_cast<int>(std::clamp<int64_t>(
      int64_t{balance} + amount, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}
}  // namespace

void PlayerProgressData::AddMoney(int amount) {
  Add(Money, amount);
  MoneyChanged();
  CurrencyChanged();
}
void PlayerProgressData::AddPrestige(int amount) {
  Add(Prestige, amount);
  PrestigeChanged();
  CurrencyChanged();
}
void PlayerProgressData::AddCup(int amount) {
  Add(Cup, amount);
  CupChanged();
  CurrencyChanged();
}

void LoadingData::Reset(const std::string& currentVersion) {
  Version = currentVersion;
  // The keys list content downloaded for the former version, so they must not outlive the change
  // of `Version`.
  LoadedKeys.clear();
}

}  // namespace game
