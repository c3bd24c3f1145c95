#include "data/odd_values.h"

#include <climits>
#include <cmath>
#include <cstring>

#include <fmt/format.h>

namespace game {

namespace {

using engine::FieldRef;
using Kind = engine::FieldType::Kind;

struct Limits {
  std::string_view field;  // name of the field, or "Parent.name"
  double least, most;
};

/// The allowed range of each field. The first line with the field's name counts. The last line is
/// for all other fields.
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
    {"KickTime", 0, 10},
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
    {"Speed", 0, 100},  // points
    {"Handle", 0, 100},
    {"Power", 0, 100},
    {"Nitro", 0, 100},
    {"RivalSpeed", 0, 100},
    {"RivalHandling", 0, 100},
    {"RivalNitro", 0, 100},

    {"fullPullFrom", 1, 500},  // m/s
    {"fullGripFrom", 1, 500},
    {"laneDeviationShift", -10, 10},

    // --- how cars drive
    {"Pace.braking", 0.1, 100},  // m/s²
    {"Pace.acceleration", 0.1, 100},
    {"Pace.brakingToPark", 0.1, 100},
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
    {"Min", -1000, 1000},  // positions and speeds relative to the player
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

    {"", 0, 10'000'000},
};

/// Where a field is, for error messages. The text is only built if there is an error.
struct Place {
  const Place* outer;
  std::string_view name;
  int index = -1;  // position in a list

  std::string Text() const {
    if (!outer) return std::string(name);
    const std::string before = outer->Text();
    if (index >= 0) return fmt::format("{}[{}]", before, index);
    return fmt::format("{}{}{}", before, before.ends_with(' ') ? "" : ".", name);
  }
  bool Is(std::string_view field) const {
    if (index >= 0) return outer->Is(field);
    const size_t point = field.find('.');
    return point == field.npos
               ? field.empty() || field == name
               : field.substr(point + 1) == name && outer && outer->Is(field.substr(0, point));
  }
};

class Search {
 public:
  std::vector<std::string> problems;

  void Record(const engine::RecordType& type, const void* record, const Place& place) {
    type.ForEach(const_cast<void*>(record), [&](std::string_view name, FieldRef field) {
      Field(field, {&place, name});
    });
  }

 private:
  void Field(FieldRef field, const Place& place) {
    const engine::FieldType& type = *field.type;
    switch (type.kind) {
      case Kind::Record:
        return Record(type.record(), field.place, place);
      case Kind::List:
        for (size_t i = 0; i < field.Count(); ++i)
          Field(field.Element(i), {&place, place.name, static_cast<int>(i)});
        return;
      case Kind::Integer:
        return Integer(field, place);
      case Kind::Float:
        return Number(*static_cast<const float*>(field.place), place);
      case Kind::Vector2:
        return Components(static_cast<const float*>(field.place), 2, 100'000, place);
      case Kind::Vector3:
        return Components(static_cast<const float*>(field.place), 3, 100'000, place);
      case Kind::Color:
        return Color(static_cast<const float*>(field.place), place);
      default:
        return;
    }
  }

  void Integer(FieldRef field, const Place& place) {
    int64_t value = 0;
    std::memcpy(&value, field.place, field.type->size);
    if (field.type->isSigned && field.type->size == 4) value = static_cast<int32_t>(value);
    if (field.type->names) {
      if (field.type->names().NameOf(value).empty())
        problems.push_back(fmt::format("{}: there is no choice {}", place.Text(), value));
    } else if (!field.type->isEnum) {
      Number(static_cast<double>(value), place);
    }
  }

  void Number(double value, const Place& place) {
    for (const Limits& limits : FieldLimits) {
      if (!place.Is(limits.field)) continue;
      if (!(value >= limits.least && value <= limits.most))
        problems.push_back(fmt::format("{} should be between {} and {} but is {}", place.Text(),
                                       limits.least, limits.most, value));
      return;
    }
  }

  void Components(const float* values, int count, float most, const Place& place) {
    for (int i = 0; i < count; ++i)
      if (!(std::abs(values[i]) <= most))
        problems.push_back(fmt::format("{}: {} is too far away", place.Text(), values[i]));
  }

  void Color(const float* values, const Place& place) {
    for (int i = 0; i < 4; ++i)
      if (!(values[i] >= 0 && values[i] <= 1)) {
        problems.push_back(fmt::format("{}: {} is no part of a colour; they go from 0 to 1",
                                       place.Text(), values[i]));
        return;
      }
  }
};

}  // namespace

std::vector<std::string> FindOddValues(const engine::RecordType& type, const void* record,
                                       std::string_view place) {
  Search search;
  search.Record(type, record, {nullptr, place});
  return std::move(search.problems);
}

}  // namespace game
