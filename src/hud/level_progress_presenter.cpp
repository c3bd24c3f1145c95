#include "hud/level_progress_presenter.h"

#include <ranges>
#include <span>

#include "road/rhd_flipper.h"
#include "road/world_loop.h"
#include "ui/kit/style.h"

namespace game {

using engine::Ref;
using engine::Time;

void LevelProgressPresenter::Constructor(WorldLoop& loop) {
  loop.Moved.Add(this, [this](float way) { _start -= way; });
}

void LevelProgressPresenter::Init(Ref<engine::SceneObject> player, float startDistance,
                                  float length,
                                  const std::vector<Ref<engine::SceneObject>>& rivals) {
  _start = startDistance;
  _length = std::max(length, 1.f);
  _racers = {{player, playerMark}};
  placePlate->object.SetActive(!rivals.empty());
  for (const auto& rival : rivals) {
    const engine::Box box{rivalsInProgressBar->ScreenPosition().x, 2318, 58, 68};
    _racers.push_back(
        {rival, AddPlate(*rivalsInProgressBar, "", box, PlateKind::Rival, Hold::Top)});
  }
}

void LevelProgressPresenter::OnUpdate() {
  if (_racers.empty()) return;
  for (RacerMark& mark : _racers)
    if (mark.racer)
      mark.progress = engine::Clamp01((mark.racer->transform.Position().z - _start) / _length);
  FindPlaces();
  Draw();
}

/// By whole metres, so that two side by side share the better place.
void LevelProgressPresenter::FindPlaces() {
  std::vector<int> ways;
  for (const RacerMark& mark : _racers)
    ways.push_back(mark.racer ? engine::RoundToInt(mark.racer->transform.Position().z - _start)
                              : INT32_MIN);
  _behind = _ahead = Nobody;
  if (HasRivals()) _lead = ways.front() - *std::max_element(ways.begin() + 1, ways.end());
  for (size_t i = 0; i < _racers.size(); ++i) {
    _racers[i].place =
        1 + static_cast<int>(std::ranges::count_if(ways, [&](int way) { return way > ways[i]; }));
    if (i == 0 || ways[i] == INT32_MIN) continue;
    const int lead = ways[0] - ways[i];
    int& distance = lead >= 0 ? _behind : _ahead;
    if (distance != Nobody && std::abs(lead) >= distance) continue;
    distance = std::abs(lead);
    if (lead >= 0) _riderBehind = _racers[i].racer;
  }
}

float LevelProgressPresenter::AsideOfRiderBehind() const {
  const auto& player = _racers.front().racer;
  if (!player || !_riderBehind) return 0;
  return _riderBehind->transform.Position().x - player->transform.Position().x;
}

void LevelProgressPresenter::Draw() {
  constexpr float FromPlayer = 52, Apart = 60;  // units between the middles of plates
  const float left = way->ScreenPosition().x - way->Width() / 2, right = left + way->Width();
  const auto set = [&](const RacerMark& mark, float x) {
    mark.plate->SetScreenPosition({x, mark.plate->ScreenPosition().y});
  };
  const auto room = [](size_t plates) {
    return plates ? FromPlayer + Apart * static_cast<float>(plates - 1) : 0;
  };
  RacerMark& player = _racers.front();
  std::vector<RacerMark*> rivals;
  for (RacerMark& mark : std::span(_racers).subspan(1))
    if (mark.racer) rivals.push_back(&mark);
  std::ranges::sort(rivals, std::greater(),
                    [](const RacerMark* mark) { return std::pair(mark->place, mark->number); });
  int last = 0;
  for (RacerMark* mark : std::views::reverse(rivals))
    last = mark->number = std::max(mark->place, last + 1);
  size_t ahead =
      std::ranges::count_if(rivals, [&](auto* mark) { return mark->place <= player.place; });

  // There is room for all of them: behind the player at the start, ahead of him at the gate.
  const auto place = [&](const RacerMark& mark) {
    const float atStart = std::pow(1 - mark.progress, 4.f);
    return left + way->Width() * mark.progress + room(rivals.size()) * atStart;
  };
  const float playerX = std::min(place(player), right - room(ahead));
  way->fill = (playerX - left) / way->Width();
  ShowPlace(player.place);
  set(player, playerX);

  // Rivals make room for one another and for the player, who lies above them.
  float next = playerX + FromPlayer;
  for (RacerMark* mark : rivals) {
    mark->plate->figure->text = std::to_string(mark->number);
    if (mark->place > player.place) continue;
    const float x = std::min(std::max(place(*mark), next), right - Apart * float(--ahead));
    set(*mark, x);
    next = x + Apart;
  }
  next = playerX - FromPlayer;
  for (RacerMark* mark : std::views::reverse(rivals)) {
    if (mark->place <= player.place) continue;
    const float x = std::min(place(*mark), next);
    set(*mark, x);
    next = x - Apart;
  }
}

void LevelProgressPresenter::ShowPlace(int place) {
  if (place == _shownPlace) return;
  if (place < _shownPlace)
    placeMotion.Play("Gained");
  else if (_shownPlace)
    placeMotion.Play("Lost");
  _shownPlace = place;
  placeText->text = std::to_string(place);
}

void RaceLeaderView::OnUpdate() {
  text->object.SetActive(progress->HasRivals() && progress->Lead() < 1);
  if (progress->HasRivals()) Show(progress->Lead());
}

void RaceLeaderView::Show(int lead) {
  const float far = engine::InverseLerp(0, static_cast<float>(fullColorAt), std::abs(lead));
  text->color = engine::Lerp(White, lead >= 1 ? Accent : Danger, far);
  text->text = (lead >= 1 ? "-" : "+") + std::to_string(std::abs(lead));
}

void RivalDistancePresentor::OnUpdate() {
  constexpr float Speed = 2;  // half screens a second
  const int distance = progress->DistanceToNearPlace();
  sign->object.SetActive(distance > 0);
  if (distance <= 0) return;
  const bool isNear = distance <= nearDistance;
  nearSign->object.SetActive(isNear);
  farSign->object.SetActive(!isNear);
  (isNear ? nearSign : farSign)->label->Say("{0} M", distance);
  animator.SetBool("Glow", distance < distanceToGlow);
  if (isNear)
    _x = engine::MoveTowards(_x, RivalX(), Speed * Time::Delta());
  else
    Wander();
  constexpr float HalfScreen = engine::Interface::ScreenWidth / 2;
  sign->SetScreenPosition({HalfScreen * (1 + _x), sign->ScreenPosition().y});
}

float RivalDistancePresentor::RivalX() const {
  constexpr float FullSide = 1.8f;  // m beside the player
  constexpr float Most = 0.65f;     // the sign stays clear of the edges
  return engine::Clamp(progress->AsideOfRiderBehind() * _mirror->Hand() / FullSide, -Most, Most);
}

void RivalDistancePresentor::Wander() {
  using engine::random::Range, engine::random::Value;
  if (Time::Now() >= _wanderUntil) {
    _wanderUntil = Time::Now() + Range(0.25f, 1.5f);
    if (Value() > 0.35f) _wanderSide = -_wanderSide;
    _wanderSpeed = Range(0.3f, 0.8f);
    _wanderTo = Range(0.3f, 0.65f) * _wanderSide;
  }
  _x = engine::MoveTowards(_x, _wanderTo, _wanderSpeed * Time::Delta());
}

}  // namespace game
