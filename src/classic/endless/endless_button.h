// A sign that hangs in the menu once the player has ridden an endless ride. It shows the player's
// place and the leader. The player can pull it down to open the board. When released, it swings
// back.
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
  // The board opens when the sign is pulled down this far, units.
  static constexpr float OpenDistance = 180;
  static constexpr float Pull = 0.75f;  // the sign moves by this share of the finger's movement

  // --- set by the template
  engine::Ref<engine::Button> plate;  // a tap on it opens the board, like pulling the sign
  engine::Ref<engine::Text> playerLabel, leaderLabel;

  void Constructor(Endless& endless, game::legacy::FirebaseParameters& parameters) {
    _endless = &endless;
    _parameters = &parameters;
  }
  /// Sent when the player has pulled or tapped the sign to open the board with all places.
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
  float _home = 0;   // height at which the sign hangs at rest, units
  float _down = 0;   // how far the sign is pulled down, units
  float _speed = 0;  // speed at which the sign moves down, units/s
  bool _isHeld = false;
};

}  // namespace classic
