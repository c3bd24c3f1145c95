// How a motion spends its time: 0 at its start, 1 at its end.
#pragma once
#include <memory>

namespace engine {

class Curve;

class Ease {
 public:
  static const Ease Linear;
  static const Ease Out;     // quick, then gently home: the usual one
  static const Ease In;      // the other way round: for what leaves
  static const Ease InOut;   // for what travels
  static const Ease Blink3;  // there and back at once, three times, then there: a warning
  static const Ease Pulse;   // there and back once, softly: loops well

  using Function = float (*)(float);
  explicit constexpr Ease(Function function) : _function(function) {}
  /// Its own way.
  Ease(const Curve& curve);

  float operator()(float share) const;

 private:
  Function _function = nullptr;
  std::shared_ptr<const Curve> _curve;
};

}  // namespace engine
