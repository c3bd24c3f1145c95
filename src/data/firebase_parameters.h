// Tuning values that are set in the code. First come the values for every race, then the values for
// the classic game. The last block has values that no code reads. The values never change while the
// game runs. Only LevelOrder can be replaced when the game starts.
//
// Prices of upgrades and rewards for wins are worked out in money/price_service.cpp. Most other
// tuning values are in assets/StaticData/. What only one class needs is beside its code, above all
// in rivals/.
//
// To read the values, ask for them in `Constructor(game::legacy::FirebaseParameters& parameters)`.
// A factor of 1 changes nothing. Distances are in metres, times in seconds.
#pragma once
#include <string>
#include <vector>

#include "data/json_firebase_parameter.h"
#include "engine/async/event.h"
#include "engine/content/record.h"

namespace game::legacy {

NAMED_ENUM(DailyBonusVariantType, Reset, WatchAD, Nothing);

/// The lists with lengths and rewards of the classic game's levels.
struct CampaignResources {
  std::vector<float> levelLengths;  // lengths of at least 50 levels
  std::vector<int> bonusRewards;
};

/// Values for every race.
struct RaceParameters {
  RECORD(RaceParameters);

  // --- the bike and its brakes
  FIELD(float, WheelFrictionMax) = 5;  // greatest stiffness of a tyre
  FIELD(float, AccelerationCoefficient) = 1;
  FIELD(float, BrakeCoefficient) = 2;
  // Lets a bike with better brakes ride closer to cars ahead. With 0, brakes have no effect on the
  // distance. With 1, brakes that are twice as strong halve the distance.
  FIELD(float, BrakesReduceSafety) = 0.5f;
  FIELD(float, BrakeDiveMul) = 1;
  FIELD(float, BrakeDiveUpgradeMul) = 2;
  // How early the bike brakes for a car ahead when the player has lifted the finger. Higher is
  // earlier.
  FIELD(float, RightSafeDistanceCoefficient) = 0.5f;
  FIELD(float, WrongwaySafeDistanceCoeff) = 1.5f;
  FIELD(float, IgnoreRangeOfRightTrafficDuringOvertake) = 5;
  FIELD(float, DamageDestabilizeSteering) = 0.5f;
  FIELD(float, RaceAccelPowerCurve) = 1.7f;  // the higher, the weaker the engine at low speed
  FIELD(bool, SlowmoOnCollisions) = true;

  // --- nitro
  FIELD(float, NitroBoost) = 2;
  FIELD(float, NitroConsumeRate) = 0.5f;            // share of the tank that burns in a second
  FIELD(float, NitroCapacityUpgradeStep) = 0.075f;  // growth of the tank with each upgrade
  FIELD(float, MinNitroCountToStart) = 0.2f;
  FIELD(float, MaxNitroPointsCount) = 10;  // number of points that fill the tank

  // --- damage and health
  FIELD(float, HealthCoeff) = 1;  // damage for each m/s of an impact
  FIELD(float, DamageLimitPerEvent) = 50;
  // Most damage of one crash, as a share of the full health.
  FIELD(float, DamageLimitPercentPerEvent) = 1;
  FIELD(float, DamageSensitivity) = 2;       // crashes with less damage are ignored
  FIELD(float, DamageEventDuration) = 0.5f;  // impacts within this time count as one crash
  FIELD(float, OpponentHealMultiplayer) = 2;
  FIELD(float, OpponentDamageMax) = 5;

  // --- race opponents
  FIELD(float, RaceOpponentCautiousnessMin) = 0.57f;
  FIELD(float, RaceOpponentCautiousness) = 1;
  FIELD(float, RaceOpponentCautiousnessMax) = 1.55f;
  // A rival farther ahead of the player than this rides with little power. -600 is 600 m ahead.
  FIELD(float, RaceOpponentMaxDistance) = -600;
  FIELD(float, RaceOpponentBoostAtMaxDistance) = 0.2f;
  // A rival ahead of the player rides more slowly with each metre. With 0.02, the rival is slowest
  // from 50 m ahead on.
  FIELD(float, RaceOpponentLerpRange) = 0.02f;
  FIELD(float, RaceOpponentMinBoost) = 0.25f;
  FIELD(float, RaceOpponentCatchupBoost) = 1.5f;
  FIELD(float, RaceOpponentCatchupDistance) = 50;
  FIELD(float, RaceOpponentCatchupHardBoost) = 2.5f;
  // The final part of a race begins at this percentage of the level.
  FIELD(float, RaceOpponentLevelEnd) = 65;
  FIELD(float, RaceOpponentLevelEndPower) = 0.5f;
  // For nitro, a rival needs this many times as much free road as for full throttle.
  FIELD(float, RaceNitroSafetyCoeff) = 3;

  // --- the road
  FIELD(float, CarsGapMinDist) = 40;  // free road that a car needs to enter from a side street
  FIELD(bool, UseRHD) = false;
  FIELD(bool, RHDEnableFeature) = true;

  // --- effects
  FIELD(float, PostProcessAberration) = 1;  // strength of the coloured edges while nitro burns
  FIELD(bool, AutoDowngradeEnabled) = true;
  FIELD(bool, VibrationEnabled) = true;
  FIELD(float, VibroIntensity) = 1;
};

/// Values that only the classic game reads.
struct ClassicParameters : RaceParameters {
  RECORD_FROM(ClassicParameters, RaceParameters);

  // --- traffic
  // Multiplies the number of cars for which one side of the road stays closed.
  FIELD(float, DensityBurstMul) = 1;
  FIELD(float, HeistDensityMul) = 0.7f;
  FIELD(float, RaceDensityMul) = 1;
  FIELD(float, EndlessDensityMul) = 1;
  FIELD(float, CyberDensityMul) = 1;

  // --- race opponents
  FIELD(int, RaceDifficultCycle) = 1;
  FIELD(float, RaceDifficultStep) = 0.1f;
  FIELD(float, RaceHardOpponentProbability) = 0.15f;
  FIELD(float, RaceDefaultDifficult) = 1;
  FIELD(float, RaceDifficultyRandomRange) = 0.1f;
  FIELD(float, RaceHardDifficultyAdd) = 0.5f;
  FIELD(float, RaceMultiCautiousnessVariety) = 0.65f;
  // Number of upgrades that rivals get for each point by which a race is harder than usual.
  FIELD(float, RaceOpponentUpgradeFactor) = 0;

  // --- police and arrest
  FIELD(int, PoliceVersion) = 1;
  // If false, only the heist mode has several police riders.
  FIELD(bool, PoliceMultiEnabled) = true;
  FIELD(float, PoliceMultiSpawnStep) = 600;
  FIELD(float, PoliceMultiPowerVariety) = 0.5f;
  FIELD(float, PoliceMultiTeleportDistance) = 450;
  FIELD(float, PoliceTeleportIfBehind) = 70;
  FIELD(float, PoliceActivateDistanceNext) = 150;
  FIELD(float, PoliceFreezeTimeout) = 3;
  FIELD(bool, PoliceOldFreezeLogic) = false;
  FIELD(bool, AdvancedPoliceEnabled) = true;  // police riders with an AIDifficulty of 2 ride better
  FIELD(float, HeistPoliceAirResistance) = 0.5f;
  FIELD(float, HeistPolicePowerCoefficient) = 1.3f;
  FIELD(float, DistanceToArrest) = 25;
  // The police arrest players who are slower than this, m/s. A bike without throttle still does 38
  // m/s.
  FIELD(float, SpeedToArrest) = 40;
  FIELD(float, ArrestTimeIncreaseCoefficient) = 1;
  FIELD(float, ArrestTimeDecreaseCoefficient) = 2;
  FIELD(float, NeedTimeToArrest) = 6;
  FIELD(bool, ArrestBarEnable) = true;

  // --- the classic game and its modes
  FIELD(bool, TimerLevelsGlobalSwitch) = true;  // allows levels with a time limit
  FIELD(int, DiamondPrice) = 10;
  FIELD(int, PoliceLevelFrequency) = 4;  // with 4, every fourth level has police
  FIELD(float, ChallengeLevelDensityIncrement) = 0.1f;
  // The traffic gets this much denser each time the player begins the campaign again.
  FIELD(float, LoopDensityIncrement) = 0.1f;
  FIELD(bool, BonusLevelBeforeChallenge) = false;  // if true, bonus levels come one level earlier
  FIELD(bool, EnablePolice) = true;
  FIELD(int, BonusLevelDiamondCost) = 10;
  FIELD(float, BonusLevelDiamondCostIncrement) = 0.1f;
  FIELD(int, RaceBoosterDuration) = 3;
  FIELD(float, RaceBoosterAmount) = 0.35f;
  FIELD(float, BombLevelTimeCoefficient) = 0.6f;
  FIELD(int, HeistSafeGems) = 5000;
  FIELD(int, HeistSafeTicket) = 12;
  FIELD(float, HeistImpulseForLossGemCoefficient) = 3.5f;
  FIELD(float, HeistImpulseThresholdCoefficient) = 1;
  FIELD(float, HeistMinGems) = 500;
  FIELD(int, HeistLossGemsFromOneHp) = 5;
  // The traffic gets this much denser each time the player begins the heists again.
  FIELD(float, HeistLoopDensityIncrement) = 0.1f;
  FIELD(float, MaxLoopDensityIncrement) = 2.5f;
  FIELD(float, EndlessTimeOnStart) = 60;
  FIELD(int, EndlessGemsGateIndex) = 2;  // with 2, every second gate gives gems
  // Seconds that the player gains at a gate. The ride to the next gate takes 35 to 53 s.
  FIELD(float, EndlessTimeAdditionOnGate) = 45;
  FIELD(float, EndlessTimeBoosterSeconds) = 5;

  // --- leaderboards and tournament
  FIELD(float, TourneyRewardTimeout) = 30;  // time until a missing result is requested again
  FIELD(int, TourneyGroupSize) = 400;
  FIELD(int, TourneyScoreLimit) = 20000;   // a higher score counts as cheating
  FIELD(int, TourneyGroupLimit) = 20000;   // a player with a higher score cannot join a new group
  FIELD(int, TourneyLeagueUpgrade) = 100;  // ranks up to this one move up a league
  // Ranks from this one on move down a league. A board has about 213 ranks.
  FIELD(int, TourneyLeagueDowngrade) = 180;
  FIELD(int, TourneyRaceScore) = 50;
  FIELD(int, TourneyOvertakeScore) = 1;
  FIELD(int, EndlessCheaterFilter) = 1000000;
  FIELD(int, EndlessGroupFilter) = 200000;
  FIELD(int, EndlessGroupSize) = 200;

  // --- the older economy
  FIELD(DailyBonusVariantType, DailyBonusVariant) = DailyBonusVariantType::WatchAD;

  // --- ads, feedback, presentation, world
  // No ads between runs in the first minutes after the game starts.
  FIELD(float, MinutesWithoutAds) = 3;
  FIELD(bool, SilentAds) = true;  // mutes the game during ads
  FIELD(int, RaceUnlockLevel) = 0;
  FIELD(int, CyberUnlockLevel) = 15;
  FIELD(bool, TryRandomCarLevelAvailible) = true;
  FIELD(int, TryRandomCarLevelCounterMin) = 6;
  FIELD(int, TryRandomCarLevelCounterMax) = 9;
  FIELD(int, HeistUnlockLevel) = 20;
  FIELD(bool, UseSayolloBanners) = true;
  FIELD(int, SayolloBannersRadius) = 600;
  FIELD(int, SayolloBannersRadiusBack) = 300;
  FIELD(float, SayolloRadiusRefreshTime) = 0.5f;
};

/// All values.
struct FirebaseParameters : ClassicParameters {
  RECORD_FROM(FirebaseParameters, ClassicParameters);

  explicit FirebaseParameters(const CampaignResources& campaign);

  // === Values that no code reads. Changing them has no effect. They only appear in the log.

  FIELD(float, MonsterTruckTrafficMultiplier) = 3;
  FIELD(float, WrongWayLineSwitchDistance) = 10;
  FIELD(float, LeftSafeDistanceCoefficient) = 0.1f;
  FIELD(float, TourneyLeagueUpgradePercent) = 0.8f;
  FIELD(float, TourneyLeagueDowngradePercent) = 0.2f;
  FIELD(int, FuelMaximumAmount) = 10;
  FIELD(float, RightDensity) = 1.3f;
  FIELD(float, LeftDensity) = 1.3f;
  FIELD(float, RightDensityMinimum) = 0.4f;
  FIELD(float, LeftDensityMinimum) = 0;
  FIELD(float, DriftingCoefficient) = 1;
  FIELD(float, RestartTimer) = 0.3f;
  FIELD(bool, HealthBarShow) = true;
  FIELD(int, EndlessBannerFirstShow) = 15;
  FIELD(int, EndlessBannerNextShow) = 30;
  FIELD(float, PoliceSpawnDistanceFromPlayer) = 225;
  FIELD(float, PoliceActivateDistance) = -5;
  FIELD(float, LeftLineSpeed) = 1;
  FIELD(float, RightLineSpeed) = 1;
  FIELD(bool, UseBonusLevel) = false;
  FIELD(bool, DriveAroundIslands) = false;
  FIELD(bool, EnableNitro) = false;
  FIELD(bool, DisableAds) = false;
  FIELD(bool, EnableBoosters) = true;
  FIELD(int, NitroAllowedLevel) = 10;
  FIELD(float, StartNitroValue) = 0;
  FIELD(float, BonusLevelRewaedCoefficient) = 1;
  FIELD(bool, FuelEnabled) = false;
  FIELD(int, FuelRefuelAmount) = 10;
  FIELD(float, FuelRefuelTime) = 10;
  FIELD(float, UpgradePropIncrease) = 5;
  FIELD(bool, VibrationTransientEnabled) = true;
  FIELD(bool, VibrationContinuousEnabled) = true;
  FIELD(bool, VibrationAdvancedEnabled) = true;
  FIELD(bool, TutorialEnabled) = true;
  FIELD(float, TutorialFadeoutTime) = 0.5f;
  FIELD(bool, AlwaysFullResolutionInGarage) = true;
  FIELD(bool, EnableDividedUpgrades) = true;
  FIELD(int, RaceMaxRespawn) = 5;
  FIELD(int, KnockoutRaceEndsForUnlock) = 5;
  FIELD(int, PoliceTicketsReward) = 2;
  FIELD(float, RaceOpponentBrakeMul) = 2.5f;
  FIELD(float, RaceOpponentFrictionMul) = 1.2f;
  FIELD(float, RaceOvertakeOvertakerDistanceMul) = 1;
  FIELD(bool, CyberTicketsEnable) = false;
  FIELD(bool, CyberReopenAfterDriving) = false;
  FIELD(bool, CyberRandomTicketsEnable) = true;
  FIELD(float, TourneyRespawnBonus) = 0.1f;
  FIELD(float, TourneyHealthBonus) = 0.1f;
  FIELD(bool, TourneyShowPopup) = true;
  FIELD(int, TourneyShowPopupFreq) = 3;
  FIELD(int, TourneyMinimalProgressForCountingNormalLevelsInPopup) = 10;
  FIELD(bool, TourneyShopPopupNextSession) = true;
  FIELD(bool, InterOnRaceRestart) = false;
  FIELD(float, MonsterRaceProbability) = 0.001f;
  FIELD(bool, RhdModeAllowed) = false;
  FIELD(bool, RHDSafetySwitch) = false;
  FIELD(int, LooseTimesToSkip) = 0;
  FIELD(float, BonusLevelReward) = 1000;
  FIELD(std::string, KnockOutTourneyPointsMultiple) = "30*60*150";
  FIELD(int, HeistSecondChance) = 100;
  FIELD(int, HeistCooldownMinutes) = 15;
  FIELD(float, KnockoutScoreCoefficient) = 1.5f;
  FIELD(float, KnockoutDiamondsCoefficient) = 1.5f;
  FIELD(bool, ArrestAllowed) = false;
  FIELD(bool, AutoRestartAllowed) = false;
  FIELD(int, PiggyBankPercentUp) = 5;
  FIELD(int, PiggyBankMaxPercent) = 100;
  FIELD(float, EndlessTimeAdditionOnRevive) = 15;
  FIELD(bool, EndlessReviveRewardedOnly) = false;

  FB_Police_AI Police_AI;

  // === Records that only the classic game reads.
  ZeroLevelParameters ZeroLevel;
  LevelSettingsList LevelSettings;
  BonusLevelSettingsList BonusLevelSettings;
  FB_PoliceLevel PoliceLevelProperty;
  FB_Hints_list GameHints;
  CyberLevelTimes CyberTimes;
  LevelOrders LevelOrder;  // a remote value can replace this order (see start/remote_config.h)
  EndlessConfig Endless;

  /// Reported when values change. At present, they never do.
  engine::Event<> ValuePulled;

  /// Writes all plain parameters into the log, one on each line.
  void Verbalize() const;
};

}  // namespace game::legacy
