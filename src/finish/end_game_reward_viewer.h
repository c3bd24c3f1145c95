// Shows the money of a race as a large number that counts up. If the player watches a video, the
// money is multiplied and counts up further. Then it counts down while coins fly to the player's
// total, together with the cup and the stars of this race.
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
  /// The cup or the stars that the player has won. A video can multiply the money, but not these.
  struct Prize {
    CurrencyTypeId currency;
    // Icon and number of the prize. Hidden if the player has not won the prize. Also hidden as soon
    // as the prize flies to the player's total.
    engine::Ref<engine::SceneObject> seen;
    // Number of stars that the player has won. Not set for the cup, because there is only one.
    engine::Ref<engine::Text> earned;
    engine::Ref<TextCountRenderer> purse;  // how many cups or stars the player has in total
    engine::Ref<FlyCurrencyParticleGenerator> flying;
    engine::Animation<"Paying", "Add"> motion;
  };

  // --- set by the template
  engine::Ref<TextCountRenderer> moneys;
  engine::Ref<TextCountRenderer> purse;  // how much money the player has in total
  engine::Ref<FlyCurrencyParticleGenerator> coins;
  engine::Animation<"Paying", "Add"> motion;  // "Paying" shows the player's total
  std::vector<Prize> prizes;

  void Constructor(IRaceRewardService& reward, PersistenceProgressService& progress);

  /// Counts up from 0 to the money that the player has earned.
  void ShowMoney();
  /// Counts down to 0 while coins fly to the player's total. This is only an animation: the money
  /// has already been paid.
  void CleanReward();
  /// True while a number counts or a coin flies.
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
