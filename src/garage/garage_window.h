// The garage window. It shows all bikes, sells them and lets the player choose one to ride. The
// player opens it from the lobby.
#pragma once
#include "garage/garage_tutor.h"
#include "ui/window_base.h"

namespace game {

class CharacteristicMenu;
class ClubInfoViewer;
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
  engine::Ref<LabelButton> upgradeButton;    // shown only for owned bikes
  engine::Ref<TutorialsList> tutorialsList;  // optional
  std::vector<GarageTutor::TutorialPart> tour;
  engine::Ref<engine::Rectangle> horizon;  // the texts of lessons stay above this line

  void Constructor(PersistenceProgressService& progress, ISaveLoadService& saving,
                   GarageService& garage, StaticDataService& staticData, IWindowService& windows);

 protected:
  void Initialize() override;

 private:
  void ShowMoto();
  void OpenUpgrades();
  /// Starts a lesson if one is due. Otherwise shows the tour of the garage, but only once.
  engine::Task<> Teach();
  /// True if two lessons have already been shown before the tour. Then the tour is shown right
  /// after the current lesson.
  bool HasWaitedForTour() const;

  GarageService* _garage = nullptr;
  StaticDataService* _staticData = nullptr;
  IWindowService* _windows = nullptr;
  PersistenceProgressService* _progress = nullptr;
  ISaveLoadService* _saving = nullptr;
};

}  // namespace game
