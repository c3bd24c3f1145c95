#include "hud/racer_info.h"

#include "bike/car_control.h"
#include "bike/moto_death.h"
#include "engine/render/camera.h"
#include "engine/ui/interface.h"
#include "hud/covers_names.h"
#include "race/race.h"
#include "riders/fighting_hits_viewer.h"
#include "road/rhd_flipper.h"

namespace game {

using engine::Clamp, engine::Clamp01;

namespace {

constexpr float NameFadeRate = 8;  // 1/s

}  // namespace

void RacerInfoUI::Constructor(Race& race, const RHDFlipper& mirror) {
  _race = &race;
  _mirror = &mirror;
}

void RacerInfoUI::OnCreated() {
  if (!player) return;
  _race->Started.Add(this, [this](bool) { KeepRoadFree(); });
  _race->Revived.Add(this, [this](RaceState::Object bike) {
    if (bike == _race->player) KeepRoadFree();
  });
}

void RacerInfoUI::KeepRoadFree() {
  // After a start or a revive, the name stays hidden for this many seconds, so that the player sees
  // the road.
  constexpr float HiddenTime = 3;
  _hiddenUntil = engine::Time::Now() + HiddenTime;
}

void RacerInfoUI::InitializePlayer(const RacerProfile& profile, balance::RacerUIType type) {
  constexpr float NameHeight = 1.92f;   // the name's height above the road, m; just over the helmet
  constexpr float LetterHeight = 0.1f;  // m
  name->text = profile.Name;
  name->height = LetterHeight;
  Place(type, NameHeight);
}

void RacerInfoUI::InitializeOpponent(const RacerProfile& profile, engine::Sprite flag,
                                     balance::RacerUIType type) {
  constexpr float NameHeight = 2.1f;     // height of the name above the road, m
  constexpr float LetterHeight = 0.45f;  // m
  // Wider names are smaller, because they would reach into the next lanes, m.
  constexpr float UsualWidth = 2.6f;
  constexpr float SmallestShare = 0.7f;  // size of very long names, as a share of the usual size
  name->text = profile.Name;
  name->sprite = flag;
  name->height = LetterHeight;
  name->height *= Clamp(UsualWidth / name->Width(), SmallestShare, 1);
  Place(type, NameHeight);
}

void RacerInfoUI::Place(balance::RacerUIType type, float above) {
  const bool isAbove = type == balance::RacerUIType::Upper;
  constexpr engine::Vector3 BehindWheel{0, 0.15f, -1.3f};
  _place = isAbove ? engine::Up * above : BehindWheel;
  transform.SetLocalPosition(_place);
  name->letters.outline = isAbove ? 8 : 0;
}

void RacerInfoUI::OnStart() {
  if (const auto camera = world.Find<engine::Camera>()) _camera = camera->object;
}

void RacerInfoUI::PlaceWords() {
  if (!_camera) return;
  const bool hasFallen = _race->player && _race->player->Get<MotoDeath>()->IsDied();
  // Hides all names after the player's crash. Also hides them before the start, while the camera
  // looks back at the riders, because the dial of the duel is in the same place.
  if (_camera->transform.Forward().z < 0 || hasFallen) {
    name->opacity = upIndicator->opacity = 0;
    _hidden = 1;
  } else if (player) {
    ShowPlayer();
  } else {
    const float distance = transform.Position().z - _camera->transform.Position().z;
    ShowRival(distance / _camera->Get<engine::Camera>()->lens);
  }
}

void RacerInfoUI::ShowPlayer() {
  constexpr float Slow = 30, Fast = 55;  // the player's name fades out between these speeds, m/s
  FollowHelmet();
  const bool isFree = engine::Time::Now() < _hiddenUntil;
  _hidden = engine::MoveTowards(_hidden, isFree ? 1.f : 0.f, NameFadeRate * engine::Time::Delta());
  name->opacity = (1 - _hidden) * (1 - engine::InverseLerp(Slow, Fast, player->speed));
}

/// Keeps the name above the helmet, which moves when the rider leans or the front wheel rises.
void RacerInfoUI::FollowHelmet() {
  constexpr float GapAboveHead = 0.3f;  // from the head to the name, m
  if (!_head) _head = player->object.Find("RotationPoint/Model/HeadPosition");
  if (_head && _place.y > 1)
    transform.SetPosition(_head->transform.Position() + engine::Up * GapAboveHead);
}

void RacerInfoUI::ShowRival(float distance) {
  // If the rival is farther away than this, the name grows, so that it stays readable, m.
  constexpr float ReadableDistance = 20;
  const float scale = Clamp(distance / ReadableDistance, 1, 10);
  // Keeps the name straight above the rider, even if the bike tilts in a fall.
  const engine::Vector3 place = object.Parent()->transform.PointToWorld(_place);
  transform.SetLocalScale(engine::One * scale);
  transform.SetPosition(place + engine::Up * (name->height * scale / 2));
  const auto& [far, gone] = std::pair(farDistanceToHide.x, farDistanceToHide.y);
  const float nameShare =
      distance <= nearDistanceToHide ? 0 : Clamp01(1 - (distance - far) / (gone - far));
  const float arrowShare = distance > far ? 1 - nameShare : 0;
  // Checks last whether something covers the name, because this check is slow.
  const bool isFree = nameShare + arrowShare > 0 && !IsInTheWay() && !IsBelowSign(Seen(*name));
  const float step = NameFadeRate * engine::Time::Delta();
  name->opacity = engine::MoveTowards(name->opacity, isFree ? nameShare : 0, step);
  upIndicator->opacity = engine::MoveTowards(upIndicator->opacity, isFree ? arrowShare : 0, step);
}

/// Returns the area that a text covers, as seen 1 m in front of the camera, in metres.
engine::Box RacerInfoUI::Seen(const engine::WorldText& text) const {
  const engine::Vector3 way = _camera->transform.PointToLocal(text.transform.Position());
  const float away = std::max(way.z, 1.f);
  const float high = text.height * text.transform.WorldScale().y / away;
  const float wide = text.Width() / away;
  return {way.x / away - wide / 2, way.y / away - high / 2, wide, high};
}

engine::Box RacerInfoUI::SeenPlayer() const {
  constexpr float PlayerWidth = 0.9f, PlayerHeight = 1.9f;  // size of rider and bike, m
  const engine::Vector3 way = _camera->transform.PointToLocal(_race->player->transform.Position());
  const float away = std::max(way.z, 1.f);
  return {(way.x - PlayerWidth / 2) / away, way.y / away, PlayerWidth / away, PlayerHeight / away};
}

/// Adds the free room that a text needs around it.
engine::Box RacerInfoUI::WithRoom(const engine::Box& seen) {
  // Free room on each side of the text. In metres, measured 1 m in front of the camera.
  constexpr float RoomAside = 0.06f;  // free room to the left and right of a text
  constexpr float RoomAbove = 0.05f;  // free room above and below a text
  return {seen.x - RoomAside, seen.y - RoomAbove, seen.width + 2 * RoomAside,
          seen.height + 2 * RoomAbove};
}

/// True if the name is covered by a part of the HUD, or by the word that appears after a hit.
bool RacerInfoUI::IsBelowSign(const engine::Box& seen) const {
  for (const auto& hits : world.FindAll<FightingHitsViewer>())
    if (const auto word = hits->Shown(); word && seen.Touches(WithRoom(Seen(*word)))) return true;
  return CoversNames::LieOver(seen, *_camera->Get<engine::Camera>(), *_mirror);
}

/// True if a part of the name is outside of the screen.
bool RacerInfoUI::IsCut(const engine::Box& seen) const {
  const engine::Vector2 screen = world.System<engine::Interface>().ScreenSize();
  const float high =
      std::tan(_camera->Get<engine::Camera>()->fieldOfView / 2 * engine::DegreesToRadians);
  const float edge = high * screen.x / screen.y;
  return seen.x < -edge || seen.x + seen.width > edge;
}

/// True if this name stays visible when it overlaps with `other`. The player's name comes first,
/// then the nearer name, then the one on the left.
bool RacerInfoUI::ComesBefore(const RacerInfoUI& other) const {
  // Riders less than this many metres apart along the road count as side by side.
  constexpr float SideBySideDistance = 1.5f;
  const engine::Vector3 way = other.transform.Position() - transform.Position();
  return player || (std::abs(way.z) < SideBySideDistance ? way.x > 0 : way.z > 0);
}

/// True if this name must be hidden: the screen's edge cuts the name off, or the name covers the
/// player or a more important name.
bool RacerInfoUI::IsInTheWay() const {
  constexpr float ReadableOpacity = 0.3f;
  const engine::Box seen = Seen(*name);
  if (IsCut(seen) || (_race->player && seen.Touches(SeenPlayer()))) return true;
  const engine::Box own = WithRoom(seen);
  for (const auto& other : world.FindAll<RacerInfoUI>()) {
    if (other.Get() == this || !other->_camera || other->name->opacity < ReadableOpacity ||
        !other->ComesBefore(*this))
      continue;
    if (own.Touches(Seen(*other->name))) return true;
  }
  return false;
}

}  // namespace game
