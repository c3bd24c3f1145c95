// Brings the published level behind a loading screen that suits its mode. It is also the curtain
// over every other wait of the classic game: on the way back to the menu, and when a run begins
// anew. Before the first level it shows nothing: there the splash is seen.
//
//   _jobs.RunLevel(_jobs.GetLevel());     // which level
//   _levelLoader.Load();                  // go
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

class PlayedLevel;
class UILoadingScreen;

class LevelLoader final : public engine::Component, public game::ILoadingCurtain {
 public:
  // --- set by the template
  engine::Ref<engine::Rectangle> all;
  engine::Ref<UILoadingScreen> simpleLoader, raceLoader, knockoutLoader, cyberLoader, heistLoader,
      endlessLoader;
  engine::Ref<UILoadingScreen> between;  // with nothing to tell
  engine::Ref<game::LoadingWarning> warning;
  float shortest = 1;     // s that a loading screen is seen before anything loads
  float fadeTime = 0.3f;  // s
  float rest = 0.35f;     // s before it goes: the scene behind settles

  void Constructor(PlayedLevel& played, game::GameStateMachine& machine,
                   game::legacy::UISound& sound);

  /// A second call while it loads changes nothing.
  void Load();

  void Show() override;
  void ShowFirst() override {}
  void Hide() override;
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
  engine::Ref<UILoadingScreen> _loader;  // the one in use; none: hidden
  engine::Routine _loading, _fading;
};

}  // namespace classic
