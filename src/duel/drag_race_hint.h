// Teaches the duel: hold until the needle is in the best zone, and keep it there until GO. The
// countdown only starts when the player has found this zone.
#pragma once
#include "duel/drag_race.h"
#include "engine/ui/ui.h"

namespace engine {
class Texts;
}

namespace game {

class DragRaceHint : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<DragRace> duel;
  engine::Ref<engine::Text> text;
  engine::Animation<"Shown", "Done"> animator;

  void Constructor(engine::Texts& texts) { _texts = &texts; }

  /// Starts the lesson. Call DragRace::InitializeTutor() first.
  void Show() { Teach(); }
  void Hide() { object.Destroy(); }

 private:
  engine::Routine Teach();
  /// Shows what the finger should do now: hold or lift.
  void ShowInstruction();

  engine::Texts* _texts = nullptr;
};

}  // namespace game
