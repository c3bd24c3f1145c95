// Starts a mode from the menu. The mode's manager chooses the level, and a loading screen loads it.
// The menu shows each mode whose manager was added here (see scenes/menu.cpp).
//
//   _loader.Play(GameType::Race);
#pragma once
#include <array>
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

  /// Only for testers. If set, the next mode starts as if this many of its levels had been won.
  std::optional<int> customProgress;

  void Add(GameType type, LevelManager& manager) {
    _managers.at(static_cast<size_t>(type)) = &manager;
  }
  bool Has(GameType type) const { return _managers.at(static_cast<size_t>(type)) != nullptr; }

  /// Starts the mode's next level. Does nothing for a mode without a manager.
  void Play(GameType type);
  /// Starts the given level of the mode.
  void Play(GameType type, const Accident& level);

 private:
  PlayedLevel& _played;
  LevelLoader& _loader;
  // The manager of each mode. Null for modes that the menu does not offer.
  std::array<LevelManager*, static_cast<size_t>(GameType::Endless) + 1> _managers{};
};

}  // namespace classic
