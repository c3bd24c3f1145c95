/*
 * Keeps the text field and the saved name in step. A committed text is trimmed, checked and then
 * saved or refused, and afterwards the field shows whatever name PlayerStats holds.
 */
#include "classic/tourney/nick_name_field.h"

#include <utility>

#include "classic/purse/player_stats.h"
#include "classic/rivals/rivals.h"
#include "classic/widgets/menu_notice.h"

namespace classic {

namespace {

size_t CountLetters(std::string_view text) {
  size_t count = 0;
  // Counts whole characters, not bytes, and skips spaces, so "A B" has two letters.
  while (!text.empty())
    if (engine::TakeCharacter(text) != U' ') ++count;
  return count;
}

}  // namespace

void NickNameField::OnStart() {
  inputField->Committed.Add(this, &NickNameField::OnNameChanged);
}
void NickNameField::OnEnabled() {
  inputField->SetText(_stats->NickName());
}

/// Clears the field when the player selects it, so that the old name need not be deleted.
void NickNameField::OnUpdate() {
  const bool isTyping = inputField->IsTyping(), wasTyping = std::exchange(_isTyping, isTyping);
  // Clears only in the update where typing begins; later ones would delete what the player types.
  if (isTyping && !wasTyping) inputField->SetText("");
}

void NickNameField::OnNameChanged(const std::string& text) {
  const std::string name = PlayerStats::Trimmed(text);
  if (!name.empty() && name != _stats->NickName()) Take(name);
  // Brings back the old name after a refused or empty input.
  inputField->SetText(_stats->NickName());
}

void NickNameField::Take(const std::string& name) {
  const bool isShort = CountLetters(name) < LeastLetters;
  if (!isShort && _rivals->IsValidName(name)) return _stats->ChangeNickName(name);
  animator.Play("Refused");
  ShowNotice(*this, isShort ? "Use at least three letters" : "That name is taken");
}

}  // namespace classic
