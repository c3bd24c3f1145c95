// A board on the screen: a long list of riders, of whom only those in sight have a row. It opens
// with the player as the third, and his row is the accent's.
#pragma once
#include <vector>

#include "classic/boards/record_service.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class Flags;

class BoardRow : public engine::Component {
 public:
  // --- set by the template; each is there once for others and once for the player
  engine::Ref<engine::Rectangle> rows[2];
  engine::Ref<engine::Text> ranks[2], names[2], scores[2];
  engine::Ref<engine::Image> flags[2];

  /// Without a flag as long as nobody knows who it is.
  void Show(const LeaderboardRecord& record, engine::Sprite flag);
};

class BoardList : public engine::Component {
 public:
  static constexpr float RowHeight = 148, Spacing = 162;  // units

  // --- set by the template
  engine::Ref<engine::ScrollList> list;
  std::vector<engine::Ref<BoardRow>> rows;  // one more than the list shows at once

  void Constructor(Flags& flags) { _flags = &flags; }
  void Show(RecordCollection board);

 protected:
  void OnUpdate() override;

 private:
  void Place(BoardRow& row, int at);

  Flags* _flags = nullptr;
  RecordCollection _board;
  int _first = -1;  // the uppermost row that is shown; -1: none yet
};

}  // namespace classic
