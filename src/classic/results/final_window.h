// The windows after a run share this: their rows come one after the other, each with a sound, and
// the button on comes last. All that they show is the player's already.
//
// Two buttons lead on: the large one and a small one beside it. After a lost run the large one
// rides again; else it is the way on. A third may lead to other rivals.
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
  engine::Ref<game::LabelButton> nextButton;    // the large one
  engine::Ref<game::LabelButton> againButton;   // beside it; none: one can only go on
  engine::Ref<game::LabelButton> othersButton;  // none: there are no others

  void Constructor(game::legacy::UISound& sound) { _sound = &sound; }

  /// Before it opens: he may ride once more. `isMain`: that is what he will want now.
  void OfferAgain(std::string_view words, engine::Sprite sign, bool isMain);
  /// Leads home, and the run is given up with it: the way on says MENU. After `OfferAgain`.
  void OfferMenu();
  /// The same against somebody else.
  void OfferOthers(std::string_view words);
  bool WantsAgain() const { return _wantsAgain; }
  bool WantsOthers() const { return _wantsOthers; }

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
  void RideAgain();

  game::legacy::UISound* _sound = nullptr;
  bool _canRideAgain = false, _wantsAgain = false;
  bool _canMeetOthers = false, _wantsOthers = false;
  bool _isDone = false;
};

}  // namespace classic
