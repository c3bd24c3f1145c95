// Shows how near the player is to being arrested.
#pragma once
#include "classic/police/arrest.h"
#include "data/firebase_parameters.h"
#include "engine/animation/animation.h"
#include "engine/ui/ui.h"

namespace classic {

class ArrestVisualiser : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Dashes> amountFiller;
  engine::Animation<"Shown"> animator;

  void Constructor(game::legacy::FirebaseParameters& parameters) { _parameters = &parameters; }
  void Construct(engine::Ref<Arrest> arrest) {
    if (!_parameters->ArrestBarEnable) return;
    arrest->ProgressChanged.Add(this, [this, arrest] {
      amountFiller->fill = arrest->Progress();
      animator.SetBool("Shown", true);
    });
    arrest->StopArrest.Add(this, &ArrestVisualiser::Hide);
  }
  void Hide() { animator.SetBool("Shown", false); }

 private:
  game::legacy::FirebaseParameters* _parameters = nullptr;
};

}  // namespace classic
