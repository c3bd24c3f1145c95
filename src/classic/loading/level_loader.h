// Loads the selected level behind a loading screen for its mode. Also covers the screen during all
// other waits, such as a restart or the way back to the menu. Shows nothing before the first level,
// when the splash screen is still visible.
//
//   _jobs.RunLevel(_jobs.GetLevel());     // choose the level
//   _levelLoader.Load();                  // load it
#pragma once
#include "content/i_loading_curtain.h"
#include "engine/async/routine.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {
class GameStateMachine;
class LoadingWarning;
namespace legacy {
class UISound;
}
}  // namespace game

namespace classic {

class Archive;
class PlayedLevel;
class UILoadingScreen;

class LevelLoader final : public engine::Component, public game::ILoadingCurtain {
 public:
  // --- set by the template
  engine::Ref<engine::Rectangle> all;
  engine::Ref<UILoadingScreen> simpleLoader, raceLoader, knockoutLoader, cyberLoader, heistLoader,
      endlessLoader;
  engine::Ref<UILoadingScreen> plainLoader;  // shown on the way back to the menu, for example
  engine::Ref<game::LoadingWarning> warning;
  float shortest = 1;     // how long a loading screen is visible before loading starts, s
  float fadeTime = 0.3f;  // how long a loading screen takes to fade in or out, s
  float rest = 0.35f;     // how long a loading screen stays after loading, before it fades out, s

  void Constructor(PlayedLevel& played, game::GameStateMachine& machine,
                   game::legacy::UISound& sound, Archive& archive);

  /// Loads the level. Does nothing while another level is loading.
  void Load();

  void Show() override;
  void ShowFirst() override {}
  void Hide() override;
  bool IsSeen() const override { return object.IsActive(); }
  void ShowProgress(float progress) override;

 protected:
  void OnCreated() override;
  void Warn(game::LoadingFault fault, std::function<void()> tryAgain) override;

 private:
  UILoadingScreen& ForMode() const;
  void Open(UILoadingScreen& screen);
  engine::Routine LoadLevel();
  engine::Routine FadeIn();
  engine::Routine FadeOut();

  PlayedLevel* _played = nullptr;
  game::GameStateMachine* _machine = nullptr;
  game::legacy::UISound* _sound = nullptr;
  Archive* _archive = nullptr;
  engine::Ref<UILoadingScreen> _loader;  // the visible screen, if any
  engine::Routine _loading, _fading;
};

}  // namespace classic
