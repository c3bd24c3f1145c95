/*
 * Checks the tree of data that a saved game consists of: its notifications, its lookups that
 * create what is missing, and its exact JSON text. The first tests change small parts directly.
 * The last one writes a whole new player and compares each character, so a renamed, moved or added
 * field makes it fail.
 */
#include "save/player_data.h"

#include <gtest/gtest.h>

namespace game {
namespace {

TEST(SavedTree, reports_changes_of_money_and_allows_debts) {
  PlayerProgressData progress;
  struct Listener {
    std::string heard;
    void Money() { heard += "money "; }
    void Any() { heard += "any "; }
  } listener;
  progress.MoneyChanged.Add(&listener, &Listener::Money);
  progress.CurrencyChanged.Add(&listener, &Listener::Any);
  // Starts from 0 and goes to -5, as a withdrawal is not limited by what is there. It calls both
  // listeners, money first, while the cup below calls only the general one.
  progress.WithdrawMoney(5);
  progress.AddCup(1);
  EXPECT_EQ(progress.Money, -5);
  EXPECT_EQ(listener.heard, "money any any ");
}

TEST(SavedTree, has_one_record_for_each_promo_bike_and_one_garment_for_each_part_of_the_body) {
  Progression progression;
  // Creates the record on the first request. The second request must find it again, or the points
  // would be lost and the list would have two entries.
  progression.GetMotoProgression(MotoTypeId::Cafe).Points = 2;
  EXPECT_EQ(progression.GetMotoProgression(MotoTypeId::Cafe).Points, 2);
  EXPECT_EQ(progression.PromoProgressions.size(), 1u);

  ClotheSet set{ClothTypeID::SpeedTopX, ClothTypeID::SpeedLegsJeans, ClothTypeID::Nothing};
  ClothStaticData boots;
  boots.ClothTypeID = ClothTypeID::ProfiBootsMoto;
  // The category decides which part is replaced, so Top and Legs stay as they were.
  boots.ClothCategory = ClothCategory::Bots;
  set.Apply(boots);
  EXPECT_EQ(set.ToString(), "Top: SpeedTopX; Legs:SpeedLegsJeans; Boots: ProfiBootsMoto");

  // The three numbers are Speed, Handle and Nitro. Each loses 3 points but stops at zero: 5
  // becomes 2, and 2 becomes 0 instead of -1.
  EXPECT_EQ((items::Upgrades{2, 5, 0}.ChangePoint(-3).Handle), 2);
  EXPECT_EQ((items::Upgrades{2, 5, 0}.ChangePoint(-3).Speed), 0);
}

/// Names, order and numbers in a saved game must never change. Otherwise players lose their
/// progress.
TEST(SavedTree, keeps_its_format) {
  PlayerData player;
  player.Moto = CarsProgressData::StartingWith(MotoTypeId::Cross);
  // Puts an entry into a list that is otherwise empty, so the text also shows how a bike is stored
  // in it: as its number, 29.
  player.TutorialsProgress.NotShowedMotoInGarage = {MotoTypeId::Cafe};
  EXPECT_TRUE(player.TutorialsProgress.GarageButtonIndicatorEnabled());
  // Enums appear as numbers and empty lists are written too. Misspelt keys such as "Recieved" and
  // "Skiped" belong to the format and must stay.
  EXPECT_EQ(
      engine::ToJson(player),
      R"({"Moto":{"Selected":1,"Bought":[{"TypeId":1,"Upgrades":{"Speed":0,"Handle":0,"Nitro":0}}],)"
      R"("Progression":{"Points":0,"PromoProgressions":[]},"Rivals":[]},)"
      R"("Helmets":{"Selected":0,"Bought":[]},)"
      R"("Cloth":{"SelectedClotheSet":{"Top":0,"Legs":0,"Boots":0},"Bought":[]},)"
      R"("Profile":{"Name":"","Cup":0,"Country":0},)"
      R"("Progress":{"Money":0,"Prestige":0,"Cup":0,"Level":0,"RaceAmount":0,)"
      R"("Skill":{"Value":1.0,"Win":0,"Lose":0},"CurrentLevelId":0,)"
      R"("HaveLevelIntroduseToShow":false,"ClubPoints":0},)"
      R"("Pack":{"Recieved":[],"ForIntroduce":[]},)"
      R"("Settings":{"IsVolume":true,"IsMusic":true,"IsVibration":true,"EnableAds":true},)"
      R"("Mission":{"PassedRewardPacks":[],"Slots":[],"Passed":[],"Skiped":[],)"
      R"("CollectedRewards":[],"ActiveRewardPack":"","CollectedMissionCount":0,)"
      R"("Counts":[],"CountBeforeRewardPack":0},)"
      R"("Personages":{"Selected":0},"OnceShowedWindowsData":[],)"
      R"("Loading":{"Version":"","LoadedKeys":[]},)"
      R"("Statistic":{"TotalTimePlayed":0.0,"FinalWindowsShowsCount":0,)"
      R"("LastFinalWindowShowTime":0.0,"ScreenStatistics":[]},)"
      R"("ItemProgress":{"CollectedPacks":[],"NewMotoTypeIds":[],"NewHelmetsTypeIds":[],)"
      R"("NewClothTypeIds":[]},)"
      R"("TutorialsProgress":{"ShowedTutorials":[],"NotShowedMotoInGarage":[29],)"
      R"("NotShowedClub":0,"KnowsCups":true,"KnowsStars":true,"KnowsClubPoints":true}})");
}

}  // namespace
}  // namespace game
