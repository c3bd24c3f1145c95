// Teaches the duel at the start. The player learns to bring the needle into the best zone and to
// keep it there until GO. The countdown only begins when the needle has been in that zone.
#pragma once
#include "duel/drag_race.h"
#include "engine/ui/ui.h"

namespace game {

class DragRaceHint : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<DragRace> duel;
  engine::Ref<engine::Text> text;
  engine::Animation<"Shown", "Done"> animator;

  /// Starts the lesson. Call DragRace::InitializeTutor() first.
  void Show() { Teach(); }
  void Hide() { object.Destroy(); }

 private:
  engine::Routine Teach();
  /// Tells the player what to do now: hold the finger on the screen, or lift it.
  void ShowInstruction();
};

}  // namespace game
