/*
 * Hazards list themselves while enabled, and the queries ask only those listed, so Constructor
 * must set the list before OnEnabled runs.
 */
#include "road/road_hazards.h"

namespace game {

std::vector<RoadHazards::Blocked> RoadHazards::Between(float from, float to) const {
  std::vector<Blocked> blocked;
  for (const auto& hazard : _hazards) {
    const auto where = hazard && hazard->IsActive() ? hazard->WhereBlocked() : std::nullopt;
    // Partial overlap counts, but touching does not: a hazard from z 90 to 100 is outside a search
    // from 100.
    if (where && where->place.max.z > from && where->place.min.z < to) blocked.push_back(*where);
  }
  return blocked;
}

void RoadHazards::MakeWay(float from, float to) {
  const auto all = _hazards;  // a copy, because some hazards delete themselves
  for (const auto& hazard : all)
    if (hazard) hazard->MakeWay(from, to);
}

void RoadHazard::OnEnabled() {
  _hazards->_hazards.push_back({this, GetHandle()});
}

void RoadHazard::OnDisabled() {
  std::erase_if(_hazards->_hazards, [this](const auto& hazard) { return hazard.Get() == this; });
}

}  // namespace game
