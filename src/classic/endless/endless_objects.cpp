/*
 * Fills the endless road while the player rides. `OnUpdate` compares the road in sight with
 * `_createdUpTo`, gets the places on the new stretch from `PlacesOf` and starts `Create`, which
 * waits for the factory and then adds the object to `_created`. `TellNextGate` searches that list
 * for the clock's next goal, and `RemoveOld` trims it. `Constructor` must run before `Begin`,
 * which needs the rules.
 */
#include "classic/endless/endless_objects.h"

#include <algorithm>
#include <cmath>

#include "classic/endless/endless_gate.h"
#include "classic/gates/run_clock.h"
#include "classic/pickups/road_gems.h"
#include "classic/run/run.h"
#include "content/game_factory.h"
#include "engine/content/content_error.h"
#include "engine/content/resources.h"
#include "race/race.h"
#include "road/level_road_service.h"
#include "road/road_layout.h"

namespace classic {

// Leaves out `from` but includes `to`, so calls that continue where the last one ended neither
// skip nor repeat a place. With a Distance of 250, the stretch from 0 to 1000 gives 250, 500, 750
// and 1000, and the one from 1000 to 1005 gives nothing.
std::vector<int> PlacesOf(const EndlessObjectRule& rule, float from, float to) {
  std::vector<int> places;
  const int first = std::max(0, static_cast<int>(std::floor(from / float(rule.Distance)))) + 1;
  for (int i = first; static_cast<float>(i * rule.Distance) <= to; ++i)
    places.push_back(i * rule.Distance);
  return places;
}

float FindOpenPlace(const game::RoadLayout& road, float z) {
  constexpr float Step = 20;                // distance from one tried place to the next, m
  constexpr float Before = 55, After = 15;  // open road needed before and after a gate, m
  const auto ceilings = road.Ceilings();
  const auto hidesGate = [&z](const game::Ceiling& above) {
    // True if the ceiling overlaps the open stretch around `z`. For a ceiling from 100 to 130, a
    // gate at 90 moves in steps of 20 to 190, where the stretch begins at 135. The lambda holds
    // `z` by reference, so it tests each new place.
    return above.to > z - Before && above.from < z + After;
  };
  while (std::ranges::any_of(ceilings, hidesGate)) z += Step;
  return z;
}

int EndlessObjectCollection::GateDistance() const {
  const auto gate = std::ranges::find(Rule, EndlessObjectType::Gate, &EndlessObjectRule::Type);
  return gate == Rule.end() ? 0 : gate->Distance;
}

const EndlessObjectCollection& RulesOfEndlessRoad(engine::Resources& resources) {
  constexpr const char* Path = "StaticData/Classic/EndlessObjects";
  const auto& rules = resources.Get<EndlessObjectCollection>(Path);
  // `PlacesOf` relies on this check: with a Distance of 0 its loop would not end.
  for (const auto& rule : rules.Rule)
    if (rule.Distance <= 0)
      throw engine::ContentError(std::string(Path) + ".json: a Distance must be above 0");
  return rules;
}

void EndlessObjectCreator::Constructor(engine::Resources& resources, game::GameFactory& factory,
                                       game::LevelRoadService& road, game::Race& race, Run& run,
                                       RunClock& clock) {
  _rules = &RulesOfEndlessRoad(resources);
  _factory = &factory;
  _road = &road;
  _race = &race;
  _run = &run;
  _clock = &clock;
}

void EndlessObjectCreator::Begin() {
  // The pause before the first extra booster counts from here.
  _lastHelp = engine::Time::Now();
  _clock->Begin(_clock->Timer, static_cast<float>(_rules->GateDistance()));
}

/// Tells the clock the real distance to the next gate. The gate may be farther away than planned.
void EndlessObjectCreator::TellNextGate() const {
  // Takes the first gate in the list that is not passed yet. Without one, the clock keeps its last
  // distance.
  for (const Object& thing : _created) {
    const auto gate = thing ? thing->Get<EndlessGate>() : nullptr;
    if (!gate || !gate->IsAhead()) continue;
    const float left = thing->transform.Position().z - _race->player->transform.Position().z;
    _clock->distance_to_goal = std::max(0.f, left);
    return;
  }
}

void EndlessObjectCreator::OnUpdate() {
  if (!_race->player || _race->IsOver()) return;
  TellNextGate();
  const float upTo = _run->MetresFromStart() + sight;
  constexpr float LeastNewRoad = 5;  // creates objects once this much new road is in sight, m
  // Also holds back the booster check and the removal below. At the start `_createdUpTo` is 0, so
  // the first pass fills the whole sight.
  if (upTo - _createdUpTo < LeastNewRoad) return;
  for (const auto& rule : _rules->Rule)
    for (const int place : PlacesOf(rule, _createdUpTo, upTo))
      if (engine::random::Value() < rule.Probability)
        Create(rule, static_cast<float>(place)).Forget();
  if (NeedsHelp()) {
    // An extra booster appears this far ahead, so that the player reaches it in time, m.
    constexpr float BoosterDistance = 400;
    _lastHelp = engine::Time::Now();
    Create({.Type = EndlessObjectType::Booster}, _run->MetresFromStart() + BoosterDistance)
        .Forget();
  }
  // Must follow the loop, which uses the old value as the start of the new stretch.
  _createdUpTo = upTo;
  RemoveOld();
}

/// True if a booster should appear to help the player. This becomes more likely as time runs out.
bool EndlessObjectCreator::NeedsHelp() const {
  // With `lowTime` at 30 and 10 s left, about two draws in three bring a booster. With 30 s or
  // more, none does.
  return engine::Time::Now() > _lastHelp + boosterPause &&
         engine::random::Range(0.f, lowTime) > _clock->Timer;
}

// Takes the rule by value, because the coroutine may still need it after the caller's temporary is
// gone.
engine::Task<> EndlessObjectCreator::Create(EndlessObjectRule rule, float at) {
  const bool isGate = rule.Type == EndlessObjectType::Gate;
  // Numbered before the wait, so the order in which the factory finishes does not change the
  // numbers.
  const int gate = isGate ? _gates++ : 0;
  if (rule.DistanceTreshold > 0)
    at += static_cast<float>(engine::random::Range(0, rule.DistanceTreshold));
  const float x = engine::random::Value() < 0.5f ? -rule.XPosition : rule.XPosition;
  const char* address = isGate                                ? GateAddress
                        : rule.Type == EndlessObjectType::Gem ? RoadGems::GemAddress
                                                              : BoosterAddress;
  const Object made = co_await _factory->Create(address, object);
  // Turns metres from the start into a z. With the player at z 3900 after 500 m, an object due at
  // 1500 m lands at 4900. Both values are read after the wait, so they belong to the same moment.
  float z = _race->player->transform.Position().z + at - _run->MetresFromStart();
  if (isGate) z = FindOpenPlace(*_road->PathCreators().front()->layout, z);
  _road->Place(made->transform, {x, 0, z});
  if (isGate) made->Get<EndlessGate>()->Begin(gate, _rules->GateMult);
  // Added last, so a gate that `TellNextGate` finds has already been through `Begin`.
  _created.push_back(made);
}

void EndlessObjectCreator::RemoveOld() {
  const float last = _race->player->transform.Position().z - behind;
  for (const Object& thing : _created)
    if (thing && thing->transform.Position().z < last) thing->Destroy();
  // Drops the entries whose object is gone, whichever code removed it.
  std::erase(_created, nullptr);
}

}  // namespace classic
