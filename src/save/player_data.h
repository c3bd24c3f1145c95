// All that the player has reached: one tree of records, saved whole. Services change it in place
// and then call ISaveLoadService::SaveProgress.
//
// Field names and enumeration numbers are the format of saves on players' devices: rename nothing,
// and give every new field a default that is right for an older save.
#pragma once
#include <string>
#include <vector>

#include "data/item_static_data.h"
#include "data/type_ids.h"
#include "engine/async/event.h"
#include "engine/content/record.h"

namespace game {

// --- bikes

struct CarData {
  RECORD(CarData);
  FIELD(MotoTypeId, TypeId) = MotoTypeId::SportMoto;
  FIELD(items::Upgrades, Upgrades);  // steps bought for it
};
struct PromoProgression {
  RECORD(PromoProgression);
  FIELD(MotoTypeId, MotoTypeId) = MotoTypeId::SportMoto;
  FIELD(int, Points) = 0;  // ads watched for it
};
struct Progression {
  RECORD(Progression);
  FIELD(int, Points) = 0;  // towards the next bike that levels give
  FIELD(std::vector<PromoProgression>, PromoProgressions);

  /// Begins one if there is none yet.
  PromoProgression& GetMotoProgression(MotoTypeId type);
};
struct CarsProgressData {
  RECORD(CarsProgressData);
  FIELD(MotoTypeId, Selected) = MotoTypeId::SportMoto;
  FIELD(std::vector<CarData>, Bought);
  FIELD(Progression, Progression);
  FIELD(std::vector<MotoTypeId>, Rivals);  // bikes of the rivals of the current level

  /// One bike, owned and selected.
  static CarsProgressData StartingWith(MotoTypeId type);
};

// --- what the rider wears

struct HelmetProgressData {
  RECORD(HelmetProgressData);
  FIELD(HelmetTypeId, Selected) = HelmetTypeId::Nothing;
  FIELD(std::vector<HelmetTypeId>, Bought);

  static HelmetProgressData StartingWith(HelmetTypeId type) { return {type, {type}}; }
};
struct ClotheSet {
  RECORD(ClotheSet);
  FIELD(ClothTypeID, Top) = ClothTypeID::Nothing;
  FIELD(ClothTypeID, Legs) = ClothTypeID::Nothing;
  FIELD(ClothTypeID, Boots) = ClothTypeID::Nothing;

  /// Puts the item where it belongs.
  void Apply(const ClothStaticData& cloth);
  bool Contains(ClothTypeID type) const { return Top == type || Legs == type || Boots == type; }
  std::string ToString() const;
};
struct ClothProgressData {
  RECORD(ClothProgressData);
  FIELD(ClotheSet, SelectedClotheSet);
  FIELD(std::vector<ClothTypeID>, Bought);

  static ClothProgressData StartingWith(const ClotheSet& set) {
    return {set, {set.Top, set.Legs, set.Boots}};
  }
};
struct PersonagesData {
  RECORD(PersonagesData);
  FIELD(PersonageID, Selected) = PersonageID::GirlSimple;
};

// --- the racer

/// The card of a racer: the player's, and those of opponents.
struct RacerProfile {
  RECORD(RacerProfile);
  FIELD(std::string, Name);
  FIELD(int, Cup) = 0;
  FIELD(Country, Country) = Country::Russia;

  std::optional<float> skill;  // his own; none: rivals ride as the player's skill has it

  std::string ToString() const;
};
/// How well the player rides; rivals follow it.
struct Skill {
  RECORD(Skill);
  FIELD(float, Value) = 1;
  FIELD(int, Win) = 0;  // since the last adjustment
  FIELD(int, Lose) = 0;

  void ResetRaceCount() { Win = Lose = 0; }
};
struct PlayerProgressData {
  RECORD(PlayerProgressData);
  FIELD(int, Money) = 0;
  FIELD(int, Prestige) = 0;
  FIELD(int, Cup) = 0;
  FIELD(int, Level) = 0;  // the one to be won next, counted from 0
  FIELD(int, RaceAmount) = 0;
  FIELD(Skill, Skill);
  FIELD(int, CurrentLevelId) = 0;                 // the one that is loaded
  FIELD(bool, HaveLevelIntroduseToShow) = false;  // the lobby has a step forward to show
  FIELD(int, ClubPoints) = 0;

  // No bounds are checked here: that is the wallet's.
  void AddMoney(int amount);
  void WithdrawMoney(int amount) { AddMoney(-amount); }
  void AddPrestige(int amount);
  void WithdrawPrestige(int amount) { AddPrestige(-amount); }
  void AddCup(int amount);
  void WithdrawCup(int amount) { AddCup(-amount); }

  engine::Event<> MoneyChanged;
  engine::Event<> PrestigeChanged;
  engine::Event<> CupChanged;
  engine::Event<> CurrencyChanged;  // after any of them
};

// --- the rest

struct PackProgressData {
  RECORD(PackProgressData);
  FIELD(std::vector<PackTypeId>, Recieved);
  FIELD(std::vector<PackTypeId>, ForIntroduce);
};
struct PlayerSettings {
  RECORD(PlayerSettings);
  FIELD(bool, IsVolume) = true;
  FIELD(bool, IsMusic) = true;
  FIELD(bool, IsVibration) = true;
  FIELD(bool, EnableAds) = true;
};
struct MissionProgress {
  RECORD(MissionProgress);
  FIELD(std::vector<std::string>, PassedRewardPacks);  // by name
  FIELD(std::vector<int>, Slots);                      // ids of the active missions
  FIELD(std::vector<int>, Passed);
  FIELD(std::vector<int>, Skiped);
  FIELD(std::vector<int>, CollectedRewards);
  FIELD(std::string, ActiveRewardPack);  // by name; may be none
  FIELD(int, CollectedMissionCount) = 0;
  FIELD(std::vector<int>, Counts);        // started races, for each slot
  FIELD(int, CountBeforeRewardPack) = 0;  // when the active one began
};
/// Content that is known to be on the device, for this version of the app.
struct LoadingData {
  RECORD(LoadingData);
  FIELD(std::string, Version);
  FIELD(std::vector<std::string>, LoadedKeys);

  void Reset(const std::string& currentVersion);
};
struct ScreenStatistic {
  RECORD(ScreenStatistic);
  FIELD(ScreenType, ScreenType) = ScreenType::Unknown;
  FIELD(int, OpeningCount) = 0;
};
struct StatisticData {
  RECORD(StatisticData);
  // A float would stand still after some days of play: a frame is too small a part of it.
  FIELD(double, TotalTimePlayed) = 0;  // s
  FIELD(int, FinalWindowsShowsCount) = 0;
  FIELD(double, LastFinalWindowShowTime) = 0;  // s of play
  FIELD(std::vector<ScreenStatistic>, ScreenStatistics);
};
/// Unlocked, but not yet looked at.
struct PlayerItemProgress {
  RECORD(PlayerItemProgress);
  FIELD(std::vector<PackTypeId>, CollectedPacks);
  FIELD(std::vector<MotoTypeId>, NewMotoTypeIds);
  FIELD(std::vector<HelmetTypeId>, NewHelmetsTypeIds);
  FIELD(std::vector<ClothTypeID>, NewClothTypeIds);
};
struct TutorialsProgress {
  RECORD(TutorialsProgress);
  FIELD(std::vector<TutorialTypeId>, ShowedTutorials);
  FIELD(std::vector<MotoTypeId>, NotShowedMotoInGarage);
  FIELD(ClubTypeId, NotShowedClub) = ClubTypeId::Unknown;
  // He was told what they are good for. So was everybody who played before this was kept.
  FIELD(bool, KnowsCups) = true;
  FIELD(bool, KnowsStars) = true;
  FIELD(bool, KnowsClubPoints) = true;

  /// The garage has something new.
  bool GarageButtonIndicatorEnabled() const {
    return !NotShowedMotoInGarage.empty() || NotShowedClub != ClubTypeId::Unknown;
  }
  void ClearNotShowedClubs() { NotShowedClub = ClubTypeId::Unknown; }
};

struct PlayerData {
  RECORD(PlayerData);
  FIELD(CarsProgressData, Moto);
  FIELD(HelmetProgressData, Helmets);
  FIELD(ClothProgressData, Cloth);
  FIELD(RacerProfile, Profile);
  FIELD(PlayerProgressData, Progress);
  FIELD(PackProgressData, Pack);
  FIELD(PlayerSettings, Settings);
  FIELD(MissionProgress, Mission);
  FIELD(PersonagesData, Personages);
  FIELD(std::vector<OnceShowedWindowTypeId>, OnceShowedWindowsData);
  FIELD(LoadingData, Loading);
  FIELD(StatisticData, Statistic);
  FIELD(PlayerItemProgress, ItemProgress);
  FIELD(TutorialsProgress, TutorialsProgress);
};

}  // namespace game
