/*
 * Copies the state of the classic game into the report: scene and currencies at each update, the
 * result when the run ends. Constructor must come first, because it sets both pointers.
 */
#include "app/classic_watch.h"

#include "classic/purse/player_stats.h"
#include "classic/run/run.h"

namespace app {

void ClassicWatch::Constructor(classic::Run& run, classic::PlayerStats& purse, RunReport& report) {
  _purse = &purse;
  _report = &report.values;
  run.Ended.Add(this, &ClassicWatch::Ended);
}

void ClassicWatch::Ended(classic::GameResult result) {
  _report->result = engine::NameOf(result);
}

void ClassicWatch::OnUpdate() {
  _report->scene = object.world.ActiveScene().name;
  _report->gems = _purse->RegularCurrency();
  _report->tickets = _purse->GoldCurrency();
}

}  // namespace app
