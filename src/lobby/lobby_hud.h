// All that lies over the showroom between two races. The lobby's state makes it and says when the
// player's progress may be read.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class ClubService;
class CollectedMissionService;
class MissionService;
class OnceShowedPopup;
class PersistenceProgressService;
class PopupOpener;
class TutorialsList;

class LobbyHud : public engine::Component {
 public:
  using Object = engine::Ref<engine::SceneObject>;

  // --- set by the template
  Object garageButton;  // none as long as there is no garage to open
  // Something new waits there, or a reward.
  Object garageButtonIndicator, outfitButtonIndicator, missionsButtonIndicator;
  /// Its buttons stand side by side, and START takes what they leave.
  engine::Ref<engine::Rectangle> mainRow, startButton;
  engine::Ref<engine::Rectangle> tapHere;  // a hand on START, gone after the first visit
  engine::Ref<PopupOpener> popups;
  engine::Ref<OnceShowedPopup> firstBike;
  engine::Ref<TutorialsList> tutorialsList;

  void Constructor(PersistenceProgressService& progress, ClubService& clubs,
                   MissionService& missions, CollectedMissionService& track);

  void Initialize();
  /// The one that was loaded for it.
  int Level() const { return _level; }

 protected:
  void OnEnabled() override;
  void OnUpdate() override;

 private:
  void ShowWhatIsNew();
  /// Shows first the news, then the lessons. Begins anew if the player was quicker and comes back
  /// from the garage, which switches the lobby off.
  engine::Routine Welcome();

  bool HasMissionReward() const;

  bool _isWelcomed = false;
  int _level = 0;
  PersistenceProgressService* _progressService = nullptr;
  ClubService* _clubService = nullptr;
  MissionService* _missions = nullptr;
  CollectedMissionService* _track = nullptr;
};

}  // namespace game
