// Runs the tests. Random numbers are the same in each run, so that faults can be repeated.
// --gtest_random_seed=7 gives other random numbers. If a test takes too long, the program ends.
#include <gtest/gtest.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>

#include "engine/math.h"

struct SameChance : testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override {
    engine::random::Seed(static_cast<uint64_t>(GTEST_FLAG_GET(random_seed)));
  }
};

/// If a test takes too long, prints its name and ends the program.
struct Patience : testing::EmptyTestEventListener {
  /// Seconds that a test may take. With sanitizers, some take 200 s on a busy machine.
  static constexpr unsigned LongestTest = 1200;

  void OnTestStart(const testing::TestInfo& test) override {
    _told = std::string("\n") + test.test_suite_name() + "." + test.name() + " still ran after " +
            std::to_string(LongestTest) + " s\n";
    std::signal(SIGALRM, [](int) {
      [[maybe_unused]] const auto written = write(STDERR_FILENO, _told.data(), _told.size());
      _exit(EXIT_FAILURE);
    });
    alarm(LongestTest);
  }
  void OnTestEnd(const testing::TestInfo&) override { alarm(0); }

 private:
  inline static std::string _told;
};

int main(int argc, char** argv) {
  setenv("LC_ALL", "C", 1);  // tests expect English texts
  testing::InitGoogleTest(&argc, argv);
  testing::UnitTest::GetInstance()->listeners().Append(new SameChance);
  testing::UnitTest::GetInstance()->listeners().Append(new Patience);
  return RUN_ALL_TESTS();
}
