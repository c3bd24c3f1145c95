// A warning on the loading screen that explains why a level did not load. It has a button to try
// again.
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
  engine::Ref<engine::SceneObject> noInternet, brokenLevel;  // only one is visible
  engine::Ref<engine::Button> retryButton;

  void Show(LoadingFault fault, std::function<void()> tryAgain);

 protected:
  void OnCreated() override;

 private:
  void TryAgain();

  std::function<void()> _tryAgain;
};

}  // namespace game
