/*
 * Passes a tapped button's level to the quality controller, whose change event then marks the
 * matching button.
 */
#include "menu/quality_setting_button.h"

#include "menu/lit_choice.h"

namespace game {

void QualitySettingButton::OnCreated() {
  for (const Choice& choice : choices)
    choice.button->Clicked.Add(this,
                               [this, level = choice.level] { _quality->SetQualityLevel(level); });
}
void QualitySettingButton::OnEnabled() {
  _quality->QualityLevelChanged.Add(this, &QualitySettingButton::Show);
  // Catches up with changes made while the buttons were disabled and not listening.
  Show();
}

void QualitySettingButton::ShowQualityButtons(QualityController::Quality level) {
  for (const Choice& choice : choices) ShowChosen(*choice.button, choice.level == level);
}

}  // namespace game
