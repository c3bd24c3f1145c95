// Restarts a race on the same road with other rivals.
#pragma once
#include "classic/levels/played_level.h"
#include "classic/loading/game_loader.h"
#include "engine/scene/component.h"

namespace classic {

class Matchmaking_Emittor final : public engine::Component {
 public:
  void Constructor(GameLoader& loader, PlayedLevel& played) {
    _loader = &loader;
    _played = &played;
  }
  void StartPanel() { Play(Accident(_played->CurrentJob)); }
  /// Starts another level of the current mode.
  void Play(const Accident& level) { _loader->Play(_played->GameType, level); }

 private:
  GameLoader* _loader = nullptr;
  PlayedLevel* _played = nullptr;
};

}  // namespace classic
