// The player's whole progress, saved as one record with many parts. Services change the record
// directly and then call ISaveLoadService::SaveProgress.
//
// Saved games contain the names of fields and the numbers of enumerations. Never change them. Give
// every new field a default value that is right for older saved games.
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
  FIELD(items::Upgrades, Upgrades);  // upgrades that the player has bought for this bike
};
struct PromoProgression {
  RECORD(PromoProgression);
  FIELD(MotoTypeId, MotoTypeId) = MotoTypeId::SportMoto;
  FIELD(int, Points) = 0;  // number of ads that the player has watched for this bike
};
struct Progression {
  RECORD(Progression);
  FIELD(int, Points) = 0;  // points toward the next bike that the player can win
  FIELD(std::vector<PromoProgression>, PromoProgressions);

  /// Returns the progress toward this bike. Creates it if there is none yet.
  PromoProgression& GetMotoProgression(MotoTypeId type);
};
struct CarsProgressData {
  RECORD(CarsProgressData);
  FIELD(MotoTypeId, Selected) = MotoTypeId::SportMoto;
  FIELD(std::vector<CarData>, Bought);
  FIELD(Progression, Progression);
  FIELD(std::vector<MotoTypeId>, Rivals);  // bikes of the rivals on the current level

  /// Returns progress with one bike, owned and selected.
  static CarsProgressData StartingWith(MotoTypeId type);
};

// --- clothes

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

  /// Replaces the garment of the same kind with this one.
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

// --- profile

/// Name, trophies and country of the player or an opponent.
struct RacerProfile {
  RECORD(RacerProfile);
  FIELD(std::string, Name);
  FIELD(int, Cup) = 0;
  FIELD(Country, Country) = Country::Russia;

  // Only set for opponents; if not set, rivals are as good as the player.
  std::optional<float> skill;

  std::string ToString() const;
};
/// How well the player rides. The skill of rivals depends on it.
struct Skill {
  RECORD(Skill);
  FIELD(float, Value) = 1;
  FIELD(int, Win) = 0;  // number of wins since the skill last changed
  FIELD(int, Lose) = 0;

  void ResetRaceCount() { Win = Lose = 0; }
};
struct PlayerProgressData {
  RECORD(PlayerProgressData);
  FIELD(int, Money) = 0;
  FIELD(int, Prestige) = 0;
  FIELD(int, Cup) = 0;
  FIELD(int, Level) = 0;  // next level to win, from 0
  FIELD(int, RaceAmount) = 0;
  FIELD(Skill, Skill);
  FIELD(int, CurrentLevelId) = 0;  // number of the loaded level
  // True if the lobby must still introduce this level.
  FIELD(bool, HaveLevelIntroduseToShow) = false;
  FIELD(int, ClubPoints) = 0;

  // These functions don't check whether the player has enough. WalletService does.
  void AddMoney(int amount);
  void WithdrawMoney(int amount) { AddMoney(-amount); }
  void AddPrestige(int amount);
  void WithdrawPrestige(int amount) { AddPrestige(-amount); }
  void AddCup(int amount);
  void WithdrawCup(int amount) { AddCup(-amount); }

  engine::Event<> MoneyChanged;
  engine::Event<> PrestigeChanged;
  engine::Event<> CupChanged;
  engine::Event<> CurrencyChanged;  // reported after any change
};

// --- other records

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
  FIELD(std::vector<std::string>, PassedRewardPacks);  // names of the packs
  FIELD(std::vector<int>, Slots);                      // ids of the open missions
  FIELD(std::vector<int>, Passed);
  FIELD(std::vector<int>, Skiped);
  FIELD(std::vector<int>, CollectedRewards);
  FIELD(std::string, ActiveRewardPack);  // name of the pack; may be empty
  FIELD(int, CollectedMissionCount) = 0;
  FIELD(std::vector<int>, Counts);  // races or seconds counted, by slot
  // Number of missions that were collected before the active pack began.
  FIELD(int, CountBeforeRewardPack) = 0;
};
/// Content that was already downloaded for this version of the game.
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
  // Must be a double. A float would stop growing after some days, because the time of one frame is
  // too small.
  FIELD(double, TotalTimePlayed) = 0;  // s
  FIELD(int, FinalWindowsShowsCount) = 0;
  // Total time played when the window was last shown, s.
  FIELD(double, LastFinalWindowShowTime) = 0;
  FIELD(std::vector<ScreenStatistic>, ScreenStatistics);
};
/// Items that are unlocked but not seen yet.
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
  // True if the player already knows what these are for. The default is true, because players with
  // older saved games know them.
  FIELD(bool, KnowsCups) = true;
  FIELD(bool, KnowsStars) = true;
  FIELD(bool, KnowsClubPoints) = true;

  /// True if the garage has something new.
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
