// Tests that a slow phone, which shows few pictures a second, feels the same fingers as a fast one.
#include "duel/drag_race.h"
#include "phone.h"

namespace game {
namespace {

/// Revs the engine with the same taps at 60, 30 and 20 pictures a second.
TEST(Fingers, the_same_taps_bring_the_same_start_on_a_slow_phone) {
  std::vector<std::vector<float>> needles;
  for (const int pictures : {60, 30, 20}) {
    Phone phone({.level = 5}, pictures);
    ASSERT_TRUE(phone.RunUntil([&] { return static_cast<bool>(phone.race.duelHud); }));
    phone.Run(0.5);
    auto& needle = needles.emplace_back();
    phone.eachFrame = [&] {
      if (phone.race.duelHud)
        needle.push_back(phone.race.duelHud->Get<DragRace>()->playerEngine->Rpm());
    };
    constexpr float Rhythm = 0.23f;  // time from one tap to the next, s
    for (int tap = 0; tap < 8; ++tap)
      phone.Touch(static_cast<float>(tap) * Rhythm, 0.14f, Tap({700, 700}));
    phone.Play(0.2);
  }
  for (const auto& needle : needles) {
    float farthest = 0;  // how far the needle ever was from the one of the fastest phone
    for (size_t i = 0; i < std::min(needle.size(), needles[0].size()); ++i)
      farthest = std::max(farthest, std::abs(needle[i] - needles[0][i]));
    EXPECT_GT(needle.size(), 100u);
    EXPECT_LT(farthest, 0.07f);
  }
}

}  // namespace
}  // namespace game
