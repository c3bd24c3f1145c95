// The 32 layers that decide which objects can touch. Each game names the layers and sets which
// pairs of layers can touch. A change applies from the next physics step.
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

  /// Starts with all layers touching each other.
  Layers() { _meets.fill(AllLayers); }

  void SetName(int layer, std::string name);
  const std::string& Name(int layer) const { return _names.at(layer); }
  /// Returns the number of the layer with this name. Throws if there is none.
  int Number(std::string_view name) const;

  void SetMeeting(int a, int b, bool meet);
  /// Lets the layer touch only the layers in `others`.
  void MeetOnly(int layer, LayerMask others);
  bool Meet(int a, int b) const { return _meets.at(a) & LayerBit(b); }
  /// Returns all layers that this layer can touch.
  LayerMask MetBy(int layer) const { return _meets.at(layer); }

  /// Returns a number that rises with every change of these settings.
  int Revision() const { return _revision; }

 private:
  std::array<std::string, Count> _names;
  std::array<LayerMask, Count> _meets;
  int _revision = 0;
};

}  // namespace engine
