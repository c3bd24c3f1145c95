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
  FIELD(game::MotoTypeId, MotoTypeId) = MotoTypeId::SportMoto;
  FIELD(int, Points) = 0;  // number of ads that the player has watched for this bike
};
struct Progression {
  RECORD(Progression);
  FIELD(int, Points) = 0;  // points toward the bike that the player can win next
  FIELD(std::vector<PromoProgression>, PromoProgressions);

  /// Returns the progress toward this bike. Creates it if there is none yet.
  PromoProgression& GetMotoProgression(MotoTypeId type);
};
struct CarsProgressData {
  RECORD(CarsProgressData);
  FIELD(MotoTypeId, Selected) = MotoTypeId::SportMoto;
  FIELD(std::vector<CarData>, Bought);
  FIELD(game::Progression, Progression);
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

  /// Puts this garment on in place of the old top, trousers or boots.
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
  FIELD(game::Country, Country) = Country::Russia;

  // How well an opponent rides (see Skill). If not set, the opponent rides as well as the player.
  std::optional<float> skill;

  std::string ToString() const;
};
/// How well the player rides. The skill of rivals depends on it.
struct Skill {
  RECORD(Skill);
  FIELD(float, Value) = 1;
  FIELD(int, Win) = 0;   // wins since the skill (`Value`) last changed
  FIELD(int, Lose) = 0;  // lost races since the skill (`Value`) last changed

  void ResetRaceCount() { Win = Lose = 0; }
};
struct PlayerProgressData {
  RECORD(PlayerProgressData);
  FIELD(int, Money) = 0;
  FIELD(int, Prestige) = 0;
  FIELD(int, Cup) = 0;
  FIELD(int, Level) = 0;  // next level to win, counted from 0
  FIELD(int, RaceAmount) = 0;
  FIELD(game::Skill, Skill);
  FIELD(int, CurrentLevelId) = 0;  // number of the loaded level
  // True after a win, until the lobby has shown how its row of levels moves on to the next level.
  FIELD(bool, HaveLevelIntroduseToShow) = false;
  FIELD(int, ClubPoints) = 0;

  // These functions don't check whether the player has enough money. WalletService does.
  void AddMoney(int amount);
  void WithdrawMoney(int amount) { AddMoney(-amount); }
  void AddPrestige(int amount);
  void WithdrawPrestige(int amount) { AddPrestige(-amount); }
  void AddCup(int amount);
  void WithdrawCup(int amount) { AddCup(-amount); }

  engine::Event<> MoneyChanged;
  engine::Event<> PrestigeChanged;
  engine::Event<> CupChanged;
  engine::Event<> CurrencyChanged;  // reported when money, stars or cups have changed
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
  FIELD(std::vector<std::string>, PassedRewardPacks);  // packs that the player has completed
  FIELD(std::vector<int>, Slots);  // ids of the missions that the player can see
  FIELD(std::vector<int>, Passed);
  FIELD(std::vector<int>, Skiped);
  FIELD(std::vector<int>, CollectedRewards);
  // Name of the pack of mission rewards that the player can win now, or empty.
  FIELD(std::string, ActiveRewardPack);
  FIELD(int, CollectedMissionCount) = 0;
  FIELD(std::vector<int>, Counts);  // progress of each open mission, in the order of `Slots`
  // Number of collected missions that counted for earlier packs of rewards.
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
  FIELD(game::ScreenType, ScreenType) = ScreenType::Unknown;
  FIELD(int, OpeningCount) = 0;
};
struct StatisticData {
  RECORD(StatisticData);
  // Must be a double. After some days of play, a float would be too coarse to add the time of a
  // frame.
  FIELD(double, TotalTimePlayed) = 0;  // total time played, s
  FIELD(int, FinalWindowsShowsCount) = 0;
  // Value of `TotalTimePlayed` when the player last saw a window after a race, s.
  FIELD(double, LastFinalWindowShowTime) = 0;
  FIELD(std::vector<ScreenStatistic>, ScreenStatistics);
};
/// Items that are unlocked but that the player has not looked at yet.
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
  // True if the player knows what cups, stars and club points are for. True by default, because
  // players with older saved games know it.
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
  FIELD(game::TutorialsProgress, TutorialsProgress);
};

}  // namespace game
