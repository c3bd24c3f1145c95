// After a race: looks for another rival, and rides again.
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
  void StartPanel() { _loader->Play(_played->GameType); }

 private:
  GameLoader* _loader = nullptr;
  PlayedLevel* _played = nullptr;
};

}  // namespace classic
