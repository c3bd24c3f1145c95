// Adds the start and the result of each level to the report about a run of the program (see
// report.h).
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
