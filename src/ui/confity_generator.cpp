/*
 * Simulates and draws a shower of flat confetti pieces. StartConfity resets the state, then each
 * Refresh adds a burst if one is due, moves the pieces and removes the finished ones. Paint only
 * reads the pieces. A piece stores its sprite and curve as indices, so sprites and xCurves must
 * not shrink while pieces are in the air.
 */
#include "ui/confity_generator.h"

#include <algorithm>

#include "engine/animation/curve.h"

namespace game {

using engine::DegreesToRadians;
using engine::looks;
using engine::Vector2;

namespace {
constexpr float BurstPause = 0.1f;  // time between two bursts of confetti, s
constexpr int FewerEachTime = 2;    // each burst has this many pieces fewer than the last one
}  // namespace

void ConfityGenerator::StartConfity() {
  _pieces.clear();
  _count = startCount;
  _untilNext = 0;
  _isStopped = false;
}

// Places the piece 20 to 500 units above the top edge, so a burst doesn't enter as one row. One
// random sign, `way`, sets the direction of all three spins and of the drift. The lists colors,
// sprites and xCurves each need at least one entry.
ConfityGenerator::Piece ConfityGenerator::NewPiece() const {
  const engine::Box box = LocalBox();
  const float way = looks::Range(0, 2) ? 1.f : -1.f;
  const auto spin = [&] { return way * looks::Range(75.f, 260.f); };
  const auto any = [](const auto& list) {
    return static_cast<size_t>(looks::Range(0, static_cast<int>(list.size())));
  };
  return {.position = {looks::Range(box.x, box.x + box.width),
                       box.y + box.height + looks::Range(20.f, 500.f)},
          .turn = {looks::Range(0.f, 180.f), looks::Range(0.f, 180.f), looks::Range(0.f, 180.f)},
          .spin = {spin(), spin(), spin()},
          .color = colors[any(colors)],
          .size = looks::Range(size.from, size.to),
          .speed = looks::Range(speed.from, speed.to),
          .fall = startSpeed,
          .life = 0,
          .lifeTime = looks::Range(lifeTime.from, lifeTime.to),
          .drift = way * looks::Range(0.5f, 1.f),
          .sprite = any(sprites),
          .path = any(xCurves)};
}

void ConfityGenerator::Refresh(float realSeconds) {
  constexpr float HighestSideSpeed = 130;  // units/s
  _untilNext -= realSeconds;
  if (!_isStopped && _untilNext <= 0) {
    for (int i = 0; i < _count; ++i) _pieces.push_back(NewPiece());
    // With the defaults, bursts have 30, 28, 26 and so on down to 4 pieces, then stay at 4.
    _count = std::max(_count - FewerEachTime, targetCount);
    // Adding keeps the overshoot: at -0.004 s the next wait is 0.096 s.
    _untilNext += BurstPause;
  }
  for (Piece& piece : _pieces) {
    piece.life += realSeconds;
    // With the defaults, `fall` drops from 500 to 100 in about 4.4 s (400 / 90).
    piece.fall = engine::MoveTowards(piece.fall, targetSpeed, speedLoosePower * realSeconds);
    piece.position.y -= piece.fall * piece.speed * realSeconds;
    piece.position.x += xCurves[piece.path].Evaluate(piece.life / piece.lifeTime) * piece.drift *
                        HighestSideSpeed * realSeconds;
    piece.turn += piece.spin * realSeconds;
  }
  const float ground = LocalBox().y;
  std::erase_if(_pieces, [&](const Piece& piece) {
    return piece.life > piece.lifeTime || piece.position.y + piece.size < ground;
  });
}

/// Draws the pieces as flat cards that turn over. The back of a card is darker.
void ConfityGenerator::Paint(engine::Brush& brush) const {
  static const engine::Curve Size{{0, 1}, {0.8f, 1}, {1, 0}};
  for (const Piece& piece : _pieces) {
    // At 60 degrees the card has half its height; at 120 degrees the cosine is -0.5, so the back
    // shows.
    const float tilt = std::cos(piece.turn.x * DegreesToRadians);
    const float side = piece.size * Size.Evaluate(piece.life / piece.lifeTime);
    const float turn = piece.turn.z * DegreesToRadians;
    const ConfitySpritePreset& kind = sprites[piece.sprite];
    const Vector2 along = Vector2{std::cos(turn), std::sin(turn)} * (side * 0.5f * kind.Size.x);
    const Vector2 across =
        Vector2{-std::sin(turn), std::cos(turn)} * (side * 0.5f * kind.Size.y * std::abs(tilt));
    engine::Color color = piece.color;
    if (tilt < 0) color = Lerp(color, engine::Color{0, 0, 0, color.a}, 0.35f);
    std::vector<Vector2> corners;
    for (const Vector2& corner : kind.Outline)
      corners.push_back(piece.position + along * corner.x + across * corner.y);
    brush.Polygon(corners, color);
  }
}

}  // namespace game
