#include "ui/spotlight.h"

#include "ui/kit/style.h"

namespace game {

using engine::Box;
using engine::Vector2;

namespace {

/// Places `part` over `box`. `box` is in screen units from the lower left corner.
void Lay(engine::Rectangle& part, const Box& box) {
  part.place.size = {std::max(box.width, 0.f), std::max(box.height, 0.f)};
  part.place.position = box.Center();
}

}  // namespace

Box BoxOf(const engine::Rectangle& element) {
  const Box own = element.LocalBox();
  const Vector2 low = element.ToScreen({own.x, own.y});
  const Vector2 high = element.ToScreen({own.x + own.width, own.y + own.height});
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void Spotlight::Refresh(float) {
  constexpr float FrameGap = 16;  // gap between the element and its frame, units
  const Vector2 screen = Size();
  const Box hole{_hole.x - FrameGap, _hole.y - FrameGap, _hole.width + 2 * FrameGap,
                 _hole.height + 2 * FrameGap};
  const float right = hole.x + hole.width, top = hole.y + hole.height;
  Lay(*night[0], {0, top, screen.x, screen.y - top});
  Lay(*night[1], {0, 0, screen.x, hole.y});
  Lay(*night[2], {0, hole.y, hole.x, hole.height});
  Lay(*night[3], {right, hole.y, screen.x - right, hole.height});
  Lay(*lid, hole);
  Lay(*frame, hole);

  // The finger points slightly below the element. If the element is at the bottom of the screen,
  // the finger points at its right end instead. Otherwise the screen's edge would cut off the hand.
  const float below = _hole.y - 25 - hand->Height() * 0.42f, lowest = hand->Height() / 2;
  const float aside = hole.width * (below < lowest ? 0.86f : 0.62f);
  const float rightmost = screen.x - hand->Width() / 2;
  hand->place.position = {std::min(hole.x + aside + 30, rightmost), std::max(below, lowest)};

  constexpr float WordsGap = 40;
  const bool isHigh = hole.Center().y > screen.y / 2;
  const float refusal = wayOut ? wayOut->Height() + WordsGap / 2 : 0;
  const float ground = line ? std::max(top, BoxOf(*line).Center().y) : top;
  const float foot =
      isHigh ? hole.y - words->Height() - WordsGap - hand->Height() : ground + WordsGap + refusal;
  words->place.position = {screen.x / 2, foot + words->Height() / 2};
  if (wayOut)
    wayOut->place.position = {Margin + wayOut->Width() / 2, foot - refusal + wayOut->Height() / 2};
}

}  // namespace game
