// Something to do on the road so many times: overtakes in a row, metres under nitro. Missions are
// made of these, and so is what makes a level perfect.
//
//   ComplitionCondition condition{.Kind = MissionEventKind::CrazyOvertake, .Target = 3};
//   condition.Handle(1);
//   if (condition.IsReached()) …
//
// Each hears of the events of its own kind. How they count stands in the table of all kinds, in
// completion_condition.cpp.
#pragma once
#include <string>

#include "engine/content/record.h"
#include "engine/enum_names.h"

namespace classic {

/// What happens and can be counted.
NAMED_ENUM(MissionEventKind, AdsShowed, AllUpgradeAnyCarOnMax, AwayChase, BuyUpgrade,
           CollectBonusGem, CollectGemInGarage, CollectMoney, CrashPoliceCar, CrashPropsObject,
           CrazyOvertake, CyberBomb, EmergencySituation, FinishGame, FullHp, IdealComplition,
           LazyRider, LeftLine, LowHp, MaxSpeed, NearMissOvertake, NitroCollected, NitroSpend,
           Overtake, OvertakingDistance, PlayerDied, RaceWinner, DistanceReach, RiderOnTime,
           SpendGem, UpgradeArmor, UpgradeHandling, UpgradeSpeed, UseNitro, UseNitroFewMeters,
           UseNitroFewSecond, Win);
inline constexpr int MissionEventKinds = static_cast<int>(MissionEventKind::Win) + 1;

/// Of the others there are rules, and nobody tells them: a mission of that kind would stay open for
/// ever.
bool IsTold(MissionEventKind kind);

struct MissionEvent {
  MissionEventKind kind;
  float Value = 1;  // how often, or how much: gems, metres, seconds
};

/// Of a bonus level's gems, in percent.
MissionEvent CollectBonusGemEvent(int totalCount, int collectCount);

/// Who shows a condition.
enum class Shown {
  Nowhere,
  Timed,    // it counts thousandths of a second
  Tracked,  // the lists of missions
  Binary    // they as well, and its words say all: it needs no figures beside them
};

/// How a condition stood at one moment.
struct ConditionProgressResult {
  const struct ComplitionCondition* ConditionContext = nullptr;
  int Current = 0, Target = 0;
  bool IsReached = false;
  std::string Description;
};

struct ComplitionCondition {
  RECORD(ComplitionCondition);
  FIELD(MissionEventKind, Kind) = MissionEventKind::Overtake;
  FIELD(int, Target) = 0;  // 0: reached before anything happens
  FIELD(int, Current) = 0;

  int Progress = 0;     // gained since somebody last looked
  bool Failed = false;  // in this run nothing counts any more

  bool IsReached() const { return Current >= Target; }
  bool IsTracked() const;
  bool IsBinary() const;
  /// As it is written, with its figures.
  std::string Desription() const;
  /// The same with {0} and {1} for the count and the target: by these words texts are translated.
  const char* Words() const;
  ConditionProgressResult GetConditionProgress() const;

  // --- these take the value of an event of its kind
  void Handle(float value);
  /// An error for kinds that cannot fail, as is the next.
  void Fail(float value);
  /// Another run begins, and with it another chance.
  void CanReach(float value);

  void Reset();
};

/// Reached ones first.
struct ConditionReachedComparer {
  static int Compare(const ComplitionCondition& x, const ComplitionCondition& y);
  bool operator()(const ComplitionCondition& x, const ComplitionCondition& y) const {
    return Compare(x, y) < 0;
  }
};

}  // namespace classic
