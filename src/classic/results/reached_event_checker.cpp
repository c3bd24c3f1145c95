/*
 * Compares the progress in each mode with a list of targets and sends an event for those reached
 * but not yet noted as sent. Some targets are fixed, and two follow the progress through
 * `CycleTarget`. The sent targets are kept in the archive as JSON under one key.
 */
#include "classic/results/reached_event_checker.h"

#include <algorithm>

#include "classic/journal/analytics_events.h"
#include "classic/purse/archive.h"

namespace classic {

namespace {

int Progress(const Archive& archive, GameType type) {
  if (type == GameType::Race) return archive.GetCount("RaceProgress");
  if (type == GameType::Normal) return archive.GetCount("Progress");
  const int64_t levels = archive.GetCount("CyberProgress"),
                maps = archive.GetCount("CyberMapProgress");
  // 7 levels and 1 map give 14. The product is taken in 64 bits and capped, so it still fits an
  // int.
  return static_cast<int>(std::min<int64_t>(levels * (maps + 1), INT_MAX));
}

}  // namespace

int ReachedEventChecker::CycleTarget(int progress) {
  const int step = progress <= 100 ? 10 : progress <= 200 ? 20 : 50;
  // 137 gives 6 * 20 = 120. 7 gives 10, which `Check` then skips as not reached.
  return std::max(progress / step, 1) * step;
}

void ReachedEventChecker::Check(Archive& archive) {
  constexpr const char* Key = "ReachedEvents";
  SentReachTargets sent;
  if (const std::string text = archive.GetText(Key); !text.empty())
    engine::ReadWhatFits(sent, text, Key);
  using enum GameType;
  // The last two targets hold only the latest step: a jump from 35 to 52 reports 50 but not 40.
  const ReachTarget targets[]{{.Level = 5, .Type = Race},
                              {.Level = 5, .Type = Normal},
                              {.Level = 5, .Type = Cyber},
                              {.Level = 10, .Type = Cyber},
                              {.Level = 14, .Type = Cyber},
                              {.Level = CycleTarget(Progress(archive, Normal)), .Type = Normal},
                              {.Level = CycleTarget(Progress(archive, Race)), .Type = Race}};
  for (const ReachTarget& target : targets) {
    if (Progress(archive, target.Type) < target.Level || std::ranges::count(sent._sent, target) > 0)
      continue;
    journal::Send(journal::ReachEvent(target.Type, target.Level));
    sent._sent.push_back(target);
    // Stored after each event, so an interruption later in the loop doesn't lose the ones already
    // noted.
    archive.SetText(Key, engine::ToJson(sent));
  }
}

}  // namespace classic
