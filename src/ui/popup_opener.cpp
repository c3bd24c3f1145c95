/*
 * Shows one popup at a time. Popups that arrive meanwhile wait in a queue, and closing one opens
 * the next in order of arrival.
 */
#include "ui/popup_opener.h"

#include "ui/window_service.h"

namespace game {

bool OnceShowedPopup::IsNews() const {
  return _windows->CanOpenOnceShowedWindow(window);
}

engine::Task<> OnceShowedPopup::Show() {
  const auto shown = co_await _windows->OpenOnceShowedWindow(window);
  // A null window ends the wait too, so Closed is still reported and the queue moves on.
  co_await engine::Until([shown] { return !shown || shown->IsDying(); });
  OnClose();
}

void PopupOpener::Open(engine::Ref<Popup> popup) {
  if (!CanOpen()) return _queue.push_back(popup);
  _opened = popup;
  popup->Closed.Add(this, &PopupOpener::OnPopupClosed);
  popup->Open();
}

void PopupOpener::OnPopupClosed(engine::Ref<Popup> popup) {
  popup->Closed.RemoveAll(this);
  // Must be cleared before Open(next), which would otherwise queue the popup again.
  _opened = nullptr;
  if (_queue.empty()) return;
  const auto next = _queue.front();
  _queue.pop_front();
  Open(next);
}

}  // namespace game
