#include "riders/fighting_hits_viewer.h"

#include "engine/ui/interface.h"
#include "race/race.h"
#include "road/rhd_flipper.h"

namespace game {

void FightingHitsViewer::OnCreated() {
  _race->Crashed.Add(this, [this](RaceState::Object bike) {
    if (bike == _race->player) Deactivate();
  });
  Deactivate();
}

void FightingHitsViewer::Init(HitAction action, float aside) {
  _aside = aside;
  for (size_t i = 0; i < pictures.size(); ++i)
    pictures[i]->object.SetActive(i == static_cast<size_t>(action));
  _time = 0;
  _seen = 1;
  _camera = world.Find<engine::Camera>();
  SetEnabled(true);
}

void FightingHitsViewer::Deactivate() {
  for (const auto& picture : pictures) picture->object.SetActive(false);
  SetEnabled(false);
}

engine::Ref<engine::WorldText> FightingHitsViewer::Shown() const {
  for (const auto& picture : pictures)
    if (IsEnabled() && picture->object.IsActive()) return picture;
  return nullptr;
}

engine::Vector3 FightingHitsViewer::Top() const {
  return transform.Position() + engine::Up * (Size().y / 2);
}

/// Returns the width and height of the word that shows the result of a blow, m.
engine::Vector2 FightingHitsViewer::Size() const {
  const auto word = Shown();
  if (!word) return {0, 0};
  return {word->Width(), word->height * transform.WorldScale().y};
}

/// Returns half the width and height of what the camera sees at this distance, m.
engine::Vector2 FightingHitsViewer::HalfPicture(float away) const {
  const engine::Vector2 screen = world.System<engine::Interface>().ScreenSize();
  const float high = away * std::tan(_camera->fieldOfView / 2 * engine::DegreesToRadians);
  return {high * screen.x / screen.y, high};
}

/// True if the head of the rider whom the word is about is on the screen.
bool FightingHitsViewer::IsRiderSeen() const {
  if (!_camera) return true;
  const engine::Vector3 head =
      _camera->transform.PointToLocal(object.Parent()->transform.Position());
  const engine::Vector2 half = HalfPicture(head.z);
  return std::abs(head.x) < half.x && std::abs(head.y) < half.y;
}

/// Returns a factor for the size of the word that shows the result of a blow. If the camera is
/// close, the word gets smaller, so that it never fills the screen.
float FightingHitsViewer::DistanceShare() const {
  constexpr float UsualDistance = 5.5f;  // the word has its usual size this far from the camera, m
  if (!_camera) return 1;
  const float distance = engine::Distance(_camera->transform.Position(), transform.Position());
  return engine::Clamp(distance / (UsualDistance * _camera->lens), 0.3f, 2);
}

/// Keeps the whole word that shows the result of a blow on the screen, and in front of cars and of
/// the stars that circle above the rider. Returns how far the word had to move to the side, m.
float FightingHitsViewer::ComeIntoPicture() {
  constexpr float Distance = 3;  // from the camera to the word, m
  // Distance from the word that shows a hit to the edges of the screen, as a share of half the
  // screen's width or height. On the left there can be a radar, and on the right the nitro bar.
  constexpr float FreeLeft = 0.36f, FreeRight = 0.24f, FreeAbove = 0.06f;
  if (!_camera) return 0;
  const engine::Transform& eye = _camera->transform;
  engine::Vector3 seen = eye.PointToLocal(transform.Position());
  const float away = seen.z = std::max(seen.z, Distance);
  const engine::Vector2 picture = HalfPicture(away);
  const engine::Vector2 half = Size() / 2.f;
  const float left = std::min(half.x - picture.x * (1 - FreeLeft), 0.f);
  const float right = std::max(picture.x * (1 - FreeRight) - half.x, 0.f);
  const float top = std::max(picture.y * (1 - FreeAbove) - half.y, 0.f);
  const float wanted = seen.x;
  seen.x = engine::Clamp(seen.x * _mirror->Hand(), left, right) * _mirror->Hand();
  seen.y = engine::Clamp(seen.y, -top, top);
  const float closer = Distance / away;
  transform.SetPosition(eye.PointToWorld(seen * closer));
  transform.SetLocalScale(transform.LocalScale() * closer);  // looks as large as before
  return std::abs(seen.x - wanted);
}

void FightingHitsViewer::PlaceWords() {
  // If the edge of the screen moves the word farther than this, it covers the player, m.
  constexpr float LongestShift = 0.45f;
  if (_time == 0 && _aside != 0 && Place() > LongestShift) _aside = -_aside;
  _time += engine::Time::Delta();
  // If the rider leaves the picture, the word leaves, too, so that it never stands there alone.
  constexpr float LeaveTime = 0.15f;  // s
  // A word that is half gone does not stop there if the rider comes back.
  if (!IsRiderSeen() || _seen < 0.5f)
    _seen = std::max(_seen - engine::Time::Delta() / LeaveTime, 0.f);
  if (_time > ShownTime) return Deactivate();
  Place();
}

/// Places the word that shows the result of a blow. Returns how far the edge of the screen has
/// pushed it to the side, m.
float FightingHitsViewer::Place() {
  constexpr float GrowTime = 0.12f;  // the word grows for this long, s
  constexpr float Gap = 0.25f;       // from the middle of the helmet to the word, m
  constexpr float Rise = 0.15f;      // how far the word rises while it is shown, m
  // Size of a word beside the player's helmet, as a share of a word above a rider. It is smaller,
  // because narrow screens have little room at the side.
  constexpr float AsideSize = 0.75f;
  const float share = _time / ShownTime;
  transform.SetLocalPosition(engine::Zero);
  const float size = (_aside == 0 ? 1 : AsideSize) * DistanceShare();
  transform.SetLocalScale(engine::One * (size * engine::Lerp(1.5f, 1, _time / GrowTime)));
  const engine::Vector2 away = Size() / 2.f + Gap;
  transform.Translate({_aside * away.x, (_aside == 0 ? away.y : 0) + Rise * share, 0});
  for (const auto& picture : pictures) picture->opacity = std::min(_seen, 3 * (1 - share));
  return ComeIntoPicture();
}

}  // namespace game
