// The list of riders on a leaderboard. Only visible riders have a row. The list opens with the
// player in the third row. The player's row has the accent colour and counts up the points won
// since the last visit.
#pragma once
#include <functional>

#include "classic/boards/record_service.h"
#include "classic/widgets/currency_renderer.h"
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class Flags;

class BoardRow : public engine::Component {
 public:
  // --- set by the template; index 0 is for other riders, index 1 for the player
  engine::Ref<engine::Rectangle> rows[2];
  engine::Ref<engine::Text> ranks[2], names[2], scores[2];
  engine::Ref<engine::Image> flags[2], signs[2];
  engine::Ref<CurrencyRenderer> playerScore;

  /// Shows a rider. `flag` is empty until the rider's name has loaded.
  void Show(const LeaderboardRecord& record, engine::Sprite flag);
  /// Counts the player's points up, starting at `known`.
  void CountFrom(int known);
};

class BoardList : public engine::Component {
 public:
  static constexpr float RowHeight = 148;  // height of a row, units
  static constexpr float Spacing = 162;    // distance from one row to the next, units

  // --- set by the template
  engine::Ref<engine::ScrollList> list;
  std::vector<engine::Ref<BoardRow>> rows;  // rows of the list, one more than the screen can show

  engine::Animation<"Show"> motion;

  /// Returns the colour of the icon beside other riders' points. If the function is empty, the icon
  /// keeps its own colour.
  std::function<engine::Color(int rank)> colorOf;

  void Constructor(Flags& flags) { _flags = &flags; }
  /// Shows the board. `known` is the number of points that the player saw here last.
  void Show(LoadedBoard board, int known = CurrencyRenderer::AtOnce);

 protected:
  void OnEnabled() override { _isOpened = false; }
  void OnUpdate() override;

 private:
  void Place(BoardRow& row, int at);

  Flags* _flags = nullptr;
  LoadedBoard _board;
  int _first = -1;  // index of the first rider with a visible row, or -1 before the first drawing
  bool _isOpened = false;
};

}  // namespace classic
