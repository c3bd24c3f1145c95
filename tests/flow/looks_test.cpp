// Tests that what is only seen or heard never changes a race.
#include "whole_game.h"

namespace game {
namespace {

/// Rides a race and returns where all riders were in each frame. If `looksOther` is true, sparks,
/// sounds and clothes get other random numbers, and the HUD is invisible.
std::vector<engine::Vector3> RideRace(bool looksOther) {
  engine::random::Seed(1);
  if (looksOther) engine::looks::Value();
  std::vector<engine::Vector3> places;
  WholeGame game({.level = 14, .hasPilot = true});
  const auto rides = [&] {
    if (looksOther && game.race.hud) game.race.hud->SetActive(false);
    if (game.race.player) places.push_back(game.race.player->transform.Position());
    for (const auto& rival : game.race.rivals) places.push_back(rival->transform.Position());
    return game.race.IsOver();
  };
  EXPECT_TRUE(game.RunUntil(rides, 300));
  return places;
}

TEST(Looks, do_not_change_where_the_riders_are) {
  const auto places = RideRace(false), others = RideRace(true);
  const auto [place, other] = std::ranges::mismatch(places, others);
  EXPECT_TRUE(place == places.end() && other == others.end())
      << "the first difference is " << place - places.begin() << " of " << places.size();
}

}  // namespace
}  // namespace game
