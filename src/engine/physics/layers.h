// The 32 layers that say who can touch whom. A level names them and rules out the pairs that pass
// through each other; a change counts from the next physics step.
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

/// A set of layers, one bit each.
using LayerMask = uint32_t;
inline constexpr LayerMask AllLayers = 0xffffffffu;
constexpr LayerMask LayerBit(int layer) {
  return LayerMask{1} << layer;
}

class Layers {
 public:
  static constexpr int Count = 32;

  /// In the beginning everything meets everything.
  Layers() { _meets.fill(AllLayers); }

  void SetName(int layer, std::string name);
  const std::string& Name(int layer) const { return _names.at(layer); }
  /// Throws when no layer has this name.
  int Number(std::string_view name) const;

  void SetMeeting(int a, int b, bool meet);
  /// The layer meets these and no others.
  void MeetOnly(int layer, LayerMask others);
  bool Meet(int a, int b) const { return _meets.at(a) & LayerBit(b); }
  /// All that this layer meets.
  LayerMask MetBy(int layer) const { return _meets.at(layer); }

  /// Grows with every change of who meets whom.
  int Revision() const { return _revision; }

 private:
  std::array<std::string, Count> _names;
  std::array<LayerMask, Count> _meets;
  int _revision = 0;
};

}  // namespace engine
