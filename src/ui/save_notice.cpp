/*
 * Compares the save state in each late update and switches the strip to match.
 */
#include "ui/save_notice.h"

#include "engine/scene/scene_object.h"

namespace game {

void SaveNotice::OnLateUpdate() {
  strip->SetActive(_saves->GetState() != engine::SaveFolder::State::Keeps);
}

}  // namespace game
