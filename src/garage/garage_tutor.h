// A short tour for the first visit to the garage. It highlights one element after another and
// explains it. A tap or a short wait leads to the next element. The tour closes after the last one.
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
    // Called when the highlight starts to move to this element.
    std::function<void()> begin = nullptr;
  };

  // --- set by the caller that opens the window
  std::vector<TutorialPart> tutorialParts;

  // --- set by the template
  engine::Ref<Spotlight> aim;
  engine::Ref<engine::Text> title, infoText;
  engine::Ref<engine::Button> nextButton;  // covers the whole screen
  float holdTime = 2.5f;                   // time for which each element is shown, s

  void Constructor(SoundEffectService& sounds) { _sounds = &sounds; }
  /// Goes to the next element. Does nothing while the highlight moves.
  void NextHint();

 protected:
  void Initialize() override;
  void OnUpdate() override;

 private:
  SoundEffectService* _sounds = nullptr;
  int _currentHint = -1;
  float _speed = 0;      // how quickly the highlight approaches the current element, 1/s
  float _shownTime = 0;  // time that the current element has been shown, s
  bool _isMoving = false;
};

}  // namespace game
