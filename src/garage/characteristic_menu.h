// The upgrade panel that slides up in the garage. A swipe down closes it. It shows Speed, Power and
// Nitro of the selected bike, with one dash for each upgrade. An upgrade costs coins. If the player
// has too few coins, a video can pay for one upgrade of each characteristic.
//
//   menu->Open(moto);
#pragma once
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "garage/upgrade_service.h"

namespace game {

class FeedbackService;
class GarageService;
class IAdsService;
class InfoPopups;
class LabelButton;
class PersistenceProgressService;
class SoundEffectService;
class WalletService;

/// The row for Speed, Power or Nitro.
struct CharacteristicBar {
  engine::Ref<engine::Text> label, level;
  engine::Ref<engine::Text> offerPrice;  // the next price; only shown if a video can pay instead
  // Three bars drawn over each other: the bike's value now, after the next upgrade, and after all
  // upgrades.
  engine::Ref<engine::Dashes> current, next, limit;
  engine::Ref<engine::Rectangle> newPoint;  // glows over the mark of the newest upgrade
  engine::Animation<"CharacteristicButton_Click"> animation;
  engine::Ref<LabelButton> buyButton, freeButton;
  engine::Ref<engine::Rectangle> maxMarker;
};

class CharacteristicMenu : public engine::Component, public engine::ITouched {
 public:
  // --- set by the template
  std::array<CharacteristicBar, 3> bars;
  engine::Ref<engine::Rectangle> panel;
  engine::Ref<engine::Button> closeButton;  // covers the screen above the panel
  engine::Animation<"CharactersticMenu_Open", "CharactersticMenu_Hide"> animation;

  void Constructor(GarageService& garage, UpgradeService& upgrades,
                   PersistenceProgressService& progress, IAdsService& ads, InfoPopups& popups,
                   SoundEffectService& sounds, FeedbackService& feedback, WalletService& wallet);

  /// Slides the panel up for a bike that the player owns.
  void Open(MotoTypeId moto);
  void Close();
  void Deactivate() { object.SetActive(false); }
  bool IsOpen() const { return _isOpen; }

  bool WantsDrag(engine::Vector2 way) override;
  void OnDrag(const engine::Touch&) override { Close(); }

 protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  bool HasOffer(Characteristic characteristic) const;
  void UpdateBars();
  void UpdateBar(Characteristic characteristic, bool isFirstPayable);
  void BuyUpdate(Characteristic characteristic);
  void UpdateForFree(Characteristic characteristic);
  void VideoWatched(MotoTypeId moto, Characteristic characteristic);
  /// Makes the newest upgrade glow.
  void ShowNewPoint(Characteristic characteristic);

  GarageService* _garage = nullptr;
  UpgradeService* _upgrades = nullptr;
  PersistenceProgressService* _progress = nullptr;
  IAdsService* _ads = nullptr;
  InfoPopups* _popups = nullptr;
  SoundEffectService* _sounds = nullptr;
  FeedbackService* _feedback = nullptr;
  WalletService* _wallet = nullptr;
  MotoTypeId _moto{};
  bool _isOpen = false;
  bool _hadOffer = false;
};

}  // namespace game
