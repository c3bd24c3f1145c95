/*
 * Counts events towards a target, following one table instead of separate code for each kind.
 * RuleOf finds the row for a condition's kind; Handle reads from it how a value changes `Current`,
 * Fail and CanReach what a failure does, and the remaining methods how to describe the condition.
 * A condition is reached through `Current` alone, while `Failed` makes Handle ignore further
 * events until CanReach or Reset clears it.
 */
#include "classic/missions/completion_condition.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <stdexcept>

namespace classic {

namespace {

enum class Counting {
  Sum,
  InARow,       // adds up values; a 0 resets the sum, unless the target is reached
  Highest,      // keeps the highest value; a 0 resets it
  RaiseTo,      // keeps the highest value and never resets it
  AboveTarget,  // adds up the values that are above the target
  Thousandths,
  Each  // counts each event, whatever its value
};

enum class Failing {
  Never,      // this kind cannot fail, so calling Fail is an error
  Ignored,    // failing has no effect
  ForRun,     // the condition fails for this run
  TakesBack,  // failing resets the count, unless the target is reached
  Time        // fails if the run took longer than the target; otherwise the condition is reached
};

struct Rule {
  MissionEventKind kind;
  Shown shown;
  Counting counting;
  Failing failing;
  const char* words;
};

using Kind = MissionEventKind;
using enum Shown;
using enum Counting;

// The rules for each kind of event, in the order of MissionEventKind.
constexpr std::array<Rule, MissionEventKinds> Rules{{
    {Kind::AdsShowed, Nowhere, Sum, Failing::Never, "Overtake {1}"},
    {Kind::AllUpgradeAnyCarOnMax, Nowhere, Sum, Failing::Ignored, ""},
    {Kind::AwayChase, Binary, Sum, Failing::Ignored, "Hide from police pursuit"},
    {Kind::BuyUpgrade, Nowhere, Sum, Failing::Ignored, ""},
    {Kind::CollectBonusGem, Binary, RaiseTo, Failing::Ignored, "Collect {1}% gems in a race"},
    {Kind::CollectGemInGarage, Nowhere, Sum, Failing::Ignored, ""},
    {Kind::CollectMoney, Tracked, Highest, Failing::Never, "Earn gems\n{0}/{1}"},
    {Kind::CrashPoliceCar, Binary, Sum, Failing::ForRun, "Smash the police\ncar in traffic"},
    {Kind::CrashPropsObject, Binary, Sum, Failing::Ignored, "Environmental\ndamage {0}/{1}"},
    {Kind::CrazyOvertake, Tracked, InARow, Failing::Never, "Overtakes\nin a row {0}/{1}"},
    {Kind::CyberBomb, Tracked, Sum, Failing::ForRun, "Explode on a bomb {0}/{1}"},
    {Kind::EmergencySituation, Tracked, Sum, Failing::Ignored,
     "Drive between cars in the center of the road {0}/{1}"},
    {Kind::FinishGame, Nowhere, Each, Failing::Never, "Start Run: {1}"},
    {Kind::FullHp, Binary, Sum, Failing::ForRun, "Finish with\nfull health"},
    {Kind::IdealComplition, Nowhere, Sum, Failing::Never, "Reach {1}M"},
    {Kind::LazyRider, Binary, Sum, Failing::ForRun, "Don't overtake"},
    {Kind::LeftLine, Timed, Thousandths, Failing::Never, "Overtake {1}"},
    {Kind::LowHp, Binary, Sum, Failing::ForRun, "Finish with\nlow health"},
    {Kind::MaxSpeed, Timed, Thousandths, Failing::Never, "Overtake {1}"},
    {Kind::NearMissOvertake, Tracked, Sum, Failing::ForRun,
     "Drive between cars in the center of the road {0}/{1}"},
    {Kind::NitroCollected, Nowhere, RaiseTo, Failing::Never, "Overtake {1}"},
    {Kind::NitroSpend, Nowhere, RaiseTo, Failing::Never, "Reach {1}M"},
    {Kind::Overtake, Tracked, InARow, Failing::Never, "Overtakes\n{0}/{1}"},
    {Kind::OvertakingDistance, Tracked, Sum, Failing::TakesBack,
     "Drive on the opposite lane in a row {0}/{1} meters."},
    {Kind::PlayerDied, Tracked, Sum, Failing::Ignored, "Car destroyed\n{0}/{1}"},
    {Kind::RaceWinner, Binary, Sum, Failing::Ignored, "Win the race {0}/{1}"},
    {Kind::DistanceReach, Nowhere, Sum, Failing::Never, "Reach {1}M"},
    {Kind::RiderOnTime, Binary, Sum, Failing::Time, "Finish the race for {1} seconds"},
    {Kind::SpendGem, Nowhere, Sum, Failing::Ignored, "Finish with\nlow health"},
    {Kind::UpgradeArmor, Nowhere, Sum, Failing::Ignored, ""},
    {Kind::UpgradeHandling, Nowhere, Sum, Failing::Ignored, ""},
    {Kind::UpgradeSpeed, Nowhere, Sum, Failing::Ignored, ""},
    {Kind::UseNitro, Tracked, Sum, Failing::Ignored, "USE NITRO\n{0}/{1}"},
    {Kind::UseNitroFewMeters, Tracked, AboveTarget, Failing::Never, "Use nitro {1} meters"},
    {Kind::UseNitroFewSecond, Binary, AboveTarget, Failing::Ignored, "Use nitro {1} second"},
    {Kind::Win, Tracked, Sum, Failing::Never, "Complete\nlevels {0}/{1}"},
}};

// RuleOf uses the kind as an index, so a row in the wrong place would give a kind the rule of
// another. A row missing at the end is noticed too: it would be filled with zeros, and its kind 0
// would not match its index.
constexpr bool IsInOrder() {
  for (int i = 0; i < MissionEventKinds; ++i)
    if (static_cast<int>(Rules[i].kind) != i) return false;
  return true;
}
static_assert(IsInOrder());

// IsReported returns false for these kinds. If the game begins to send one of them, it must leave
// this list.
constexpr Kind UnreportedKinds[]{
    Kind::AdsShowed,     Kind::BuyUpgrade,   Kind::CollectGemInGarage, Kind::IdealComplition,
    Kind::LeftLine,      Kind::MaxSpeed,     Kind::NitroCollected,     Kind::NitroSpend,
    Kind::DistanceReach, Kind::UpgradeArmor, Kind::UpgradeHandling,    Kind::UpgradeSpeed};

const Rule& RuleOf(MissionEventKind kind) {
  return Rules.at(static_cast<size_t>(kind));
}

}  // namespace

bool IsReported(MissionEventKind kind) {
  return std::ranges::count(UnreportedKinds, kind) == 0;
}

// Rounds to whole percent because Handle cuts off fractions: 2 of 3 gems give 66.67, which becomes
// 67 and not 66. A level without gems gives 0 instead of a division by zero.
MissionEvent CollectBonusGemEvent(int totalCount, int collectCount) {
  const float share = totalCount > 0 ? float(collectCount) / float(totalCount) : 0;
  return {Kind::CollectBonusGem, std::nearbyint(share * 100)};
}

bool ComplitionCondition::IsTracked() const {
  const Shown shown = RuleOf(Kind).shown;
  // Binary kinds are tracked as well, so a caller that wants to leave out the numbers must also
  // ask IsBinary.
  return shown == Tracked || shown == Binary;
}
bool ComplitionCondition::IsBinary() const {
  return RuleOf(Kind).shown == Binary;
}

const char* ComplitionCondition::Words() const {
  return RuleOf(Kind).words;
}
std::string ComplitionCondition::Desription() const {
  // The text comes from the table at run time, so fmt cannot check it while compiling. Texts may
  // leave out either number, since fmt ignores unused arguments.
  return fmt::format(fmt::runtime(Words()), Current, Target);
}

void ComplitionCondition::Handle(float value) {
  if (Failed) return;
  // Kept so that the change made by any of the rules can be added to `Progress` at the end.
  const int before = Current;
  const int amount = static_cast<int>(value);
  switch (RuleOf(Kind).counting) {
    case Sum:
      Current += amount;
      break;
    case InARow:
      // With a target of 3, the values 1, 1, 0 lead back to 0. After 1, 1, 1 the count stays at 3,
      // whatever follows.
      if (!IsReached()) Current = amount == 0 ? 0 : Current + amount;
      break;
    case Highest:
      // After 50, a 30 changes nothing, but a 0 sets the count back to 0.
      if (amount >= Current || amount == 0) Current = amount;
      break;
    case RaiseTo:
      Current = std::max(Current, amount);
      break;
    case AboveTarget:
      // The value must be greater than the target, not equal. With a target of 100, a 100 adds
      // nothing, while a 120 adds 120 and so reaches the condition in one event.
      if (amount > Target) Current += amount;
      break;
    case Thousandths:
      // Uses `value` because `amount` has already lost its fraction: 1.25 adds 1250, not 1000.
      Current += static_cast<int>(value * 1000);
      break;
    case Each:
      ++Current;
      break;
  }
  // A reset of the count lowers the progress too, but not below 0. If `Current` falls from 5 to 0
  // while `Progress` is 2, the sum is -3 and 0 is stored.
  Progress = std::max(Progress + Current - before, 0);
}

// Only the Time rule uses `value`, as the duration of the run.
void ComplitionCondition::Fail(float value) {
  switch (RuleOf(Kind).failing) {
    case Failing::Never:
      throw std::logic_error(fmt::format("{} cannot fail", engine::NameOf(Kind)));
    case Failing::Ignored:
      break;
    case Failing::ForRun:
      Failed = true;
      break;
    case Failing::TakesBack:
      // A target that was already reached stays reached; only an unfinished count is lost.
      if (!IsReached()) Current = 0;
      break;
    case Failing::Time:
      // With a target of 60, a run of 60 seconds still succeeds and sets `Current` to 60, so that
      // IsReached becomes true. A run of 61 seconds fails.
      Failed = value > static_cast<float>(Target);
      if (!Failed) Current = Target;
      break;
  }
}

void ComplitionCondition::CanReach(float) {
  const Failing failing = RuleOf(Kind).failing;
  if (failing == Failing::Never)
    throw std::logic_error(fmt::format("{} can always be reached", engine::NameOf(Kind)));
  // The other rules never set `Failed`, so there is nothing to clear. `Current` keeps its value
  // from earlier runs.
  if (failing == Failing::ForRun || failing == Failing::Time) Failed = false;
}

// Starts the count afresh; the kind and the target stay.
void ComplitionCondition::Reset() {
  Current = Progress = 0;
  Failed = false;
}

}  // namespace classic
