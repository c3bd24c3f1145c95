// A page for testers. Its buttons give and take coins, show ads and reset all progress. In debug
// mode the lobby has a button for it. Its changes are saved the next time the game saves.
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

  // --- set by the template; the text of each button shows the current state
  engine::Ref<LabelButton> enableAds, debugLevelField, watermarkLevelField, trafficMode;
  engine::Ref<UIButtonConfirmation> resetQuestion;

  void Constructor(PersistenceProgressService& progress, ProgressCleaner& cleaner,
                   StaticDataService& staticData, GameFactory& factory, engine::Ads& ads,
                   TrafficFactory& traffic);

  /// Deletes all progress if the button is pressed twice. Then asks for a restart, because the
  /// running game still has the old progress in memory.
  void ResetProgress();
  void Add1000Coins();
  void Remove100Coins();
  void Add100ClubPoints();
  void ShowRewarded() { Rewarded().Forget(); }
  void ShowInterstitial() { Interstitial().Forget(); }
  /// Switches ads on or off. This has an effect from the next race on.
  void SwitchAds();
  void SwitchLevelField();
  /// Switches the watermark on or off. This has an effect from the next race on.
  void SwitchWatermark();
  /// Chooses the direction of the traffic from the next race on: as in the level's data, all cars
  /// with the player, or all cars toward the player.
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

/// Opens the testers' page.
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
