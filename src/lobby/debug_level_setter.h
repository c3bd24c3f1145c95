// For testers: a field with the level's number. Whatever is written there is the level that START
// leads to. OPPONENTS goes: its race would begin on the road that is loaded.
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
