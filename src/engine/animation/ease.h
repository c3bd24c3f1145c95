// The speed curve of a motion. Maps time (0 to 1) to progress (0 to 1).
#pragma once
#include <memory>

namespace engine {

class Curve;

class Ease {
 public:
  static const Ease Linear;
  static const Ease Out;     // fast at first, then slower; the usual choice
  static const Ease In;      // slow at first, then faster; for objects that leave
  static const Ease InOut;   // slow at both ends; for objects that move from one place to another
  static const Ease Blink3;  // jumps there and back three times, then stays; for warnings
  static const Ease Pulse;   // moves there and back once, softly; for motions that repeat

  using Function = float (*)(float);
  explicit constexpr Ease(Function function) : _function(function) {}
  /// Creates an ease that follows `curve`.
  Ease(const Curve& curve);

  float operator()(float share) const;

 private:
  Function _function = nullptr;
  std::shared_ptr<const Curve> _curve;
};

}  // namespace engine
