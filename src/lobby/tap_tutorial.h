// The hint "Tap here". Shown only on the player's first visit to the lobby.
#pragma once
#include "engine/device/settings_store.h"
#include "engine/scene/scene.h"

namespace game {

class TapTutorial : public engine::Component {
 public:
  static constexpr const char* Key = "TapHereTutorial";

  void Constructor(engine::SettingsStore& settings) { _settings = &settings; }

 protected:
  void OnStart() override {
    if (_settings->Has(Key)) return object.Destroy();
    _settings->SetInt(Key, 1);
  }

 private:
  engine::SettingsStore* _settings = nullptr;
};

}  // namespace game
