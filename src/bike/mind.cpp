/*
 * Ties a mind and a bike together, taking steer from the bike.
 */
#include "bike/mind.h"

#include "bike/car_steer.h"

namespace game {

void Mind::TakeOver(CarControl& bike) {
  bike.mind = *this;
  control = bike;
  steer = bike.steer;
}

float Mind::Place() {
  return steer->TriggerPosition;
}

}  // namespace game
