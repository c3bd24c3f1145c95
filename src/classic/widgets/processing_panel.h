// A panel that says "Processing..." while something loads. Its dots appear one by one.
#pragma once
#include "engine/async/routine.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class ProcessingPanel final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Rectangle> panel;
  engine::Ref<engine::Text> label;
  float fadeTime = 0.4f;  // how long the panel takes to fade in or out, s

 protected:
  void OnEnabled() override;
  void OnUpdate() override;

 private:
  engine::Routine Write();
};

}  // namespace classic
