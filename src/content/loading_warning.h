// What a curtain shows when the level behind it does not come: why, and a button to try again.
#pragma once
#include "content/i_loading_curtain.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
}

namespace game {

class LoadingWarning final : public engine::Component {
 public:
  // Set by the template.
  engine::Ref<engine::SceneObject> noInternet, brokenLevel;  // one of these two is seen
  engine::Ref<engine::Button> retryButton;

  void Show(LoadingFault fault, std::function<void()> tryAgain);

 protected:
  void OnCreated() override;

 private:
  void TryAgain();

  std::function<void()> _tryAgain;
};

}  // namespace game
