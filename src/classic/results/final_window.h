// The base class for windows after a run. Their rows appear one by one with a sound, and the button
// to continue comes last. Everything shown is already paid.
//
// The large button restarts after a lost run and continues after a won one. A small button beside
// it does the other. A third button can lead to other rivals.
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
  /// The small button; none if the player can only continue.
  engine::Ref<game::LabelButton> againButton;
  engine::Ref<game::LabelButton> othersButton;  // none if there are no other rivals

  void Constructor(game::legacy::UISound& sound) { _sound = &sound; }

  /// Offers another try. If `isMain` is true, it gets the large button. Call it before the window
  /// opens.
  void OfferAgain(std::string_view words, engine::Sprite sign, bool isMain);
  /// Renames the button to continue to MENU, because it gives up the run. Call it after
  /// `OfferAgain`.
  void OfferMenu();
  /// Offers the same race against other rivals.
  void OfferOthers(std::string_view words);
  bool WantsAgain() const { return _wantsAgain; }
  bool WantsOthers() const { return _wantsOthers; }

  /// The player has closed the window.
  engine::Event<> Next;
  bool IsDone() const { return _isDone; }

  // Called by the opening animation.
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
