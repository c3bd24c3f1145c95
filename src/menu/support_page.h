// The help page of the game. It explains how to ride and shows the version of the game.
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
