// All tuning values of the main game, in the groups of "StaticData/Balance/Balance". That file has
// the values of the released game. A default in this header is only used if the file leaves the
// field out. Remote values can replace single fields when the game starts, so read a value only
// when you need it. Fields that no code reads come last in their group, under "No code reads
// the fields below". They stay because the file and the remote values still have them.
//
//   _staticData.Balance().Gameplay.FastReviveCount
#pragma once
#include <array>
#include <string>
#include <vector>

#include "data/type_ids.h"
#include "engine/content/record.h"

namespace game {

/// An amount of money in one currency.
struct Price {
  RECORD(Price);
  FIELD(game::CurrencyTypeId, CurrencyTypeId) = CurrencyTypeId::Money;
  FIELD(int, Amount) = 0;
};

struct Range {
  RECORD(Range);
  FIELD(float, Min) = 0;
  FIELD(float, Max) = 0;

  /// True if `value` is in this range. `more` widens the range at both ends.
  bool Contains(float value, float more = 0) const {
    return Min - more <= value && value <= Max + more;
  }
  std::string ToString() const;  // returns for example "Min: 4, Max: 10"
};

namespace balance {

NAMED_ENUM(ShowNextButtonMode, AfterTutorial, OnlyFirstLevel);
NAMED_ENUM(RacerUIType, Down, Upper);
NAMED_ENUM(DamagePower, Light, Medium, Hard);
NAMED_ENUM(KickResult, Knockout, Kill);

// --- money for tricks

struct TrickReward {
  RECORD(TrickReward);
  FIELD(int, Reward) = 0;     // money for the first trick of a streak
  FIELD(int, StreakPay) = 0;  // each trick of a streak pays this much more than the one before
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
  FIELD(bool, PromoBikesIsEnabled) = true;  // if true, players can win some bikes by watching ads
  FIELD(bool, GarageIcoCasualVariant) = false;
  // No code reads the fields below.
  FIELD(MotoTypeId, TutorialMoto) = MotoTypeId::Cross;
  FIELD(PackTypeId, StartMotoPack) = PackTypeId::Moto_Cross;
  FIELD(bool, IsUpgradesEnabled) = true;
};

// --- the race

/// How the skill of rivals follows the player's skill. 1 is an average rider.
struct SkillSettings {
  RECORD(SkillSettings);
  FIELD(int, RefreshSkillGamePeriodically) = 2;  // the skill changes after this many races
  FIELD(float, SkillIncreaseStep) = 0.05f;
  FIELD(float, SkillReduceStep) = 0.25f;
  FIELD(float, MinSkill) = 0.5f;
  FIELD(float, MaxSkill) = 2;
  // Limits of the random difference between a rival's skill and the player's.
  FIELD(engine::Vector2, Range) = {-0.1f, 0.5f};
  FIELD(float, DefaultSkill) = 1;  // skill of a new player
};
/// How much a rival slows down when far ahead of the player.
struct RivalSlowDownerSettings {
  RECORD(RivalSlowDownerSettings);
  FIELD(float, IntensityForSkillOne) = 2.5f;
  FIELD(float, SkillForIntensityZero) = 1.6f;
};
/// Amounts that are added to the price that PriceService calculates for an upgrade.
struct Upgrades {
  RECORD(Upgrades);
  // This share of the bike's StepPriceBase is added to the price of an upgrade.
  FIELD(float, BasePriceMultiplayer) = 0.1f;
  FIELD(float, BaseSharePerPoint) = 0;  // each earlier upgrade raises BasePriceMultiplayer by this
  FIELD(float, PricePerPoint) = 50;     // coins that each earlier upgrade adds to the price
  FIELD(float, NitroShare) = 1;  // for Nitro upgrades, the added amounts are multiplied by this
};
/// How much better each dash makes a bike. In the garage, Speed, Power and Nitro each have a bar of
/// dashes. The first dash of a bar adds nothing, and the second adds the values below. `Next` and
/// `Rise` change these values for each further dash.
struct UpgradeStep {
  RECORD(UpgradeStep);
  FIELD(float, TopSpeed) = 4;  // top speed that a dash of Speed adds, m/s
  FIELD(float, Push) = 0.06f;  // share of the engine's force that a dash of Power adds
  // Share of the engine's force that a dash of Power adds right after the start duel.
  FIELD(float, StartPush) = 0.1f;
  FIELD(float, Tank) = 3;          // how much a dash of Nitro enlarges the tank, in points
  FIELD(float, NitroPush) = 0.1f;  // share of nitro's force that a dash of Nitro adds
  // Each dash that a new bike already has improves the bike less than the dash before it. 0.88
  // means 12% less.
  FIELD(float, Next) = 0.88f;
  // Each dash that the player buys improves the bike more than the dash before it. 1.07 means 7%
  // more.
  FIELD(float, Rise) = 1.07f;
  FIELD(int, Handling) = 1;  // points for grip and brakes that each bought dash of Power adds
  // If the player's bike is better than the first bike, rivals improve by this share of the
  // difference.
  FIELD(float, RivalShare) = 0.5f;
};

/// What happens to a rider who is hit by one kind of attack.
struct ReactionOnKick {
  RECORD(ReactionOnKick);
  FIELD(game::AttackTypeId, AttackTypeId) = AttackTypeId::Push;
  FIELD(float, SideForce) = 405000;  // pushes the bike aside for one physics step, N
  FIELD(float, BackForce) = 200000;
  FIELD(DamagePower, Effect) = DamagePower::Light;
  FIELD(float, WobblingAmplitude) = 1.5f;  // how far the bike weaves to either side, m
  FIELD(float, WobblingFrequency) = 15;
  FIELD(float, WobblingIncreasing) = 0;
  // How long the rider is dizzy, s. After a deadly blow, the time until the rider falls.
  FIELD(float, KnockoutTime) = 2;
  // How far behind the player the rider first rides, m. Below 0 is ahead of the player.
  FIELD(float, KnockoutStartDistance) = 4;
  FIELD(float, KnockoutLaggingSpeed) = 2;  // speed at which the rider then falls farther back, m/s
  FIELD(balance::KickResult, KickResult) = balance::KickResult::Knockout;
  FIELD(float, MaxAttackDistance) = 3.5f;  // how far the attack reaches to the side, m
  FIELD(float, ValidDistance) = 2.5f;
  FIELD(float, ActivationDistance) = 4;
  FIELD(float, KickTime) = 0.6f;  // time from the start of an attack until the hit, s
};
/// Holds the list of reactions to attacks in a separate record, so that one remote value can
/// replace the whole list.
struct ROK {
  RECORD(ROK);
  FIELD(std::vector<ReactionOnKick>, Vle);
};
/// The player's attack to the side. Positions are those of the rival, in metres, relative to the
/// player.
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
  // No code reads the fields below.
  FIELD(Range, XPositionRange) = {-0.5f, 1.5f};
  FIELD(float, Time) = 0.15f;
  FIELD(float, SidePower) = 750000;
  FIELD(float, BackPower) = 100000;
  FIELD(float, ContusionTime) = 10;
  FIELD(float, LostControlTime) = 2;
  FIELD(float, CalculationError) = 2;

  /// Returns the reaction to this attack. Throws if the list has none.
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
/// The chances that 0, 1, 2 or 3 rivals attack at once.
struct Probability {
  RECORD(Probability);
  FIELD(float, Zero) = 0;
  FIELD(float, One) = 0;
  FIELD(float, Two) = 0;
  FIELD(float, Three) = 0;
};
/// How rivals attack the player.
struct AttakerBehaviour {
  RECORD(AttakerBehaviour);
  FIELD(float, CooldownAfterDecision) = 5;  // time until rivals decide again whether to attack, s
  // A rival attacks only a player who is this near, m: to the side (X), in height (Y) and along the
  // road (Z).
  FIELD(Range, RangeX) = {-2.12f, 2.12f};
  FIELD(Range, RangeY) = {-2, 2};
  FIELD(Range, RangeZ) = {-2.25f, 2.1f};
  // How long a rival waits near the player before it attacks, s.
  FIELD(float, TimeBeforeAttack) = 0.5f;
  FIELD(float, SoonAttackTime) = 0.35f;
  FIELD(float, TimeBetweenAttack) = 1;
  FIELD(float, PlayerSpeedReduction) = 0.85f;
  FIELD(float, PlayerWobblingAmplitude) = 0.25f;
  FIELD(float, PlayerWobblingFrequency) = 20;
  FIELD(float, PlayerWobblingTime) = 2;
  // No code reads the fields below.
  FIELD(balance::Probability, Probability);
};
struct Fighting {
  RECORD(Fighting);
  FIELD(bool, IsEnabled) = false;
  FIELD(balance::SideKick, SideKick);
  FIELD(balance::BackKick, BackKick);
  FIELD(balance::AttakerBehaviour, AttakerBehaviour);
};

/// A decision that rivals make again and again: to ride beside the player or not, or to attack or
/// not.
struct RivalBehaviourData {
  RECORD(RivalBehaviourData);
  FIELD(float, Probability) = 0.5f;   // chance that the rival decides yes, 0 to 1
  FIELD(float, TimeoutPositive) = 5;  // time from a yes to the next decision, s
  FIELD(float, TimeoutNegative) = 1;  // time from a no to the next decision, s
};
struct Rival {
  RECORD(Rival);
  FIELD(RivalBehaviourData, AlongIfBack) = {1, 5, 1};
  FIELD(RivalBehaviourData, AlongIfNear) = {0.2f, 10, 1};
  FIELD(RivalBehaviourData, AlongIfInFront) = {0.35f, 3, 1};
  FIELD(RivalBehaviourData, RageIfNear) = {0.5f, 0.5f, 1};
  // A rival may ride this much above its top speed to catch up with the player, m/s.
  FIELD(float, Reserve) = 6;
  /// How much each point of a level's `RivalSpeed` raises the top speed of rivals, m/s. Points up
  /// to the Speed of the player's first bike do not count.
  FIELD(float, TopSpeedPerPoint) = 1;
};
/// How much faster a bike can get by weaving from side to side.
struct Skiing {
  RECORD(Skiing);
  FIELD(float, TimeToFullSpeed) = 12;  // s of weaving until the bike can reach MaxSpeed
  FIELD(float, MaxSpeed) = 105;        // m/s; must be at least the fastest bike's top speed
  FIELD(float, SlowdownThresholdTime) = 0.75f;
  FIELD(float, TimeToNormalSpeed) = 3;
  FIELD(float, SideSpeedThreshold) = 2.5f;  // least speed to the side that counts as weaving, m/s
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
  FIELD(float, NitroPerOvertake) = 1;  // points that an overtake adds to the nitro tank
  FIELD(float, NitroPerTouchDown) = 3;
  FIELD(float, NitroPerNearMiss) = 1;
  FIELD(float, RaceNitroFromDifficulty) = 1;
  FIELD(float, NitroPerCollect) = 3;
  FIELD(Range, OpponentNitroDelay) = {4, 10};  // time until a rival uses nitro again, s
  FIELD(float, MaxNearMissingTime) = 0.5f;     // longest duration of a near miss, s
  FIELD(float, MaxStartXThreshold) = 1.2f;     // a car passed this closely counts as a near miss, m
  FIELD(int, FastReviveCount) = 2;             // number of free revives in a race
  FIELD(int, ReviveForAdsCount) = 1;
  FIELD(float, RagdollFlyTime) = 0;       // how long a fall lasts, s; 0: until the rider lies still
  FIELD(int, FirstGarageAppearance) = 3;  // the first level that starts in the lobby
  FIELD(int, RequestRateAppLevel) = 4;
  FIELD(int, LevelWithoutLose) = 5;  // before this level, the race goes on after a rival has won
  FIELD(bool, GarageTutorialEnabled) = true;
  FIELD(bool, BlockGameWithoutInternet) = false;
  FIELD(int, SkipEndWindowPossibilityFromLevel) = 1000000;
  FIELD(float, Friction) = 1.6f;
  // How far the bike moves to the side if the finger moves across the whole screen, m.
  FIELD(float, Sensitivity) = 0.023f;
  FIELD(float, AccelerationForMoveFactor) = 1.75f;
  FIELD(balance::Skiing, Skiing);
  FIELD(balance::RacerUIType, RacerUIType) = balance::RacerUIType::Down;
  // No code reads the fields below.
  FIELD(bool, GarageRewardAnimationEnabled) = true;
  FIELD(balance::ShowNextButtonMode,
        ShowNextButtonMode) = balance::ShowNextButtonMode::AfterTutorial;
  FIELD(bool, HideNextRaceInFirstGrgShow) = true;
  FIELD(std::string, WinWindowToGarageButtonText) = "CONTINUE";
  FIELD(bool, ShowRestartButtonInFinish) = true;
};

// --- other values

struct Rider {
  RECORD(Rider);
  FIELD(int, CountOfOpponentsWithHair) = 0;
  FIELD(bool, Hair) = false;
};
struct AdRewards {
  RECORD(AdRewards);
  // No code reads the fields below.
  FIELD(float, PercentOfMotoAdReward) = 0;
};
/// Files that are downloaded when they are needed.
struct Addressable {
  RECORD(Addressable);
  // No code reads the fields below.
  FIELD(std::string, CDNRootPath) = "https://content.corvanta.example/";
  FIELD(int, CheckContentStateTimeOut) = 7000;  // ms
};
/// New data from the publisher, as JSON texts. When the game starts, each text replaces a part of
/// the game's own data. Empty texts change nothing.
struct JsonParameters {
  RECORD(JsonParameters);
  FIELD(std::string, MotoProgression);
  FIELD(std::string, LevelConfigsPart1);  // first of four compressed parts of the level data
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
/// The number of club points that a level gives.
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
  FIELD(float, FillClubProgressTime) = 1;  // how long the club's progress bar takes to fill, s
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
