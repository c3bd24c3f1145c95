// The text field for the player's name on the leaderboards. It refuses names that a rival has.
#pragma once
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class PlayerStats;
class Rivals;

class NickNameField final : public engine::Component {
 public:
  static constexpr size_t LeastLetters = 3;

  // --- set by the template
  engine::Ref<engine::InputField> inputField;
  engine::Animation<"Refused"> animator;

  void Constructor(PlayerStats& stats, Rivals& rivals) {
    _stats = &stats;
    _rivals = &rivals;
  }

 protected:
  void OnStart() override;
  void OnEnabled() override;
  void OnUpdate() override;

 private:
  void OnNameChanged(const std::string& text);
  void Take(const std::string& name);

  PlayerStats* _stats = nullptr;
  Rivals* _rivals = nullptr;
  bool _isTyping = false;
};

}  // namespace classic
