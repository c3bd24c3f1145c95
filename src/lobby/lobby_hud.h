// All elements on the screen in the lobby. The lobby's state creates this object. It calls
// Initialize() when the player's progress is loaded.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class ClubService;
class CollectedMissionService;
class ItemProgressService;
class MissionService;
class OnceShowedPopup;
class PersistenceProgressService;
class PopupOpener;
class TutorialsList;

class LobbyHud : public engine::Component {
 public:
  using Object = engine::Ref<engine::SceneObject>;

  // --- set by the template
  Object garageButton;  // optional; missing until the player can open the garage
  // Dots on three buttons. A dot means that there is something new or a reward.
  Object garageButtonIndicator, outfitButtonIndicator, missionsButtonIndicator;
  /// `mainRow` is a row of buttons. START is one of them and fills the space that the others leave.
  engine::Ref<engine::Rectangle> mainRow, startButton;
  engine::Ref<engine::Rectangle> tapHere;  // a hand that points at START; only on the first visit
  engine::Ref<PopupOpener> popups;
  engine::Ref<OnceShowedPopup> firstBike;
  engine::Ref<TutorialsList> tutorialsList;

  void Constructor(PersistenceProgressService& progress, ClubService& clubs,
                   MissionService& missions, CollectedMissionService& track,
                   ItemProgressService& items);

  void Initialize();
  /// Returns the level that was loaded for this lobby.
  int Level() const { return _level; }

 protected:
  void OnEnabled() override;
  void OnUpdate() override;

 private:
  void ShowWhatIsNew();
  /// Shows a message about the first bike, and then the lessons. If the player opens the garage
  /// meanwhile, the welcome starts again afterwards.
  engine::Routine Welcome();

  bool HasMissionReward() const;

  bool _isWelcomed = false;
  int _level = 0;
  PersistenceProgressService* _progressService = nullptr;
  ClubService* _clubService = nullptr;
  MissionService* _missions = nullptr;
  CollectedMissionService* _track = nullptr;
  ItemProgressService* _items = nullptr;
};

}  // namespace game
