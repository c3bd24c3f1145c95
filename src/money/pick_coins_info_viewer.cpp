#include "money/pick_coins_info_viewer.h"

#include "bike/moto_death.h"
#include "engine/render/graphics.h"
#include "race/race.h"

namespace game {

void PickCoinsInfoViewer::Add(int count) {
  _nominal += count;
  countText->text = "+" + std::to_string(_nominal);
  _time = 0;
}

void PickCoinsInfoViewer::OnStart() {
  _death = GetInParents<MotoDeath>();
  if (_death && _death->IsDied()) _shown = 0;
}

void PickCoinsInfoViewer::OnUpdate() {
  // The text grows by this factor for each metre from the camera, so that it stays readable.
  constexpr float ScalePerMetre = 1 / 30.f;
  _time += engine::Time::Delta();
  const float share = engine::Clamp01(_time / lifeTime);
  transform.SetLocalPosition(startOffset + posCurve.Evaluate(share) * flyPower);
  float scale = scaleCurve.Evaluate(share);
  if (const auto camera = _graphics->MainCamera())
    scale += ScalePerMetre * engine::Length(camera->transform.Position() - transform.Position());
  transform.SetLocalScale(engine::One * scale);
  // Fades the text out after a crash. Uses real time, because the game is then in slow motion.
  constexpr float FadeRate = 5;  // 1/s; with 5, the text fades in 0.2 s
  if (_death && _death->IsDied())
    _shown = engine::MoveTowards(_shown, 0.f, FadeRate * engine::Time::RealDelta());
  if (_race->IsOver()) _shown = 0;  // otherwise the text would cover the winner
  countText->opacity = _shown * alphaCurve.Evaluate(share);
  if (share >= 1) object.Destroy();
}

}  // namespace game
