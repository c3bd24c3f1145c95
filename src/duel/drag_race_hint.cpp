#include "duel/drag_race_hint.h"

namespace game {

using engine::Seconds;

engine::Routine DragRaceHint::Teach() {
  // The revs rise at this share of their usual speed, so that the player has more time.
  constexpr float SpeedShare = 0.75f;
  duel->StopWaiter();
  duel->playerEngine->SetSpeedMult(SpeedShare);
  co_await Seconds(1);
  text->Say("accelerate_tutorial");
  animator.SetBool("Shown", true);
  while (duel->CurrentZone() != ZoneType::ExcellentZone) {
    // If the revs are too high, tells the player to lift the finger.
    if (duel->playerEngine->Rpm() > duel->Zones.ExcellentZone.StartPosition) ShowInstruction();
    co_await engine::NextFrame();
  }
  duel->StartWaiter();
  while (!duel->IsFinished()) {
    ShowInstruction();
    co_await engine::NextFrame();
  }
  text->text.clear();
  animator.SetBool("Done", true);
  co_await Seconds(1);
  object.Destroy();
}

void DragRaceHint::ShowInstruction() {
  const float rpm = duel->playerEngine->Rpm();
  const TachometerZone& green = duel->Zones.ExcellentZone;
  text->Say(green.InRange(rpm)          ? "KEEP IT GREEN UNTIL GO"
            : rpm < green.StartPosition ? "HOLD TO REV UP"
                                        : "LET GO TO REV DOWN");
}

}  // namespace game
