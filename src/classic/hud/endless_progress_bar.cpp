#include "classic/hud/endless_progress_bar.h"

#include <fmt/format.h>

#include "bike/skier.h"
#include "data/firebase_parameters.h"
#include "race/race.h"

namespace classic {

void EndlessProgressBar::Constructor(game::Race& race, Endless& endless,
                                     game::legacy::FirebaseParameters& parameters) {
  _race = &race;
  _endless = &endless;
  _parameters = &parameters;
}

void EndlessProgressBar::OnStart() {
  _best = _endless->Rows().Player;
  const auto& first = _endless->Rows().Leader;
  if (first.Name != _best.Name && first.Score > _best.Score) _leader = first;
  bestScore->text = std::to_string(_best.Score);
  leaderScore->text = std::to_string(_leader.Score);
}

/// Where it stands in the bar; it fades where it would leave it.
void EndlessProgressBar::Show(engine::Rectangle& mark, float at, float ridden) const {
  constexpr float Fade = 0.04f;  // share of the bar
  const float begin = std::max(0.f, ridden - view / 2), share = (at - begin) / view;
  mark.alpha = at > 0 ? engine::Clamp01(std::min(share, 1 - share) / Fade) : 0;
  mark.place.position.x = engine::Clamp01(share) * width;
}

void EndlessProgressBar::OnUpdate() {
  if (!_race->player) return;
  const float ridden = _race->player->Get<game::Odometr>()->Distance;
  const float share = std::min(0.5f, ridden / view);
  user->place.position.x = share * width;
  passed->fill = share;
  distance->text = fmt::format("{} M", static_cast<int>(ridden));
  Show(*best, static_cast<float>(_best.Score), ridden);
  Show(*leader, static_cast<float>(_leader.Score), ridden);
  const int next = static_cast<int>(ridden) / gateDistance + 1;
  gate->color = next % _parameters->EndlessGemsGateIndex == 0 ? gemsColor : timeColor;
  Show(*gate, static_cast<float>(next * gateDistance), ridden);
}

}  // namespace classic
