// A field for testers. They type the number of a level, and START opens this level. Also hides the
// button RACE RIVALS, because that button starts a race on the road that is already loaded.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class PersistenceProgressService;

class DebugLevelSetter : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::InputField> inputField;
  engine::Ref<engine::SceneObject> opponents;

  void Constructor(PersistenceProgressService& progress) { _progressService = &progress; }

 protected:
  void OnStart() override;

 private:
  void OnValueChanged(const std::string& text);

  PersistenceProgressService* _progressService = nullptr;
};

}  // namespace game
