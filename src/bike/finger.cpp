#include "bike/finger.h"

#include "engine/device/input.h"
#include "engine/scene/world.h"
#include "engine/ui/interface.h"
#include "road/rhd_flipper.h"

namespace game {

using engine::Key;

bool Finger::IsFree() const {
  return !_world.System<engine::Interface>().HoldsFinger();
}

bool Finger::IsHeld() const {
  return _input.IsHeld(Key::Tap) && IsFree();
}
bool Finger::WasPressed() const {
  return _input.WasPressed(Key::Tap) && IsFree();
}
bool Finger::WasReleased() const {
  return _input.WasReleased(Key::Tap) && IsFree();
}
float Finger::Drag() const {
  const float drag = IsFree() ? _input.GetPointer().drag.x / engine::Input::ScreenWidth : 0;
  return drag * _mirror.Hand();
}

}  // namespace game
