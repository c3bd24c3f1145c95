/*
 * Fades the panel in by real time and counts the dots after the label from 0 to 3, then from 0
 * again, one step every 0.25 s.
 */
#include "classic/widgets/processing_panel.h"

namespace classic {

void ProcessingPanel::OnEnabled() {
  panel->alpha = 0;
  Write();
}

void ProcessingPanel::OnUpdate() {
  panel->alpha = std::min(1.f, panel->alpha + engine::Time::RealDelta() / fadeTime);
}

engine::Routine ProcessingPanel::Write() {
  constexpr int Dots = 3;
  for (int dots = 0;; dots = (dots + 1) % (Dots + 1)) {
    label->Say("Processing");
    label->text.append(static_cast<size_t>(dots), '.');
    co_await engine::RealSeconds(0.25);
  }
}

}  // namespace classic
