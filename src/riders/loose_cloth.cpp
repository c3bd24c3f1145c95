#include "riders/loose_cloth.h"

namespace game {

using namespace engine;

namespace {
constexpr Vector3 Gravity{0, -9.81f, 0};
constexpr float FullWind = 100;  // the cloth swings most when the wind pushes this hard, m/s²
constexpr float WaveSpeed = 17;  // how fast the cloth waves, rad/s
constexpr float Bend = 0.8f;     // how far each piece's wave is behind the piece above, rad
}  // namespace

void LooseCloth::OnEnabled() {
  _ends.clear();
  for (size_t i = 1; i <= pieces.size(); ++i) {
    const Vector3 hanging = -Up * (pieceLength * static_cast<float>(i));
    _ends.push_back({hanging, hanging});
  }
}

/// Moves the cloth in steps that are always equally long. Otherwise it would swing wildly on a
/// screen with many pictures a second. Shows it between its last two steps.
void LooseCloth::AddMotion() {
  constexpr float StepLength = 1 / 60.f;  // s
  for (_untilStep -= Time::Delta(); _untilStep < 0; _untilStep += StepLength) Move(StepLength);
  Show(1 - _untilStep / StepLength);
}

void LooseCloth::Move(float seconds) {
  const float keeps = std::max(0.f, 1 - airDrag * seconds);  // share of the last step's movement
  const Vector3 gust{Chance(), Chance(), Chance()};
  const Vector3 wind = Gravity + externalAcceleration + gust * randomAcceleration * gusts;
  Vector3 above = Zero;
  for (End& end : _ends) {
    const Vector3 way = (end.now - end.before) * keeps;
    end.before = end.now;
    end.now += way + wind * (seconds * seconds);
    above = end.now = above + Normalized(OutsideOfBack(end.now) - above) * pieceLength;
  }
}

void LooseCloth::Show(float share) {
  const float swing = wave * std::min(1.f, Length(externalAcceleration) / FullWind);
  const float beat = static_cast<float>(std::fmod(Time::Now() * WaveSpeed, 2 * Pi));
  Vector3 above = Zero, before = -Up;
  // Rotation of the piece of cloth above. Each piece continues from it, so that the cloth does not
  // twist.
  Quaternion turn{1, 0, 0, 0};
  for (size_t i = 0; i < pieces.size(); ++i) {
    const Vector3 end = Lerp(_ends[i].before, _ends[i].now, share);
    const Vector3 along = Normalized(end - above);
    turn = FromToRotation(before, along) * turn;
    before = along;
    const float low = static_cast<float>(i + 1) / static_cast<float>(pieces.size());
    const float aside = swing * low * std::sin(beat - Bend * static_cast<float>(i));
    const Vector3 seen = Normalized(along + turn * Forward * aside);
    pieces[i]->transform.SetRotation(FromToRotation(along, seen) * turn);
    above = end;
  }
}

Vector3 LooseCloth::OutsideOfBack(Vector3 place) const {
  if (!back) return place;
  const Vector3 middle = back->transform.Position() - transform.Position();
  const Vector3 way = place - middle;
  return Length(way) < backRadius ? middle + Normalized(way) * backRadius : place;
}

/// Returns a random number from -1 to 1.
float LooseCloth::Chance() {
  _chance = _chance * 1664525 + 1013904223;
  return static_cast<float>(_chance >> 8) / static_cast<float>(1 << 23) - 1;
}

}  // namespace game
