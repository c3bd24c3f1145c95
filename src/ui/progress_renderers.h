// Widgets that show how much of something there is: as a bar, a percentage, or "3/7".
#pragma once
#include <array>
#include <string>

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

// --- bars for a value from 0 to 1

class Bar : public engine::Component {
 public:
  virtual void Display(float value) = 0;
};

/// Sinks to its value and leaves a trail where it was. It shows thirteenths.
class BarSlider : public Bar {
 public:
  // --- set by the template
  std::string nameOfBar;
  std::array<engine::Color, 3> colors;  // full, half, nearly empty
  engine::Ref<engine::Rectangle> HP_fill, dmgHP_fill;
  engine::Animation<"HpBar_Dmg"> animation;  // optional

  void Display(float value) override;

 protected:
  void OnEnabled() override;
  void OnDisabled() override { _sinking.Stop(); }

 private:
  void Begin();
  engine::Routine Sink();

  float _newValue = 1;
  engine::Routine _sinking;
};

/// Widens toward its goal.
class UIProgressBar : public engine::Component {
 public:
  float goal_value = 0;  // 0 to 1

  // --- set by the template
  engine::Ref<engine::Rectangle> filler, background;
  float progress_bar_speed = 10;

 protected:
  void OnStart() override { _maximumSize = background->Width(); }
  void OnUpdate() override;

 private:
  float _maximumSize = 0;
};

// --- so much of a target

class ProgressRenderer : public engine::Component {
 public:
  virtual void Show(int current, int target) = 0;
  virtual void Show(float current, float target) = 0;
};

class ProgressBarRect : public ProgressRenderer {
 public:
  // Set by the template: the whole bar, and what fills it.
  engine::Ref<engine::Rectangle> main, progressRect;

  void Show(float share);
  void Show(int current, int target) override { Show(float(current), float(target)); }
  void Show(float current, float target) override;
};

/// "40%"
class ProgressRendererPercent : public ProgressRenderer {
 public:
  engine::Ref<engine::Text> progress;  // set by the template

  void Show(int current, int target) override { Show(float(current), float(target)); }
  void Show(float current, float target) override;
};

/// "3/7", or "2.3/10"
class ProgressRendererText : public ProgressRenderer {
 public:
  engine::Ref<engine::Text> progress;  // set by the template

  void Show(int current, int target) override;
  void Show(float current, float target) override;
};

}  // namespace game
