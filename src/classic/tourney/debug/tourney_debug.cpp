/*
 * Drives the tourney through its public calls, so test points and league changes take the same
 * path as real ones, and then calls the page's Begin. The invented board goes straight to the
 * page's list and leaves the tourney alone. Constructor must run first, because the methods use
 * its pointers unchecked.
 */
#include "classic/tourney/debug/tourney_debug.h"

#include "classic/tourney/tourney.h"
#include "classic/tourney/tourney_page.h"
#include "core/date_providers.h"
#include "engine/log.h"

namespace classic {

void TourneyDebug::Constructor(Tourney& tourney, game::UtcDateProvider& clock,
                               PlayerStats& player) {
  _tourney = &tourney;
  _clock = &clock;
  _player = &player;
}

void TourneyDebug::Add100Points() {
  _tourney->AddScore(100);
  page->Begin();
}

void TourneyDebug::Shift(int hours) {
  game::FakeDateProvider(*_clock).AddHours(hours);
}

void TourneyDebug::Move(RankZone zone) {
  // After stops at the ends: Up from Gold stays Gold, but MoveTo still begins the board again.
  _tourney->MoveTo(Leagues::After(_tourney->PlayerLeague(), zone));
  page->Begin();
}

void TourneyDebug::ShowFakeBoard() {
  page->ShowOnly(page->list->object);
  page->list->Show(FakeBoard(*_player));
}

engine::Task<> TourneyDebug::Print() {
  const auto board = co_await _tourney->Load();
  if (!board) {
    engine::log::Warning("Group: there is no connection");
    co_return;
  }
  engine::log::Info("Group: {} riders, {} league", board->Top.size(),
                    engine::NameOf(_tourney->PlayerLeague()));
  for (const LeaderboardRecord& record : board->Top)
    engine::log::Info("rank {} score {} name {}", record.Rank, record.Score, record.Name);
}

}  // namespace classic
