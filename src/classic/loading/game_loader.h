// The way from a button of the menu onto the road: the mode's manager says which level comes next,
// that is published, and a loading screen brings it. A mode is in the menu as soon as its manager
// is added here (install.cpp).
//
//   _loader.Play(GameType::Race);
#pragma once
#include <map>
#include <optional>

#include "classic/rules/game_type.h"

namespace classic {

struct Accident;
class LevelLoader;
class LevelManager;
class PlayedLevel;

class GameLoader {
 public:
  GameLoader(PlayedLevel& played, LevelLoader& loader) : _played(played), _loader(loader) {}

  /// That a tester has typed: the next mode begins there.
  std::optional<int> customProgress;

  void Add(GameType type, LevelManager& manager) { _managers[type] = &manager; }
  bool Has(GameType type) const { return _managers.contains(type); }

  /// The mode's next level. A mode without a manager changes nothing.
  void Play(GameType type);
  /// This one of its levels.
  void Play(GameType type, const Accident& level);

 private:
  PlayedLevel& _played;
  LevelLoader& _loader;
  std::map<GameType, LevelManager*> _managers;
};

}  // namespace classic
