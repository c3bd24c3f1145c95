// Introduces the player's first bike. Shown on the first visit to the lobby.
#pragma once
#include "engine/async/task.h"
#include "ui/window_base.h"

namespace game {

class GameFactory;
class PersistenceProgressService;
class SoundEffectService;
class StaticDataService;

class FirstBikeWindow : public WindowBase {
 public:
  // --- set by the template
  engine::Ref<engine::Text> name;
  engine::Ref<engine::Image> picture;

  void Constructor(GameFactory& factory, StaticDataService& staticData,
                   PersistenceProgressService& progress, SoundEffectService& sounds);

 protected:
  void Initialize() override;

 private:
  engine::Task<> ShowPicture();

  GameFactory* _gameFactory = nullptr;
  StaticDataService* _staticData = nullptr;
  PersistenceProgressService* _progress = nullptr;
  SoundEffectService* _soundService = nullptr;
};

}  // namespace game
