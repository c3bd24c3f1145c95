/*
 * Overwrites the sky, light and fog values of the renderer's atmosphere when a run begins. The
 * change is made in place, so it replaces what was set before it, and fields not named here keep
 * their values.
 */
#include "classic/scenery/moonlight.h"

#include "engine/render/graphics.h"

namespace classic {

using engine::Color;

void ByMoonlight(engine::Atmosphere& air) {
  air.Sky = {{0, Color::Hex(0x8A5AC8)},  {2, Color::Hex(0x5A4AAE)},  {6, Color::Hex(0x33408E)},
             {13, Color::Hex(0x1C2C66)}, {24, Color::Hex(0x0D1840)}, {90, Color::Hex(0x050A1C)}};
  air.AwayFromSun = Color::Hex(0x141A4A);
  air.CloudLight = Color::Hex(0x6A60B8);
  air.HillTint = Color::Hex(0x2A2A62);
  air.Stars = 1;
  // The Sun fields now describe the moon. The disc and its light have separate heights, 10.5 and
  // 26, so moving one does not move the other.
  air.SunHeight = 10.5f;
  air.SunSide = 7;
  air.SunRadius = 2.9f;
  air.SunDisc = {2.6f, 3, 3.7f};
  air.SunLightHeight = 26;
  air.SunLight = Color::Hex(0xBCD0FF);
  air.SunPath = Color::Hex(0xBCD0FF);
  air.SunStrength = 0.62f;
  air.AmbientUp = Color::Hex(0x5E70C4);
  air.AmbientAhead = Color::Hex(0x5A58A8);
  air.AmbientSideways = Color::Hex(0x4A62A8);
  air.AmbientBack = Color::Hex(0x4E5AA0);
  air.AmbientDown = Color::Hex(0x2A2850);
  air.RimWarm = Color::Hex(0xD06AFF);
  air.RimCold = Color::Hex(0x6AA8FF);
  air.RiderLight = Color::Hex(0xC8DCFF);
  air.RiderLightStrength = 1.25f;
  air.Fog = Color::Hex(0x1E2760);
  air.FogTowardSun = Color::Hex(0x5C58B8);
  air.FogLength = 420;
}

void Moonlight::Begin() {
  ByMoonlight(_graphics->air);
}

}  // namespace classic
