// A line of text over the menu. It tells the player why a tap did nothing, or what an action has
// changed. It disappears by itself.
//
//   ShowNotice(*this, "{0} more gems and it's yours", missing);
#pragma once
#include "engine/async/routine.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class MenuNotice final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Rectangle> line;  // the notice; hidden at first
  engine::Ref<engine::Text> words;
  engine::Animation<"Show", "Hide"> motion;
  float time = 3.2f;  // how long the notice is visible, s

  void Appear();
  /// Hides the notice before its time is up.
  void Leave();

 private:
  engine::Routine LeaveAfter(float seconds);

  engine::Routine _leaving;
};

inline void HideNotice(engine::Component& from) {
  if (const auto notice = from.world.Find<MenuNotice>()) notice->Leave();
}

/// Shows a notice in the menu. Does nothing if there is no menu.
template <class... Values>
void ShowNotice(engine::Component& from, std::string_view words, const Values&... values) {
  const auto notice = from.world.Find<MenuNotice>();
  if (!notice) return;
  notice->words->Say(words, values...);
  notice->Appear();
}

}  // namespace classic
