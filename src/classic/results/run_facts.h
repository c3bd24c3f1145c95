// The number and mode of a run for the publisher's analytics. The main game gives all classic
// levels the same number, so that number cannot be used here.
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
