/*
 * Adds random offsets once, at the start, to the position and angles that the object already has.
 */
#include "road/transform_randomizer.h"

namespace game {

void TransformRandomizer::OnStart() {
  const auto about = [](engine::Vector3 most) {
    return most * engine::Vector3(engine::looks::Range(-1.f, 1.f), engine::looks::Range(-1.f, 1.f),
                                  engine::looks::Range(-1.f, 1.f));
  };
  transform.SetLocalPosition(transform.LocalPosition() + about(position));
  transform.SetLocalEuler(transform.LocalEuler() + about(angle));
  // One factor serves all axes, so the proportions stay.
  transform.SetLocalScale(transform.LocalScale() * (1 + engine::looks::Range(-size, size)));
}

}  // namespace game
