// Shows how much of a currency the player has. The number counts up or down to each new amount.
// Icons fly out when the player pays, and the counter shakes if the player has too little. The bar
// also works while the game is paused.
#pragma once
#include "data/type_ids.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class PersistenceProgressService;
class SoundEffectService;
class WalletService;
struct PlayerProgressData;

class CurrencyCountBar : public engine::Component {
 public:
  // --- set by the template
  CurrencyTypeId currency = CurrencyTypeId::Money;
  engine::Ref<engine::Text> countText;
  float changeValueSpeed = 0.05f;  // time between two steps of the count, s
  float forTime = 0;               // if above 0, the whole count takes this many seconds
  bool hasSound = true;
  engine::Animation<"CurrencyField_AddLoop", "CurrencyField_Warn"> animation;

  void Constructor(PersistenceProgressService& progress, SoundEffectService& sounds,
                   WalletService& wallet);

  void ChangeCount(int newValue, float seconds);
  void ForceSetValue(int newValue);
  /// Shows the player's current amount at once.
  void RefreshCount() { ForceSetValue(GetCurrentCount()); }

  /// Reported when the player has spent some of the currency.
  engine::Event<> CurrencyRemoved;

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  PlayerProgressData& Purse() const;
  int GetCurrentCount() const;
  void Changed();
  void CantWithdraw(CurrencyTypeId lacking);
  engine::Routine CountInSteps(int target);
  engine::Routine CountEvenly(int target, float seconds);
  void SetCounting(bool isOn);
  void Draw(int value);

  PersistenceProgressService* _progress = nullptr;
  SoundEffectService* _sounds = nullptr;
  WalletService* _wallet = nullptr;
  engine::Routine _counting;
  int _currentValue = 0;
  bool _isCounting = false;
};

/// Lets icons fly out of a currency's counter when the player spends some of it.
class CurrencyFieldParticleGenerator : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CurrencyCountBar> currencyViewer;
  engine::Ref<engine::Image> icon;  // the icon to copy; the copies start at its position
  engine::Ref<engine::Rectangle> sky;
  float speed = 420;              // greatest sideways speed of an icon, units/s
  engine::Vector2 life{1, 1.5f};  // shortest and longest life of an icon, s

  void Play() { GenerateParticles(15); }
  void GenerateParticles(int count);

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateUpdate() override;

 private:
  void Clear();
  struct Particle {
    engine::Ref<engine::Image> image;
    engine::Vector2 velocity{0, 0};
    float life = 1;  // time for which the icon is visible, s
    float time = 0;  // time since the icon appeared, s
  };
  std::vector<Particle> _particles;
};

}  // namespace game
