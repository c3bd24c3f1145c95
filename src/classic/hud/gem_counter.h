// The gems of this run: the figure counts after what was taken, in real time.
#pragma once
#include "engine/async/routine.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class CoinCounter;
class RunReward;

class GemCnt_Renderer final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> text;
  engine::Ref<engine::Text> multiplier;  // "+25%", for a moment
  engine::Animation<"GemUI_Add", "GemUI_Multipler"> animator;

  void Constructor(RunReward& reward, CoinCounter& gems);

 protected:
  void OnEnabled() override { StartDraw(); }

 private:
  int GemsCnt() const;
  void MultiplierAddAnimation(int percent);
  engine::Routine StartDraw();

  RunReward* _reward = nullptr;
};

/// The tickets of this run; nothing is seen before the first one.
class TicketCnt_Renderer final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Rectangle> all;  // switched off at first
  engine::Ref<engine::Text> text;
  engine::Animation<"Add"> animator;

  void Constructor(CoinCounter& counter);
};

}  // namespace classic
