// Shows the money of a race as a large number. The number counts up to the money that the player
// earned. If a video multiplies the money, it counts further. Then it counts down while coins fly
// into the purse. The cup and the stars of this race fly with them.
#pragma once
#include <vector>

#include "data/type_ids.h"
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"

namespace engine {
class Text;
}

namespace game {

class FlyCurrencyParticleGenerator;
class IRaceRewardService;
class PersistenceProgressService;
class TextCountRenderer;

class EndGameRewardViewer : public engine::Component {
 public:
  /// A cup or stars. Videos do not multiply them.
  struct Prize {
    CurrencyTypeId currency;
    // Hidden when the prize starts to fly, or if the player won no such prize.
    std::vector<engine::Ref<engine::SceneObject>> seen;
    // Number that the player won. Not set for the cup, because its icon is enough.
    engine::Ref<engine::Text> earned;
    engine::Ref<TextCountRenderer> purse;  // number of all cups or stars that the player has
    engine::Ref<FlyCurrencyParticleGenerator> flying;
    engine::Animation<"Paying", "Add"> motion;
  };

  // --- set by the template
  engine::Ref<TextCountRenderer> moneys;
  engine::Ref<TextCountRenderer> purse;  // the total that the player has
  engine::Ref<FlyCurrencyParticleGenerator> coins;
  engine::Animation<"Paying", "Add"> motion;  // "Paying" shows the purse
  std::vector<Prize> prizes;

  void Constructor(IRaceRewardService& reward, PersistenceProgressService& progress);

  /// Counts up from 0 to the money earned.
  void ShowMoney();
  /// Counts down to 0 while coins fly to the purse. This is only an animation, because the money is
  /// already paid.
  void CleanReward();
  /// True while a number counts or an icon flies.
  bool IsActive() const;

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  void UpdateCurrency(CurrencyTypeId currency);
  void CoinArrived();
  void FlyPrizes();
  int Earned(const Prize& prize) const;
  int Owned(const Prize& prize) const;

  IRaceRewardService* _rewardService = nullptr;
  PersistenceProgressService* _progress = nullptr;
  bool _isShown = false;
  bool _isPaid = false;
};

}  // namespace game
