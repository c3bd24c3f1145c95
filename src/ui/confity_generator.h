// Confetti over a window. Many pieces appear at first, then a few at a time. They flutter down and
// disappear below the screen.
//
//   auto& confity = window.Put<game::ConfityGenerator>("Confity", {0, 0, 1440, 2560}, Hold::Fill);
//
// The confetti starts whenever this object is switched on.
#pragma once
#include <vector>

#include "engine/animation/curve.h"
#include "engine/ui/rectangle.h"

namespace game {

/// The shape of a piece of confetti.
struct ConfitySpritePreset {
  std::vector<engine::Vector2> Outline;  // convex polygon, corners from -1 to 1
  engine::Vector2 Size{1, 1};            // width and height, as factors of the piece's size
};

class ConfityGenerator final : public engine::Rectangle {
 public:
  struct Between {
    float from, to;
  };

  // --- set by the template
  std::vector<engine::Color> colors;
  std::vector<ConfitySpritePreset> sprites;
  std::vector<engine::Curve> xCurves;  // sideways movement over a piece's life, from -1 to 1
  Between size{20, 40};                // size of a piece, units
  Between speed{1, 1.5f};              // each piece falls faster by a random factor from this range
  float startSpeed = 500;              // speed at which new pieces fall, units/s
  float targetSpeed = 100;     // speed at which pieces fall after they have slowed down, units/s
  float speedLoosePower = 90;  // how fast pieces slow down, units/s²
  Between lifeTime{5, 7.5f};   // time until a piece disappears, s
  int startCount = 30;         // pieces in the first burst
  int targetCount = 4;         // pieces in each later burst

  void StartConfity();
  /// Stops new pieces. Pieces that are already in the air keep falling.
  void StopEmmit() { _isStopped = true; }

 protected:
  void OnEnabled() override { StartConfity(); }
  void Refresh(float realSeconds) override;
  void Paint(engine::Brush& brush) const override;

 private:
  struct Piece {
    engine::Vector2 position;  // place of the piece, units from the pivot of this element
    engine::Vector3 turn;      // how far the piece is turned about each axis, degrees
    engine::Vector3 spin;      // speed at which `turn` changes, degrees/s
    engine::Color color;
    float size, speed, fall;
    float life, lifeTime;  // s
    float drift;           // direction and strength of the sideways movement, from -1 to 1
    size_t sprite, path;
  };
  Piece NewPiece() const;

  std::vector<Piece> _pieces;
  int _count = 0;        // pieces in the next burst
  float _untilNext = 0;  // time until the next burst, s
  bool _isStopped = false;
};

}  // namespace game
