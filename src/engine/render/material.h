// Colours and lighting of an object. Several objects can share a material. A change of the material
// then changes all these objects.
//
//   material->Set(PaintSlot::Body, Color::Hex(0xD42A48));
//   material->Set(PaintSlot::BrakeLight, Color::Hex(0xFF1C14), isBraking ? 1 : 0);
#pragma once
#include <array>
#include <cstdint>

#include "engine/render/mesh.h"

namespace engine {

class Material {
 public:
  enum class Kind : uint8_t {
    Solid,
    Road,        // wet ground that reflects; all faces must point up
    Water,       // the sea
    SeeThrough,  // transparent; drawn after all solid objects
    Light,       // adds its own colour and ignores other light; for flames and beams
  };

  Kind kind = Kind::Solid;
  /// Drawing order of transparent objects. Those with a higher order are drawn over the others.
  int order = 0;
  /// Multiplies all colours. Its opacity only has an effect for SeeThrough and Light.
  Color tint;
  /// Strength of the light on the object's edges: 1 on riders and bikes, less on other objects, 0
  /// on the ground.
  float rim = StillRim;
  /// The value of `rim` for scenery.
  static constexpr float StillRim = 0.28f;
  /// The value of `rim` for objects without flat faces, such as riders.
  static constexpr float RoundRim = 1.01f;
  /// Brightness of all faces that shine by themselves.
  float glow = 1;
  /// How much fog covers the object. With less fog, the object is easier to see from far away.
  float haze = 1;

  /// Sets the colour of a slot. For lights, `strength` is 0 (off), 1 (on), or up to 2 (very
  /// bright).
  void Set(PaintSlot slot, Color color, float strength = 1);
  /// Restores the model's own colour.
  void Clear(PaintSlot slot) { _paints[size_t(slot)] = {}; }
  /// Returns the colour set for this slot, or `otherwise` if there is none.
  Color Get(PaintSlot slot, Color otherwise = {}) const;
  float Strength(PaintSlot slot) const;

  /// Red, green, blue and strength of a slot. The strength is 0 if the slot is not set, 1 for a
  /// light that is off, 128 for a light that is on, and 255 for twice that brightness.
  using Paint = std::array<uint8_t, 4>;
  const std::array<Paint, PaintSlots>& Paints() const { return _paints; }

 private:
  std::array<Paint, PaintSlots> _paints{};
};

}  // namespace engine
