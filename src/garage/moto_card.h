// One bike of the garage's row: its picture, whether it is owned, ridden or for sale, and the
// button for what can be done with it. What that does is up to the row.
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
  engine::Ref<engine::Rectangle> card;      // all of it, greyed while its club is closed
  engine::Ref<engine::Image> motoIco;       // empty until the picture is there
  engine::Ref<engine::Rectangle> border;    // light round the one that is looked at
  engine::Ref<engine::Button> choseButton;  // the whole card
  /// None: it is his, or for sale. Else he rides for it, and this says how far he is.
  engine::Ref<engine::Text> wayThere;
  // One of these is there.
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

/// The name of the column in front; beside it, as long as its club is closed, the way there.
class ClubInfoViewer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> nameLabel, nameLabelProgress, progressText;
  engine::Ref<engine::Rectangle> filler, box;  // the bar, and all that is seen of a closed club

  void Constructor(ClubService& clubs, LocalizationService& texts);
  void Init(MotoClubsViewer& viewer);

 private:
  void UpdateInfo();

  ClubService* _clubs = nullptr;
  LocalizationService* _texts = nullptr;
  engine::Ref<MotoClubsViewer> _viewer;
};

}  // namespace game
