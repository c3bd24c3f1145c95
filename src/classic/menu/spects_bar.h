// How far a part of a bike is improved. The bar glides to its new length, and what the next step
// would add glows behind it.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class SpectsBar final : public engine::Component {
 public:
  // --- set by the template; they lie on each other
  engine::Ref<engine::Dashes> mainBar, preview;

  /// Shares of the whole bar: what there is, and what would come on top.
  void Display(float value, float progress, int steps);

 protected:
  void OnUpdate() override;

 private:
  float _value = 0, _progress = 0;
};

}  // namespace classic
