// A dark layer over a scene. It fades away when the scene starts.
#pragma once
#include "classic/menu/menu_pages.h"
#include "engine/async/routine.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class UIFadeScreen final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Rectangle> plate;  // the dark layer
  float speed = 1.2f;                    // how fast the dark layer fades at first, 1/s

  bool IsActive() const { return _fade.IsRunning(); }
  void FadeOut(float startSpeed) { _fade = Lighten(startSpeed); }

 protected:
  void OnStart() override { FadeOut(speed); }

 private:
  engine::Routine Lighten(float startSpeed);

  engine::Routine _fade;
};

/// Blocks touches for a moment when another page of the menu opens.
class MainMenuBlocker final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Rectangle> plate;  // plate that takes all touches
  float time = 0.25f;                    // how long touches are blocked, s

  void Lock(MenuPage) { _locking = LockShortly(); }

 protected:
  void OnStart() override;

 private:
  engine::Routine LockShortly();

  engine::Routine _locking;
};

}  // namespace classic
