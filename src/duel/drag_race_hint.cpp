#include "duel/drag_race_hint.h"

#include "engine/sdk/texts.h"

namespace game {

using engine::Seconds, engine::Until;

engine::Routine DragRaceHint::Teach() {
  constexpr float MoreTime = 0.75f;  // of the speed at which revs rise
  duel->StopWaiter();
  duel->playerEngine->SetSpeedMult(MoreTime);
  co_await Seconds(1);
  text->text = _texts->Has("accelerate_tutorial") ? _texts->Get("accelerate_tutorial")
                                                  : "TAP & HOLD TO ACCELERATE";
  animator.SetBool("Shown", true);
  co_await Until([this] { return duel->playerEngine->Rpm() > 0; });
  co_await Until([this] { return duel->CurrentZone() == ZoneType::ExcellentZone; });
  co_await Seconds(0.05);
  text->text.clear();
  animator.SetBool("Done", true);
  duel->StopDragRace();
  co_await Seconds(1);
  object.Destroy();
}

}  // namespace game
