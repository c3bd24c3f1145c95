/*
 * Keeps the layer names and a symmetric table of which layers meet, and counts the changes to that
 * table.
 */
#include "engine/physics/layers.h"

#include <stdexcept>

namespace engine {

void Layers::SetName(int layer, std::string name) {
  _names.at(layer) = std::move(name);
}

int Layers::Number(std::string_view name) const {
  for (int layer = 0; layer < Count; ++layer) {
    if (_names[layer] == name) return layer;
  }
  throw std::out_of_range("No layer is named \"" + std::string(name) + "\"");
}

void Layers::SetMeeting(int a, int b, bool meet) {
  if (Meet(a, b) == meet) return;
  // The bits differ from the wanted value here, so flipping them sets it.
  _meets[a] ^= LayerBit(b);
  // For a == b, a second flip would undo the first.
  if (a != b) _meets[b] ^= LayerBit(a);
  ++_revision;
}

void Layers::MeetOnly(int layer, LayerMask others) {
  for (int other = 0; other < Count; ++other) SetMeeting(layer, other, others & LayerBit(other));
}

}  // namespace engine
