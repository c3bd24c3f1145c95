/*
 * Spreads gates evenly over the level and removes the last racer at each one. Begin fills _racers,
 * then each frame UpdatePassed swaps new arrivals to the front, where _passed counts them. Once at
 * most one racer is missing, KnockOutLast takes the back of the list. If that is the player, the
 * run ends there; otherwise the race moves on to the next gate, and the player wins after the last
 * gate or when alone.
 */
#include "classic/gates/knockouter.h"

#include <fmt/format.h>

#include <algorithm>

#include "classic/gates/run_clock.h"
#include "classic/levels/played_level.h"
#include "classic/run/run.h"
#include "content/game_factory.h"
#include "engine/render/world_text.h"
#include "road/level_road_service.h"
#include "sound/ui_sound.h"

namespace classic {

void Knockouter::Constructor(Run& run, game::Race& race, PlayedLevel& played,
                             game::GameFactory& factory, game::LevelRoadService& road,
                             RunClock& clock, game::legacy::UISound& sound) {
  _run = &run;
  _race = &race;
  _played = &played;
  _factory = &factory;
  _road = &road;
  _clock = &clock;
  _sound = &sound;
}

void Knockouter::Begin() {
  _start = _race->player->transform.Position().z;
  _racers = _race->rivals;
  _racers.push_back(_race->player);
  _gates = _played->CurrentJob.GatesCount + 1;
  // GateAt adds _start and divides by _gates, so both must be set before this call.
  _clock->Begin(RunClock::Unlimited, GateAt(0) - _start);
  for (int i = 0; i < _gates; ++i) PutUp(i).Forget();
}

engine::Task<> Knockouter::PutUp(int number) {
  const bool isLast = number + 1 == _gates;
  const auto gate =
      co_await _factory->Create(isLast ? "Classic/Gate" : "Classic/KnockoutGate", object);
  _road->Place(gate->transform, {0, 0, GateAt(number)});
  if (const auto sign = gate->GetInChildren<engine::WorldText>())
    sign->text = fmt::format("{} / {}", number + 1, _gates);
}

float Knockouter::GateAt(int number) const {
  // With a LevelLength of 900 and 3 gates, the gates stand 300, 600 and 900 m after the start.
  return _start + _played->CurrentJob.LevelLength * static_cast<float>(number + 1) /
                      static_cast<float>(_gates);
}
float Knockouter::DistanceToGate() const {
  return std::max(0.f, GateAt(_gate) - _race->player->transform.Position().z);
}

int Knockouter::Place() const {
  const float at = _race->player->transform.Position().z;
  // The strict comparison leaves out the player's own bike and bikes level with it.
  return 1 + static_cast<int>(std::ranges::count_if(_racers, [&](const Bike& bike) {
           return bike && bike->transform.Position().z > at;
         }));
}

/// True if the bike has passed the current gate and still has its rider.
bool Knockouter::HasPassed(const Bike& bike) const {
  return bike && bike->transform.Position().z >= GateAt(_gate) && _run->CountsAtGate(*bike);
}

void Knockouter::OnUpdate() {
  if (_run->IsOver() || !_race->player || _gate >= _gates) return;
  _clock->distance_to_goal = DistanceToGate();
  UpdatePassed();
  // If the last two pass in the same frame, nobody is missing, but the one behind is still at the
  // back.
  if (_passed + 1 >= _racers.size()) KnockOutLast();
}

/// Moves the bikes that have passed the gate to the front of the list. If several pass in one
/// frame, the one farther ahead comes first.
void Knockouter::UpdatePassed() {
  while (true) {
    Bike* first = nullptr;
    for (size_t i = _passed; i < _racers.size(); ++i)
      if (HasPassed(_racers[i]) &&
          (!first || _racers[i]->transform.Position().z > (*first)->transform.Position().z))
        first = &_racers[i];
    if (!first) return;
    std::swap(*first, _racers[_passed]);
    if (_racers[_passed++] != _race->player) continue;
    if (_gate + 1 < _gates) _sound->GetReward();  // the finish has its own sound
    PlayerTakeGate();
  }
}

void Knockouter::KnockOutLast() {
  // Must be a copy, because the entries in both lists are removed before the bike is destroyed.
  const Bike out = _racers.back();
  if (out == _race->player) {
    constexpr GameResult Places[]{GameResult::KnockSecondPlace, GameResult::KnockThirdPlace,
                                  GameResult::KnockFourthPlace};
    // Counts the player too. With 4 racers left, the index is 2, the fourth place; larger fields
    // share that result but pass their real place.
    const int place = RacersLeft();
    return _run->End(Places[std::clamp(place - 2, 0, 2)], place);
  }
  _racers.pop_back();
  _passed = 0;
  _clock->checkpoints_checked = ++_gate;
  KnockedOut(out);
  std::erase(_race->rivals, out);
  if (out) out->Destroy();  // last, because listeners of KnockedOut may still need the bike
  if (_gate >= _gates || _racers.size() == 1) _run->End(GameResult::Win);
}

}  // namespace classic
