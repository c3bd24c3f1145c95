/*
 * Shows how far the racers have come and who is near the player. On each update the positions
 * along z become shares of the way, then places and distances, and then the plates are moved along
 * the bar. Init must run first. The second presenter turns the near distance into a sign.
 */
#include "ui/level_progress_presenter.h"

namespace ui {

using engine::Ref;

void LevelProgressPresenter::Init(Ref<engine::SceneObject> player, float startDistance,
                                  float length,
                                  const std::vector<Ref<engine::SceneObject>>& rivals) {
  _start = startDistance;
  _length = std::max(length, 1.f);
  // The player must be the first entry: FindPlaces and Draw take index 0 for the player.
  _racers = {{player, playerMark}};
  for (const auto& rival : rivals) {
    const engine::Box box{rivalsInProgressBar->ScreenPosition().x, 2318, 58, 68};
    _racers.push_back(
        {rival, AddPlate(*rivalsInProgressBar, "", box, PlateKind::Rival, Hold::Top)});
  }
}

void LevelProgressPresenter::OnUpdate() {
  if (_racers.empty()) return;
  // A racer that no longer exists keeps its last progress.
  for (RacerMark& mark : _racers)
    if (mark.racer)
      mark.progress = engine::Clamp01((mark.racer->transform.Position().z - _start) / _length);
  FindPlaces();
  Draw();
}

/// By whole metres, so that two side by side share the better place.
void LevelProgressPresenter::FindPlaces() {
  std::vector<int> ways;
  // A missing racer gets the lowest value, so it ranks behind all others.
  for (const RacerMark& mark : _racers)
    ways.push_back(mark.racer ? engine::RoundToInt(mark.racer->transform.Position().z - _start)
                              : INT32_MIN);
  _behind = _ahead = Nobody;
  for (size_t i = 0; i < _racers.size(); ++i) {
    // Counts only those strictly ahead: 100, 120 and 120 metres give the places 3, 1 and 1.
    _racers[i].place =
        1 + static_cast<int>(std::ranges::count_if(ways, [&](int way) { return way > ways[i]; }));
    if (i == 0 || ways[i] == INT32_MIN) continue;
    const int lead = ways[0] - ways[i];
    // A rival level with the player counts as behind, at distance 0.
    int& distance = lead >= 0 ? _behind : _ahead;
    if (distance == Nobody || std::abs(lead) < distance) distance = std::abs(lead);
  }
}

void LevelProgressPresenter::Draw() {
  way->fill = _racers.front().progress;
  for (const RacerMark& mark : _racers) {
    if (!mark.plate) continue;
    const engine::Vector2 at = mark.plate->ScreenPosition();
    const float left = way->ScreenPosition().x - way->Width() / 2;
    mark.plate->SetScreenPosition({left + way->Width() * mark.progress, at.y});
    if (mark.plate != playerMark && mark.plate->figure)
      mark.plate->figure->text = std::to_string(mark.place);
  }
  placeText->text = std::to_string(_racers.front().place);
}

void RivalDistancePresentor::OnUpdate() {
  const int distance = progress->DistanceToNearPlace();
  // The sign is hidden at 0, and also beyond farDistance.
  const bool isShown = distance > 0 && distance <= farDistance;
  sign->object.SetActive(isShown);
  if (!isShown) return;
  sign->label->text = std::to_string(distance) + " M";
  sign->grey = distance <= nearDistance ? 0 : 1;  // a warning only when he is close
}

}  // namespace ui
