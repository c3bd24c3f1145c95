#include "classic/boards/board_list.h"

#include <algorithm>

#include "classic/rivals/flags.h"

namespace classic {

void BoardRow::Show(const LeaderboardRecord& record, engine::Sprite flag) {
  for (const bool isPlayer : {false, true})
    rows[isPlayer]->object.SetActive(isPlayer == record.IsPlayer);
  ranks[record.IsPlayer]->text = std::to_string(record.Rank);
  names[record.IsPlayer]->text = record.Name;
  scores[record.IsPlayer]->text = std::to_string(record.Score);
  flags[record.IsPlayer]->sprite = flag;
  flags[record.IsPlayer]->alpha = flag ? 1 : 0;
}

void BoardList::Show(RecordCollection board) {
  const bool wasEmpty = _board.Top.empty();
  _board = std::move(board);
  _first = -1;
  const auto count = static_cast<float>(_board.Top.size());
  list->Content().SetSize({list->Width(), std::max(0.f, count * Spacing - (Spacing - RowHeight))});
  const LeaderboardRecord* player = _board.Player();
  if (player && wasEmpty) list->ScrollTo(static_cast<float>(player->Rank - 3) * Spacing);
  OnUpdate();
}

void BoardList::OnUpdate() {
  const int first = std::max(0, static_cast<int>(list->Scrolled() / Spacing));
  if (first == _first) return;
  _first = first;
  for (size_t i = 0; i < rows.size(); ++i) Place(*rows[i], first + static_cast<int>(i));
}

void BoardList::Place(BoardRow& row, int at) {
  const bool isThere = at < static_cast<int>(_board.Top.size());
  row.object.SetActive(isThere);
  if (!isThere) return;
  row.Get<engine::Rectangle>()->place.position.y = -Spacing * static_cast<float>(at);
  const LeaderboardRecord& record = _board.Top[static_cast<size_t>(at)];
  const bool isKnown = record.IsPlayer || _board.HasNames;
  row.Show(record, isKnown ? _flags->Of(record.Name) : engine::Sprite());
}

}  // namespace classic
