/*
 * Covers the screen with one of several loading screens while a level loads. Load opens the mode's
 * screen, and LoadLevel waits before it changes the game's state. `_loader` is the current screen
 * and becomes null as soon as Hide begins, although the object stays active until FadeOut ends.
 */
#include "classic/loading/level_loader.h"

#include "classic/levels/played_level.h"
#include "classic/loading/loading_screen.h"
#include "classic/purse/archive.h"
#include "classic/run/load_run.h"
#include "content/loading_warning.h"
#include "core/game_state_machine.h"
#include "data/level_description_service.h"
#include "sound/ui_sound.h"

namespace classic {

using engine::Time;

void LevelLoader::Constructor(PlayedLevel& played, game::GameStateMachine& machine,
                              game::legacy::UISound& sound, Archive& archive) {
  _played = &played;
  _machine = &machine;
  _sound = &sound;
  _archive = &archive;
}

void LevelLoader::OnCreated() {
  world.KeepAcrossScenes(object);
  object.SetActive(false);
}

UILoadingScreen& LevelLoader::ForMode() const {
  if (_played->IsRace())
    return _played->GameType == GameType::RaceKnockout ? *knockoutLoader : *raceLoader;
  if (_played->IsCyber()) return *cyberLoader;
  if (_played->IsHeist()) return *heistLoader;
  return _played->IsEndless() ? *endlessLoader : *simpleLoader;
}

void LevelLoader::Load() {
  // A second call during the wait would otherwise start another routine and enter the state twice.
  if (_loading.IsRunning()) return;
  Open(ForMode());
  _loading = LoadLevel();
}

engine::Routine LevelLoader::LoadLevel() {
  co_await engine::RealSeconds(shortest);
  // Asked again and again, because a screen may still be busy, for example with the offer of a new
  // bike.
  co_await engine::Until([this] { return _loader->CanLoad(); });
  _machine->Enter<LoadRun>(game::GuestLevel);
}

// --- showing and hiding the loading screen

void LevelLoader::Open(UILoadingScreen& screen) {
  // Must be read before `_loader` changes. Only a hidden loader fades in; a change from one screen
  // to another shows no new fade.
  const bool wasHidden = !_loader;
  _fading.Stop();
  object.SetActive(true);
  for (const auto& other : {simpleLoader, raceLoader, knockoutLoader, cyberLoader, heistLoader,
                            endlessLoader, plainLoader})
    other->object.SetActive(&*other == &screen);
  _loader = screen;
  screen.StartLoader();
  all->SetEnabled(true);
  if (wasHidden) _fading = FadeIn();
}

/// Shows a loading screen at once, without fading in, because the scene behind it is about to
/// disappear. Does nothing if a loading screen is already visible.
void LevelLoader::Show() {
  if (_loader) return;
  Open(*plainLoader);
  // Open has just started FadeIn, which would overwrite the alpha set below.
  _fading.Stop();
  all->alpha = 1;
}

void LevelLoader::ShowProgress(float progress) {
  if (_loader) _loader->ShowProgress(progress);
}

void LevelLoader::Hide() {
  if (!_loader) return;
  _archive->WriteFiles();
  _loader->ShowProgress(1);
  // From here on, a new Open counts as coming from hidden. It stops this fade-out and fades in
  // again.
  _loader = nullptr;
  _fading = FadeOut();
}

engine::Routine LevelLoader::FadeIn() {
  constexpr float First = 0.01f;  // above 0, because a transparent screen lets taps through
  // With a fadeTime of 0.3 s, a frame of 0.03 s adds 0.1. The last step can go past 1, so alpha is
  // set to exactly 1 afterwards.
  for (all->alpha = First; all->alpha < 1; all->alpha += Time::RealDelta() / fadeTime)
    co_await engine::NextFrame();
  all->alpha = 1;
}

engine::Routine LevelLoader::FadeOut() {
  co_await engine::RealSeconds(rest);
  all->SetEnabled(false);  // the game is visible now and gets all fingers
  for (; all->alpha > 0; all->alpha -= Time::RealDelta() / fadeTime) co_await engine::NextFrame();
  object.SetActive(false);
}

void LevelLoader::Warn(game::LoadingFault fault, std::function<void()> tryAgain) {
  Show();
  warning->Show(fault, [this, tryAgain = std::move(tryAgain)] {
    _sound->Click();
    tryAgain();
  });
}

}  // namespace classic
