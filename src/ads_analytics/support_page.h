// The publisher's page for players who ask for help: how to ride, and which game this is, for
// whoever is asked about it. Nothing leaves the device.
#pragma once
#include "engine/async/routine.h"
#include "engine/ui/ui.h"

namespace engine {
class PublisherSdk;
}

namespace game {

class IAppInfoService;

class SupportPage final : public engine::Component {
 public:
  // Set by the template.
  engine::Ref<engine::SceneObject> screen;
  engine::Ref<engine::Text> version;
  engine::Ref<engine::Button> done;
  engine::Animation<"Open", "Close"> motion;

  void Constructor(engine::PublisherSdk& sdk, IAppInfoService& app) {
    _sdk = &sdk;
    _app = &app;
  }

 protected:
  void OnCreated() override;

 private:
  void Open();
  engine::Routine Close();

  engine::PublisherSdk* _sdk = nullptr;
  IAppInfoService* _app = nullptr;
  engine::Routine _closing;
};

}  // namespace game
