// The scenes of the classic game by their numbers. A level's scene is that of its map.
//
//   co_await _sceneLoader.LoadForce(SceneList::NameOf(SceneList::Menu), &_curtain);
#pragma once
#include <string>
#include <string_view>

namespace engine {
class World;
}

namespace classic {

class SceneList {
 public:
  static constexpr int Splash = 0;
  static constexpr int Menu = 1;
  static constexpr int FirstMap = 2;  // the maps follow in the order of game::Map
  static constexpr int FirstRide = 6;
  static constexpr int Count = 7;

  /// Throws if there is no such scene.
  static std::string NameOf(int index);

  explicit SceneList(engine::World& world) : _world(world) {}
  /// Which one is open; -1 if it is none of these.
  int Active() const;

 private:
  engine::World& _world;
};

}  // namespace classic
