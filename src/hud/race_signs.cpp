#include "hud/race_signs.h"

#include <fmt/format.h>

#include "engine/render/camera.h"
#include "engine/render/graphics.h"
#include "engine/sdk/texts.h"
#include "hud/covers_names.h"
#include "race/race.h"
#include "riders/fighting_hits_viewer.h"
#include "road/rhd_flipper.h"
#include "ui/kit/icons.h"

namespace game {

void SkullCounterView::Constructor(engine::Graphics& graphics, Race& race, RHDFlipper& mirror) {
  _mirror = &mirror;
  _graphics = &graphics;
  _race = &race;
}

void SkullCounterView::OnEnabled() {
  _race->KnockedOut.Add(this, &SkullCounterView::AddSkull);
}
void SkullCounterView::OnDisabled() {
  _race->KnockedOut.RemoveAll(this);
}

void SkullCounterView::AddSkull(engine::Ref<engine::SceneObject> rider) {
  ++_count;
  Fly(rider);
}

engine::Routine SkullCounterView::Fly(engine::Ref<engine::SceneObject> rider) {
  constexpr float FlyingSize = 170;  // width and height of the flying skull, units
  // The skull stays above the rider for `HangTime` seconds, and then reaches the counter within
  // `FlyTime` seconds.
  constexpr float HangTime = 0.4f, FlyTime = 0.45f;
  const engine::Ref<engine::Image> skull = sky->Draw(Icon::Skull, {0, 0, FlyingSize, FlyingSize});
  skull->object.Add<CoversNames>().sign = skull;
  engine::Vector2 from = icon->ScreenPosition();
  for (float time = 0; time < HangTime; time += engine::Time::Delta()) {
    if (rider) from = PlaceAbove(*rider, FlyingSize / 2);
    skull->SetScreenPosition(from);
    skull->scale = std::min(time / HangTime * 2, 1.f);
    HideBehindWords(*skull);
    co_await engine::EndOfFrame();  // riders and words are then where the picture shows them
  }
  for (float time = 0; time < FlyTime; time += engine::Time::Delta()) {
    const float share = time / FlyTime * time / FlyTime;  // the skull speeds up as it flies
    skull->SetScreenPosition(engine::Lerp(from, icon->ScreenPosition(), share));
    skull->scale = engine::Lerp(1, icon->Width() / FlyingSize, share);
    HideBehindWords(*skull);
    co_await engine::NextFrame();
  }
  skull->object.Destroy();
  text->text = std::to_string(++_shown);
  animator.Play("Add");
  if (_shown > 1) co_return;
  constexpr float ReadingTime = 3;  // how long the explanation of the skull counter is shown, s
  meaning->object.SetActive(true);
  co_await engine::Seconds(ReadingTime);
  meaning->object.SetActive(false);
}

/// Returns the place on the screen `more` units above a rider. If a word about a hit floats above
/// the rider, returns the place above this word. For a rider outside the screen, returns a place at
/// the screen's edge.
engine::Vector2 SkullCounterView::PlaceAbove(const engine::SceneObject& rider, float more) const {
  constexpr float HeadHeight = 1.8f;    // height of the rider's head above the road, m
  constexpr float NearestDistance = 3;  // riders closer to the camera count as this far away, m
  // Least distance from the skull to the edge of the screen, units.
  constexpr float DistanceFromEdge = 120;
  const engine::Vector2 screen = world.System<engine::Interface>().ScreenSize();
  const auto camera = _graphics->MainCamera();
  if (!camera) return screen / 2.f;
  const auto blow = rider.GetInChildren<FightingHitsViewer>();
  const engine::Vector3 top =
      blow && blow->Shown() ? blow->Top() : rider.transform.Position() + engine::Up * HeadHeight;
  const engine::Vector3 eye = camera->transform.Position();
  const engine::Vector3 way = camera->transform.PointToLocal(top);
  const float opening = std::tan(camera->fieldOfView / 2 * engine::DegreesToRadians);
  // How many screen units 1 m covers at the rider's distance.
  const float units = screen.y / 2 / (opening * std::max(way.z, NearestDistance));
  // Keeps the skull above the horizon, where it hides no cars.
  const engine::Vector3 far = camera->transform.PointToLocal(eye + engine::Forward);
  const float horizon = far.y / far.z * screen.y / 2 / opening;
  return {engine::Clamp(screen.x / 2 + way.x * _mirror->Hand() * units, DistanceFromEdge,
                        screen.x - DistanceFromEdge),
          engine::Clamp(screen.y / 2 + std::max(way.y * units, horizon) + more, DistanceFromEdge,
                        screen.y - DistanceFromEdge)};
}

/// Fades the skull while it covers a text of the HUD, so that both can be seen.
void SkullCounterView::HideBehindWords(engine::Rectangle& skull) const {
  constexpr float FadeDistance = 40;  // the skull starts to fade this far from the text, units
  constexpr float LeastAlpha = 0.5f;
  const engine::Box own = CoversNames::AreaOf(skull);
  skull.alpha = 1;
  for (const auto& words : sky->object.GetAllInChildren<engine::Text>()) {
    if (words == text || words->text.empty() || !words->object.IsActive() || !words->IsSeen())
      continue;
    const engine::Box place = CoversNames::AreaOf(*words);
    const engine::Vector2 away =
        glm::abs(own.Center() - place.Center()) - (own.Size() + place.Size()) / 2.f;
    skull.alpha = std::min(skull.alpha,
                           engine::Clamp(std::max(away.x, away.y) / FadeDistance, LeastAlpha, 1));
  }
}

void StartSignal::OnStart() {
  animator.Play("Show");
  sound->PlayOneShot(clip, 1);
}

void ShieldViewer::Init(engine::Ref<Shield> shield) {
  _shield = shield;
  shield->ShieldActiveStatusChanged.Add(this, &ShieldViewer::Show);
  Show();
}

void ShieldViewer::Show() {
  const bool isOn = _shield && _shield->IsOn();
  icon->object.SetActive(isOn);
  if (isOn) animator.Play("Show");
}

void StartGameLevelLabel::Constructor(Race& race, engine::Texts& texts) {
  _race = &race;
  const std::string word = texts.Has("level_caps") ? texts.Get("level_caps") : "LEVEL";
  text->text = word + " " + std::to_string(race.level + 1);
}

engine::Routine StartGameLevelLabel::ShowForAWhile() {
  co_await engine::Seconds(1.5);
  co_await engine::Until([this] { return !_race->duelHud; });
  animation.Play("LevelLabel_Show");
  const double end = engine::Time::Now() + showTime;
  co_await engine::Until([&] { return engine::Time::Now() > end || signs->AreReadable(); });
  animation.Play("LevelLabel_Hide");
}

void Watermark::OnStart() {
  auto& services = *world.Services();
  const auto camera =
      services.Has<engine::Graphics>() ? services.Get<engine::Graphics>().MainCamera() : nullptr;
  if (camera) camera->BeforeDrawing.Add(this, &Watermark::CountPicture);
}

/// Measures how many frames a second are drawn. The game may calculate more frames than it draws.
void Watermark::CountPicture() {
  const auto now = std::chrono::steady_clock::now();
  const float seconds = std::chrono::duration<float>(now - _lastPicture).count();
  _lastPicture = now;
  _fps = engine::Lerp(_fps, 1 / std::max(seconds, 0.0001f), 0.1f);
}

void Watermark::OnUpdate() {
  if (!text->object.IsActive() || !_race->player) return;
  constexpr std::chrono::milliseconds UpdateInterval{500};  // a faster change is hard to read
  const auto now = std::chrono::steady_clock::now();
  if (now - _lastWritten < UpdateInterval) return;
  _lastWritten = now;
  text->text = fmt::format("{} ({}); {:.0f}m; {:.1f} fps", world.ActiveScene().name, _race->level,
                           _race->player->transform.Position().z, _fps);
}

}  // namespace game
