// Adds what happens in the classic game to the report about a run of the program (see report.h).
#pragma once
#include "app/report.h"
#include "classic/rules/game_type.h"
#include "engine/scene/scene.h"

namespace classic {
class PlayerStats;
class Run;
}  // namespace classic

namespace app {

class ClassicWatch : public engine::Component {
 public:
  void Constructor(classic::Run& run, classic::PlayerStats& purse, RunReport& report);

 protected:
  void OnUpdate() override;

 private:
  void Ended(classic::GameResult result);

  classic::PlayerStats* _purse = nullptr;
  Report* _report = nullptr;
};

}  // namespace app
