// The publisher's page for players who ask for help: how to ride, and which game this is, for
// whoever is asked about it. Nothing leaves the device.
#pragma once
#include "ui/window_base.h"

namespace game {

class AppInfoService;

class SupportPage final : public WindowBase {
 public:
  // Set by the template.
  engine::Ref<engine::Text> version;

  void Constructor(AppInfoService& app) { _app = &app; }

 protected:
  void Initialize() override;

 private:
  AppInfoService* _app = nullptr;
};

}  // namespace game
