// Shows the program's version in a corner of the menu, so that players can name it in error
// reports.
#pragma once
#include "core/app_info_service.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class VersionContainer final : public engine::Component {
 public:
  engine::Ref<engine::Text> text;  // shows the version; set by the template

  void Constructor(game::AppInfoService& app) { _app = &app; }

 protected:
  void OnStart() override { text->text = _app->AppVersion(); }

 private:
  game::AppInfoService* _app = nullptr;
};

}  // namespace classic
