#include "classic/run/open_menu.h"

#include "classic/levels/played_level.h"
#include "classic/rules/scene_list.h"
#include "classic/run/guest.h"
#include "classic/run/run.h"
#include "content/i_loading_curtain.h"
#include "content/scene_loader.h"
#include "core/game_state_machine.h"
#include "core/states.h"
#include "engine/scene/time.h"
#include "race/race.h"
#include "road/rhd_flipper.h"
#include "sound/music_service.h"
#include "ui/window_service.h"

namespace classic {

engine::Task<> MenuOpener::Open() {
  const bool wasLeft = _run.Leave();
  engine::Time::SetScale(1);  // lets time run again, because the pause window stops it
  _windows.CleanUp();
  // After an endless ride, the result is shown first. Its window then opens the menu.
  if (wasLeft && _played.IsEndless()) co_return;
  _curtain.Show();
  _levelMachine.Enter<game::LevelStates::Idle>();
  _run.Clear();
  _guest.GiveBackBike();
  _race.Clear();
  _mirror.ShowAsItIs();
  _music.PlayTrack(game::MusicTrack::Lobby);
  co_await _scenes.LoadForce(SceneList::NameOf(SceneList::Menu), &_curtain);
  _curtain.Hide();
}

}  // namespace classic
