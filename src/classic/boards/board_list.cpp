/*
 * Shows a leaderboard of any length with a fixed set of row objects. BoardList::Show stores the
 * board, sizes the scroll area and scrolls to the player. OnUpdate then works out the first
 * visible rider and, when that index changes, has Place refill the rows. Setting _first to -1
 * forces such a refill for a new board.
 */
#include "classic/boards/board_list.h"

#include <algorithm>
#include <utility>

#include "classic/rivals/flags.h"

namespace classic {

void BoardRow::Show(const LeaderboardRecord& record, engine::Sprite flag) {
  const bool isPlayer = record.IsPlayer();
  for (const bool look : {false, true}) rows[look]->object.SetActive(look == isPlayer);
  ranks[isPlayer]->text = std::to_string(record.Rank);
  names[isPlayer]->text = record.Name;
  if (record.Name == LeaderboardRecord::NameWhileLoading) names[isPlayer]->Say(record.Name);
  flags[isPlayer]->sprite = flag;
  flags[isPlayer]->alpha = flag ? 1 : 0;
  if (!isPlayer)
    scores[false]->text = std::to_string(record.Score);
  else if (!playerScore->IsActive())
    playerScore->Show(record.Score);
}

void BoardRow::CountFrom(int known) {
  const int score = playerScore->Shown();
  if (known == score) return;
  // The first call puts the old number on display, and the second counts from it to the score.
  playerScore->Show(known);
  playerScore->Show(score, known);
}

void BoardList::Show(LoadedBoard board, int known) {
  _board = std::move(board);
  _first = -1;
  const auto count = static_cast<float>(_board->Top.size());
  // The last row has no gap below it: 3 riders need 3 * 162 - 14 = 472 units. An empty board would
  // give -14, hence the lower limit of 0.
  list->Content().SetSize({list->Width(), std::max(0.f, count * Spacing - (Spacing - RowHeight))});
  const LeaderboardRecord* player = _board->Player();
  const bool opens = !std::exchange(_isOpened, true);
  // Rank 10 has index 9. Scrolling by 7 rows puts indexes 7 and 8 above it.
  if (player && opens) list->ScrollTo(static_cast<float>(player->Rank - 3) * Spacing);
  // Fills the rows now, because the row lookup below needs the new _first.
  OnUpdate();
  if (opens) motion.Play("Show");
  if (!player || known == CurrencyRenderer::AtOnce) return;
  // If the player is above the first visible row, the negative difference becomes a huge size_t
  // and fails the check below.
  const auto row = static_cast<size_t>(player->Rank - 1 - _first);
  if (row < rows.size()) rows[row]->CountFrom(known);
}

void BoardList::OnUpdate() {
  const int first = std::max(0, static_cast<int>(list->Scrolled() / Spacing));
  if (!_board || first == _first) return;
  _first = first;
  for (size_t i = 0; i < rows.size(); ++i) Place(*rows[i], first + static_cast<int>(i));
}

void BoardList::Place(BoardRow& row, int at) {
  const bool isThere = at < static_cast<int>(_board->Top.size());
  row.object.SetActive(isThere);
  if (!isThere) return;
  row.Get<engine::Rectangle>()->place.position.y = -Spacing * static_cast<float>(at);
  const LeaderboardRecord& record = _board->Top[static_cast<size_t>(at)];
  row.Show(record, record.IsPlayer()  ? _flags->OfPlayer()
                   : _board->HasNames ? _flags->Of(record.Name)
                                      : engine::Sprite());
  if (colorOf) row.signs[false]->color = colorOf(record.Rank);
}

}  // namespace classic
