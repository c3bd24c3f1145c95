// The base class for windows after a run. Their rows appear one by one with a sound. The button to
// continue appears last. All rewards are paid before the window opens.
//
// After a lost run, the large button restarts it and a small button continues. After a won run, the
// large button continues. Another button can offer a race against other rivals.
#pragma once
#include "engine/async/event.h"
#include "engine/ui/sprite.h"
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
  // --- set by the template
  engine::Ref<game::LabelButton> nextButton;  // the large button
  /// The small button. Empty if the player can only continue.
  engine::Ref<game::LabelButton> againButton;
  // Offers a race against other rivals; empty in modes without rivals.
  engine::Ref<game::LabelButton> othersButton;

  void Constructor(game::legacy::UISound& sound) { _sound = &sound; }

  /// Offers to restart the run: with the large button if `isMain` is true, otherwise with the small
  /// one. Call it before the window opens.
  void OfferAgain(std::string_view words, engine::Sprite sign, bool isMain);
  /// Writes MENU instead of NEXT on the button that continues. Call it after `OfferAgain`, which
  /// writes NEXT.
  void OfferMenu();
  /// Offers the same race against other rivals.
  void OfferOthers(std::string_view words);
  bool WantsAgain() const { return _wantsAgain; }
  bool WantsOthers() const { return _wantsOthers; }

  /// Sent when the player has closed the window.
  engine::Event<> Next;
  bool IsDone() const { return _isDone; }

  // Plays the sound of the opening window. The opening animation calls this and the next two
  // functions.
  void Whoosh();
  void PointAppeared();
  void ShowNextButton();

 protected:
  void Initialize() override;
  void GoOn();

 private:
  void RideAgain();

  game::legacy::UISound* _sound = nullptr;
  bool _canRideAgain = false, _wantsAgain = false;
  bool _canMeetOthers = false, _wantsOthers = false;
  bool _isDone = false;
};

}  // namespace classic
