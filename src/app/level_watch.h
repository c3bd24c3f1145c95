// Notes in the report of a run how each level began and ended.
#pragma once
#include "ads_analytics/analytic_service.h"
#include "app/report.h"

namespace app {

class LevelWatch final : public game::IAnalyticService {
 public:
  explicit LevelWatch(Report& report) : _levels(report.levels) {}

  void Send(const game::AnalyticEvent& event) override;

 private:
  std::vector<ReportedLevel>& _levels;
};

}  // namespace app
