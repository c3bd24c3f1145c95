// Small motions for parts of windows and HUDs. Add one beside a rectangle to move, pulse or turn
// it. For a motion with fixed keyframes use an animator instead (Rectangle::Animate).
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

/// Glides to its target position: fast at first, then slowly. Also runs while the game is paused.
class UIPositionLerp : public engine::Component {
 public:
  engine::Vector2 speed{10, 10};  // 50 moves at once
  engine::Vector2 target_default{0, 0};

  void TargetPositionX(float x) { _target.x = x; }
  void TargetPositionY(float y) { _target.y = y; }
  void TargetPosition(float x, float y) { _target = {x, y}; }
  /// Makes the current position the target, so that the element stops.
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
  int offset = 0;  // units beyond the edge

  void Show();
  void Hide();
  /// Makes this rectangle invisible. It still clips the element.
  void Reset();

 protected:
  void OnCreated() override;

 private:
  bool IsSideways() const;
  engine::Vector2 OutOfBoundPosition() const;

  float _startPosition = 0;  // x or y, depending on the side
};

/// The shared part of ElementBumper and ElementShaker. Moves out and back once and ignores new
/// calls meanwhile. Ends early if the element is hidden.
class ElementJolt : public engine::Component {
 protected:
  void Begin(float time, float amplitude);
  virtual void Remember() = 0;
  /// Applies the motion. `sway` goes from 0 to the amplitude and back.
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
  float period = 1;  // s; a full cycle takes about three of these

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
  bool getParrentColor = false;  // takes the colour of its parent image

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
