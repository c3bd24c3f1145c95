#include "start/remote_config.h"

#include <algorithm>

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "data/balance_static_data.h"
#include "engine/log.h"

namespace game {

using Json = nlohmann::ordered_json;
using Kind = engine::FieldType::Kind;

struct RemoteConfig::Value {
  std::string field;
  std::string key;
  Json value;
};

namespace {

struct BuiltIn {
  std::string_view field;
  Json value;
};

/// What the publisher's kit holds until it has received something. A document without text leaves
/// the shipped data as they are.
const std::vector<BuiltIn>& BuiltInValues() {
  static const std::vector<BuiltIn> values{
      {"Rewards.Overtake.Reward", 1},
      {"Rewards.Overtake.StreakPay", 0},
      {"Rewards.NearMiss.Reward", 2},
      {"Rewards.NearMiss.StreakPay", 0},
      {"Rewards.TouchDown.Reward", 4},
      {"Rewards.TouchDown.StreakPay", 0},

      {"Defaults.StartupMoto", 1},
      {"Defaults.TutorialMoto", 1},
      {"Defaults.StartupMoney", 0},
      {"Defaults.StartupHelmet", 0},
      {"Defaults.StartupTop", 26},
      {"Defaults.StartupLegs", 27},
      {"Defaults.StartupBoots", 25},
      {"Defaults.StartMotoPack", 9},
      {"Defaults.PromoBikesIsEnabled", 1},
      {"Defaults.GarageIcoCasualVariant", 0},
      {"Defaults.IsUpgradesEnabled", 1},

      {"Gameplay.Skill.RefreshSkillGamePeriodically", 1},
      {"Gameplay.Skill.SkillIncreaseStep", 0.1},
      {"Gameplay.Skill.SkillReduceStep", 0.25},
      {"Gameplay.Skill.MinSkill", 0.5},
      {"Gameplay.Skill.MaxSkill", 2.5},
      {"Gameplay.Skill.Range.x", 0},
      {"Gameplay.Skill.Range.y", 0},
      {"Gameplay.Skill.DefaultSkill", 0.95},
      {"Gameplay.SlowDowner.IntensityForSkillOne", 3.3},
      {"Gameplay.SlowDowner.SkillForIntensityZero", 3},
      {"Gameplay.Upgrades.BasePriceMultiplayer", 0.1},
      {"Gameplay.Upgrades.PricePerPoint", 100},
      {"Gameplay.Fighting.IsEnabled", 0},
      {"Gameplay.Fighting.SideKick.Reactions", ""},
      {"Gameplay.Fighting.SideKick.SpeedExtrapolation", 5.5},
      {"Gameplay.Fighting.SideKick.ZPositionRange.Min", -1.5},
      {"Gameplay.Fighting.SideKick.ZPositionRange.Max", 1.5},
      {"Gameplay.Fighting.SideKick.XPositionRange.Min", -1},
      {"Gameplay.Fighting.SideKick.XPositionRange.Max", 1},
      {"Gameplay.Fighting.SideKick.ZSpeedRange.Min", -7},
      {"Gameplay.Fighting.SideKick.ZSpeedRange.Max", 17},
      {"Gameplay.Fighting.SideKick.ZPositionThreshold", 0.5},
      {"Gameplay.Fighting.SideKick.SidePower", 750000},
      {"Gameplay.Fighting.SideKick.BackPower", 100000},
      {"Gameplay.Fighting.SideKick.Timeout", 1},
      {"Gameplay.Fighting.SideKick.ContusionTime", 10},
      {"Gameplay.Fighting.SideKick.LostControlTime", 1},
      {"Gameplay.Fighting.SideKick.CalculationError", 1},
      {"Gameplay.Fighting.SideKick.Time", 0.15},
      {"Gameplay.Fighting.SideKick.CloseContactTime", 2},
      {"Gameplay.Fighting.SideKick.CloseContactXDistance", 1.5},
      {"Gameplay.Fighting.SideKick.CloseContactCancelDistance", 3},
      {"Gameplay.Fighting.BackKick.XPositionRange.Min", -0.5},
      {"Gameplay.Fighting.BackKick.XPositionRange.Max", 0.5},
      {"Gameplay.Fighting.BackKick.YPositionRange.Min", -0.5},
      {"Gameplay.Fighting.BackKick.YPositionRange.Max", 0.5},
      {"Gameplay.Fighting.BackKick.ZPositionRange.Min", -3.2},
      {"Gameplay.Fighting.BackKick.ZPositionRange.Max", 0},
      {"Gameplay.Fighting.BackKick.MinDotValue", 0.85},
      {"Gameplay.Fighting.BackKick.Threshold", 4500},
      {"Gameplay.Fighting.AttakerBehaviour.CooldownAfterDecision", 5},
      {"Gameplay.Fighting.AttakerBehaviour.Probability.Zero", 0},
      {"Gameplay.Fighting.AttakerBehaviour.Probability.One", 0},
      {"Gameplay.Fighting.AttakerBehaviour.Probability.Two", 0},
      {"Gameplay.Fighting.AttakerBehaviour.Probability.Three", 1},
      {"Gameplay.Fighting.AttakerBehaviour.RangeX.Min", -2.12},
      {"Gameplay.Fighting.AttakerBehaviour.RangeX.Max", 2.12},
      {"Gameplay.Fighting.AttakerBehaviour.RangeY.Min", -2},
      {"Gameplay.Fighting.AttakerBehaviour.RangeY.Max", 2},
      {"Gameplay.Fighting.AttakerBehaviour.RangeZ.Min", -1.35},
      {"Gameplay.Fighting.AttakerBehaviour.RangeZ.Max", 1.25},
      {"Gameplay.Fighting.AttakerBehaviour.TimeBeforeAttack", 0.75},
      {"Gameplay.Fighting.AttakerBehaviour.SoonAttackTime", 0.35},
      {"Gameplay.Fighting.AttakerBehaviour.TimeBetweenAttack", 1},
      {"Gameplay.Fighting.AttakerBehaviour.PlayerSpeedReduction", 0.85},
      {"Gameplay.Fighting.AttakerBehaviour.PlayerWobblingAmplitude", 0.25},
      {"Gameplay.Fighting.AttakerBehaviour.PlayerWobblingFrequency", 20},
      {"Gameplay.Fighting.AttakerBehaviour.PlayerWobblingTime", 2},
      {"Gameplay.Rival.AlongIfBack.Probability", 1},
      {"Gameplay.Rival.AlongIfBack.TimeoutPositive", 10},
      {"Gameplay.Rival.AlongIfBack.TimeoutNegative", 1},
      {"Gameplay.Rival.AlongIfNear.Probability", 5},
      {"Gameplay.Rival.AlongIfNear.TimeoutPositive", 10},
      {"Gameplay.Rival.AlongIfNear.TimeoutNegative", 1},
      {"Gameplay.Rival.AlongIfInFront.Probability", 1},
      {"Gameplay.Rival.AlongIfInFront.TimeoutPositive", 3},
      {"Gameplay.Rival.AlongIfInFront.TimeoutNegative", 1},
      {"Gameplay.Rival.RageIfNear.Probability", 0},
      {"Gameplay.Rival.RageIfNear.TimeoutPositive", 0.5},
      {"Gameplay.Rival.RageIfNear.TimeoutNegative", 1},
      {"Gameplay.HasNitroForOvertake", 1},
      {"Gameplay.NitroPerOvertake", 1.2},
      {"Gameplay.NitroPerTouchDown", 4},
      {"Gameplay.NitroPerNearMiss", 2.3},
      {"Gameplay.RaceNitroFromDifficulty", 1},
      {"Gameplay.NitroPerCollect", 3.34},
      {"Gameplay.OpponentNitroDelay.Min", 5},
      {"Gameplay.OpponentNitroDelay.Max", 12},
      {"Gameplay.MaxNearMissingTime", 0.5},
      {"Gameplay.MaxStartXThreshold", 2.2},
      {"Gameplay.FastReviveCount", 1000},
      {"Gameplay.ReviveForAdsCount", 1},
      {"Gameplay.RagdollFlyTime", 0},
      {"Gameplay.FirstGarageAppearance", 1},
      {"Gameplay.RequestRateAppLevel", 6},
      {"Gameplay.LevelWithoutLose", 5000},
      {"Gameplay.GarageTutorialEnabled", 1},
      {"Gameplay.GarageRewardAnimationEnabled", 1},
      {"Gameplay.ShowNextButtonMode", 1},
      {"Gameplay.HideNextRaceInFirstGrgShow", 1},
      {"Gameplay.WinWindowToGarageButtonText", "CONTINUE"},
      {"Gameplay.ShowRestartButtonInFinish", 1},
      {"Gameplay.BlockGameWithoutInternet", 0},
      {"Gameplay.SkipEndWindowPossibilityFromLevel", 0},
      {"Gameplay.Friction", 1.4},
      {"Gameplay.Sensitivity", 24.84},
      {"Gameplay.AccelerationForMoveFactor", 0},
      {"Gameplay.Skiing.TimeToFullSpeed", 7},
      {"Gameplay.Skiing.MaxSpeed", 105},
      {"Gameplay.Skiing.SlowdownThresholdTime", 0},
      {"Gameplay.Skiing.TimeToNormalSpeed", 0},
      {"Gameplay.Skiing.SideSpeedThreshold", 1000},
      {"Gameplay.RacerUIType", 1},

      {"Rider.CountOfOpponentsWithHair", 1},
      {"Rider.Hair", 1},

      {"AdRewards.PercentOfMotoAdReward", 20},

      {"Addressable.CDNRootPath", "https://content.corvanta.example/"},
      {"Addressable.CheckContentStateTimeOut", 7000},

      {"JsonParameters.MotoProgression", ""},
      {"JsonParameters.LevelConfigsPart1", ""},
      {"JsonParameters.LevelConfigsPart2", ""},
      {"JsonParameters.LevelConfigsPart3", ""},
      {"JsonParameters.LevelConfigsPart4", ""},
      {"JsonParameters.MotoConfig", ""},
      {"JsonParameters.PackProgression", ""},
      {"JsonParameters.ClubMotoPrices", ""},

      {"Ads.UseBanners", 0},
      {"Ads.DrawBannerBack", 0},

      {"GameBalance.ClubPoints.CurveConstant", 0.09},
      {"GameBalance.ClubPoints.StartCoefficient", 1},
      {"GameBalance.ClubPoints.MaxCoefficient", 60},

      {"Ui.EndWindow.FillClubProgressTime", 1},
  };
  return values;
}

/// "Addressable.CDNRootPath" -> "addressable_c_d_n_root_path". The one-letter parts of a vector are
/// joined to its name: "…_rangex".
std::string KeyOf(std::string_view field) {
  std::string key;
  bool isFirst = true;  // letter of a name
  for (size_t i = 0; i < field.size(); ++i) {
    const char letter = field[i];
    const bool isCapital = letter >= 'A' && letter <= 'Z';
    const bool isPoint = letter == '.';
    if (isPoint ? i + 2 < field.size() : isCapital && !isFirst) key += '_';
    if (!isPoint) key += isCapital ? static_cast<char>(letter - 'A' + 'a') : letter;
    isFirst = isPoint;
  }
  return key;
}

/// Throws a ContentError if it does not fit.
void Write(BalanceStaticData& balance, const std::string& field, const std::string& key,
           const Json& value) {
  if (field.ends_with(".x") || field.ends_with(".y")) {
    const std::string vector = field.substr(0, field.size() - 2);
    engine::FindField(balance, vector).Read(Json{{field.substr(field.size() - 1), value}}, key);
    return;
  }
  const engine::FieldRef target = engine::FindField(balance, field);
  switch (target.type->kind) {
    case Kind::Bool:
      if (value.is_number_integer()) return target.Read(value.get<int64_t>() != 0, key);
      break;
    case Kind::Integer: {
      const auto names = target.type->names;
      if (names && value.is_number_integer() && names().NameOf(value.get<int64_t>()).empty())
        throw engine::ContentError(
            fmt::format("{}: this version knows no choice {}", key, value.get<int64_t>()));
      break;
    }
    case Kind::Record: {  // a document of its own
      if (!value.is_string()) throw engine::ContentError(key + ": the value should be a text");
      const auto& text = value.get_ref<const std::string&>();
      if (text.find_first_not_of(" \t\r\n") == std::string::npos) return;
      engine::ReadJson(balance.Gameplay.Fighting.SideKick.Reactions, text, key);
      return;
    }
    default:
      break;
  }
  target.Read(value, key);
}

}  // namespace

RemoteConfig::RemoteConfig() {
  for (const auto& [field, value] : BuiltInValues())
    _values.push_back({std::string(field), KeyOf(field), value});
}
RemoteConfig::~RemoteConfig() = default;

std::vector<std::string> RemoteConfig::Keys() const {
  std::vector<std::string> keys;
  for (const Value& value : _values) keys.push_back(value.key);
  return keys;
}

void RemoteConfig::Read(const std::string& json, std::string_view source) {
  const Json received = Json::parse(json, nullptr, false);
  if (!received.is_object()) {
    engine::log::Error("{}: remote values should be a JSON object", source);
    return;
  }
  BalanceStaticData trial;
  for (const auto& [key, value] : received.items()) {
    const auto known = std::ranges::find(_values, key, &Value::key);
    if (known == _values.end()) {
      engine::log::Warning("{}: there is no remote value '{}'", source, key);
      continue;
    }
    try {
      Write(trial, known->field, key, value);
      known->value = value;
    } catch (const engine::ContentError& error) {
      engine::log::Error("{}: {}", source, error.what());
    }
  }
}

void BalancePatcher::Patch() {
  for (const auto& value : _remoteConfig._values)
    Write(_balance, value.field, value.key, value.value);
}

}  // namespace game
