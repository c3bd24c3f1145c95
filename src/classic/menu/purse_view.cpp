/*
 * Counts from the number on screen to the new balance. Changes missed while inactive are caught up
 * by OnEnabled.
 */
#include "classic/menu/purse_view.h"

namespace classic {

void PurseView::Constructor(PlayerStats& stats) {
  _stats = &stats;
  stats.CurrencyChanged.Add(this, &PurseView::Changed);
}

void PurseView::Changed(int balance, Currency changed) {
  if (changed != currency || !IsActive()) return;
  if (balance < counter->Shown()) animator.Play("TicketRemoveAnimation");
  counter->Show(balance, counter->Shown());
}

}  // namespace classic
