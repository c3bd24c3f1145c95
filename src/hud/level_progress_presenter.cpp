#include "hud/level_progress_presenter.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "road/rhd_flipper.h"
#include "road/world_loop.h"
#include "ui/kit/style.h"

namespace game {

using engine::Ref;
using engine::Time;

namespace {

/// Fades an element in or out. Two riders side by side change places all the time, so without this
/// the element would flash.
void Fade(engine::Rectangle& element, bool isShown) {
  constexpr float Rate = 4;  // 1/s
  element.alpha = engine::MoveTowards(element.alpha, isShown ? 1.f : 0.f, Rate * Time::Delta());
}

}  // namespace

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
  _order.clear();
  for (RacerMark& mark : _racers) _order.push_back(&mark);
}

void LevelProgressPresenter::OnUpdate() {
  if (_racers.empty() || !_racers.front().racer) return;
  for (RacerMark& mark : _racers)
    if (mark.racer)
      mark.progress = engine::Clamp01((mark.racer->transform.Position().z - _start) / _length);
  FindPlaces();
  Draw();
}

/// Gives each rider a place. A rider only passes another one by being clearly ahead. Otherwise the
/// places of two riders side by side would flicker.
void LevelProgressPresenter::FindPlaces() {
  constexpr float LeadToPass = 0.25f;  // how far ahead a rider must be to take a place, m
  const auto at = [](const RacerMark* mark) {
    return mark->racer ? mark->racer->transform.Position().z : -INFINITY;
  };
  for (auto next = _order.begin(); next != _order.end(); ++next)
    for (auto i = next; i != _order.begin() && at(*i) > at(*(i - 1)) + LeadToPass; --i)
      std::swap(*i, *(i - 1));
  for (size_t i = 0; i < _order.size(); ++i) _order[i]->place = static_cast<int>(i) + 1;

  const auto player = std::ranges::find(_order, &_racers.front());
  const auto distance = [&](const RacerMark* from, const RacerMark* to) {
    return std::max(0, engine::RoundToInt(at(to) - at(from)));
  };
  const bool isFirst = player == _order.begin();
  const bool isFollowed = player + 1 != _order.end() && (*(player + 1))->racer;
  _behind = isFollowed ? distance(*(player + 1), *player) : Nobody;
  _ahead = isFirst ? Nobody : distance(*player, *(player - 1));
  _behindFirst = isFirst ? 0 : distance(*player, _order.front());
  if (isFollowed) _riderBehind = (*(player + 1))->racer;
}

float LevelProgressPresenter::AsideOfRiderBehind() const {
  const auto& player = _racers.front().racer;
  if (!player || !_riderBehind) return 0;
  return _riderBehind->transform.Position().x - player->transform.Position().x;
}

void LevelProgressPresenter::Draw() {
  // Least distance on the progress bar from the player's plate to the next, and between the rivals'
  // plates, units.
  constexpr float GapFromPlayer = 52, GapBetweenRivals = 60;
  const float left = way->ScreenPosition().x - way->Width() / 2, right = left + way->Width();
  const auto set = [&](const RacerMark& mark, float x) {
    mark.plate->SetScreenPosition({x, mark.plate->ScreenPosition().y});
  };
  const auto room = [](size_t plates) {
    return plates ? GapFromPlayer + GapBetweenRivals * static_cast<float>(plates - 1) : 0;
  };
  RacerMark& player = _racers.front();
  std::vector<RacerMark*> rivals;  // last place first
  for (RacerMark* mark : std::views::reverse(_order))
    if (mark != &player && mark->racer) rivals.push_back(mark);
  size_t ahead = player.place - 1;

  // Leaves room for the plates of all rivals: to the left of the player's plate at the start, to
  // the right of it at the finish.
  const auto place = [&](const RacerMark& mark) {
    const float atStart = std::pow(1 - mark.progress, 4.f);
    return left + way->Width() * mark.progress + room(rivals.size()) * atStart;
  };
  const float playerX = std::min(place(player), right - room(ahead));
  way->fill = (playerX - left) / way->Width();
  ShowPlace(player.place);
  set(player, playerX);

  // Keeps the rivals' plates apart from each other and from the player's plate.
  float next = playerX + GapFromPlayer;
  for (RacerMark* mark : rivals) {
    mark->plate->figure->text = std::to_string(mark->place);
    if (mark->place > player.place) continue;
    const float x =
        std::min(std::max(place(*mark), next), right - GapBetweenRivals * float(--ahead));
    set(*mark, x);
    next = x + GapBetweenRivals;
  }
  next = playerX - GapFromPlayer;
  for (RacerMark* mark : std::views::reverse(rivals)) {
    if (mark->place < player.place) continue;
    const float x = std::min(place(*mark), next);
    set(*mark, x);
    next = x - GapBetweenRivals;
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
  // This red is light, so that the text can be read in front of a blue road sign.
  constexpr Color LightRed = Color::Hex(0xFF9A78);
  text->object.SetActive(progress->PlayerPlace() > 1);
  const int behind = progress->DistanceToFirst();
  // Hides the number if the leader is closer than this, m. Players then see the leader, and the
  // number would change all the time.
  constexpr int InPicture = 5;
  Fade(*text, behind >= InPicture);
  text->color = engine::Lerp(White, LightRed, engine::InverseLerp(0, fullColorAt, float(behind)));
  text->text = "+" + std::to_string(behind);
}

void RivalDistancePresentor::OnUpdate() {
  constexpr float Speed = 2;  // speed of the warning sign; 1 is half the screen's width a second
  const int distance = progress->DistanceToNearPlace();
  Fade(*sign, distance > 0);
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
  // The sign that warns of a rider behind moves toward that rider's side. If the rider is more than
  // this many metres to the side, the sign moves no farther.
  constexpr float FullShiftDistance = 1.8f;
  constexpr float LargestShift = 0.65f;  // farthest that the sign moves; 1 is the screen's edge
  return engine::Clamp(progress->AsideOfRiderBehind() * _mirror->Hand() / FullShiftDistance,
                       -LargestShift, LargestShift);
}

void RivalDistancePresentor::Wander() {
  using engine::looks;
  if (Time::Now() >= _wanderUntil) {
    _wanderUntil = Time::Now() + looks::Range(0.25f, 1.5f);
    if (looks::Value() > 0.35f) _wanderSide = -_wanderSide;
    _wanderSpeed = looks::Range(0.3f, 0.8f);
    _wanderTo = looks::Range(0.3f, 0.65f) * _wanderSide;
  }
  _x = engine::MoveTowards(_x, _wanderTo, _wanderSpeed * Time::Delta());
}

}  // namespace game
