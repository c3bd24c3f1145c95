// Everything on the screen over the lobby's scene. The lobby's state creates it and calls
// Initialize() once the player's progress can be read.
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
  Object garageButton;  // empty until the garage can be opened
  // Dots on the buttons: something new or a reward is there.
  Object garageButtonIndicator, outfitButtonIndicator, missionsButtonIndicator;
  /// `mainRow` holds buttons side by side. START fills the rest of the row.
  engine::Ref<engine::Rectangle> mainRow, startButton;
  engine::Ref<engine::Rectangle> tapHere;  // a hand on START, only on the first visit
  engine::Ref<PopupOpener> popups;
  engine::Ref<OnceShowedPopup> firstBike;
  engine::Ref<TutorialsList> tutorialsList;

  void Constructor(PersistenceProgressService& progress, ClubService& clubs,
                   MissionService& missions, CollectedMissionService& track);

  void Initialize();
  /// Returns the level that was loaded for this lobby.
  int Level() const { return _level; }

 protected:
  void OnEnabled() override;
  void OnUpdate() override;

 private:
  void ShowWhatIsNew();
  /// Shows the news first, then the lessons. Begins again when the player returns from the garage,
  /// which switches the lobby off.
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
