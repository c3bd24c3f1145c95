// The gems of this run: the figure counts after what was taken, in real time.
#pragma once
#include "engine/async/routine.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class RunReward;

class GemCnt_Renderer final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> text;
  engine::Ref<engine::Text> multiplier;  // "+25%", for a moment
  engine::Animation<"GemUI_Add", "GemUI_Multipler"> animator;

  void Constructor(RunReward& reward) { _reward = &reward; }

  void MultiplierAddAnimation(int percent);

 protected:
  void OnEnabled() override { StartDraw(); }

 private:
  int GemsCnt() const;
  engine::Routine StartDraw();

  RunReward* _reward = nullptr;
};

}  // namespace classic
