/*
 * Routes a gift by its type either to a currency balance or to the saved list of won colours.
 */
#include "classic/purse/gifts.h"

#include <algorithm>

#include "classic/purse/archive.h"
#include "classic/purse/player_stats.h"

namespace classic {

UnlockedPatterns::UnlockedPatterns(Archive& archive) : _archive(archive) {
  // Without a saved record the list stays empty, so no colour counts as unlocked.
  _archive.TryLoad(_unlocked);
}

bool UnlockedPatterns::IsUnlocked(int car, int pattern) const {
  return std::ranges::any_of(_unlocked.Data, [&](const Pattern& one) {
    return one.CarID == car && one.SkinID == pattern;
  });
}

void UnlockedPatterns::Unlock(int car, int pattern) {
  // A colour won twice is stored once, and the repeat writes nothing.
  if (IsUnlocked(car, pattern)) return;
  _unlocked.Data.push_back({car, pattern});
  _archive.Save(_unlocked);
}

void GiftGiver::Give(const Gift& gift) {
  switch (gift.Type) {
    case BonusType::Gem:
      return _stats.AddCurrency(gift.Count, Currency::Regular);
    case BonusType::Ticket:
      return _stats.AddCurrency(gift.Count, Currency::Gold);
    case BonusType::Skin:
      return _patterns.Unlock(gift.CarID, gift.SkinID);
    case BonusType::Nothing:
      return;
  }
}

}  // namespace classic
