// Three cards with upgrades for the player's bike: Speed, Power and Nitro. A tap on a card buys the
// next upgrade. A player without enough coins can pay by watching a video, once for each card.
#pragma once
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "garage/tutorials.h"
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
  engine::Ref<engine::Rectangle> newPoint;  // a light over the dash of the newest upgrade
  engine::Ref<engine::Text> levelText, priceText;
  engine::Ref<engine::Text> offerPrice;  // next price, beside the sign that a video can pay it
  // The lower half of an upgrade card shows one of these: the price of the next upgrade, a sign
  // that a video can pay it, or a sign that there are no more upgrades.
  engine::Ref<engine::Rectangle> price, adsMarker, maxMarker;
  engine::Animation<"CharacteristicButton_ClickLow", "CharacteristicButton_Click"> animation;

  /// Prepares the card of an upgrade. Only the first call has an effect.
  void Init(Characteristic characteristic, engine::Ref<UpgradesViewer> viewer);
  Characteristic GetType() const { return _characteristic; }

  void UpdateCard();
  /// Lets the dash of the newest upgrade glow.
  void SetNewPoint();
  /// True if only a video can pay for the next upgrade.
  bool CanUpgradeForAd() const;

 private:
  void Click();

  engine::Ref<UpgradesViewer> _viewer;
  Characteristic _characteristic{};
  bool _hadOffer = false;
};

class UpgradesViewer : public engine::Component {
 public:
  // --- set by the template; one card for each Characteristic, in the same order
  std::array<engine::Ref<UpgradeCard>, 3> cards;

  void Constructor(GarageService& garage, UpgradeService& upgrades, IAdsService& ads,
                   SoundEffectService& sounds, FeedbackService& feedback,
                   PersistenceProgressService& progress, WalletService& wallet, InfoPopups& popups);

  void UpgradeCards();
  void TryUpgradeCharacteristic(UpgradeCard& card);
  void TryUpgradeCharacteristicForAds(UpgradeCard& card);

  // --- used by the cards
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

/// Waits until the player presses the first card that still has an upgrade.
class UpgradeTutorial final : public ClickButtonTutorial {
 public:
  engine::Ref<UpgradesViewer> upgrades;  // set by the template

  void StartTutorialPart() override;
};

}  // namespace game
