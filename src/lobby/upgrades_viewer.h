// Three cards for the bike that the player rides: Speed, Power and Nitro. A touch buys the next
// step, or, once for each of them, a video pays it for whoever cannot.
#pragma once
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "garage/upgrade_service.h"

namespace game {

class FeedbackService;
class IAdsService;
class InfoPopups;
class SoundEffectService;
class UpgradesViewer;

class UpgradeCard : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Button> button;
  engine::Ref<engine::Dashes> bars;
  engine::Ref<engine::Rectangle> newPoint;  // lies over the dash that was won last
  engine::Ref<engine::Text> levelText, priceText;
  // What stands on its lower half: one of them.
  engine::Ref<engine::Rectangle> price, adsMarker, maxMarker;
  engine::Animation<"CharacteristicButton_ClickLow", "CharacteristicButton_Click"> animation;

  /// Only the first call counts.
  void Init(Characteristic characteristic, engine::Ref<UpgradesViewer> viewer);
  Characteristic GetType() const { return _characteristic; }

  void UpdateCard();
  /// The step that was just made glows.
  void SetNewPoint();
  /// Only a video can pay the next step.
  bool CanUpgradeForAd() const;

 private:
  void Click();

  engine::Ref<UpgradesViewer> _viewer;
  Characteristic _characteristic{};
  bool _hadOffer = false;
};

class UpgradesViewer : public engine::Component {
 public:
  // --- set by the template; in the order of Characteristic
  std::array<engine::Ref<UpgradeCard>, 3> cards;

  void Constructor(GarageService& garage, UpgradeService& upgrades, IAdsService& ads,
                   SoundEffectService& sounds, FeedbackService& feedback,
                   PersistenceProgressService& progress, WalletService& wallet, InfoPopups& popups);

  void UpgradeCards();
  void TryUpgradeCharacteristic(UpgradeCard& card);
  void TryUpgradeCharacteristicForAds(UpgradeCard& card);

  // --- for the cards
  MotoTypeId Moto() const;
  CharacteristicUpgrade& Upgrader(Characteristic characteristic) const;
  bool IsAdLeft(Characteristic characteristic) const;
  void InformAboutOffer(Characteristic characteristic) const;

 protected:
  void OnStart() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void UpgradeCharacteristicForWatchedAd(Characteristic characteristic);

  GarageService* _garageService = nullptr;
  UpgradeService* _upgradeService = nullptr;
  IAdsService* _adsService = nullptr;
  SoundEffectService* _soundService = nullptr;
  FeedbackService* _feedback = nullptr;
  PersistenceProgressService* _progress = nullptr;
  WalletService* _wallet = nullptr;
  InfoPopups* _popups = nullptr;
  bool _isStarted = false;
};

}  // namespace game
