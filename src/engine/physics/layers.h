// The 32 layers that decide which objects can touch. Each game names them and sets which pairs can
// meet. A change applies from the next physics step.
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

/// A set of layers, with one bit for each.
using LayerMask = uint32_t;
inline constexpr LayerMask AllLayers = 0xffffffffu;
constexpr LayerMask LayerBit(int layer) {
  return LayerMask{1} << layer;
}

class Layers {
 public:
  static constexpr int Count = 32;

  /// At first, all layers meet each other.
  Layers() { _meets.fill(AllLayers); }

  void SetName(int layer, std::string name);
  const std::string& Name(int layer) const { return _names.at(layer); }
  /// Returns the layer with this name. Throws if there is none.
  int Number(std::string_view name) const;

  void SetMeeting(int a, int b, bool meet);
  /// Lets the layer meet only these others.
  void MeetOnly(int layer, LayerMask others);
  bool Meet(int a, int b) const { return _meets.at(a) & LayerBit(b); }
  /// Returns all layers that this one meets.
  LayerMask MetBy(int layer) const { return _meets.at(layer); }

  /// Goes up with every change of the pairs that meet.
  int Revision() const { return _revision; }

 private:
  std::array<std::string, Count> _names;
  std::array<LayerMask, Count> _meets;
  int _revision = 0;
};

}  // namespace engine
