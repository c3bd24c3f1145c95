// Pays the player for tricks with money and nitro, and tells the HUD how much a streak has earned.
#pragma once
#include "bike/nitro.h"
#include "bike/trick_chains.h"
#include "data/balance_static_data.h"

namespace game {

class IRaceRewardService;

class GameRewardCounter : public engine::Component {
 public:
  /// Seconds after a trick until its nitro is in the tank. A token on the screen shows its way.
  static constexpr float NitroDelay = 0.53f;

  // --- set by the template
  engine::Ref<OvertakeChain> overtakeChain;
  engine::Ref<NearMissChain> nearMissChain;
  engine::Ref<TouchDownChain> touchDownChain;
  engine::Ref<Nitro> nitro;
  /// True in the classic game, which has no tokens: nitro is in the tank at once, but a bike whose
  /// nitro burns gets none.
  bool paysNitroAtOnce = false;

  void Constructor(IRaceRewardService& reward) { _reward = &reward; }
  /// Sets how much each trick pays. Call this before the race.
  void Initialize(const BalanceStaticData& balance);

  /// Reported after each paid trick. The values are the money of the whole streak so far, the
  /// trick's number in the streak, counted from 0, and the nitro that is on its way to the tank.
  using RewardAdded = engine::Event<int, int, float>;
  RewardAdded OvertakeRewardAdded, NearMissRewardAdded, TouchDownRewardAdded;

  // Number of tricks in this race that were paid.
  int Overtakes() const { return _overtakes.count; }
  int NearMisses() const { return _nearMisses.count; }
  int TouchDowns() const { return _touchDowns.count; }

 protected:
  void OnCreated() override;

 private:
  struct Trick {
    balance::TrickReward pay;
    float nitro = 0;  // points added to the tank
    int count = 0;
    int streakTotal = 0;
  };
  void AddOvertake() { Pay(_overtakes, *overtakeChain, OvertakeRewardAdded); }
  void AddNearMiss() { Pay(_nearMisses, *nearMissChain, NearMissRewardAdded); }
  void AddTouchDown() { Pay(_touchDowns, *touchDownChain, TouchDownRewardAdded); }
  void Pay(Trick& trick, const TrickChain& chain, const RewardAdded& added);
  engine::Routine FillTank(float points);
  void OvertakesStreakEnded() { _overtakes.streakTotal = 0; }
  void NearMissStreakEnded() { _nearMisses.streakTotal = 0; }
  void TouchDownStreakEnded() { _touchDowns.streakTotal = 0; }

  IRaceRewardService* _reward = nullptr;
  Trick _overtakes, _nearMisses, _touchDowns;
};

}  // namespace game
