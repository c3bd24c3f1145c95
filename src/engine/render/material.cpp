#include "engine/render/material.h"

namespace engine {
namespace {

constexpr std::pair<std::string_view, PaintSlot> SlotNames[] = {
    {"Body", PaintSlot::Body},
    {"Second", PaintSlot::Second},
    {"Frame", PaintSlot::Frame},
    {"Rider", PaintSlot::Rider},
    {"Suit", PaintSlot::Suit},
    {"Panels", PaintSlot::Panels},
    {"TailLight", PaintSlot::TailLight},
    {"BrakeLight", PaintSlot::BrakeLight},
    {"HeadLamp", PaintSlot::HeadLamp},
    {"LeftIndicator", PaintSlot::LeftIndicator},
    {"RightIndicator", PaintSlot::RightIndicator},
    {"BeaconLeft", PaintSlot::BeaconLeft},
    {"BeaconRight", PaintSlot::BeaconRight},
    {"LightLines", PaintSlot::LightLines},
};

PaintSlot SlotOf(std::string_view name) {
  for (const auto& [known, slot] : SlotNames)
    if (known == name) return slot;
  return PaintSlot::Fixed;
}

uint8_t Byte(float value) {
  return uint8_t(std::lround(Clamp01(value) * 255));
}

}  // namespace

void Material::Set(PaintSlot slot, Color color, float strength) {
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

void Material::SetColor(std::string_view name, Color color) {
  if (name == "_TintColor") {
    tint = color;
  } else if (const PaintSlot slot = SlotOf(name); slot != PaintSlot::Fixed) {
    Set(slot, color);
  } else {
    for (auto& [known, value] : _others)
      if (known == name) {
        value = color;
        return;
      }
    _others.emplace_back(name, color);
  }
}

Color Material::GetColor(std::string_view name) const {
  if (name == "_TintColor") return tint;
  if (const PaintSlot slot = SlotOf(name); slot != PaintSlot::Fixed) return Get(slot);
  for (const auto& [known, value] : _others)
    if (known == name) return value;
  return {};
}

void Material::SetFloat(std::string_view name, float value) {
  if (name == "Rim")
    rim = value;
  else if (name == "Glow")
    glow = value;
  else
    SetColor(name, {value, value, value, value});
}

float Material::GetFloat(std::string_view name) const {
  return name == "Rim" ? rim : name == "Glow" ? glow : GetColor(name).r;
}

}  // namespace engine
