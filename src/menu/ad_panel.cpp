/*
 * Fills the panel with a poster once, then follows the running ad's clock in every late update.
 */
#include "menu/ad_panel.h"

#include <fmt/format.h>

#include <cmath>

#include "engine/sdk/ads.h"

namespace game {

void AdPanel::Initialize() {
  // The remainder repeats the list: with 3 posters, number 4 shows index 1. The list must not be
  // empty.
  const Poster& poster = posters[number % posters.size()];
  picture->sprite = poster.picture;
  title->Say(poster.title);
  line->Say(poster.line);
  giveUp->Clicked.Add(this, &AdPanel::GiveUp);
  const auto* running = _ads->Running();
  reward->object.SetActive(running && running->isRewarded);
}

void AdPanel::OnLateUpdate() {
  const auto* running = _ads->Running();
  if (!running) return;
  // Rounded up, so 4.2 seconds left shows 5.
  secondsLeft->text = fmt::format("{}", static_cast<int>(std::ceil(running->secondsLeft)));
  timeLeft->fill = running->secondsLeft / running->length;
}

void AdPanel::GiveUp() {
  _ads->GiveUp();
}

}  // namespace game
