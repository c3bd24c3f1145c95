#include "social/match_making_service.h"

#include <algorithm>

#include "engine/math.h"
#include "save/persistence_progress_service.h"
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

void MatchMakingService::Challenge() {
  _isChallenged = _current.has_value();
  _met.clear();
  _awaited.clear();
}

const RacerProfile& MatchMakingService::NextRival() {
  if (!_awaited.empty()) {
    _met.push_back(_awaited.front());
    _awaited.pop_front();
  } else {
    _met.push_back(std::exchange(_isChallenged, false) ? *_current : GenerateOpponent());
  }
  constexpr size_t Remembered = 8;  // more than a race has
  if (_met.size() > Remembered) _met.pop_front();
  return _met.back();
}

}  // namespace game
