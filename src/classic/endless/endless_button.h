// The plate that hangs in the menu from the first endless ride on: the player's place, and who
// leads. It follows the finger down, swings back, and opens the board when it was pulled far
// enough.
#pragma once
#include "engine/async/routine.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game::legacy {
struct FirebaseParameters;
}

namespace classic {

class Endless;

class EndlessButton final : public engine::Component, public engine::ITouched {
 public:
  static constexpr float FarEnough = 180;  // units
  static constexpr float Pull = 0.75f;     // of the finger's way

  // --- set by the template
  engine::Ref<engine::Button> plate;  // a touch opens the board, too
  engine::Ref<engine::Text> playerLabel, leaderLabel;

  void Constructor(Endless& endless, game::legacy::FirebaseParameters& parameters) {
    _endless = &endless;
    _parameters = &parameters;
  }
  /// The board shall be seen.
  engine::Event<> Pulled;

  void OnPress(const engine::Touch& touch) override;
  void OnDrag(const engine::Touch& touch) override;
  void OnRelease(const engine::Touch& touch) override;
  void OnCancel() override { _isHeld = false; }
  bool WantsDrag(engine::Vector2 way) override { return std::abs(way.y) > std::abs(way.x); }

 protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnUpdate() override;

 private:
  void Write();
  void Open();

  Endless* _endless = nullptr;
  const game::legacy::FirebaseParameters* _parameters = nullptr;
  float _home = 0, _down = 0, _speed = 0;  // units
  bool _isHeld = false;
};

}  // namespace classic
