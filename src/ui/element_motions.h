// Small movements for parts of windows and HUDs. Add one of these components to a rectangle to
// move, pulse or turn it. For a movement with fixed keyframes use an animator instead
// (Rectangle::Animate).
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

/// Moves an element to its target position, quickly at first and then slowly.
class UIPositionLerp : public engine::Component {
 public:
  engine::Vector2 speed{12, 12};  // how quickly the element moves, 1/s
  engine::Vector2 target_default{0, 0};

  void TargetPositionX(float x) { _target.x = x; }
  void TargetPosition(float x, float y) { _target = {x, y}; }
  /// Stops the element at its current position.
  void CurrentPositionAsTarget();

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  engine::Vector2 _target{0, 0};
};

/// Keeps an element hidden beyond one edge of this rectangle until Show() is called.
class ElementAppearance : public engine::Component {
 public:
  enum class AppearanceSide { Left, Up, Right, Down };

  // --- set by the template
  AppearanceSide appearanceSide = AppearanceSide::Left;
  engine::Ref<UIPositionLerp> element;
  int offset = 0;  // gap between the hidden element and the edge, units

  void Show();
  void Hide();

 protected:
  void OnCreated() override;

 private:
  bool IsSideways() const;
  engine::Vector2 OutOfBoundPosition() const;

  engine::Vector2 _startPosition{0, 0};  // place of the visible element
};

/// The base class of ElementBumper and ElementShaker. Moves an element out and back once. Ignores
/// new calls during the movement. If the element is hidden, the movement ends early.
class ElementJolt : public engine::Component {
 protected:
  void Begin(float time, float amplitude);
  virtual void Remember() = 0;
  /// Moves the element by `sway`, which rises from 0 to the amplitude and falls back to 0.
  virtual void Sway(float sway) = 0;
  void OnDisabled() override;

 private:
  engine::Routine Run(float time, float amplitude);
  engine::Routine _running;
};

/// Makes the element larger for a moment. `amplitude` is a share of its size.
class ElementBumper : public ElementJolt {
 public:
  void Bump(float time, float amplitude) { Begin(time, amplitude); }

 private:
  void Remember() override;
  void Sway(float sway) override;
  float _scale = 1;
};

/// Moves the element sideways and back once.
class ElementShaker : public ElementJolt {
 public:
  void Shake(float time, float amplitude) { Begin(time, amplitude); }

 private:
  void Remember() override;
  void Sway(float sway) override;
  float _x = 0;
};

/// Fades an image in and out, again and again.
class ElementPulse : public engine::Component {
 public:
  float period = 1;  // with 1, fading in and out once takes 3 s; with 2, it takes 6 s

 protected:
  void OnUpdate() override;

 private:
  float _scaledTime = 0;
};

/// Moves the element in a straight line. If two moves overlap, the later one wins.
class TimedMover : public engine::Component {
 public:
  engine::Routine Move(engine::Vector2 position, float seconds, float delay);
};

/// A twinkling star. Each star has a random speed.
class GlowStar : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Animator> animator;
  bool getParrentColor = false;  // if true, the star has the colour of its parent image

  void StartUp(float speedMult);

 protected:
  void OnCreated() override { StartUp(_speedMult); }
  void OnEnabled() override;

 private:
  void TakeColor();
  engine::Routine FollowColor();
  float _speedMult = 1;
};

class UiRotator : public engine::Component {
 public:
  float rotation = 0;  // speed at which the element turns, degrees/s; positive is counter-clockwise

 protected:
  void OnUpdate() override;
};

}  // namespace game
