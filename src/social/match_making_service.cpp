#include "social/match_making_service.h"

#include <algorithm>

#include "engine/math.h"
#include "save/i_persistence_progress_service.h"
#include "social/name_service.h"

namespace game {

using engine::random::Range;

const RacerProfile& MatchMakingService::GenerateOpponent() {
  constexpr float Nameless = 0.1f;  // share of those who never chose a name
  const int cups = _progress.Player().Profile.Cup + Range(-CupSpread, CupSpread);
  const auto countries = engine::TableOf<Country>().Entries().size();
  return _current.emplace(
      RacerProfile{.Name = engine::random::Value() > Nameless ? _names.RandomName() : "Player",
                   .Cup = std::max(0, cups),
                   .Country = static_cast<Country>(Range(0, static_cast<int>(countries)))});
}

}  // namespace game
