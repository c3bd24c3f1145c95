// Counts what happens in fights, and what players would find odd about them. Three pilots ride the
// same races: one fights a lot, one is careful, and one sees and reacts like a person.
//
//   build/tool_fights [classic] [tall] [FROM [TO [SEEDS [FRAMES]]]]
//       Rides LEVEL 1 to 60, with two races on each level. Only the first 40 s of a race are
//       counted, without the first 2 s after GO. "classic" rides that many races of the classic
//       game instead. "tall" counts what a screen of 9:20 shows, instead of 9:16.
//       FRAMES is how many the game calculates a second, usually 60.
//
// Each line names what it counts. tests/rivals/fight_watch.h shows how.
#include "../tests/rivals/fight_watch.h"
#include "classic/loading/game_loader.h"
#include "classic/run/run.h"
#include "finish/finish.h"

namespace {

using namespace game;
using Manner = app::Pilot::Manner;

struct Tally : FightCounts {
  int races = 0, won = 0, swipes = 0;
};

/// Chooses a race of the classic game from its menu.
bool OpenClassicRace(WholeGame& game, int number) {
  if (!game.RunUntil([&] { return game.game.world.ActiveScene().name == "ClassicMenu"; }, 60))
    return false;
  const bool isKnockout = number % 2 == 0;
  game.Get<classic::GameLoader>().Play(isKnockout ? classic::GameType::RaceKnockout
                                                  : classic::GameType::Race);
  return true;
}

void Ride(Manner manner, int level, int seed, bool isClassic, int height, double frameRate,
          Tally& tally) {
  constexpr float Start = 2, Counted = 40, Longest = 150;  // s
  engine::random::Seed(static_cast<uint64_t>(isClassic ? 1000 * seed + level : seed));
  Setup setup{.level = level - 1, .hasPilot = true, .frameRate = frameRate};
  if (isClassic) setup.level = {}, setup.scene = "ClassicSplash";
  WholeGame game(setup);
  game.pilot->manner = manner;
  if (isClassic && !OpenClassicRace(game, level)) return;
  if (!game.RunUntilIn<LevelStates::RaceLoop>(60) || game.race.rivals.empty()) return;
  game.Run(Start);
  // The player's bike. This reference becomes empty when the player leaves the race.
  const auto bike = game.race.player;
  const auto isOver = [&] {
    return !bike || game.levelMachine.IsIn<LevelStates::End>() ||
           (isClassic && game.Get<classic::Run>().IsOver());
  };
  FightWatch fights(game, tally, height);
  const auto look = [&] {
    if (!isOver()) fights.Look();
    return isOver();
  };
  game.RunUntil(look, Counted - Start);
  static_cast<FightCounts&>(tally) = fights;
  tally.swipes += game.pilot->Swipes();
  game.RunUntil(isOver, Longest);
  ++tally.races;
  tally.won += isClassic ? game.Get<classic::Run>().IsWon()
                         : game.race.gate && game.race.gate->Get<Finish>()->PlayerPlace() == 1;
}

}  // namespace

int main(int count, char** arguments) {
  std::vector<std::string> words(arguments + 1, arguments + count);
  const bool isClassic = std::erase(words, "classic") > 0, isTall = std::erase(words, "tall") > 0;
  const auto number = [&](size_t index, int otherwise) {
    return words.size() > index ? std::stoi(words[index]) : otherwise;
  };
  const int from = number(0, 1), to = number(1, 60), seeds = number(2, 2);
  const int frameRate = number(3, 60);
  std::array<Tally, 3> riders;
  constexpr Manner Manners[]{Manner::Fighter, Manner::Careful, Manner::Human};
  for (size_t rider = 0; rider < riders.size(); ++rider)
    for (int level = from; level <= to; ++level)
      for (int seed = 1; seed <= seeds; ++seed)
        Ride(Manners[rider], level, seed, isClassic, isTall ? 1600 : 1280, frameRate,
             riders[rider]);

  fmt::print("{:62}{:>9}{:>9}{:>9}\n", "", "fighter", "careful", "human");
  const auto print = [&](const char* name, auto value) {
    fmt::print("{:62}", name);
    for (const Tally& tally : riders)
      fmt::print("{:>9}", fmt::format("{:.4g}", static_cast<double>(std::invoke(value, tally))));
    fmt::print("\n");
  };
  print("races", &Tally::races);
  print("races won", &Tally::won);
  print("crashes of the player", &Tally::crashes);
  fmt::print("What the picture shows\n");
  print("  a rival farthest from where it rides, m", &Tally::shift);
  print("  farthest move of a rival in one picture, beside its ride, m", &Tally::leap);
  print("  pictures with a rival inside the player", &Tally::insidePlayer);
  print("  pictures with a rival inside another one", &Tally::insideRival);
  print("  pictures in which the screen's edge cuts the player", &Tally::cutRider);
  print("  pictures in which a rival hides the player", &Tally::hidden);
  fmt::print("The player's blows\n");
  print("  swipes at a rival", &Tally::swipes);
  print("  blows that landed", &Tally::Landed);
  print("  of them with more than 0.35 m of air between the two", &Tally::farBlows);
  constexpr std::pair<const char*, AttackTypeId> Kinds[]{
      {"  with the fist", AttackTypeId::Punch},
      {"  with the boot", AttackTypeId::Kick},
      {"  with the glove", AttackTypeId::WeaponShort},
      {"  with the bat", AttackTypeId::WeaponFar}};
  for (const auto& [name, kind] : Kinds)
    print(name, [kind](Tally tally) { return tally.landed[kind]; });
  print("  skulls", &Tally::skulls);
  print("  falls that the player could see for less than 0.8 s", [](const Tally& tally) {
    return std::ranges::count_if(tally.seen, [](float time) { return time < 0.8f; });
  });
  fmt::print("What happens between the bikes\n");
  print("  a rival touches the player from the side", &Tally::pressed);
  print("  the player hits a rival from behind", &Tally::rammed);
  print("  a rival locked to the player", &Tally::locks);
  print("  rivals who fall near the player", &Tally::falls);
  fmt::print("Words such as HIT\n");
  print("  words", &Tally::words);
  print("  words that the screen's edge cuts", &Tally::cutWords);
  print("  words that stay when their rider has left the picture", &Tally::loneWords);
}
