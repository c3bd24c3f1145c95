// Offers one of the late bikes early, for videos: each that is watched counts, and with the last
// one the bike is the player's. Which one is offered depends on the bike he rides.
#pragma once
#include <optional>

#include "data/item_static_data.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class IAdsService;
class IFeedbackService;
class IGameFactory;
class IGarageService;
class IMotoProgressionPromoService;
class IStaticDataService;
class InfoPopups;
class MotoSales;

class BuyPromoMotoButton : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Button> buyButton;
  engine::Ref<engine::Text> priceText;  // "2/8"
  engine::Ref<engine::Image> icoImage;
  engine::Ref<engine::Rectangle> all;  // seen only while there is an offer

  void Constructor(IStaticDataService& staticData, IAdsService& ads,
                   IMotoProgressionPromoService& motos, MotoSales& sales, IGameFactory& factory,
                   IGarageService& garage, InfoPopups& popups, IFeedbackService& feedback);

 protected:
  void OnStart() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  std::optional<MotoProgressPromoPreset> CurrentPromoMotoPreset() const;
  void RefreshButton();
  engine::Task<> ShowIcon(MotoTypeId moto);
  void Buy();
  void AddCollectedAds(MotoTypeId moto);

  IStaticDataService* _staticData = nullptr;
  IAdsService* _ads = nullptr;
  IMotoProgressionPromoService* _motos = nullptr;
  MotoSales* _sales = nullptr;
  IGameFactory* _factory = nullptr;
  IGarageService* _garage = nullptr;
  InfoPopups* _popups = nullptr;
  IFeedbackService* _feedback = nullptr;
  std::optional<MotoTypeId> _shown;
  engine::Ref<engine::SceneObject> _icon;
};

}  // namespace game
