// Pays the player for tricks, and tells the HUD how much a streak has earned.
#pragma once
#include "bike/trick_chains.h"
#include "data/balance_static_data.h"

namespace game {

class IRaceRewardService;

class GameRewardCounter : public engine::Component {
 public:
  using TrickReward = balance::TrickReward;

  // --- set by the template
  engine::Ref<OvertakeChain> overtakeChain;
  engine::Ref<NearMissChain> nearMissChain;
  engine::Ref<TouchDownChain> touchDownChain;

  void Constructor(IRaceRewardService& reward) { _reward = &reward; }
  /// Sets how much each trick pays. The values are in Balance.json. Call this before the race.
  void Initialize(TrickReward overtake, TrickReward nearMiss, TrickReward touchdown);

  /// Reported after each paid trick. The values are the money of the whole streak so far, and the
  /// trick's number in the streak, counted from 0.
  engine::Event<int, int> OvertakeRewardAdded, NearMissRewardAdded, TouchDownRewardAdded;

  // Number of tricks in this race that were paid.
  int Overtakes() const { return _overtakes.count; }
  int NearMisses() const { return _nearMisses.count; }
  int TouchDowns() const { return _touchDowns.count; }

 protected:
  void OnCreated() override;

 private:
  struct Trick {
    TrickReward pay;
    int count = 0;
    int streakTotal = 0;
  };
  void AddOvertake() { Pay(_overtakes, *overtakeChain, OvertakeRewardAdded); }
  void AddNearMiss() { Pay(_nearMisses, *nearMissChain, NearMissRewardAdded); }
  void AddTouchDown() { Pay(_touchDowns, *touchDownChain, TouchDownRewardAdded); }
  void Pay(Trick& trick, const TrickChain& chain, const engine::Event<int, int>& added);
  void OvertakesStreakEnded() { _overtakes.streakTotal = 0; }
  void NearMissStreakEnded() { _nearMisses.streakTotal = 0; }
  void TouchDownStreakEnded() { _touchDowns.streakTotal = 0; }

  IRaceRewardService* _reward = nullptr;
  Trick _overtakes, _nearMisses, _touchDowns;
};

}  // namespace game
