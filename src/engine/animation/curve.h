// A curve that describes how a value changes over time, or depends on another value. It goes
// through given points, the keys.
//
//   Curve sway{{0, 0}, {0.4f, 1}, {1, 0}};          // smooth through its keys
//   sway.Evaluate(0.2f);
//
// Before the first and after the last key the value stays constant. Without keys the curve is a
// straight line from 0 to 1.
#pragma once
#include <initializer_list>

#include "engine/content/record.h"

namespace engine {

struct CurveKey {
  RECORD(CurveKey);
  FIELD(float, Time) = 0;
  FIELD(float, Value) = 0;
  // Slope of the curve before the key (In) and after it (Out): how much the value changes per unit
  // of time.
  FIELD(float, In) = 0;
  FIELD(float, Out) = 0;

  CurveKey() = default;
  CurveKey(float time, float value, float in, float out)
      : Time(time), Value(value), In(in), Out(out) {}
};

class Curve {
 public:
  RECORD(Curve);
  FIELD(std::vector<CurveKey>, Keys);

  struct Point {
    float time, value;
  };

  Curve() = default;
  /// Creates a smooth curve through all points. The curve is level at its highest and lowest
  /// points.
  Curve(std::initializer_list<Point> points);
  explicit Curve(std::vector<CurveKey> keys) : Keys(std::move(keys)) {}
  /// Creates a curve of straight lines between the points.
  static Curve Straight(std::initializer_list<Point> points);

  float Evaluate(float time) const;
};

}  // namespace engine
