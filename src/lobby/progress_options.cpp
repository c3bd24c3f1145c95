/*
 * Carries out the buttons of a page of test tools: progress, advertisements and switches. Each
 * action changes the live data that the game itself uses: the player's progress and settings, the
 * game config or the traffic factory. The switches then call Refresh(), which reads all states
 * again and rewrites the labels, so the page keeps no copy of them. ProgressOptionsButton creates
 * the page.
 */
#include "lobby/progress_options.h"

#include "ads_analytics/ads_service.h"
#include "content/game_factory.h"
#include "data/game_static_data.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "engine/log.h"
#include "engine/sdk/ads.h"
#include "lobby/debug_level_setter.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "save/progress_cleaner.h"
#include "traffic/traffic_streams.h"
#include "ui/button_looks.h"
#include "ui/kit/kit.h"

namespace game {

using engine::log::Info;

void ProgressOptions::Constructor(PersistenceProgressService& progress, ProgressCleaner& cleaner,
                                  StaticDataService& staticData, GameFactory& factory,
                                  engine::Ads& ads, TrafficFactory& traffic) {
  _traffic = &traffic;
  _progress = &progress;
  _cleaner = &cleaner;
  _staticData = &staticData;
  _factory = &factory;
  _ads = &ads;
}

// --- progress

void ProgressOptions::ResetProgress() {
  // Until the question is confirmed, a call only asks it and cleans nothing.
  if (!resetQuestion->IsConfirmed()) return resetQuestion->UIConfirmation();
  _cleaner->Clean();
  ShowRestartBanner().Forget();
}

engine::Task<> ProgressOptions::ShowRestartBanner() {
  const auto banner = co_await _factory->Create(RestartBannerAddress);
  // Without this the banner would go away together with the scene it was created in.
  world.KeepAcrossScenes(*banner);
}

void ProgressOptions::Add1000Coins() {
  _progress->Player().Progress.AddMoney(1000);
}
void ProgressOptions::Remove100Coins() {
  auto& purse = _progress->Player().Progress;
  // Takes no more than the purse holds: with 40 coins it withdraws 40.
  purse.WithdrawMoney(std::min(purse.Money, 100));
}
void ProgressOptions::Add100ClubPoints() {
  _progress->Player().Progress.ClubPoints += 100;
}

// --- advertisements

engine::Task<> ProgressOptions::Rewarded() {
  // Every end other than Watched is logged as false. No coins are given here.
  const bool isWatched = co_await _ads->ShowRewarded(placements::Double) == engine::AdEnd::Watched;
  Info("Showed rewarded. Status: {}", isWatched);
}

engine::Task<> ProgressOptions::Interstitial() {
  co_await _ads->ShowInterstitial(placements::LevelComplete);
  Info("Showed interstitial");
}

void ProgressOptions::SwitchAds() {
  bool& isOn = _progress->Player().Settings.EnableAds;
  isOn = !isOn;
  Refresh();
}

// --- tools that testers see

engine::Ref<engine::SceneObject> ProgressOptions::LevelField() const {
  // Gives null if there is no lobby or no DebugLevelSetter in it, so callers must check the
  // result.
  if (!_factory->LobbyHud) return nullptr;
  const auto setter = _factory->LobbyHud->GetInChildren<DebugLevelSetter>();
  return setter ? engine::Ref(setter->object) : nullptr;
}

void ProgressOptions::SwitchLevelField() {
  // Without a field nothing is switched, and the label says "off".
  if (const auto field = LevelField()) field->SetActive(!field->IsActiveItself());
  Refresh();
}

void ProgressOptions::SwitchWatermark() {
  using enum OptionActivityStatus;
  auto& status = _staticData->Tables().gameConfig->WatermarkStatus;
  // Any status other than Both becomes Both, so the first press may switch the watermark on for a
  // config that had it only partly on.
  status = status == Both ? Off : Both;
  Refresh();
}

void ProgressOptions::SwitchTrafficMode() {
  using enum TrafficMode;
  TrafficMode& mode = _traffic->DebugTrafficMode;
  // Goes round in a circle: Normal, Highway, WrongWay and back to Normal.
  mode = mode == Normal ? Highway : mode == Highway ? WrongWay : Normal;
  Refresh();
}

void ProgressOptions::Refresh() {
  // The mode's numeric value is the index, so the texts must keep the order of TrafficMode, and a
  // new mode needs a text here.
  constexpr const char* Modes[] = {"Traffic: by level", "Traffic: one way", "Traffic: against you"};
  trafficMode->label->text = Modes[static_cast<size_t>(_traffic->DebugTrafficMode)];
  const auto say = [](const engine::Ref<LabelButton>& button, const char* what, bool isOn) {
    button->label->text = std::string(what) + (isOn ? ": on" : ": off");
  };
  const auto field = LevelField();
  say(enableAds, "Ads", _progress->Player().Settings.EnableAds);
  // A missing field counts as off.
  say(debugLevelField, "Level field", field && field->IsActiveItself());
  say(watermarkLevelField, "Watermark",
      _staticData->GameConfig().WatermarkStatus == OptionActivityStatus::Both);
}

engine::Task<> ProgressOptionsButton::Open() {
  // If _page already holds a page, no other is created.
  if (_page) co_return;
  _page = co_await _factory->Create(ProgressOptions::Address);
}

}  // namespace game
