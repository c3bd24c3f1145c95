// How an object is coloured and lit. Shared by whoever holds it: a change shows on all of them.
//
//   material->Set(PaintSlot::Body, Color::Hex(0xD42A48));
//   material->Set(PaintSlot::BrakeLight, Color::Hex(0xFF1C14), isBraking ? 1 : 0);
//   material->SetColor("_TintColor", color);      // by name, as animations and old code ask
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/render/mesh.h"

namespace engine {

class Material {
 public:
  enum class Kind : uint8_t {
    Solid,
    Road,        // wet ground that mirrors the evening; its faces look up
    Water,       // the sea
    SeeThrough,  // drawn after all solid things, by its opacity
    Light,       // adds its own colour: flames, beams. No other light touches it
  };

  Kind kind = Kind::Solid;
  /// Among see-through things: later ones are drawn over earlier ones.
  int order = 0;
  /// Multiplies all colours; its opacity counts for SeeThrough and Light.
  Color tint;
  /// Edge light: 1 on riders and bikes, less on the rest, none on ground.
  float rim = 0.28f;
  /// Strength of everything that shines by itself.
  float glow = 1;
  /// Share of the air's haze that lies over it: less on what must be read from afar.
  float haze = 1;

  /// Gives a slot a colour. For lights `strength` is 0 (off) to 1, and 2 at most.
  void Set(PaintSlot slot, Color color, float strength = 1);
  /// Back to the model's own colour.
  void Clear(PaintSlot slot) { _paints[size_t(slot)] = {}; }
  /// The colour it was given, or `otherwise`.
  Color Get(PaintSlot slot, Color otherwise = {}) const;
  float Strength(PaintSlot slot) const;

  // By name: the slots ("Body", "TailLight", …), "_TintColor", "Rim", "Glow". Any other name is
  // kept and can be read back, but changes nothing.
  void SetColor(std::string_view name, Color color);
  Color GetColor(std::string_view name) const;
  void SetFloat(std::string_view name, float value);
  float GetFloat(std::string_view name) const;

  /// Red, green, blue, and strength: 0 = not set, else 1 + 127 x strength.
  using Paint = std::array<uint8_t, 4>;
  const std::array<Paint, PaintSlots>& Paints() const { return _paints; }

 private:
  std::array<Paint, PaintSlots> _paints{};
  std::vector<std::pair<std::string, Color>> _others;
};

}  // namespace engine
