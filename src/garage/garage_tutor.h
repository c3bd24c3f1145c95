// A short tour of the garage, for whoever opens it for the first time: one thing after another is
// lit, with a word about it. It goes on by itself, or at a touch, and closes after the last one.
//
//   auto window = co_await _windows.OpenOnceShowedWindow(OnceShowedWindowTypeId::GarageTutorial);
//   window->Get<GarageTutor>()->tutorialParts = {{title, "CLUBS", "They open as you race"}};
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "ui/window_base.h"

namespace game {

class SoundEffectService;
class Spotlight;

class GarageTutor final : public WindowBase {
 public:
  struct TutorialPart {
    engine::Ref<engine::Rectangle> target;
    std::string title, infoText;
    std::function<void()> begin = nullptr;  // called as the light sets out for it
  };

  // --- set by whoever opened it
  std::vector<TutorialPart> tutorialParts;

  // --- set by the template
  engine::Ref<Spotlight> aim;
  engine::Ref<engine::Text> title, infoText;
  engine::Ref<engine::Button> nextButton;  // the whole screen
  float holdTime = 2.5f;                   // s for each of them

  void Constructor(SoundEffectService& sounds) { _sounds = &sounds; }
  /// Does nothing while the light moves.
  void NextHint();

 protected:
  void Initialize() override;
  void OnUpdate() override;

 private:
  SoundEffectService* _sounds = nullptr;
  int _currentHint = -1;
  float _speed = 0;  // of the light, grows on its way
  float _held = 0;   // s
  bool _isMoving = false;
};

}  // namespace game
