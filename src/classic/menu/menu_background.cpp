/*
 * Draws a glowing outline that travels between the button areas of the pages. Activate chooses the
 * target box and sets full brightness, Refresh moves the shown box and dims it, and Paint draws it
 * until the brightness is 0.
 */
#include "classic/menu/menu_background.h"

namespace classic {

using engine::Box, engine::Vector2;

namespace {

struct PageFrame {
  MenuPage page;
  Box around;  // area around the buttons of the page
};
// Each MenuPage has its box here. A page without one would light the frame at the old target.
constexpr PageFrame Frames[]{
    {MenuPage::Main, {46, 114, 1348, 974}},      {MenuPage::Map, {46, 374, 1348, 288}},
    {MenuPage::Garage, {46, 374, 1348, 822}},    {MenuPage::Shop, {46, 374, 1348, 1700}},
    {MenuPage::Missions, {46, 374, 1348, 1210}}, {MenuPage::Cyber, {46, 374, 1348, 288}},
    {MenuPage::Tourney, {26, 400, 1388, 1030}},  {MenuPage::EndlessBoard, {26, 400, 1388, 1230}}};

}  // namespace

// A width of 0 means that no page was shown yet. The line starts at x = 720 because this is the
// middle of each box, for example 46 + 1348 / 2, so the frame grows evenly to both sides.
void UIBackground::Activate(MenuPage page) {
  _shine = 1;
  for (const PageFrame& frame : Frames)
    if (frame.page == page) _target = frame.around;
  // At first, the frame grows from a line.
  if (_shown.width == 0) _shown = {720, _target.y, 1, _target.height};
}

void UIBackground::Refresh(float realSeconds) {
  constexpr float Glide = 0.18f * 60;  // how fast the frame moves to the new place, 1/s
  constexpr float Fade = 1.7f;         // how fast the frame fades, 1/s
  _shine = std::max(0.f, _shine - Fade * realSeconds);
  // At 60 frames per second, this is 0.18 of the remaining way. The clamp stops a frame longer
  // than about 0.09 s from overshooting the target.
  const float way = engine::Clamp01(Glide * realSeconds);
  const auto glide = [way](float& from, float to) { from = engine::Lerp(from, to, way); };
  glide(_shown.x, _target.x);
  glide(_shown.y, _target.y);
  glide(_shown.width, _target.width);
  glide(_shown.height, _target.height);
}

void UIBackground::Paint(engine::Brush& brush) const {
  constexpr float Cut = 30;
  if (_shine <= 0) return;
  const Box board = LocalBox();
  const float left = board.x + _shown.x, right = left + _shown.width, low = board.y + _shown.y,
              high = low + _shown.height;
  // The order goes once around the outline, because each corner is joined to the next and the last
  // to the first.
  const Vector2 corners[]{{left + Cut, low},   {right - Cut, low},  {right, low + Cut},
                          {right, high - Cut}, {right - Cut, high}, {left + Cut, high},
                          {left, high - Cut},  {left, low + Cut}};
  constexpr int Count = std::size(corners);
  for (int i = 0; i < Count; ++i) {
    const Vector2 from = corners[i], to = corners[(i + 1) % Count];
    brush.Streak(from, to, 30, neon.WithAlpha(0.4f * _shine), 0.6f);
    brush.Streak(from, to, 5, neon.WithAlpha(_shine));
  }
}

}  // namespace classic
