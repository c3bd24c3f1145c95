// Small motions for parts of windows and HUDs: put one beside a rectangle, and it moves, pulses or
// turns it. For a motion that is drawn ahead of time, use an animator instead (Rectangle::Animate).
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

/// Follows a place instead of jumping there: fast at first, then gently home. Also in a pause.
class UIPositionLerp : public engine::Component {
 public:
  engine::Vector2 speed{10, 10};  // 50: at once
  engine::Vector2 target_default{0, 0};

  void TargetPositionX(float x) { _target.x = x; }
  void TargetPositionY(float y) { _target.y = y; }
  void TargetPosition(float x, float y) { _target = {x, y}; }
  /// It stays where it is.
  void CurrentPositionAsTarget();

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  engine::Vector2 _target{0, 0};
};

/// Keeps an element beyond one side of this rectangle until it is shown.
class ElementAppearance : public engine::Component {
 public:
  enum class AppearanceSide { Left, Up, Right, Down };

  // --- set by the template
  AppearanceSide appearanceSide = AppearanceSide::Left;
  engine::Ref<UIPositionLerp> element;
  int offset = 0;  // units beyond the edge

  void Show();
  void Hide();
  /// What clips the element is no longer seen itself.
  void Reset();

 protected:
  void OnCreated() override;

 private:
  bool IsSideways() const;
  engine::Vector2 OutOfBoundPosition() const;

  float _startPosition = 0;  // on the axis of its side
};

/// What a bump and a jolt share: out and back once, one at a time. Hidden half way, it is over.
class ElementJolt : public engine::Component {
 protected:
  void Begin(float time, float amplitude);
  virtual void Remember() = 0;
  /// `sway` goes from 0 to the amplitude and back.
  virtual void Sway(float sway) = 0;
  void OnDisabled() override;

 private:
  engine::Routine Run(float time, float amplitude);
  engine::Routine _running;
};

/// Swells once, by a share of its size.
class ElementBumper : public ElementJolt {
 public:
  void Bump(float time, float amplitude) { Begin(time, amplitude); }

 private:
  void Remember() override;
  void Sway(float sway) override;
  float _scale = 1;
};

/// Jolts sideways once.
class ElementShaker : public ElementJolt {
 public:
  void Shake(float time, float amplitude) { Begin(time, amplitude); }

 private:
  void Remember() override;
  void Sway(float sway) override;
  float _x = 0;
};

/// An image that comes and goes.
class ElementPulse : public engine::Component {
 public:
  float period = 1;  // s for a third of a pulse

 protected:
  void OnUpdate() override;

 private:
  float _scaledTime = 0;
};

/// Carries it in a straight line. Of two that overlap, the later one wins.
class TimedMover : public engine::Component {
 public:
  engine::Routine Move(engine::Vector2 position, float seconds, float delay);
};

/// One of many stars: each twinkles at its own speed.
class GlowStar : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Animator> animator;
  bool getParrentColor = false;  // shines in the colour of what it lies on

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
  float rotation = 0;  // degrees/s, counter-clockwise

 protected:
  void OnUpdate() override;
};

}  // namespace game
