// A button that offers a bike for watching videos. Otherwise the player would get this bike much
// later, from a level. Which bike is offered depends on the bike that the player rides.
#pragma once
#include <optional>

#include "data/item_static_data.h"
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class FeedbackService;
class GameFactory;
class GarageService;
class IAdsService;
class InfoPopups;
class MotoProgressionPromoService;
class MotoSales;
class StaticDataService;

class BuyPromoMotoButton : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Button> buyButton;
  engine::Ref<engine::Text> priceText;  // number of watched and needed videos, for example "2/8"
  engine::Ref<engine::Image> icoImage;
  engine::Ref<engine::Rectangle> all;  // contains the whole offer; hidden while there is no offer
  engine::Animation<"CharacteristicButton_Click"> animation;

  void Constructor(StaticDataService& staticData, IAdsService& ads,
                   MotoProgressionPromoService& motos, MotoSales& sales, GameFactory& factory,
                   GarageService& garage, InfoPopups& popups, FeedbackService& feedback);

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

  StaticDataService* _staticData = nullptr;
  IAdsService* _ads = nullptr;
  MotoProgressionPromoService* _motos = nullptr;
  MotoSales* _sales = nullptr;
  GameFactory* _factory = nullptr;
  GarageService* _garage = nullptr;
  InfoPopups* _popups = nullptr;
  FeedbackService* _feedback = nullptr;
  std::optional<MotoTypeId> _shown;
  engine::Ref<engine::SceneObject> _icon;
};

}  // namespace game
