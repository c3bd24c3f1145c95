// Reports to the analytics when the player has reached certain numbers of won runs in a mode.
// Checks this whenever the menu opens and reports each number once.
#pragma once
#include <vector>

#include "classic/rules/game_type.h"
#include "engine/content/record.h"
#include "engine/scene/scene.h"

namespace classic {

class Archive;

struct ReachTarget {
  RECORD(ReachTarget);
  FIELD(int, Level) = 0;
  FIELD(GameType, Type) = GameType::Normal;

  bool operator==(const ReachTarget& other) const {
    return Level == other.Level && Type == other.Type;
  }
};
struct SentReachTargets {
  RECORD(SentReachTargets);
  FIELD(std::vector<ReachTarget>, _sent);
};

class ReachedEventChecker : public engine::Component {
 public:
  void Constructor(Archive& archive) { _archive = &archive; }

  /// Rounds a number of won runs down to one that is reported: every 10th up to 100, every 20th up
  /// to 200, then every 50th. Returns 10 for fewer than 10 runs.
  static int CycleTarget(int progress);
  static void Check(Archive& archive);

 protected:
  void OnStart() override { Check(*_archive); }

 private:
  Archive* _archive = nullptr;
};

}  // namespace classic
