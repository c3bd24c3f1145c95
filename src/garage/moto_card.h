// The card of one bike in the garage. It shows the bike's image, its state, and a button to ride or
// buy the bike. MotoClubsViewer does what the button says.
#pragma once
#include "data/type_ids.h"
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class ClubService;
class GameFactory;
class GarageService;
class LabelButton;
class LocalizationService;
class MotoClubsViewer;
class MotoProgressionLevelService;
class MotoSales;
class PersistenceProgressService;
class StaticDataService;

class MotoCard : public engine::Component {
 public:
  // --- set by the template
  MotoTypeId motoTypeId{};
  engine::Ref<engine::Rectangle> card;      // the whole card; grey while the bike's club is locked
  engine::Ref<engine::Image> motoIco;       // empty until the image is drawn
  engine::Ref<engine::Rectangle> border;    // a frame around the selected bike
  engine::Ref<engine::Button> choseButton;  // covers the whole card
  /// The player's progress toward the bike, in percent. Only for bikes that levels give.
  engine::Ref<engine::Text> progressText;
  // At most one of these buttons is shown.
  engine::Ref<LabelButton> equipButton, buyButton, adsButton;
  engine::Ref<engine::SceneObject> equippedIco;
  engine::Animation<"Selected"> animator;

  void Constructor(GameFactory& factory, StaticDataService& staticData, GarageService& garage,
                   ClubService& clubs, MotoSales& sales, PersistenceProgressService& progress,
                   LocalizationService& texts, MotoProgressionLevelService& progression);
  void Init(MotoClubsViewer& viewer);

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void RefreshCard();
  void ShowButtons();
  void ViewThisMoto();
  void EquipThisMoto();
  void TryBuyMoto();
  void TryBuyMotoForAds();
  engine::Task<> DrawIcon();

  GameFactory* _factory = nullptr;
  StaticDataService* _staticData = nullptr;
  GarageService* _garage = nullptr;
  ClubService* _clubs = nullptr;
  MotoSales* _sales = nullptr;
  PersistenceProgressService* _progress = nullptr;
  LocalizationService* _texts = nullptr;
  MotoProgressionLevelService* _progression = nullptr;
  engine::Ref<MotoClubsViewer> _viewer;
  bool _isDrawing = false;
};

/// Shows the name of the current club. If the club is locked, also shows the progress toward it.
class ClubInfoViewer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> nameLabel, nameLabelProgress, progressText;
  // `filler`: the progress bar. `box` contains the bar and its texts.
  engine::Ref<engine::Rectangle> filler, box;

  void Constructor(ClubService& clubs, LocalizationService& texts);
  void Init(MotoClubsViewer& viewer);

 private:
  void UpdateInfo();

  ClubService* _clubs = nullptr;
  LocalizationService* _texts = nullptr;
  engine::Ref<MotoClubsViewer> _viewer;
};

}  // namespace game
