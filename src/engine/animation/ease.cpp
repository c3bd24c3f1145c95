/*
 * Defines the ready-made eases as plain functions. A call follows the curve if there is one, and
 * otherwise the function.
 */
#include "engine/animation/ease.h"

#include "engine/animation/curve.h"
#include "engine/math.h"

namespace engine {

constinit const Ease Ease::Linear([](float t) { return t; });
constinit const Ease Ease::Out([](float t) { return 1 - (1 - t) * (1 - t) * (1 - t); });
constinit const Ease Ease::In([](float t) { return t * t * t; });
constinit const Ease Ease::InOut([](float t) { return t * t * (3 - 2 * t); });
// Gives 1 in the first, third and fifth fifth of the time. At t = 1 the product is 5, which is
// odd, so `t >= 1` keeps the end at 1.
constinit const Ease Ease::Blink3([](float t) {
  return static_cast<int>(t * 5) % 2 == 0 || t >= 1 ? 1.f : 0.f;
});
constinit const Ease Ease::Pulse([](float t) { return std::sin(t * Pi) * std::sin(t * Pi); });

Ease::Ease(const Curve& curve) : _curve(std::make_shared<Curve>(curve)) {}

float Ease::operator()(float share) const {
  return _curve ? _curve->Evaluate(share) : _function(share);
}

}  // namespace engine
