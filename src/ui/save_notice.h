// Warns that progress is not being saved. The warning stays on top of every screen until saving
// works again.
#pragma once
#include "engine/device/save_folder.h"
#include "engine/scene/component.h"

namespace game {

class SaveNotice : public engine::Component {
 public:
  // Set by the template.
  engine::Ref<engine::SceneObject> strip;

  void Constructor(engine::SaveFolder& saves) { _saves = &saves; }

 protected:
  void OnLateUpdate() override;

 private:
  engine::SaveFolder* _saves = nullptr;
};

}  // namespace game
