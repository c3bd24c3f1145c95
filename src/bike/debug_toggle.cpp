/*
 * Measures the bike's speed in the physics steps and writes it to the labels in the late update,
 * together with the steering rule, the springs and the safe distances. _speeds and _fastest carry
 * the measurements from one to the other.
 */
#include "bike/debug_toggle.h"

#include <fmt/format.h>

#include "bike/car_steer.h"

namespace game {

void DebugToggle::OnPhysicsStep() {
  constexpr int StepsPerSample = 5;  // physics steps from one measured speed to the next; 0.1 s
  if (++_sinceSample < StepsPerSample) return;
  _sinceSample = 0;
  _speeds.Add(control->speed, control->accelerate);
  // A short burst does not count: the average enters only while IsMaxSpeed holds.
  if (_speeds.IsMaxSpeed()) _fastest = std::max(_fastest, _speeds.AverageSpeed());
}

void DebugToggle::OnLateUpdate() {
  const CarSteer& steer = *control->steer;
  const engine::Vector3 own = transform.Position();
  rule->text = fmt::format("{} {} {:.1f}", static_cast<int>(steer.current_rule),
                           engine::NameOf(steer.current_rule), steer.speed_of_action);
  rule->transform.SetPosition(own + engine::Vector3(0, 2.25f, 0));
  speeds->text = fmt::format("{:.0f} m/s{}, top {:.0f}", _speeds.AverageSpeed(),
                             _speeds.IsAccelerate() ? " +" : "", _fastest);
  speeds->transform.SetPosition(own + engine::Vector3(0, 2.5f, 0));
  wheels->text.clear();
  // A spring of 0.2 m at compression 0.25 shows 0.15; 0.99 marks a wheel in the air.
  for (const auto& wheel : control->wheels)
    wheels->text += fmt::format(
        "{:.2f} ",
        wheel->IsGrounded() ? wheel->suspensionDistance * (1 - wheel->Compression()) : 0.99f);
  wheels->transform.SetPosition(own + engine::Vector3(0, 2.1f, 0));
  const auto mark = [&](const Label& label, float x, float ahead) {
    label->text = fmt::format("{:.0f} m", ahead);
    label->transform.SetPosition({x, own.y + 0.3f, own.z + ahead});
  };
  mark(safeRight, CarSteer::LaneCentre(0), steer.safe_distance);
  // A safe distance of 40 m and a factor of 1.5 put this mark 60 m ahead.
  mark(safeLeft, CarSteer::LaneCentre(1),
       steer.safe_distance * steer.settings.safe_distance_opposite);
}

}  // namespace game
