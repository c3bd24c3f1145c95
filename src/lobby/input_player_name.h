// The player's name at the top of the lobby. After a tap the player can type a different name. It
// needs at least three letters.
#pragma once
#include <string>

#include "engine/animation/animation.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class ISaveLoadService;
class LocalizationService;
class PersistenceProgressService;

class InputPlayerName : public engine::Component {
 public:
  static constexpr size_t LeastLetters = 3;

  // --- set by the template
  engine::Ref<engine::InputField> inputField;
  engine::Ref<engine::Text> animText;  // shows the name while the player is not typing
  engine::Ref<engine::Slab> frame;     // bright while the player types
  engine::Animation<"InputName_error"> errorAnimation;

  void Constructor(PersistenceProgressService& progress, ISaveLoadService& saving,
                   LocalizationService& localization);

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  /// Saves after every letter, so that no name is lost.
  void OnValueChanged(const std::string& text);
  void OnNameChanged(const std::string& text);
  void Save(const std::string& name);

  PersistenceProgressService* _progressService = nullptr;
  ISaveLoadService* _saveLoadService = nullptr;
  LocalizationService* _localization = nullptr;
  std::string _former;  // the name before the player started to type
  bool _isTyping = false;
  bool _isGiven = false;  // true if the field shows the name that the game gave
};

}  // namespace game
