/*
 * Adds speed times step length in each physics step, so riding backwards also counts, until Reduce
 * takes metres off.
 */
#include "bike/odometer.h"

#include <fmt/format.h>

#include <stdexcept>

namespace game {

void Odometr::OnPhysicsStep() {
  Distance += engine::Length(body->velocity) * engine::Time::PhysicsStep;
}

void Odometr::Reduce(float meters) {
  if (meters < 0) throw std::out_of_range(fmt::format("meters is {}, but can't be less 0", meters));
  Distance -= meters;
}

}  // namespace game
