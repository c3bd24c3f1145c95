// Every tuning value of the newer game, in the groups of "StaticData/Balance/Balance". What ships
// stands in that file; the defaults here only serve what it leaves out. Remote values, when they
// are on, overwrite single fields at the start, so ask for a value when you need it. What nobody
// reads stands last in its group and says so; the file and the remote values have it all the same.
//
//   _staticData.Balance().Gameplay.FastReviveCount
#pragma once
#include <array>
#include <string>
#include <vector>

#include "data/type_ids.h"
#include "engine/content/record.h"

namespace game {

/// Some amount of a currency.
struct Price {
  RECORD(Price);
  FIELD(CurrencyTypeId, CurrencyTypeId) = CurrencyTypeId::Money;
  FIELD(int, Amount) = 0;
};

struct Range {
  RECORD(Range);
  FIELD(float, Min) = 0;
  FIELD(float, Max) = 0;

  /// `more`: how far beyond both ends still counts.
  bool Contains(float value, float more = 0) const {
    return Min - more <= value && value <= Max + more;
  }
  std::string ToString() const;  // "Min: 4, Max: 10"
};

namespace balance {

NAMED_ENUM(ShowNextButtonMode, AfterTutorial, OnlyFirstLevel);
NAMED_ENUM(RacerUIType, Down, Upper);
NAMED_ENUM(DamagePower, Light, Medium, Hard);
NAMED_ENUM(KickResult, Knockout, Kill);

// --- money for tricks

struct TrickReward {
  RECORD(TrickReward);
  FIELD(int, Reward) = 0;     // for one trick
  FIELD(int, StreakPay) = 0;  // more for each step of a streak
};
struct RewardsData {
  RECORD(RewardsData);
  FIELD(TrickReward, Overtake) = {10, 2};
  FIELD(TrickReward, NearMiss) = {25, 25};
  FIELD(TrickReward, TouchDown) = {50, 50};
};

/// What a new player owns and wears.
struct Defaults {
  RECORD(Defaults);
  FIELD(MotoTypeId, StartupMoto) = MotoTypeId::Cross;
  FIELD(int, StartupMoney) = 0;
  FIELD(HelmetTypeId, StartupHelmet) = HelmetTypeId::Nothing;
  FIELD(ClothTypeID, StartupTop) = ClothTypeID::SpeedTopRedJacket;
  FIELD(ClothTypeID, StartupLegs) = ClothTypeID::SpeedLegsRedJeans;
  FIELD(ClothTypeID, StartupBoots) = ClothTypeID::SpeedBootsBlackLong;
  FIELD(bool, PromoBikesIsEnabled) = true;  // bikes that are won by watching ads
  FIELD(bool, GarageIcoCasualVariant) = false;
  // Read by nothing.
  FIELD(MotoTypeId, TutorialMoto) = MotoTypeId::Cross;
  FIELD(PackTypeId, StartMotoPack) = PackTypeId::Moto_Cross;
  FIELD(bool, IsUpgradesEnabled) = true;
};

// --- the race

/// Rivals adapt to the player: 1 is an average one.
struct SkillSettings {
  RECORD(SkillSettings);
  FIELD(int, RefreshSkillGamePeriodically) = 2;  // races between two adjustments
  FIELD(float, SkillIncreaseStep) = 0.05f;
  FIELD(float, SkillReduceStep) = 0.25f;
  FIELD(float, MinSkill) = 0.5f;
  FIELD(float, MaxSkill) = 2;
  FIELD(engine::Vector2, Range) = {-0.1f, 0.5f};  // how far single rivals stray from it
  FIELD(float, DefaultSkill) = 1;                 // of a new player
};
/// How much a rival far ahead slows down.
struct RivalSlowDownerSettings {
  RECORD(RivalSlowDownerSettings);
  FIELD(float, IntensityForSkillOne) = 2.5f;
  FIELD(float, SkillForIntensityZero) = 1.6f;
};
/// What a step of Speed, Power or Nitro costs beside its place in the series of prices.
struct Upgrades {
  RECORD(Upgrades);
  FIELD(float, BasePriceMultiplayer) = 0.1f;  // share of the bike's own price
  FIELD(float, BaseSharePerPoint) = 0;        // as much more of it for each step bought before
  FIELD(float, PricePerPoint) = 50;           // coins for each step bought before
};
/// What the bars of Speed, Power and Nitro do to the player's ride. All but Handling are those of
/// the first bar above the least bike there is. The higher a bike stands as it comes, the less one
/// more brings; but of the steps that are bought for it, each brings more than the one before.
struct UpgradeStep {
  RECORD(UpgradeStep);
  FIELD(float, TopSpeed) = 4;       // m/s, for Speed; the engine grows with it
  FIELD(float, Push) = 0.06f;       // share by which the engine pushes harder, for Power
  FIELD(float, StartPush) = 0.1f;   // the same once more after the start duel, for Power
  FIELD(float, Tank) = 3;           // points of Nitro: a larger tank
  FIELD(float, NitroPush) = 0.1f;   // share by which nitro pushes harder, for Nitro
  FIELD(float, Next) = 0.88f;       // what the next bar brings, as a share of the one before it
  FIELD(float, Rise) = 1.07f;       // the same of each step that is bought for a bike
  FIELD(int, Handling) = 1;         // points of Handle: Power holds and brakes better
  FIELD(float, RivalShare) = 0.5f;  // rivals grow by so much of what the player's bike has gained
};

/// What one kind of attack does to the rider who is hit.
struct ReactionOnKick {
  RECORD(ReactionOnKick);
  FIELD(AttackTypeId, AttackTypeId) = AttackTypeId::Push;
  FIELD(float, SideForce) = 405000;  // N for one physics step
  FIELD(float, BackForce) = 200000;
  FIELD(DamagePower, Effect) = DamagePower::Light;
  FIELD(float, WobblingAmplitude) = 1.5f;  // m
  FIELD(float, WobblingFrequency) = 15;
  FIELD(float, WobblingIncreasing) = 0;
  FIELD(float, KnockoutTime) = 2;           // s
  FIELD(float, KnockoutStartDistance) = 4;  // m
  FIELD(float, KnockoutLaggingSpeed) = 2;   // m/s
  FIELD(balance::KickResult, KickResult) = balance::KickResult::Knockout;
  FIELD(float, MaxAttackDistance) = 3.5f;  // m between the bikes, sideways
  FIELD(float, ValidDistance) = 2.5f;
  FIELD(float, ActivationDistance) = 4;
  FIELD(float, KickTime) = 0.6f;  // s from the start of the move to the blow
};
/// The list as a document of its own, so that it can be replaced whole.
struct ROK {
  RECORD(ROK);
  FIELD(std::vector<ReactionOnKick>, Vle);
};
/// The player's blow to the side. Positions are the rival's, seen from the player, in metres.
struct SideKick {
  RECORD(SideKick);
  FIELD(ROK, Reactions);
  FIELD(float, SpeedExtrapolation) = 5.5f;
  FIELD(Range, ZPositionRange) = {-2, 1.15f};
  FIELD(Range, ZSpeedRange) = {-7, 17};
  FIELD(float, ZPositionThreshold) = 1.5f;
  FIELD(float, Timeout) = 1;
  FIELD(float, CloseContactTime) = 2;
  FIELD(float, CloseContactXDistance) = 1.5f;
  FIELD(float, CloseContactCancelDistance) = 3;
  // Read by nothing.
  FIELD(Range, XPositionRange) = {-0.5f, 1.5f};
  FIELD(float, Time) = 0.15f;
  FIELD(float, SidePower) = 750000;
  FIELD(float, BackPower) = 100000;
  FIELD(float, ContusionTime) = 10;
  FIELD(float, LostControlTime) = 2;
  FIELD(float, CalculationError) = 2;

  /// Throws for a kind of attack that the list does not have.
  const ReactionOnKick& ReactionOn(AttackTypeId typeId) const;
};
struct BackKick {
  RECORD(BackKick);
  FIELD(Range, XPositionRange) = {-0.5f, 0.5f};
  FIELD(Range, YPositionRange) = {-0.5f, 0.5f};
  FIELD(Range, ZPositionRange) = {-3.2f, 0};
  FIELD(float, MinDotValue) = 0.85f;
  FIELD(float, Threshold) = 4500;
};
/// Weights for drawing 0, 1, 2 or 3 attackers.
struct Probability {
  RECORD(Probability);
  FIELD(float, Zero) = 0;
  FIELD(float, One) = 0;
  FIELD(float, Two) = 0;
  FIELD(float, Three) = 0;
};
/// Rivals that attack the player.
struct AttakerBehaviour {
  RECORD(AttakerBehaviour);
  FIELD(float, CooldownAfterDecision) = 5;  // s
  FIELD(Range, RangeX) = {-2.12f, 2.12f};   // m, where the player must be
  FIELD(Range, RangeY) = {-2, 2};
  FIELD(Range, RangeZ) = {-2.25f, 2.1f};
  FIELD(float, TimeBeforeAttack) = 0.5f;  // s
  FIELD(float, SoonAttackTime) = 0.35f;
  FIELD(float, TimeBetweenAttack) = 1;
  FIELD(float, PlayerSpeedReduction) = 0.85f;
  FIELD(float, PlayerWobblingAmplitude) = 0.25f;
  FIELD(float, PlayerWobblingFrequency) = 20;
  FIELD(float, PlayerWobblingTime) = 2;
  // Read by nothing.
  FIELD(balance::Probability, Probability);
};
struct Fighting {
  RECORD(Fighting);
  FIELD(bool, IsEnabled) = false;
  FIELD(balance::SideKick, SideKick);
  FIELD(balance::BackKick, BackKick);
  FIELD(balance::AttakerBehaviour, AttakerBehaviour);
};

/// A decision that a rival takes again and again.
struct RivalBehaviourData {
  RECORD(RivalBehaviourData);
  FIELD(float, Probability) = 0.5f;
  FIELD(float, TimeoutPositive) = 5;  // s until the next one, after a yes
  FIELD(float, TimeoutNegative) = 1;  // s after a no
};
struct Rival {
  RECORD(Rival);
  FIELD(RivalBehaviourData, AlongIfBack) = {1, 5, 1};
  FIELD(RivalBehaviourData, AlongIfNear) = {0.2f, 10, 1};
  FIELD(RivalBehaviourData, AlongIfInFront) = {0.35f, 3, 1};
  FIELD(RivalBehaviourData, RageIfNear) = {0.5f, 0.5f, 1};
  FIELD(float, Reserve) = 6;  // m/s above its own top speed with which a bike comes to the player
  /// m/s of top speed for each point of `RivalSpeed` beyond those of the player's first bike.
  FIELD(float, TopSpeedPerPoint) = 1;
};
/// Long side slides cost speed.
struct Skiing {
  RECORD(Skiing);
  FIELD(float, TimeToFullSpeed) = 12;  // s
  FIELD(float, MaxSpeed) = 105;        // m/s; not below the fastest bike's own limit
  FIELD(float, SlowdownThresholdTime) = 0.75f;
  FIELD(float, TimeToNormalSpeed) = 3;
  FIELD(float, SideSpeedThreshold) = 2.5f;  // m/s
};

struct Gameplay {
  RECORD(Gameplay);
  FIELD(SkillSettings, Skill);
  FIELD(RivalSlowDownerSettings, SlowDowner);
  FIELD(balance::Upgrades, Upgrades);
  FIELD(balance::UpgradeStep, UpgradeStep);
  FIELD(balance::Fighting, Fighting);
  FIELD(balance::Rival, Rival);
  FIELD(bool, HasNitroForOvertake) = true;
  FIELD(float, NitroPerOvertake) = 1;  // points of the tank
  FIELD(float, NitroPerTouchDown) = 3;
  FIELD(float, NitroPerNearMiss) = 1;
  FIELD(float, RaceNitroFromDifficulty) = 1;
  FIELD(float, NitroPerCollect) = 3;
  FIELD(Range, OpponentNitroDelay) = {4, 10};  // s
  FIELD(float, MaxNearMissingTime) = 0.5f;     // s
  FIELD(float, MaxStartXThreshold) = 1.2f;     // m sideways that still count as a near miss
  FIELD(int, FastReviveCount) = 2;             // free revives in a race
  FIELD(int, ReviveForAdsCount) = 1;
  FIELD(float, RagdollFlyTime) = 0;       // s; 0: until the rider has come to rest
  FIELD(int, FirstGarageAppearance) = 3;  // first level that is entered through the lobby
  FIELD(int, RequestRateAppLevel) = 4;
  FIELD(int, LevelWithoutLose) = 5;  // below it a rival's win is only a narrow loss
  FIELD(bool, GarageTutorialEnabled) = true;
  FIELD(bool, BlockGameWithoutInternet) = false;
  FIELD(int, SkipEndWindowPossibilityFromLevel) = 1000000;
  FIELD(float, Friction) = 1.6f;
  FIELD(float, Sensitivity) = 0.023f;  // of the drag that steers
  FIELD(float, AccelerationForMoveFactor) = 1.75f;
  FIELD(balance::Skiing, Skiing);
  FIELD(balance::RacerUIType, RacerUIType) = balance::RacerUIType::Down;
  // Read by nothing.
  FIELD(bool, GarageRewardAnimationEnabled) = true;
  FIELD(balance::ShowNextButtonMode,
        ShowNextButtonMode) = balance::ShowNextButtonMode::AfterTutorial;
  FIELD(bool, HideNextRaceInFirstGrgShow) = true;
  FIELD(std::string, WinWindowToGarageButtonText) = "CONTINUE";
  FIELD(bool, ShowRestartButtonInFinish) = true;
};

// --- the rest

struct Rider {
  RECORD(Rider);
  FIELD(int, CountOfOpponentsWithHair) = 0;
  FIELD(bool, Hair) = false;
};
struct AdRewards {
  RECORD(AdRewards);
  // Read by nothing.
  FIELD(float, PercentOfMotoAdReward) = 0;
};
/// Content that is fetched when it is needed.
struct Addressable {
  RECORD(Addressable);
  // Read by nothing.
  FIELD(std::string, CDNRootPath) = "https://content.corvanta.example/";
  FIELD(int, CheckContentStateTimeOut) = 7000;  // ms
};
/// Whole documents that replace shipped data at the start; an empty text replaces nothing.
struct JsonParameters {
  RECORD(JsonParameters);
  FIELD(std::string, MotoProgression);
  FIELD(std::string, LevelConfigsPart1);  // these four are compressed
  FIELD(std::string, LevelConfigsPart2);
  FIELD(std::string, LevelConfigsPart3);
  FIELD(std::string, LevelConfigsPart4);
  FIELD(std::string, MotoConfig);
  FIELD(std::string, PackProgression);
  FIELD(std::string, ClubMotoPrices);
};
struct Ads {
  RECORD(Ads);
  FIELD(bool, UseBanners) = false;
  FIELD(bool, DrawBannerBack) = false;
};
/// How many club points a level gives.
struct ClubPoints {
  RECORD(ClubPoints);
  FIELD(float, CurveConstant) = 0.09f;
  FIELD(float, StartCoefficient) = 1;
  FIELD(float, MaxCoefficient) = 60;
};
struct GameBalance {
  RECORD(GameBalance);
  FIELD(balance::ClubPoints, ClubPoints);
};
struct EndGameWindowParameters {
  RECORD(EndGameWindowParameters);
  FIELD(float, FillClubProgressTime) = 1;  // s
};
struct UiParameters {
  RECORD(UiParameters);
  FIELD(EndGameWindowParameters, EndWindow);
};

}  // namespace balance

struct BalanceStaticData {
  RECORD(BalanceStaticData);
  FIELD(balance::RewardsData, Rewards);
  FIELD(balance::Defaults, Defaults);
  FIELD(balance::Gameplay, Gameplay);
  FIELD(balance::Rider, Rider);
  FIELD(balance::AdRewards, AdRewards);
  FIELD(balance::Addressable, Addressable);
  FIELD(balance::JsonParameters, JsonParameters);
  FIELD(balance::Ads, Ads);
  FIELD(balance::GameBalance, GameBalance);
  FIELD(balance::UiParameters, Ui);
};

}  // namespace game
