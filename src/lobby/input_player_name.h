// The player's name over the lobby: a touch, and he writes another one. Three letters are the
// least.
#pragma once
#include <string>

#include "engine/animation/animation.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class ISaveLoadService;
class PersistenceProgressService;

class InputPlayerName : public engine::Component {
 public:
  static constexpr size_t LeastLetters = 3;

  // --- set by the template
  engine::Ref<engine::InputField> inputField;
  engine::Ref<engine::Text> animText;  // lies over the field while nobody writes
  engine::Ref<engine::Slab> frame;     // light while he writes
  engine::Animation<"InputName_error"> errorAnimation;

  void Constructor(PersistenceProgressService& progress, ISaveLoadService& saving);

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  /// Saved with every letter, so that no name is lost.
  void OnValueChanged(const std::string& text);
  void OnNameChanged(const std::string& text);
  void Save(const std::string& name);

  PersistenceProgressService* _progressService = nullptr;
  ISaveLoadService* _saveLoadService = nullptr;
  std::string _former;  // the name before he began to write
};

}  // namespace game
