// The numbers and names of the classic game's scenes. A level is played in the scene of its map.
//
//   co_await _sceneLoader.LoadForce(SceneList::NameOf(SceneList::Menu), &_curtain);
#pragma once
#include <string>

namespace classic {

struct SceneList {
  static constexpr int Splash = 0;
  static constexpr int Menu = 1;
  static constexpr int FirstMap = 2;  // number of the first map's scene; the other maps follow
  static constexpr int FirstRide = 6;
  static constexpr int Count = 7;

  /// Returns the name of a scene. Throws if there is no such scene.
  static std::string NameOf(int index);
};

}  // namespace classic
