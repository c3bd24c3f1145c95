// Shows the gems of this run. The number counts up to its new value.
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
  engine::Ref<engine::Text> multiplier;  // text such as "+132", shown for a moment
  engine::Animation<"GemUI_Add", "GemUI_Multipler"> animator;

  void Constructor(RunReward& reward, CoinCounter& gems);

 protected:
  void OnEnabled() override { StartDraw(); }

 private:
  int GemsCnt() const;
  void MultiplierAddAnimation(int gems);
  engine::Routine StartDraw();

  RunReward* _reward = nullptr;
};

/// Shows the tickets of this run. Hidden until the player has one.
class TicketCnt_Renderer final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Rectangle> all;  // the whole display of tickets; hidden at first
  engine::Ref<engine::Text> text;
  engine::Animation<"Add"> animator;

  void Constructor(CoinCounter& counter);
};

}  // namespace classic
