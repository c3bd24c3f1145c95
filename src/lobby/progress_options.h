// For testers: a page that gives and takes, shows advertisements, and resets all progress. The
// lobby has a button for it in debug mode. Nothing here saves; the next save of anybody does.
#pragma once
#include "engine/async/task.h"
#include "ui/button_actions.h"
#include "ui/window_base.h"

namespace engine {
class Ads;
}

namespace game {

class GameFactory;
class LabelButton;
class PersistenceProgressService;
class ProgressCleaner;
class StaticDataService;
class TrafficFactory;
class UIButtonConfirmation;

class ProgressOptions : public WindowBase {
 public:
  static constexpr const char* Address = "Debug/ProgressOptions";
  static constexpr const char* RestartBannerAddress = "Debug/ResetProgressRestartBanner";

  // --- set by the template; they say how it is
  engine::Ref<LabelButton> enableAds, debugLevelField, watermarkLevelField, trafficMode;
  engine::Ref<UIButtonConfirmation> resetQuestion;

  void Constructor(PersistenceProgressService& progress, ProgressCleaner& cleaner,
                   StaticDataService& staticData, GameFactory& factory, engine::Ads& ads,
                   TrafficFactory& traffic);

  /// At the second press. The game that runs still has the old progress, so only a restart leads
  /// on.
  void ResetProgress();
  void Add1000Coins();
  void Remove100Coins();
  void Add100ClubPoints();
  void ShowRewarded() { Rewarded().Forget(); }
  void ShowInterstitial() { Interstitial().Forget(); }
  /// From the next race on.
  void SwitchAds();
  void SwitchLevelField();
  /// From the next race on.
  void SwitchWatermark();
  /// As the level says, all cars with the player, all toward him. From the next race on.
  void SwitchTrafficMode();

 protected:
  void Initialize() override { Refresh(); }

 private:
  engine::Task<> ShowRestartBanner();
  engine::Task<> Rewarded();
  engine::Task<> Interstitial();
  engine::Ref<engine::SceneObject> LevelField() const;
  void Refresh();

  PersistenceProgressService* _progress = nullptr;
  ProgressCleaner* _cleaner = nullptr;
  StaticDataService* _staticData = nullptr;
  GameFactory* _factory = nullptr;
  engine::Ads* _ads = nullptr;
  TrafficFactory* _traffic = nullptr;
};

/// Opens that page.
class ProgressOptionsButton final : public ButtonAction {
 public:
  void Constructor(GameFactory& factory) { _factory = &factory; }
  void Act() override { Open().Forget(); }

 private:
  engine::Task<> Open();

  GameFactory* _factory = nullptr;
  engine::Ref<engine::SceneObject> _page;
};

}  // namespace game
