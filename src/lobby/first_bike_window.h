// Introduces the bike that everybody begins with, on the first visit to the lobby.
#pragma once
#include "engine/async/task.h"
#include "ui/window_base.h"

namespace game {

class IGameFactory;
class IPersistenceProgressService;
class ISoundEffectService;
class IStaticDataService;

class FirstBikeWindow : public WindowBase {
 public:
  // --- set by the template
  engine::Ref<engine::Text> name;
  engine::Ref<engine::Image> picture;

  void Constructor(IGameFactory& factory, IStaticDataService& staticData,
                   IPersistenceProgressService& progress, ISoundEffectService& sounds);

 protected:
  void Initialize() override;

 private:
  engine::Task<> ShowPicture();

  IGameFactory* _gameFactory = nullptr;
  IStaticDataService* _staticData = nullptr;
  IPersistenceProgressService* _progress = nullptr;
  ISoundEffectService* _soundService = nullptr;
};

}  // namespace game
