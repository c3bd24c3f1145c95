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
  void Construct(engine::Ref<Arrest> arrest) {
    arrest->ProgressChanged.Add(this, [this, arrest] {
      constexpr float Deepest = 0.75f;
      amountFiller->fill = arrest->Progress();
      field->alpha = Deepest * arrest->Progress();
      const auto death = arrest->Get<game::MotoDeath>();
      const bool isThrown = death && death->IsDied();  // the bar is hidden after a fall
      animator.SetBool("Shown", _parameters->ArrestBarEnable && !isThrown);
    });
    arrest->StopArrest.Add(this, &ArrestVisualiser::Hide);
  }
  void Hide() {
    field->alpha = 0;
    animator.SetBool("Shown", false);
  }

 private:
  game::legacy::FirebaseParameters* _parameters = nullptr;
};

}  // namespace classic
