/*
 * Registers itself with Ads as the view, fills in a poster when opened, and then copies the
 * remaining time in each update.
 */
#include "ads_analytics/ad_panel.h"

#include <fmt/format.h>

#include <cmath>

#include "engine/scene/scene.h"

namespace game {

void AdPanel::OnCreated() {
  screen->SetActive(false);
  giveUp->Clicked.Add(this, &AdPanel::GiveUp);
  _ads->SetView(this);
}

void AdPanel::OnDestroyed() {
  _ads->SetView(nullptr);
}

void AdPanel::Open(const engine::Advertisement& advertisement) {
  // The remainder starts the list again after the last poster, so it must not be empty.
  const Poster& poster = posters[_next++ % posters.size()];
  picture->sprite = poster.picture;
  title->text = poster.title;
  line->text = poster.line;
  reward->object.SetActive(advertisement.isRewarded);
  screen->SetActive(true);
  motion.Play("Open");
  // Shows the right time at once, not the previous advertisement's.
  OnUpdate();
}

void AdPanel::Close() {
  screen->SetActive(false);
}

void AdPanel::OnUpdate() {
  const auto* running = _ads->Running();
  if (!running) return;
  // Rounded up: 0.2 s still reads 1.
  secondsLeft->text = fmt::format("{}", static_cast<int>(std::ceil(running->secondsLeft)));
  timeLeft->fill = running->secondsLeft / running->length;
}

void AdPanel::GiveUp() {
  _ads->GiveUp();
}

}  // namespace game
