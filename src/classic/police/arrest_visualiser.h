// Shows how close the player is to being arrested.
#pragma once
#include "bike/moto_death.h"
#include "classic/police/arrest.h"
#include "data/firebase_parameters.h"
#include "engine/animation/animation.h"
#include "engine/ui/ui.h"

namespace classic {

class ArrestVisualiser : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Dashes> amountFiller;
  // A red glow that becomes stronger as the arrest comes closer.
  engine::Ref<engine::Rectangle> field;
  engine::Animation<"Shown"> animator;

  void Constructor(game::legacy::FirebaseParameters& parameters) { _parameters = &parameters; }
  void Begin(engine::Ref<Arrest> arrest) {
    arrest->ProgressChanged.Add(this, [this, arrest] {
      constexpr float Deepest = 0.75f;
      amountFiller->fill = arrest->Progress();
      _glow = Deepest * arrest->Progress();
      const auto death = arrest->Get<game::MotoDeath>();
      const bool isThrown = death && death->IsDied();  // the bar is hidden after a fall
      animator.SetBool("Shown", _parameters->ArrestBarEnable && !isThrown);
    });
    arrest->StopArrest.Add(this, &ArrestVisualiser::Hide);
  }
  void Hide() {
    _glow = 0;
    animator.SetBool("Shown", false);
  }

 protected:
  void OnUpdate() override {
    constexpr float Speed = 3;  // how fast the glow may change, so that it never jumps, 1/s
    field->alpha = engine::MoveTowards(field->alpha, _glow, Speed * engine::Time::Delta());
  }

 private:
  game::legacy::FirebaseParameters* _parameters = nullptr;
  float _glow = 0;  // wanted strength of the red glow, 0 to 1
};

}  // namespace classic
