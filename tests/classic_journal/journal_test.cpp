// Tests the events that the classic game sends to analytics. Each milestone is reported once.
#include "classic/journal/analytics_events.h"
#include "classic/results/reached_event_checker.h"
#include "classic_purse/player.h"

namespace classic {
namespace {

struct Journal : test::Player {
  /// Returns the milestones that are reported when the menu opens.
  std::vector<std::string> Reached() {
    // The log keeps growing, so it is emptied first. The result then holds only the events of this
    // one check.
    log.lines.clear();
    ReachedEventChecker::Check(now->archive);
    std::vector<std::string> events;
    // The prefix has 25 characters, so what remains is the milestone with its values, such as
    // "Normal_5 []".
    for (const auto& line : log.lines)
      if (line.text.starts_with("Analytics: event-reached_")) events.push_back(line.text.substr(25));
    return events;
  }
};

TEST_F(Journal, reports_each_milestone_once_even_after_a_restart) {
  now->archive.SetInt("Progress", 5);
  EXPECT_EQ(Reached(), std::vector<std::string>{"Normal_5 []"});
  Restart();
  EXPECT_TRUE(Reached().empty());
  now->archive.SetInt("Progress", 37);
  // Progress jumps from 5 to 37. Only the last milestone passed is reported, and 10 and 20 are
  // left out.
  EXPECT_EQ(Reached(), std::vector<std::string>{"Normal_30 []"});
  // The steps grow with the progress: 150 belongs to 140, but 230 to 200. Below the first target
  // the result is that target, so 3 gives 10.
  for (const auto& [progress, target] :
       {std::pair{3, 10}, {100, 100}, {101, 100}, {150, 140}, {230, 200}})
    EXPECT_EQ(ReachedEventChecker::CycleTarget(progress), target);
}

TEST_F(Journal, writes_an_event_as_one_line_and_refuses_wrong_values) {
  // The reason is derived from the name of the object that was hit.
  journal::Send(journal::HeistDeath("Enemy van"));
  EXPECT_EQ(log.lines.back().text,
            "Analytics: event-heist_death [reason=enemy, other_object=Enemy van, ]");
  // A name of nothing but spaces counts as missing.
  EXPECT_THROW(journal::EndlessEndEvent({.carName = "  "}), std::out_of_range);
  EXPECT_THROW(journal::EndlessEndEvent({.score = -1, .carName = "Cross"}), std::out_of_range);
}

}  // namespace
}  // namespace classic
