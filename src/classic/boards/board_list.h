// A board on the screen: a long list of riders, of whom only those in sight have a row. It opens
// with the player as the third; his row is the accent's, and what he has won since his last look is
// counted there.
#pragma once
#include <functional>
#include <vector>

#include "classic/boards/record_service.h"
#include "classic/widgets/currency_renderer.h"
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class Flags;

class BoardRow : public engine::Component {
 public:
  // --- set by the template; each is there once for others and once for the player
  engine::Ref<engine::Rectangle> rows[2];
  engine::Ref<engine::Text> ranks[2], names[2], scores[2];
  engine::Ref<engine::Image> flags[2], signs[2];
  engine::Ref<CurrencyRenderer> playerScore;

  /// Without a flag as long as nobody knows who it is.
  void Show(const LeaderboardRecord& record, engine::Sprite flag);
  /// The player's points go on from those he knows.
  void CountFrom(int known);
};

class BoardList : public engine::Component {
 public:
  static constexpr float RowHeight = 148, Spacing = 162;  // units

  // --- set by the template
  engine::Ref<engine::ScrollList> list;
  std::vector<engine::Ref<BoardRow>> rows;  // one more than the list shows at once

  engine::Animation<"Show"> motion;

  /// Of the sign beside the points of others. None: as it was drawn.
  std::function<engine::Color(int rank)> colorOf;

  void Constructor(Flags& flags) { _flags = &flags; }
  /// `known`: the points that the player saw here last.
  void Show(RecordCollection board, int known = CurrencyRenderer::AtOnce);

 protected:
  void OnEnabled() override { _isOpened = false; }
  void OnUpdate() override;

 private:
  void Place(BoardRow& row, int at);

  Flags* _flags = nullptr;
  RecordCollection _board;
  int _first = -1;  // the uppermost row that is shown; -1: none yet
  bool _isOpened = false;
};

}  // namespace classic
