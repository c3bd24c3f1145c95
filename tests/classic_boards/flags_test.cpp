/*
 * Checks how names and profiles turn into flags: strangers get a country guessed from the letters
 * of their name, known rivals the one in their data, and the player the one in the profile.
 */
#include "classic/rivals/flags.h"

#include <gtest/gtest.h>

#include <set>

#include "classic/rivals/rivals.h"
#include "data/static_data_service.h"
#include "engine/content/resources.h"
#include "save/new_player.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace classic {
namespace {

using enum game::Country;

TEST(Flags, of_strangers_match_the_alphabet_of_their_names) {
  // Lists the countries that each script allows. Latin letters and digits around Cyrillic ones do
  // not change the guess, and kanji without kana do not lead to Japan.
  const std::pair<const char*, std::set<game::Country>> cases[] = {
      {"Νίκος", {Greece}},
      {"Мира", {Russia, Ukraine, Poland}},
      {"x_Мира_7", {Russia, Ukraine, Poland}},
      {"さくら", {Japan}},
      {"山本", {China, Malaysia, Thailand}},
      {"ليلى", {Algeria, Egypt, Morocoo, SaudiArabia}},
      {"मीरा", {India}}};
  for (const auto& [name, countries] : cases) {
    EXPECT_TRUE(countries.contains(GuessCountry(name))) << name;
    EXPECT_EQ(GuessCountry(name), GuessCountry(name)) << name << " moved";
  }
  std::set<game::Country> plain;
  for (int i = 0; i < 200; ++i) plain.insert(GuessCountry("Player_" + std::to_string(i)));
  EXPECT_GT(plain.size(), 8u) << "all names are in Latin letters";
}

TEST(Flags, show_the_country_of_a_rider_and_the_region_of_the_player) {
  engine::Resources resources("assets");
  const game::StaticDataService data(resources);
  const Rivals rivals(resources);
  game::PersistenceProgressService progress;
  progress.SetPlayer(std::make_unique<game::PlayerData>());
  const Flags flags(rivals, data, progress);
  // Flags was built before this line, so it has to read the profile at each call. With NoCountry
  // the result is empty.
  progress.Player().Profile.Country = Greece;
  EXPECT_EQ(flags.OfPlayer().name, "Flag/Greece");
  progress.Player().Profile.Country = game::NoCountry;
  EXPECT_FALSE(flags.OfPlayer());
  for (const RaceModeEnemy& rival : rivals.All())
    ASSERT_EQ(flags.Of(rival.Name).name, "Flag/" + std::string(engine::NameOf(rival.Country)));
}

}  // namespace
}  // namespace classic
