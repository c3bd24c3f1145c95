/*
 * Shows the state of the duel and changes nothing in it. OnStart() subscribes to the duel's
 * events, which drive the countdown, the glow and the result banner. OnUpdate() reads the revs and
 * the zone itself in every frame, because no event reports them.
 */
#include "duel/tachometer_view.h"

#include "engine/sdk/texts.h"
#include "ui/kit/style.h"

namespace game {

using engine::Color;

namespace {

Color ColorOf(ZoneType zone) {
  switch (zone) {
    case ZoneType::ExcellentZone:
      return Accent;
    case ZoneType::GoodZone:
      return GoodStart;
    case ZoneType::Empty:
      break;
  }
  return Danger;
}

}  // namespace

// Falls back to the given English word if the texts lack the key.
std::string TachometerView::Word(const char* key, const char* otherwise) const {
  return _texts->Has(key) ? _texts->Get(key) : otherwise;
}

void TachometerView::OnStart() {
  duel->TimeToStartChanged.Add(this, &TachometerView::ShowTime);
  duel->DragRaceStopped.Add(this, &TachometerView::ShowResult);
  duel->playerEngine->HoldEvent.Add(this, &TachometerView::Hold);
  countdown->object.SetActive(false);
  resultBanner->object.SetActive(false);
  dial.Play("Show");
}

void TachometerView::OnUpdate() {
  constexpr float IdleRevs = 1000, RevRange = 8000;
  constexpr float ColorSpeed = 10;  // how fast the needle's colour changes, 1/s
  if (!_hasZones) ShowZones();
  const float rpm = duel->playerEngine->Rpm();
  // Turns from 90 degrees at idle through 0 at half revs to -90 at full revs.
  needle->turn = 90 - 180 * rpm;
  revs->fill = rpm;
  // Rounds to tens, so that the last digit does not flicker: revs of 0.333 give 3664, shown as
  // 3660.
  rpmText->text = std::to_string(10 * engine::RoundToInt((IdleRevs + RevRange * rpm) / 10));
  constexpr float GlowFadeRate = 4;  // 1/s
  arrowGlow->alpha =
      engine::MoveTowards(arrowGlow->alpha, 0, GlowFadeRate * engine::Time::RealDelta());
  const ZoneType zone = _hasZones ? duel->CurrentZone() : ZoneType::Empty;
  // The exchange stores the new zone while comparing the old one, so the animation plays once on
  // entry and not in every frame.
  if (zone != std::exchange(_lastZone, zone) && zone == ZoneType::ExcellentZone) zones.Play("Get");
  const Color color =
      engine::Lerp(revs->color, ColorOf(zone), ColorSpeed * engine::Time::RealDelta());
  revs->color = rpmText->color = color;
}

void TachometerView::Hold(bool isHeld) {
  if (isHeld) arrowGlow->alpha = 1;
}

/// Draws the zones as soon as the duel has placed them, a moment after the dial appears.
void TachometerView::ShowZones() {
  // The names bind in the order in which TachometerZones declares its fields. Reordering those
  // would swap the zones here without an error.
  const auto& [settings, excellent, good] = duel->Zones;
  // A good zone without width has not been placed yet, as Initialize() makes it at least two cells
  // wide. OnUpdate() tries again in the next frame.
  if (good.Range() == 0) return;
  _hasZones = true;
  // A zone from 0.25 to 0.75 fills half of the dial and is turned by -45 degrees.
  const auto show = [](engine::Ring& ring, const TachometerZone& zone) {
    ring.fill = zone.Range();
    ring.turn = -180 * zone.StartPosition;
  };
  show(*goodZone, good);
  show(*excellentZone, excellent);
}

void TachometerView::ShowTime(int left) {
  countdown->object.SetActive(left >= 0);
  if (left < 0) return;
  countdown->text = left > 0 ? std::to_string(left) : Word("go_caps", "GO");
  countdown->color = left > 0 ? White : Accent;
  figures.Play("Fall");
  sound->PlayOneShot(left > 0 ? countdownClip : goClip, 1);
}

void TachometerView::ShowResult(ZoneType zone) {
  // The value of the zone picks the row, so the rows must keep the order of ZoneType.
  static constexpr std::pair<const char*, const char*> Words[] = {
      {"excellent", "EXCELLENT!"}, {"good", "GOOD"}, {"bad", "SLOW START"}};
  const auto& [key, otherwise] = Words[static_cast<int>(zone)];
  result->text = Word(key, otherwise);
  result->color = ColorOf(zone);
  SayReason(zone);
  for (const auto& image : coloringImages) image->color = result->color;
  resultBanner->object.SetActive(true);
  banner.Play("Show");
  dial.Play("Hide");
}

// The revs no longer change once the engine has stopped, so they still match the zone that was
// reported. An excellent boost of 1.3 reads as 30%; the upgrade's push is not counted.
void TachometerView::SayReason(ZoneType zone) {
  const float more = duel->BoostFactor(ZoneType::ExcellentZone) - 1;
  if (zone == ZoneType::ExcellentZone)
    reason->Say("{0}% more power off the line", engine::RoundToInt(100 * more));
  else if (zone == ZoneType::GoodZone)
    reason->Say("Hit the green for more power");
  else if (duel->playerEngine->Rpm() > duel->Zones.GoodZone.EndPosition)
    reason->Say("Too many revs at GO");
  else
    reason->Say("Too few revs at GO");
}

}  // namespace game
