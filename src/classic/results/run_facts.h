// Tells the publisher's analytics which classic level the player rides, and in which mode. Without
// this class, all classic levels would be reported with the same number.
#pragma once
#include "ads_analytics/analytic_service.h"
#include "classic/levels/played_level.h"

namespace classic {

class RunFacts final : public game::SendCustomAnalyticService {
 public:
  using SendCustomAnalyticService::SendCustomAnalyticService;
  void Constructor(PlayedLevel& played) { _played = &played; }

 protected:
  game::LevelFacts DescribeLevel() const override {
    auto facts = SendCustomAnalyticService::DescribeLevel();
    facts.number = _played->CurrentJob.number + 1;
    facts.name = "level_" + std::to_string(facts.number);
    facts.loop = 0;
    facts.mode = engine::NameOf(_played->GameType);
    return facts;
  }

 private:
  PlayedLevel* _played = nullptr;
};

}  // namespace classic
