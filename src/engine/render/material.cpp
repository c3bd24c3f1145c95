/*
 * Packs a colour and its strength into four bytes per slot and unpacks them again, with a last
 * byte of 0 for slots that are not set.
 */
#include "engine/render/material.h"

namespace engine {
namespace {

uint8_t Byte(float value) {
  return uint8_t(std::lround(Clamp01(value) * 255));
}

}  // namespace

void Material::Set(PaintSlot slot, Color color, float strength) {
  // The clamp and the added 1 keep this byte between 1 and 255.
  _paints[size_t(slot)] = {Byte(color.r), Byte(color.g), Byte(color.b),
                           uint8_t(1 + std::lround(Clamp(strength, 0, 2) * 127))};
}

Color Material::Get(PaintSlot slot, Color otherwise) const {
  const Paint& paint = _paints[size_t(slot)];
  return paint[3] ? Color{paint[0] / 255.f, paint[1] / 255.f, paint[2] / 255.f} : otherwise;
}

float Material::Strength(PaintSlot slot) const {
  const Paint& paint = _paints[size_t(slot)];
  return paint[3] ? (paint[3] - 1) / 127.f : 1;
}

}  // namespace engine
