// Shows the money that the player earns during a race. Appears with the first coin and hides three
// seconds after the last one. On a bonus level it stays.
#pragma once
#include "data/type_ids.h"
#include "ui/text_count_renderer.h"

namespace game {

class IRaceRewardService;

class GameCoinsViewer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<TextCountRenderer> coinsText;
  engine::Animation<"Show", "Add"> animator;

  void Constructor(IRaceRewardService& reward) { _reward = &reward; }
  void ActivateViewer(bool isBonusLevel);

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void CoinsChanged(CurrencyTypeId currency);
  engine::Routine CountWhenSeen();
  engine::Routine HideLater();

  IRaceRewardService* _reward = nullptr;
  engine::Routine _counting, _hiding;
  bool _isShowed = false;
  bool _isBonusLevel = false;
};

}  // namespace game
