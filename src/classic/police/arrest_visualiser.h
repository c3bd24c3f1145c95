// Shows how near the player is to being arrested.
#pragma once
#include "classic/police/arrest.h"
#include "engine/animation/animation.h"
#include "engine/ui/ui.h"

namespace classic {

class ArrestVisualiser : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Dashes> amountFiller;
  engine::Animation<"Shown"> animator;

  void Construct(engine::Ref<Arrest> arrest) {
    arrest->ProgressChanged.Add(this, [this, arrest] {
      amountFiller->fill = arrest->Progress();
      animator.SetBool("Shown", true);
    });
    arrest->StopArrest.Add(this, &ArrestVisualiser::Hide);
  }
  void Hide() { animator.SetBool("Shown", false); }
};

}  // namespace classic
