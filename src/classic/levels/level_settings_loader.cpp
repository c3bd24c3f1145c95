#include "classic/levels/level_settings_loader.h"

#include "classic/levels/level_book.h"
#include "classic/levels/played_level.h"
#include "classic/rules/scene_list.h"
#include "data/firebase_parameters.h"

namespace classic {

void LevelSettingsLoader::Publish() {
  Accident& level = _played.CurrentJob = _book.Read("FirstRide").at(0);
  level.SceneName = SceneList::NameOf(SceneList::FirstRide);
  // Starts past the banner over the start line. In front of the banner, the HUD is hard to read.
  level.StartDistance = 15;
  if (level.LevelLength == 0) level.LevelLength = _parameters.ZeroLevel.Length();
  level.NewTrafficSettings.Options.clear();
  _played.manager = nullptr;
  _played.GameType = GameType::Unknown;
}

}  // namespace classic
