/*
 * Settles the tourney when the menu tells its news, then keeps checking in the background. Tell
 * waits for the first ShowResult before it starts Watch, so the two never run ShowResult at the
 * same time.
 */
#include "classic/menu/tourney_initor.h"

#include "classic/menu/menu_pages.h"
#include "classic/purse/player_stats.h"
#include "classic/rivals/rivals.h"
#include "classic/tourney/tourney.h"

namespace classic {

void TourneyInitor::Constructor(Tourney& tourney, Rivals& rivals, PlayerStats& stats) {
  _tourney = &tourney;
  tourney.ForgetBoard();
  rivals.Validate(stats.NickName());
}

engine::Task<> TourneyInitor::Tell() {
  co_await ShowResult();
  _watching = Watch();
}

engine::Task<> TourneyInitor::ShowResult() {
  const bool isPaid = co_await _tourney->Settle();
  if (!isPaid || !_tourney->Result()) co_return;
  const auto pages = Get<MenuPages>();
  if (pages->Current() == MenuPage::Main) pages->Open(MenuPage::Tourney);
  // Holds back further news until the player leaves the tourney's page. If a page other than these
  // two was open, it stays and the wait ends at once.
  co_await engine::Until([pages] { return pages->Current() != MenuPage::Tourney; });
}

engine::Routine TourneyInitor::Watch() {
  for (;;) {
    co_await engine::RealSeconds(Pause);
    co_await ShowResult();
  }
}

}  // namespace classic
