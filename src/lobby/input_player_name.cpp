/*
 * Keeps three things in step: the text in the field, the name in the profile and _former, the name
 * to return to. While the player types, each acceptable text is saved at once. When the text is
 * committed, it either becomes the new _former or is replaced by the old one.
 */
#include "lobby/input_player_name.h"

#include <algorithm>
#include <utility>

#include "core/localization_service.h"
#include "save/i_save_load_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "ui/kit/style.h"

namespace game {

namespace {

// Counts characters, not bytes. The view is a copy, so the caller's text stays whole.
size_t CountLetters(std::string_view text) {
  size_t count = 0;
  while (!text.empty()) {
    engine::TakeCharacter(text);
    ++count;
  }
  return count;
}

// Empty text is blank too, because all_of is true for an empty range. The unsigned char matters:
// isspace is undefined for negative values.
bool IsBlank(const std::string& text) {
  return std::ranges::all_of(text, [](unsigned char c) { return std::isspace(c) != 0; });
}

bool IsName(const std::string& text) {
  return CountLetters(text) >= InputPlayerName::LeastLetters && !IsBlank(text);
}

}  // namespace

void InputPlayerName::Constructor(PersistenceProgressService& progress, ISaveLoadService& saving,
                                  LocalizationService& localization) {
  _progressService = &progress;
  _saveLoadService = &saving;
  _localization = &localization;
}

void InputPlayerName::OnStart() {
  std::string& name = _progressService->Player().Profile.Name;
  if (IsBlank(name)) name = "Player";
  inputField->SetText(name);
  _former = name;
  // Added after the field is filled, so that filling it cannot run the handlers.
  inputField->Changed.Add(this, &InputPlayerName::OnValueChanged);
  inputField->Committed.Add(this, &InputPlayerName::OnNameChanged);
}

void InputPlayerName::OnUpdate() {
  const bool isTyping = inputField->IsTyping(), wasTyping = std::exchange(_isTyping, isTyping);
  // Decided only in the frame in which typing starts.
  if (isTyping && !wasTyping) _isGiven = _former == _localization->For("player");
  frame->alpha = isTyping ? 1.f : 0.f;
  // Makes the field invisible instead of switching it off, so that it still reacts to taps.
  inputField->color = White.WithAlpha(isTyping ? 1.f : 0.f);
  animText->alpha = isTyping ? 0.f : 1.f;
  animText->text = _progressService->Player().Profile.Name;
}

// With _former "Player", the text "PlayerA" becomes "A". The flag is cleared first, so this
// happens once per typing.
void InputPlayerName::OnValueChanged(const std::string& text) {
  // The first letter replaces the name that the game gave, so that the player need not delete it.
  if (std::exchange(_isGiven, false) && text.starts_with(_former))
    return inputField->SetText(text.substr(_former.size()));
  if (IsName(text)) Save(text);
}

void InputPlayerName::OnNameChanged(const std::string& text) {
  if (IsName(text)) {
    _former = text;
  } else {
    errorAnimation.Play("InputName_error");
    inputField->SetText(_former);
  }
  // After a refused text this puts the former name back into the profile, over anything saved
  // while typing.
  Save(_former);
}

void InputPlayerName::Save(const std::string& name) {
  _progressService->Player().Profile.Name = name;
  _saveLoadService->SaveProgress();
}

}  // namespace game
