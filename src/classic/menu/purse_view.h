// Shows the gems or tickets in the purse at the top of a page. Counts to the new value when it
// changes.
#pragma once
#include "classic/purse/player_stats.h"
#include "classic/widgets/currency_renderer.h"

namespace classic {

class PurseView final : public engine::Component {
 public:
  // --- set by the template
  Currency currency = Currency::Regular;
  engine::Ref<CurrencyRenderer> counter;
  engine::Animation<"TicketRemoveAnimation"> animator;  // plays when something was spent

  void Constructor(PlayerStats& stats);

 protected:
  void OnEnabled() override { counter->Show(_stats->Balance(currency)); }

 private:
  void Changed(int balance, Currency changed);

  PlayerStats* _stats = nullptr;
};

}  // namespace classic
