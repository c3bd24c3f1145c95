// Warns that progress is not being saved. The warning stays on top of every screen until saving
// works again.
#pragma once
#include "engine/device/save_folder.h"
#include "engine/scene/component.h"

namespace engine {
class Text;
}  // namespace engine

namespace game {

class SaveNotice : public engine::Component {
 public:
  // Set by the template.
  engine::Ref<engine::SceneObject> strip;
  engine::Ref<engine::Text> text;

  void Constructor(engine::SaveFolder& saves) { _saves = &saves; }

 protected:
  void OnUpdate() override;

 private:
  engine::SaveFolder* _saves = nullptr;
  engine::SaveFolder::State _shown = engine::SaveFolder::State::Keeps;
};

}  // namespace game
