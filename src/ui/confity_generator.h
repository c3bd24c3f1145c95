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

/// The shape of a piece.
struct ConfitySpritePreset {
  std::vector<engine::Vector2> Outline;  // convex polygon, corners from -1 to 1
  engine::Vector2 Size{1, 1};            // factor of a piece's `size`
};

class ConfityGenerator final : public engine::Rectangle {
 public:
  struct Between {
    float from, to;
  };

  // --- set by the template
  std::vector<engine::Color> colors;
  std::vector<ConfitySpritePreset> sprites;
  std::vector<engine::Curve> xCurves;  // movement to the side over a piece's life, -1 to 1
  Between size{20, 40};                // units
  Between speed{1, 1.5f};              // factor of the speed at which pieces fall
  float startSpeed = 500;              // units/s, downward
  float targetSpeed = 100;             // units/s; the speed after slowing down
  float speedLoosePower = 90;          // units/s², how fast a piece slows down
  Between lifeTime{5, 7.5f};           // s
  int startCount = 30;                 // pieces in the first burst
  int targetCount = 4;                 // pieces in each later burst

  void StartConfity();
  /// Stops new pieces. Pieces that are already in the air keep falling.
  void StopEmmit() { _isStopped = true; }

 protected:
  void OnEnabled() override { StartConfity(); }
  void Refresh(float realSeconds) override;
  void Paint(engine::Brush& brush) const override;

 private:
  struct Piece {
    engine::Vector2 position;  // units, from the pivot
    engine::Vector3 turn;      // degrees
    engine::Vector3 spin;      // degrees/s
    engine::Color color;
    float size, speed, fall;
    float life, lifeTime;  // s
    float drift;           // strength and direction of the movement to the side, -1 to 1
    size_t sprite, path;
  };
  Piece NewPiece() const;

  std::vector<Piece> _pieces;
  int _count = 0;        // pieces in the next burst
  float _untilNext = 0;  // s until the next burst
  bool _isStopped = false;
};

}  // namespace game
