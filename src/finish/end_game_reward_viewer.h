// The money of a race in large figures. It counts up to what was earned and on to what a video
// makes of it; then it goes down to nothing, while coins fly into the purse, and with them the cup
// and the stars of this race.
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
  /// A cup, or stars: no video makes more of them.
  struct Prize {
    CurrencyTypeId currency;
    std::vector<engine::Ref<engine::SceneObject>> seen;  // until it flies, if there is any
    engine::Ref<engine::Text> earned;                    // none: its sign says it
    engine::Ref<TextCountRenderer> purse;                // all that the player has
    engine::Ref<FlyCurrencyParticleGenerator> flying;
    engine::Animation<"Paying", "Add"> motion;
  };

  // --- set by the template
  engine::Ref<TextCountRenderer> moneys;
  engine::Ref<TextCountRenderer> purse;  // all that the player has
  engine::Ref<FlyCurrencyParticleGenerator> coins;
  engine::Animation<"Paying", "Add"> motion;  // the purse is seen while the first is set
  std::vector<Prize> prizes;

  void Constructor(IRaceRewardService& reward, PersistenceProgressService& progress);

  /// From nothing to what was earned.
  void ShowMoney();
  /// Down to nothing, out of sight, and into the purse. The wallet has it already.
  void CleanReward();
  /// Something is counting, or on its way.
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
