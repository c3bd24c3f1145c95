/*
 * Walks a record through the engine's field descriptions and collects messages for values that
 * break the tables below. FindOddValues starts a Search at the outermost record; Search::Record
 * visits the fields, Field picks a check by type, and nested records and lists lead back into
 * Record and Field. On the way down, a chain of Place objects grows on the call stack. It serves
 * two purposes: the tables are matched against it by name, and the error text is built from it. A
 * failed check adds to `problems` and the walk goes on, so one run can report many mistakes.
 */
#include "data/odd_values.h"

#include <algorithm>
#include <climits>
#include <cmath>
#include <cstring>
#include <set>

#include <fmt/format.h>

#include "engine/content/json.h"

namespace game {

namespace {

using engine::FieldRef;
using Kind = engine::FieldType::Kind;

// One line of FieldLimits. Because the first fitting line counts, a line with a parent must stand
// before the line with the bare name: "Sky.Height" with 0 to 90 comes before "Height" with -100 to
// 1000, otherwise a sky at 95 degrees would pass.
struct Limits {
  // An empty name fits whatever field is asked about, so it may only stand in the last line.
  std::string_view field;  // name of the field, or "Parent.name"
  // Both ends are allowed values. A double holds all 32-bit integers exactly, so INT_MIN and
  // INT_MAX work as limits.
  double least, most;
};

/// The allowed range of each field. If several lines fit a field, the first one counts. A line fits
/// a position if it has the name of the position or of its part, such as "x". The last line fits
/// all fields.
constexpr Limits FieldLimits[] = {
    // --- chance and counting
    {"Seed", INT_MIN, INT_MAX},
    {"TrafficSeed", INT_MIN, INT_MAX},
    {"Probability", 0, 100},
    {"FastReviveCount", 0, 1000},
    {"ReviveForAdsCount", 0, 100},
    {"CountOfOpponentsWithHair", 0, 10},
    {"CarID", -1, 1000},  // -1 is for no car
    {"RefreshSkillGamePeriodically", 1, 1000},

    // --- times, s
    {"RagdollFlyTime", 0, 30},
    {"KnockoutTime", 0, 60},
    {"KickTime", 0.01, 10},
    {"TimeoutPositive", 0, 600},
    {"TimeoutNegative", 0, 600},
    {"OpponentNitroDelay.Min", 0, 600},
    {"OpponentNitroDelay.Max", 0, 600},
    {"MaxNearMissingTime", 0, 10},
    {"FillClubProgressTime", 0, 60},
    {"Delay", 0, 600},
    {"LightTime", 0, 60},

    // --- how the bike rides
    {"UpgradeStep.Handling", 0, 10},
    {"UpgradeStep.TopSpeed", 0, 10},
    {"UpgradeStep.Push", 0, 2},
    {"UpgradeStep.StartPush", 0, 2},
    {"UpgradeStep.Tank", 0, 20},
    {"UpgradeStep.NitroPush", 0, 2},
    {"UpgradeStep.Next", 0, 2},
    {"UpgradeStep.Rise", 0, 3},
    {"UpgradeStep.RivalShare", 0, 5},
    {"Friction", 0.1, 20},
    {"Sensitivity", 1, 1000},
    {"AccelerationForMoveFactor", 0, 20},
    {"MaxStartXThreshold", 0, 20},
    {"Skiing.MaxSpeed", 60, 200},  // m/s
    {"EnginePitch", 0.1, 10},
    {"WheelieAngle", 0, 90},
    {"Boosters.Speed", 1, 200},  // m/s
    {"Speed", 0, 100},           // points
    {"Handle", 0, 100},
    {"Power", 0, 100},
    {"Nitro", 0, 100},
    {"RivalSpeed", 0, 100},
    {"RivalHandling", 0, 100},
    {"RivalNitro", 0, 100},

    {"inertia", 1, 1'000'000},  // kg m²
    {"PowerMul", 0.01, 1000},
    {"leastPull", 0.01, 1},
    {"enginePower", 0.01, 100},
    {"grip", 0.01, 100},
    {"brakes", 0.01, 100},
    {"suspensionWidth", 0.01, 100},
    {"suspensionLength", 0.01, 100},
    {"suspensionSpring", 0.01, 100},
    {"suspensionDamping", 0.01, 100},
    {"powerMax", 1, 10'000'000},
    {"brakePower", 1, 10'000'000},
    {"brakeTorque", 1, 10'000'000},
    {"strongestTurn", 0.1, 1000},
    {"steer_max", 1, 90},
    {"mostSideSpeed", 1, 100},
    {"NitroPerOvertake", 0.01, 100},
    {"thickAirFrom", 50, 10'000},  // m/s
    {"fullPullFrom", 1, 500},      // m/s
    {"fullGripFrom", 1, 500},
    {"laneDeviationShift", -10, 10},

    // --- how cars drive
    {"Pace.braking", 0.1, 100},  // m/s²
    {"Pace.acceleration", 0.1, 100},
    {"Pace.brakingToPark", 0.1, 100},
    {"remainingMass", 0.01, 1},
    {"honkWhenPassed", 0, 1},
    {"honkHeadOn", 0, 1},

    // --- rivals
    {"MinSkill", 0.01, 10},
    {"MaxSkill", 0.01, 10},
    {"DefaultSkill", 0.01, 10},
    {"SkillIncreaseStep", 0, 10},
    {"SkillReduceStep", 0, 10},
    {"IntensityForSkillOne", 0, 100},
    {"SkillForIntensityZero", 0, 100},
    {"KnockoutStartDistance", -100, 100},  // m behind the player
    {"WobblingAmplitude", 0, 10},          // m
    {"WobblingIncreasing", -10, 10},
    {"MinDotValue", -2, 2},
    {"TopSpeedPerPoint", 0, 10},  // m/s
    {"Min", -1000, 1000},         // positions and speeds relative to the player
    {"Max", -1000, 1000},

    // --- a level
    {"StartDistance", 0, 100'000},  // m
    {"LevelLength", 0, 100'000},
    {"FinishLift", -50, 50},
    {"CoinsAddCount", 0, 10'000},
    {"CoinsGroupAddCount", 0, 10'000},
    {"ReactionDistanceCoefficient", 0, 100},
    {"SpaceAfter", 5, 10'000},  // at least 5, because a car every metre would need too much memory
    {"SpaceBeforeFirstSpawn", 0, 100'000},
    {"SpaceBeforeFirstSpawnAlternative", 0, 100'000},
    {"ForwardTrafficSpeed", 0, 100},  // m/s
    {"BackwardTrafficSpeed", 0, 100},
    {"LeftLineSpeed", 0, 100},
    {"RightLineSpeed", 0, 100},
    {"_count", 0, 1000},
    {"_spawnRateCoefficient", 0, 10},
    {"_leftSpeedCoefficient", 0, 5},
    {"_rightSpeedCoefficient", 0, 5},
    {"ActivationDistance", 0, 5000},
    {"probability", -1, 1},  // left and right side of the road
    {"RangeElevatedSection", 0, 100'000},

    // --- a road and what is beside it
    {"Landmarks.At", -1000, 100'000},  // m along the road
    {"Drifts.At", 0, 100'000},
    {"NotAllowableZones.At", 0, 100'000},
    {"At", 1, 100'000},
    {"Length", 0, 100'000},
    {"Every", 0.5, 100'000},
    {"Again", 0, 100'000},
    {"Until", 0, 100'000},
    {"Shift", 0, 100'000},
    {"Clear", 0, 1000},
    {"X", -1000, 1000},  // m across the road
    {"EndX", -1000, 1000},
    {"LeftX", -1000, 1000},
    {"RightX", -1000, 1000},
    {"PositionX", -1000, 1000},
    {"LaneShift", -50, 50},
    {"Spread", 0, 1000},
    {"RandomFactor", 0, 1000},
    {"Width", 0, 20},
    {"Sky.Height", 0, 90},  // degrees
    {"Height", -100, 1000},
    {"Bend", -10, 10},
    {"Turn", -360, 360},
    {"TurnSpread", 0, 360},
    {"Size", 0.01, 100},
    {"SizeSpread", 0, 10},
    {"Chance", 0, 1},
    {"SpawnProbability", 0, 1},
    {"Room", 1, 50},
    {"Waiting", 0, 50},
    {"Coins", 0, 100},
    {"Gap", 0, 100},
    {"Lanes", 1, 2},
    {"FlashingTimes", 0, 100},
    {"MoveSpeed", 0.1, 10},
    {"Zones.Count", 0, 1000},
    {"UvScale", 0, 10},

    // --- sky and light
    {"AwayShare", 0, 1},
    {"FogMost", 0, 1},
    {"Wetness", 0, 1},
    {"CloudsAt", 0, 1},
    {"Clouds", 0, 10},
    {"Stars", 0, 100},
    {"Hills", 0, 100},
    {"SunHeight", -90, 90},
    {"SunLightHeight", 0, 90},
    {"SunSide", -180, 180},
    {"SunRadius", 0, 90},
    {"SunDisc", 0, 1000},
    {"SunStrength", 0, 100},
    {"ShadowStrength", 0, 1},
    {"AmbientStrength", 0, 100},
    {"RiderLightStrength", 0, 100},
    {"LampLight", 0, 100},
    {"Exposure", 0.01, 100},
    {"FogLength", 1, 100'000},
    {"Spacing", 1, 10'000},
    {"saturation", 0, 10},
    {"redChannel", 0, 1},
    {"greenChannel", 0, 1},
    {"blueChannel", 0, 1},

    // --- the classic game
    {"Colour.CarID", -1, 1000},  // -1 is for no colour
    {"GroupSize", 1, 10'000},
    {"Activity", 0, 1},
    {"Grip", 0.1, 10},
    {"Spring", 0.1, 10},
    {"Damping", 0.1, 10},
    {"BrakesMultiplier", 0.1, 10},
    {"ChassisUpgrades.Armor", 0.1, 100},
    {"Health", 0.1, 100},
    {"Mass", 50, 10'000},  // kg

    // --- positions, m
    {"x", -100'000, 100'000},
    {"y", -100'000, 100'000},
    {"z", -100'000, 100'000},

    {"", 0, 10'000'000},
};

/// Fields whose x and y are the lower and the upper end of a range.
constexpr std::string_view Ranges[] = {"Range", "RangeElevatedSection", "probability", "Across"};

/// Fields whose value can be the sum of several choices.
constexpr std::string_view Sums[] = {"EditorLog"};

/// Lists that may have equal entries.
constexpr std::string_view WithEqualEntries[] = {
    "Sections", "Zones",   "Items", "_options", "SwitchLineRules", "Path",       "Levels",
    "Stages",   "Rewards", "Days",  "Heists",   "Configs",         "_rewardInfo"};

/// Lists that must be sorted, each with the field by which it is sorted.
constexpr std::pair<std::string_view, std::string_view> Sorted[] = {
    {"Sky", "Height"},
    {"Levels", "StartLevel"},
    {"EngineUpgrade", "Power"},
    {"NitroUpgrades", "Capacity"},
    {"TyresUpgrade", "Grip"},
    {"BrakesUpgrade", "BrakesMultiplier"},
    {"SuspensionUpgrade", "Spring"},
    {"ChassisUpgrades", "Armor"}};

/// Lists that must not be empty.
constexpr std::string_view NeedEntry[] = {"SortingList", "Missions", "_rewardInfo",
                                          "Pattern",     "Blocks",   "Config"};

/// Where a field is, for error messages. The text is only built if there is an error.
struct Place {
  // The place around this one, or null for the outermost. It points to an object on the caller's
  // stack, so a Place must not be kept after the call that it was made for.
  const Place* outer;
  std::string_view name;
  int index = -1;       // position in a list
  bool isPart = false;  // true for x, y and z of a position

  // Builds the text from the outside in. A list entry adds just its index, because its list has
  // already added the name: "Levels/Level03", then "TrafficSettings", then entry 2 and "Start"
  // give "Levels/Level03.TrafficSettings[2].Start". After a start text that ends with a space,
  // such as "Balance: ", the point is left out.
  std::string Text() const {
    if (!outer) return std::string(name);
    const std::string before = outer->Text();
    if (index >= 0) return fmt::format("{}[{}]", before, index);
    return fmt::format("{}{}{}", before, before.ends_with(' ') ? "" : ".", name);
  }
  // Tells whether a name from the tables means this place. An entry answers for its list, which is
  // how "Landmarks.At" fits the field Landmarks[3].At: the name after the point is compared here,
  // and the entry passes "Landmarks" on to its list. A part of a position also answers to the
  // position's name, so inertia.x gets the limits of "inertia", which stand before those of "x".
  bool Is(std::string_view field) const {
    if (index >= 0) return outer->Is(field);
    if (isPart && !field.empty() && outer->Is(field)) return true;
    const size_t point = field.find('.');
    return point == field.npos
               ? field.empty() || field == name
               : field.substr(point + 1) == name && outer && outer->Is(field.substr(0, point));
  }
};

// The table is taken as a reference to an array to keep its length. Entries are compared by
// Place::Is, so they may also have the form "Parent.name".
template <size_t Count>
bool IsAnyOf(const std::string_view (&fields)[Count], const Place& place) {
  return std::ranges::any_of(fields, [&](std::string_view field) { return place.Is(field); });
}

// Holds the messages of one walk. The methods call each other recursively, as deep as the records
// are nested.
class Search {
 public:
  std::vector<std::string> problems;

  // `record` must point to an object of exactly this type, because the fields are found by their
  // position in it. The engine's functions take a pointer without const; the code here assigns
  // nothing through it.
  void Record(const engine::RecordType& type, const void* record, const Place& place) {
    void* const fields = const_cast<void*>(record);
    // The new Place lives until Field returns, which is long enough for the whole walk below this
    // field.
    type.ForEach(fields,
                 [&](std::string_view name, FieldRef field) { Field(field, {&place, name}); });
    // A record that has both a Min and a Max is taken as a range, whatever its type is called.
    // This comes on top of the limits that each of the two has as a field.
    const FieldRef least = engine::FindField(type, fields, "Min");
    const FieldRef most = engine::FindField(type, fields, "Max");
    if (least && most) InOrder(least.Write().AsNumber(), most.Write().AsNumber(), place);
  }

 private:
  // Chooses the check by the kind of the field. Kinds without a case, such as text, have no limits
  // and pass.
  void Field(FieldRef field, const Place& place) {
    const engine::FieldType& type = *field.type;
    switch (type.kind) {
      case Kind::Record:
        return Record(type.record(), field.place, place);
      case Kind::List:
        return List(field, place);
      case Kind::Integer:
        return Integer(field, place);
      case Kind::Float:
        return Number(*static_cast<const float*>(field.place), place);
      case Kind::Vector2:
        return Position(static_cast<const float*>(field.place), "xy", place);
      case Kind::Vector3:
        return Position(static_cast<const float*>(field.place), "xyz", place);
      case Kind::Color:
        return Color(static_cast<const float*>(field.place), place);
      default:
        return;
    }
  }

  // Reads an integer of up to 8 bytes whose exact type is only known at run time. The bytes go to
  // the start of a zeroed 64-bit value, which gives the right number on little-endian machines.
  void Integer(FieldRef field, const Place& place) {
    int64_t value = 0;
    std::memcpy(&value, field.place, field.type->size);
    // Without this, the upper half would stay zero, and a -5 in 4 bytes would be read as
    // 4,294,967,291.
    if (field.type->isSigned && field.type->size == 4) value = static_cast<int32_t>(value);
    // A choice is checked by its name instead of by limits. Fields in Sums are exempt, since a sum
    // such as 1 + 2 need not have a name of its own.
    if (field.type->names) {
      if (field.type->names().NameOf(value).empty() && !IsAnyOf(Sums, place))
        problems.push_back(fmt::format("{}: there is no choice {}", place.Text(), value));
    } else if (!field.type->isEnum) {
      // Enumerations without a list of names are skipped, because there is nothing to compare them
      // with.
      Number(static_cast<double>(value), place);
    }
  }

  // Applies the first fitting line of FieldLimits. The last line fits everything, so a number
  // without a line of its own still has to be between 0 and 10,000,000; a new field that can be
  // negative needs its own line.
  void Number(double value, const Place& place) {
    for (const Limits& limits : FieldLimits) {
      if (!place.Is(limits.field)) continue;
      // Written as a negation so that NaN, for which both comparisons are false, is reported too.
      if (!(value >= limits.least && value <= limits.most))
        problems.push_back(fmt::format("{} should be between {} and {} but is {}", place.Text(),
                                       limits.least, limits.most, value));
      // Stops even if the value was fine; a later, more general line must not judge it again.
      return;
    }
  }

  // `values` must hold as many floats in a row as `parts` has letters. Each letter becomes the
  // name of a part, so messages end in ".x" or ".y".
  void Position(const float* values, std::string_view parts, const Place& place) {
    for (size_t i = 0; i < parts.size(); ++i)
      Number(values[i], {&place, parts.substr(i, 1), -1, true});
    // For these fields, x is the start and y the end, so x = 5 and y = 3 is a mistake.
    if (IsAnyOf(Ranges, place)) InOrder(values[0], values[1], place);
  }

  // Equal ends are allowed; such a range holds a single value. NaN gives no message here, because
  // Number has already reported it.
  void InOrder(double least, double most, const Place& place) {
    if (least > most)
      problems.push_back(fmt::format("{}: {} to {} is no range", place.Text(), least, most));
  }

  // Checks the entries, and then the list as a whole: whether it may be empty, has repeated
  // entries or is out of order.
  void List(FieldRef list, const Place& place) {
    if (list.Count() == 0 && IsAnyOf(NeedEntry, place))
      problems.push_back(fmt::format("{} is empty", place.Text()));
    const engine::FieldType& element = *list.type->element;
    // Lists of plain numbers or text may repeat themselves. CanHaveEqualEntries gets the bare
    // name, so its table knows no parents.
    const bool isUnique =
        (element.kind == Kind::Record || element.isEnum) && !CanHaveEqualEntries(place.name);
    // Entries are compared by their written text, so two records are equal if all that is written
    // of them is equal. The message names the later entry; three equal entries give two messages.
    std::set<std::string> known;
    for (size_t i = 0; i < list.Count(); ++i) {
      const Place own{&place, place.name, static_cast<int>(i)};
      Field(list.Element(i), own);
      if (isUnique && !known.insert(list.Element(i).Write().ToText()).second)
        problems.push_back(fmt::format("{} is there twice", own.Text()));
    }
    // Order looks up a field inside the entries, which only records have.
    for (const auto& [name, field] : Sorted)
      if (place.Is(name) && element.kind == Kind::Record) Order(list, field, place);
  }

  /// Checks that a field grows from one entry of the list to the next.
  void Order(FieldRef list, std::string_view name, const Place& place) {
    // Lets the first entry pass, whatever its value is.
    double before = -INFINITY;
    for (size_t i = 0; i < list.Count(); ++i) {
      const FieldRef entry = list.Element(i);
      const FieldRef field = engine::FindField(entry.type->record(), entry.place, name);
      // Lists of different records can share a name. If the entries lack the field, the order of
      // this list has no meaning here.
      if (!field) return;
      const double value = field.Write().AsNumber();
      if (value < before)
        problems.push_back(fmt::format("{}[{}].{} should be at least {} but is {}", place.Text(), i,
                                       name, before, value));
      // Compares with the direct neighbour, even after a mistake: 10, 5, 7 gives one message, for
      // the 5. Equal neighbours pass.
      before = value;
    }
  }

  // Expects four floats in a row. NaN counts as out of range here as well.
  void Color(const float* values, const Place& place) {
    for (int i = 0; i < 4; ++i)
      if (!(values[i] >= 0 && values[i] <= 1)) {
        problems.push_back(fmt::format("{}: {} is no part of a colour; they go from 0 to 1",
                                       place.Text(), values[i]));
        // One message for a colour is enough, even if several of its parts are wrong.
        return;
      }
  }
};

}  // namespace

// Compares whole names, with no regard to the list's parent. A name added to the table therefore
// frees all lists of that name from the check.
bool CanHaveEqualEntries(std::string_view list) {
  return std::ranges::count(WithEqualEntries, list) > 0;
}

// `place` becomes the start of each message. Its text must stay valid during the call, because the
// places only refer to it.
std::vector<std::string> FindOddValues(const engine::RecordType& type, const void* record,
                                       std::string_view place) {
  Search search;
  search.Record(type, record, {nullptr, place});
  // A member of a local object is not moved by itself on return; without std::move the messages
  // would be copied.
  return std::move(search.problems);
}

}  // namespace game
