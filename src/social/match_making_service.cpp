/*
 * Makes random opponents and deals them out to a race. Challenge queues the current opponent and
 * then new ones in _awaited, and NextRival moves them one by one to _met, from which
 * ChallengeAgain refills the queue.
 */
#include "social/match_making_service.h"

#include <algorithm>

#include "engine/math.h"
#include "save/persistence_progress_service.h"
#include "social/name_service.h"

namespace game {

using engine::looks;

RacerProfile MatchMakingService::MakeOpponent() const {
  // With 10 cups and a draw of -25 the sum is -15, which becomes 0 below.
  const int cups = _progress.Player().Profile.Cup + looks::Range(-CupSpread, CupSpread);
  const auto countries = engine::TableOf<Country>().Entries().size();
  return {.Name = _names.RandomName(),
          .Cup = std::max(0, cups),
          .Country = static_cast<Country>(looks::Range(0, static_cast<int>(countries)))};
}

const RacerProfile& MatchMakingService::GenerateOpponent() {
  // The returned reference points into _current, so the next call changes what it refers to.
  return _current.emplace(MakeOpponent());
}

std::vector<RacerProfile> MatchMakingService::Challenge(size_t rivals) {
  _met.clear();
  _awaited.clear();
  if (_current) _awaited.push_back(*_current);
  while (_awaited.size() < rivals) _awaited.push_back(MakeOpponent());
  return {_awaited.begin(), _awaited.end()};
}

const RacerProfile& MatchMakingService::NextRival() {
  if (!_awaited.empty()) {
    _met.push_back(_awaited.front());
    _awaited.pop_front();
  } else {
    _met.push_back(GenerateOpponent());
  }
  constexpr size_t RememberedRivals = 8;  // ChallengeAgain can bring back this many rivals
  // A ninth rival pushes out the oldest one.
  if (_met.size() > RememberedRivals) _met.pop_front();
  return _met.back();
}

}  // namespace game
