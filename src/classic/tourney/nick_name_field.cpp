#include "classic/tourney/nick_name_field.h"

#include "classic/purse/player_stats.h"
#include "classic/rivals/rivals.h"

namespace classic {

namespace {

size_t CountLetters(std::string_view text) {
  size_t count = 0;
  while (!text.empty())
    if (engine::TakeCharacter(text) != U' ') ++count;
  return count;
}

}  // namespace

void NickNameField::OnStart() {
  inputField->Committed.Add(this, &NickNameField::OnNameChanged);
}
void NickNameField::OnEnabled() { inputField->SetText(_stats->NickName()); }

void NickNameField::OnNameChanged(const std::string& text) {
  if (text == _stats->NickName()) return;
  if (CountLetters(text) >= LeastLetters && _rivals->IsValidName(text))
    _stats->ChangeNickName(text);
  else
    animator.Play("Refused");
  inputField->SetText(_stats->NickName());
}

}  // namespace classic
