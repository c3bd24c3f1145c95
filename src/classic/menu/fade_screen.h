// A dark plate over a scene: the scene comes out of the dark when it starts.
#pragma once
#include "engine/async/routine.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class UIFadeScreen final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Rectangle> plate;
  float speed = 1.2f;  // of the opacity, a second, at first

  bool IsActive() const { return _fade.IsRunning(); }
  void FadeIn(float seconds) { _fade = Darken(seconds); }
  void FadeOut(float startSpeed) { _fade = Lighten(startSpeed); }

 protected:
  void OnStart() override { FadeOut(speed); }

 private:
  engine::Routine Darken(float seconds);
  engine::Routine Lighten(float startSpeed);

  engine::Routine _fade;
};

/// Over the menu for a moment after each change of its page: a double tap on a button must not also
/// press what now lies in its place.
class MainMenuBlocker final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Rectangle> plate;  // takes the touches
  float time = 0.25f;                    // s

  void Lock() { _locking = LockShortly(); }

 protected:
  void OnStart() override;

 private:
  engine::Routine LockShortly();

  engine::Routine _locking;
};

}  // namespace classic
