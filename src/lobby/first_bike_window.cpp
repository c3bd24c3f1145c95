#include "lobby/first_bike_window.h"

#include "content/game_factory.h"
#include "data/i_static_data_service.h"
#include "data/item_static_data.h"
#include "garage/moto_icon.h"
#include "save/i_persistence_progress_service.h"
#include "save/player_data.h"
#include "sound/sound_effect_service.h"

namespace game {

void FirstBikeWindow::Constructor(IGameFactory& factory, IStaticDataService& staticData,
                                  IPersistenceProgressService& progress,
                                  ISoundEffectService& sounds) {
  _gameFactory = &factory;
  _staticData = &staticData;
  _progress = &progress;
  _soundService = &sounds;
}

void FirstBikeWindow::Initialize() {
  name->text = _staticData->ForCar(_progress->Player().Moto.Selected).MotoName;
  _soundService->Whoosh();
  ShowPicture().Forget();
}

engine::Task<> FirstBikeWindow::ShowPicture() {
  const auto& moto = _staticData->ForCar(_progress->Player().Moto.Selected);
  const auto icon = co_await _gameFactory->Create(moto.IcoSprite, engine::Ref(object));
  picture->photo = icon->Get<MotoIcon>()->Picture();
}

}  // namespace game
