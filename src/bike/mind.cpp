#include "bike/mind.h"

#include "bike/car_steer.h"

namespace game {

float Mind::Place() {
  return steer->TriggerPosition;
}

}  // namespace game
