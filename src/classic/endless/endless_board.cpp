/*
 * Starts a fresh load whenever the page is enabled or the player tries again, and shows the list
 * or the connection notice when it ends.
 */
#include "classic/endless/endless_board.h"

#include "classic/endless/endless.h"
#include "classic/journal/analytics_events.h"
#include "ui/kit/kit.h"

namespace classic {

void EndlessBoard::OnCreated() {
  tryAgainButton->Clicked.Add(this, &EndlessBoard::Open);
  _endless->NamesCame().Add(this, &EndlessBoard::NamesCame);
}

void EndlessBoard::OnEnabled() {
  journal::Send(journal::EndlessOpenEvent());
  Open();
}

void EndlessBoard::Open() {
  // Ends an earlier load first, so that two loads do not switch the visible part in turn.
  _loading.Stop();
  _loading = Load();
}

engine::Routine EndlessBoard::Load() {
  ShowOnly(loading);
  const auto board = co_await _endless->Load();
  // An empty board still counts as loaded; only null leads to the connection notice.
  if (board) list->Show(board);
  ShowOnly(board ? engine::Ref<engine::SceneObject>(list->object) : noConnection);
}

void EndlessBoard::ShowOnly(const engine::Ref<engine::SceneObject>& part) {
  for (const engine::Ref<engine::SceneObject>& other :
       {engine::Ref<engine::SceneObject>(list->object), loading, noConnection})
    other->SetActive(other == part);
}

void EndlessBoard::NamesCame(const LoadedBoard& board) {
  // While the list is hidden, Load fills it before showing it.
  if (list->IsActive()) list->Show(board);
}

}  // namespace classic
