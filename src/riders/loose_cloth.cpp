#include "riders/loose_cloth.h"

namespace game {

using namespace engine;

namespace {
constexpr Vector3 Gravity{0, -9.81f, 0};
}

void LooseCloth::SolvePose() {
  const float seconds = Time::Delta();
  if (seconds <= 0) return;
  if (_ends.empty())
    for (size_t i = 1; i <= pieces.size(); ++i) {
      const Vector3 hanging = -Up * (pieceLength * static_cast<float>(i));
      _ends.push_back({hanging, hanging});
    }
  const Vector3 gust{Chance(), Chance(), Chance()};
  const Vector3 wind = Gravity + externalAcceleration + gust * randomAcceleration;
  Vector3 above = Zero;
  for (size_t i = 0; i < pieces.size(); ++i) {
    End& end = _ends[i];
    const Vector3 way = (end.now - end.before) * std::max(0.f, 1 - airDrag * seconds);
    end.before = end.now;
    end.now += way + wind * (seconds * seconds);
    const Vector3 along = Normalized(OutsideOfBack(end.now) - above);
    end.now = above + along * pieceLength;
    pieces[i]->transform.SetRotation(FromToRotation(-Up, along));
    above = end.now;
  }
}

Vector3 LooseCloth::OutsideOfBack(Vector3 place) const {
  if (!back) return place;
  const Vector3 middle = back->transform.Position() - transform.Position();
  const Vector3 way = place - middle;
  return Length(way) < backRadius ? middle + Normalized(way) * backRadius : place;
}

/// -1 to 1.
float LooseCloth::Chance() {
  _chance = _chance * 1664525 + 1013904223;
  return static_cast<float>(_chance >> 8) / static_cast<float>(1 << 23) - 1;
}

}  // namespace game
