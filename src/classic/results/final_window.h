// The windows after a run share this: their rows come one after the other, each with a sound, and
// the button on comes last. All that they show is the player's already.
#pragma once
#include "engine/async/event.h"
#include "ui/window_base.h"

namespace game {
class LabelButton;
namespace legacy {
class UISound;
}
}  // namespace game

namespace classic {

class FinalWindow : public game::WindowBase {
 public:
  // Set by the template.
  engine::Ref<game::LabelButton> nextButton;

  void Constructor(game::legacy::UISound& sound) { _sound = &sound; }

  /// The player has seen it.
  engine::Event<> Next;
  bool IsDone() const { return _isDone; }

  // The template's opening calls these.
  void Whoosh();
  void PointAppeared();
  void ShowNextButton();

 protected:
  void Initialize() override;
  void GoOn();

 private:
  game::legacy::UISound* _sound = nullptr;
  bool _isDone = false;
};

}  // namespace classic
