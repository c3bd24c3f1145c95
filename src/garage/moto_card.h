// One bike of the garage's row: its picture, whether it is owned, ridden or for sale, and the
// button for what can be done with it. What that does is up to the row.
#pragma once
#include "data/type_ids.h"
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class MotoSales;
class IClubService;
class IGameFactory;
class IGarageService;
class ILocalization;
class IMotoProgressionLevelService;
class IPersistenceProgressService;
class IStaticDataService;
class LabelButton;
class MotoClubsViewer;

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

  void Constructor(IGameFactory& factory, IStaticDataService& staticData, IGarageService& garage,
                   IClubService& clubs, MotoSales& sales, IPersistenceProgressService& progress,
                   ILocalization& texts, IMotoProgressionLevelService& progression);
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

  IGameFactory* _factory = nullptr;
  IStaticDataService* _staticData = nullptr;
  IGarageService* _garage = nullptr;
  IClubService* _clubs = nullptr;
  MotoSales* _sales = nullptr;
  IPersistenceProgressService* _progress = nullptr;
  ILocalization* _texts = nullptr;
  IMotoProgressionLevelService* _progression = nullptr;
  engine::Ref<MotoClubsViewer> _viewer;
  bool _isDrawing = false;
};

/// The name of the column in front; beside it, as long as its club is closed, the way there.
class ClubInfoViewer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> nameLabel, nameLabelProgress, progressText;
  engine::Ref<engine::Rectangle> filler, box;  // the bar, and all that is seen of a closed club

  void Constructor(IClubService& clubs, ILocalization& texts);
  void Init(MotoClubsViewer& viewer);

 private:
  void UpdateInfo();

  IClubService* _clubs = nullptr;
  ILocalization* _texts = nullptr;
  engine::Ref<MotoClubsViewer> _viewer;
};

}  // namespace game
