#include "classic/hud/knockout_info_panel.h"

#include <fmt/format.h>

#include "classic/gates/knockouter.h"
#include "classic/run/run.h"
#include "ui/kit/kit.h"

namespace classic {

void KnockoutInfoPanel::OnStart() {
  _knockouter = _run->object->GetInChildren<Knockouter>();
  if (_knockouter) _knockouter->PlayerTakeGate.Add(this, [this] { animator.Play("GateRide"); });
}

void KnockoutInfoPanel::OnUpdate() {
  if (!_knockouter || _run->IsOver()) return;
  const int at = _knockouter->Place(), left = _knockouter->RacersLeft();
  place->text = fmt::format("{}/{}", at, left);
  const bool isLast = at == left && left > 1;
  place->color = isLast ? game::Danger : game::Accent;
  if (isLast && !std::exchange(_isLast, isLast)) animator.Play("Warn");
  _isLast = isLast;
}

}  // namespace classic
