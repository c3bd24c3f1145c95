#include "money/pick_coins_info_viewer.h"

#include "engine/render/graphics.h"

namespace game {

void PickCoinsInfoViewer::Add(int count) {
  _nominal += count;
  countText->text = "+" + std::to_string(_nominal);
  _time = 0;
  using engine::random::Range;
  if (isRandom) flyPower = {Range(-1.f, 1.f), Range(0.4f, 2.4f), Range(-2.f, 2.f)};
}

void PickCoinsInfoViewer::OnUpdate() {
  constexpr float ScaleAMetre = 1 / 30.f;  // it stays readable from afar
  _time += engine::Time::Delta();
  const float share = engine::Clamp01(_time / lifeTime);
  transform.SetLocalPosition(startOffset + posCurve.Evaluate(share) * flyPower);
  float scale = scaleCurve.Evaluate(share);
  if (const auto camera = _graphics->MainCamera())
    scale += ScaleAMetre * engine::Length(camera->transform.Position() - transform.Position());
  transform.SetLocalScale(engine::One * scale);
  countText->opacity = alphaCurve.Evaluate(share);
  if (share >= 1) object.Destroy();
}

}  // namespace game
