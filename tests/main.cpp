// Every test meets the same chance, alone or among others, so what fails once fails again.
// --gtest_random_seed=7 tries another.
#include <gtest/gtest.h>

#include "engine/math.h"

struct SameChance : testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override {
    engine::random::Seed(static_cast<uint64_t>(GTEST_FLAG_GET(random_seed)));
  }
};

int main(int argc, char** argv) {
  testing::InitGoogleTest(&argc, argv);
  testing::UnitTest::GetInstance()->listeners().Append(new SameChance);
  return RUN_ALL_TESTS();
}
