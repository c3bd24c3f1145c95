// Where the player looks at all bikes, buys them and chooses the one he rides. Opened from the
// lobby, which rests meanwhile: its eye sees nothing, and its HUD is off.
#pragma once
#include "garage/garage_tutor.h"
#include "ui/window_base.h"

namespace engine {
class Camera;
}
namespace game {

class CharacteristicMenu;
class ClubInfoViewer;
class GameFactory;
class GarageMotoViewer;
class GarageService;
class ISaveLoadService;
class IWindowService;
class LabelButton;
class MotoClubsViewer;
class PersistenceProgressService;
class StaticDataService;
class TutorialsList;

class GarageWindow final : public WindowBase {
 public:
  // --- set by the template
  engine::Ref<MotoClubsViewer> clubsViewer;
  engine::Ref<ClubInfoViewer> clubInfoViewer;
  engine::Ref<GarageMotoViewer> garageMotoViewer;
  engine::Ref<CharacteristicMenu> upgradePanel;
  engine::Ref<LabelButton> upgradeButton;    // only for owned bikes
  engine::Ref<TutorialsList> tutorialsList;  // may be none
  std::vector<GarageTutor::TutorialPart> tour;
  engine::Ref<engine::Rectangle> horizon;  // of the sun behind the bike

  void Constructor(GameFactory& factory, PersistenceProgressService& progress,
                   ISaveLoadService& saving, GarageService& garage, StaticDataService& staticData,
                   IWindowService& windows);

 protected:
  void Initialize() override;
  void CleanUp() override;

 private:
  void ShowMoto();
  void OpenUpgrades();
  /// The lesson that is due, if there is one; else, once in a player's life, the tour.
  engine::Task<> Teach();
  /// Each visit so far had a lesson: now the tour comes all the same.
  bool HasWaitedForTour() const;

  GameFactory* _factory = nullptr;
  GarageService* _garage = nullptr;
  StaticDataService* _staticData = nullptr;
  IWindowService* _windows = nullptr;
  PersistenceProgressService* _progress = nullptr;
  ISaveLoadService* _saving = nullptr;
  engine::Ref<engine::Camera> _lobbyCamera;
  uint32_t _lobbySight = 0;  // the layers that it sees
  engine::Ref<engine::SceneObject> _lobbyHud;
};

}  // namespace game
