/*
 * Fills the window with the name and picture of the selected bike and plays a whoosh when it opens
 * and when its close button is clicked. The name is set at once, while the picture has to wait for
 * an icon to be created.
 */
#include "lobby/first_bike_window.h"

#include "content/game_factory.h"
#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "garage/moto_icon.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "sound/sound_effect_service.h"

namespace game {

void FirstBikeWindow::Constructor(GameFactory& factory, StaticDataService& staticData,
                                  PersistenceProgressService& progress,
                                  SoundEffectService& sounds) {
  _gameFactory = &factory;
  _staticData = &staticData;
  _progress = &progress;
  _soundService = &sounds;
}

void FirstBikeWindow::Initialize() {
  name->text = _staticData->ForCar(_progress->Player().Moto.Selected).MotoName;
  _soundService->Whoosh();
  closeButton->Clicked.Add(this, [this] { _soundService->Whoosh(); });
  ShowPicture().Forget();
}

engine::Task<> FirstBikeWindow::ShowPicture() {
  const auto& moto = _staticData->ForCar(_progress->Player().Moto.Selected);
  // The icon is created only for its picture, which the window's own image then shows.
  const auto icon = co_await _gameFactory->Create(moto.IcoSprite, engine::Ref(object));
  picture->photo = icon->Get<MotoIcon>()->Picture();
}

}  // namespace game
