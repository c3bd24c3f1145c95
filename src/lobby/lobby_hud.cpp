/*
 * Prepares the row of buttons, runs the welcome and keeps the dots up to date. Initialize()
 * remembers the loaded level and sizes START. Welcome() then goes through its steps in order, and
 * _isWelcomed, set at its end, lets the hand appear. The dots are worked out again in every
 * update, so other code need not report changes.
 */
#include "lobby/lobby_hud.h"

#include <algorithm>

#include "garage/club_service.h"
#include "garage/tutorials.h"
#include "missions/mission_service.h"
#include "missions/reward_track.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "shop/item_progress_service.h"
#include "ui/popup_opener.h"
#include "ui/window_base.h"

namespace game {

void LobbyHud::Constructor(PersistenceProgressService& progress, ClubService& clubs,
                           MissionService& missions, CollectedMissionService& track,
                           ItemProgressService& items) {
  _missions = &missions;
  _track = &track;
  _items = &items;
  _progressService = &progress;
  _clubService = &clubs;
}

void LobbyHud::Initialize() {
  // Kept as a copy, because CurrentLevelId can change while this lobby is open. GarageStartButton
  // compares the two.
  _level = _progressService->Player().Progress.CurrentLevelId;
  if (garageButton) garageButton->SetActive(_clubService->IsClubUnlocked(ClubTypeId::Rookie));
  // Must come after the garage button is switched, because inactive buttons take no room. In a row
  // 1000 wide with two other active buttons of 200 and a spacing of 20, START gets 1000 - 2 * 220
  // = 560.
  float left = mainRow->Width();
  for (engine::SceneObject* button : mainRow->object.Children())
    if (button->IsActiveItself() && button != &startButton->object)
      left -= button->Get<engine::Rectangle>()->Width() + mainRow->arrangement.spacing;
  startButton->SetWidth(left);
}

void LobbyHud::OnEnabled() {
  ShowWhatIsNew();
  // Starts the welcome again each time the lobby is enabled, until one has reached its end.
  if (!_isWelcomed) Welcome();
}

engine::Routine LobbyHud::Welcome() {
  constexpr float CurtainTime = 1.2f;  // time until the loading screen is gone, s
  co_await engine::Seconds(CurtainTime);
  co_await engine::Until([this] { return !IsCovered(object); });
  const bool hasOneBike = _progressService->Player().Moto.Bought.size() == 1;
  if (hasOneBike && firstBike->IsNews()) popups->Open(firstBike);
  // Holds the lessons back until popups can open again and nothing covers the lobby.
  co_await engine::Until([this] { return popups->CanOpen() && !IsCovered(object); });
  tutorialsList->Init();
  _isWelcomed = true;
}

/// Shows the hand on START, but hides it during a lesson, because lessons show their own hand.
void LobbyHud::OnUpdate() {
  ShowWhatIsNew();
  if (tapHere) tapHere->alpha = _isWelcomed && !tutorialsList->IsTeaching() ? 1.f : 0.f;
}

void LobbyHud::ShowWhatIsNew() {
  const PlayerData& player = _progressService->Player();
  if (garageButtonIndicator)
    garageButtonIndicator->SetActive(player.TutorialsProgress.GarageButtonIndicatorEnabled());
  if (outfitButtonIndicator) outfitButtonIndicator->SetActive(_items->CanBuyNewItem());
  if (missionsButtonIndicator) missionsButtonIndicator->SetActive(HasMissionReward());
}

// One completed mission or one collectable reward is enough. The track is not asked if a mission
// already gives the answer.
bool LobbyHud::HasMissionReward() const {
  return std::ranges::any_of(_missions->FillSlots(), &Mission::IsCompleted) ||
         std::ranges::any_of(_track->Slots(),
                             [&](const RewardSlot* slot) { return _track->CanCollect(*slot); });
}

}  // namespace game
