/*
 * Fills the field with the current level and writes what is typed straight into the player's
 * progress. The field counts from 1, the progress from 0.
 */
#include "lobby/debug_level_setter.h"

#include <charconv>

#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

void DebugLevelSetter::OnStart() {
  inputField->SetText(std::to_string(_progressService->Player().Progress.CurrentLevelId + 1));
  inputField->Changed.Add(this, &DebugLevelSetter::OnValueChanged);
}

/// Selects the level with the typed number. An empty field changes nothing.
void DebugLevelSetter::OnValueChanged(const std::string& text) {
  int number = 0;
  // Text that does not begin with a number leaves the progress as it was.
  if (std::from_chars(text.data(), text.data() + text.size(), number).ec != std::errc()) return;
  if (number < 1) return inputField->SetText("1");
  auto& progress = _progressService->Player().Progress;
  // Typing 12 stores 11 in both fields.
  progress.Level = progress.CurrentLevelId = number - 1;
  if (opponents) opponents->SetActive(false);
}

}  // namespace game
