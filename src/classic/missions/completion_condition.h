// A task for the player, such as three overtakes in a row or 100 metres with nitro. Missions use
// these conditions, and so does the list for a perfect level.
//
//   ComplitionCondition condition{.Kind = MissionEventKind::CrazyOvertake, .Target = 3};
//   condition.Handle(1);
//   if (condition.IsReached()) …
//
// Each condition only counts events of its own kind. The rules for each kind are in
// completion_condition.cpp.
#pragma once
#include <string>

#include "engine/content/record.h"
#include "engine/enum_names.h"

namespace classic {

/// Events that conditions can count.
NAMED_ENUM(MissionEventKind, AdsShowed, AllUpgradeAnyCarOnMax, AwayChase, BuyUpgrade,
           CollectBonusGem, CollectGemInGarage, CollectMoney, CrashPoliceCar, CrashPropsObject,
           CrazyOvertake, CyberBomb, EmergencySituation, FinishGame, FullHp, IdealComplition,
           LazyRider, LeftLine, LowHp, MaxSpeed, NearMissOvertake, NitroCollected, NitroSpend,
           Overtake, OvertakingDistance, PlayerDied, RaceWinner, DistanceReach, RiderOnTime,
           SpendGem, UpgradeArmor, UpgradeHandling, UpgradeSpeed, UseNitro, UseNitroFewMeters,
           UseNitroFewSecond, Win);
inline constexpr int MissionEventKinds = static_cast<int>(MissionEventKind::Win) + 1;

/// True if the game sends events of this kind. A mission of any other kind could never be finished.
bool IsReported(MissionEventKind kind);

struct MissionEvent {
  MissionEventKind kind;
  float Value = 1;  // how much happened; depending on `kind`, in events, gems, metres or seconds
};

/// Makes an event with the percentage of gems collected on a bonus level.
MissionEvent CollectBonusGemEvent(int totalCount, int collectCount);

/// Says how the player sees the progress of a mission.
enum class Shown {
  Nowhere,
  Timed,    // shown as a time; counts thousandths of a second
  Tracked,  // shown in lists of missions, with numbers
  Binary    // shown in lists of missions, without numbers
};

struct ComplitionCondition {
  RECORD(ComplitionCondition);
  FIELD(MissionEventKind, Kind) = MissionEventKind::Overtake;
  FIELD(int, Target) = 0;  // the condition is reached when `Current` is at least this
  FIELD(int, Current) = 0;

  int Progress = 0;     // growth of `Current` since the player last saw the missions
  bool Failed = false;  // true if the condition cannot be reached any more in this run

  bool IsReached() const { return Current >= Target; }
  bool IsTracked() const;
  bool IsBinary() const;
  /// Returns the description for the player, with the count and the target filled in.
  std::string Desription() const;
  /// Returns the description with {0} in place of the count and {1} in place of the target.
  /// Translations use this text as their key.
  const char* Words() const;

  // --- events of this condition's kind; `value` is the number that comes with the event
  void Handle(float value);
  /// Handles an event that breaks the condition. Throws if conditions of this kind cannot fail.
  void Fail(float value);
  /// Gives a failed condition another chance in a new run. Throws if conditions of this kind cannot
  /// fail.
  void CanReach(float value);

  void Reset();
};

}  // namespace classic
