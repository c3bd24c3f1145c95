// Shows the player's gems or tickets at the top of a page. After a change, the number counts up or
// down to its new value.
#pragma once
#include "classic/purse/player_stats.h"
#include "classic/widgets/currency_renderer.h"

namespace classic {

class PurseView final : public engine::Component {
 public:
  // --- set by the template
  Currency currency = Currency::Regular;
  engine::Ref<CurrencyRenderer> counter;
  engine::Animation<"TicketRemoveAnimation"> animator;  // plays when the player has spent something

  void Constructor(PlayerStats& stats);

 protected:
  void OnEnabled() override { counter->Show(_stats->Balance(currency)); }

 private:
  void Changed(int balance, Currency changed);

  PlayerStats* _stats = nullptr;
};

}  // namespace classic
