// Three buttons that choose the quality of the graphics.
#pragma once
#include <vector>

#include "camera/quality_controller.h"
#include "engine/scene/scene.h"
#include "ui/kit/kit.h"

namespace game {

class QualitySettingButton : public engine::Component {
 public:
  struct Choice {
    QualityController::Quality level;
    engine::Ref<LabelButton> button;
  };
  // Set by the template.
  std::vector<Choice> choices;

  void Constructor(QualityController& quality) { _quality = &quality; }

  void ShowQualityButtons(QualityController::Quality level);

 protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override { _quality->QualityLevelChanged.RemoveAll(this); }

 private:
  void Show() { ShowQualityButtons(_quality->QualityLevel()); }

  QualityController* _quality = nullptr;
};

}  // namespace game
