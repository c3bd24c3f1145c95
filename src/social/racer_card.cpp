/*
 * Fills a rider's card and draws its moving flag and name. SetRacer and Clear hand a flag to Push,
 * Refresh then moves the slide on, and Paint draws both flags from it. SetBlur gives flag and name
 * the same blur, which their Paint methods show as several shifted copies.
 */
#include "social/racer_card.h"

#include "data/static_data_service.h"
#include "data/template_static_data.h"
#include "save/new_player.h"

namespace game {

using engine::Box;
using engine::Brush;
using engine::Color;

// --- the flag

void FlagImage::Push(engine::Sprite flag) {
  _last = std::exchange(_flag, flag);
  _slide = 0;
}

void FlagImage::Refresh(float realSeconds) {
  constexpr float PushTime = 0.1f;  // time in which a new flag slides in, s
  _slide = engine::MoveTowards(_slide, 1, realSeconds / PushTime);
}

void FlagImage::Paint(Brush& brush) const {
  constexpr int Copies = 6;  // a blurred flag is drawn this often, each time a little shifted
  const Box box = LocalBox();
  // Remembers how many cuts there were, so that TakeBack at the end removes just the ones added
  // here.
  const auto cuts = brush.CutCount();
  const auto corners = Brush::CutCorners(box, Cut);
  for (size_t i = 0; i < corners.size(); ++i)
    brush.KeepLeftOf(corners[i], corners[(i + 1) % corners.size()]);
  const auto draw = [&](engine::Sprite flag, float away, float alpha) {
    if (flag) brush.Draw(flag, {box.x, box.y + away, box.width, box.height}, {1, 1, 1, alpha});
  };
  const int copies = blur > 0 ? Copies : 1;
  for (int i = 0; i < copies; ++i) {
    // Spreads the copies evenly from -blur to +blur: a blur of 10 gives -10, -6, -2, 2, 6 and 10.
    // A single copy stays in place.
    const float away = blur * (2 * static_cast<float>(i) / (Copies - 1) - 1) * (copies > 1);
    // After three copies with 1, 1/2 and 1/3, each one contributes a third.
    const float alpha = 1 / static_cast<float>(i + 1);  // makes all copies equally visible
    // Both flags stay exactly one height apart, so no gap opens between them. At a slide of 0.5,
    // each is half a height away from its place.
    draw(_flag, away + (1 - _slide) * box.height, alpha);
    if (_slide < 1) draw(_last, away - _slide * box.height, alpha);
  }
  brush.TakeBack(cuts);
}

// --- the name

void BlurredText::Paint(Brush& brush) const {
  if (blur <= 0) return Text::Paint(brush);
  constexpr int Copies = 5;
  constexpr float CopyOpacity = 0.3f;
  engine::Letters shown = letters;
  shown.color = ShownColor().WithAlpha(CopyOpacity);
  for (int i = 0; i < Copies; ++i) {
    Box box = LocalBox();
    box.y += blur * (2 * static_cast<float>(i) / (Copies - 1) - 1);
    brush.Write(text, shown, box);
  }
}

// --- the card

void RacerInfoViewer::SetRacer(const RacerProfile& profile) {
  racerName->text = profile.Name;
  cupsCount->text = std::to_string(profile.Cup);
  if (profile.Country != NoCountry)
    return flagImage->Push(
        engine::Sprite::Named(_staticData->ForCountry(profile.Country).FlagAssetReference));
  flagImage->object.SetActive(false);
  words->place.position.y = words->Above()->Height() / 2;
}

void RacerInfoViewer::Clear() {
  racerName->text = cupsCount->text = "";
  // The empty sprite still starts a slide, so the last flag moves out instead of vanishing.
  flagImage->Push({});
}

void RacerInfoViewer::SetBlur(float units) {
  racerName->blur = flagImage->blur = units;
}

}  // namespace game
