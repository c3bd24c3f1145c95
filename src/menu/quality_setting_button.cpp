#include "menu/quality_setting_button.h"

namespace game {

void QualitySettingButton::OnEnabled() {
  for (const Choice& choice : choices) {
    choice.button->Clicked.RemoveAll(this);
    choice.button->Clicked.Add(this,
                               [this, level = choice.level] { _quality->SetQualityLevel(level); });
  }
  _quality->QualityLevelChanged.Add(this, &QualitySettingButton::Show);
  Show();
}

void QualitySettingButton::ShowQualityButtons(QualityController::Quality level) {
  for (const Choice& choice : choices) {
    const bool isChosen = choice.level == level;
    choice.button->face->face =
        isChosen ? std::vector{Night5, Color::Hex(0x7C88B4)} : std::vector{Night2, Night3};
    choice.button->label->color = isChosen ? White : Inactive;
  }
}

}  // namespace game
