#include "ui/save_notice.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"

namespace game {

void SaveNotice::OnUpdate() {
  using State = engine::SaveFolder::State;
  const State state = _saves->GetState();
  if (std::exchange(_shown, state) == state) return;
  strip->SetActive(state != State::Keeps);
  if (state == State::IsInUse) text->Say("NOT SAVED: THE GAME IS OPEN TWICE");
  if (state == State::IsOutdated) text->Say("NOT SAVED: START THE GAME AGAIN");
  if (state == State::CannotWrite) text->Say("YOUR PROGRESS CAN'T BE SAVED");
}

}  // namespace game
