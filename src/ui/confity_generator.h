// Confetti over a window: a burst first, then a few pieces now and then. They flutter down, turning
// over as they fall, and are gone below the screen.
//
//   auto& confity = window.Put<game::ConfityGenerator>("Confity", {0, 0, 1440, 2560}, Hold::Fill);
//
// It begins whenever it is switched on.
#pragma once
#include <vector>

#include "engine/animation/curve.h"
#include "engine/ui/rectangle.h"

namespace game {

/// One kind of piece.
struct ConfitySpritePreset {
  std::vector<engine::Vector2> Outline;  // convex, from -1 to 1
  engine::Vector2 Size{1, 1};            // times a piece's own
};

class ConfityGenerator final : public engine::Rectangle {
 public:
  struct Between {
    float from, to;
  };

  // --- set by the template
  std::vector<engine::Color> colors;
  std::vector<ConfitySpritePreset> sprites;
  std::vector<engine::Curve> xCurves;  // how a piece drifts aside in its life, from -1 to 1
  Between size{20, 40};                // units
  Between speed{1, 1.5f};              // times what follows
  float startSpeed = 500;              // units/s, downward
  float targetSpeed = 100;             // what a piece slows down to
  float speedLoosePower = 90;          // units/s², how quickly
  Between lifeTime{5, 7.5f};           // s
  int startCount = 30;                 // pieces of the first burst
  int targetCount = 4;                 // and of the last ones

  void StartConfity();
  /// The pieces in the air fall on.
  void StopEmmit() { _isStopped = true; }

 protected:
  void OnEnabled() override { StartConfity(); }
  void Refresh(float realSeconds) override;
  void Paint(engine::Brush& brush) const override;

 private:
  struct Piece {
    engine::Vector2 position;  // units, from the pivot
    engine::Vector3 turn;      // degrees, as it tumbles
    engine::Vector3 spin;      // degrees/s
    engine::Color color;
    float size, speed, fall;
    float life, lifeTime;  // s
    float drift;           // to the side: -1 to 1
    size_t sprite, path;
  };
  Piece NewPiece() const;

  std::vector<Piece> _pieces;
  int _count = 0;        // of the next burst
  float _untilNext = 0;  // s
  bool _isStopped = false;
};

}  // namespace game
