// All that won rides of the campaign have brought. The map shows the sum, and counts on from what
// the player has seen there before. Nothing is sold for it.
#pragma once
#include <utility>

#include "classic/purse/archive.h"
#include "classic/widgets/currency_renderer.h"

namespace classic {

class GameMoney {
 public:
  explicit GameMoney(Archive& archive) : _archive(archive) { shown = Current(); }

  int Current() const { return _archive.GetCount(Key); }
  /// Whoever calls it saves it together with what the ride has paid.
  void Deposit(int amount) { _archive.SetInt(Key, Current() + amount); }

  int shown = 0;  // on the map, when it was open last

 private:
  static constexpr const char* Key = "money_current";

  Archive& _archive;
};

class GameMoneyView final : public CurrencyRenderer {
 public:
  void Constructor(game::legacy::UISound& sound, GameMoney& money) {
    CurrencyRenderer::Constructor(sound);
    _money = &money;
  }

 protected:
  std::string TextOf(int value) const override {
    return GetK(value, world.System<engine::Interface>().Language());
  }
  void OnEnabled() override {
    Show(_money->Current(), std::exchange(_money->shown, _money->Current()));
  }

 private:
  GameMoney* _money = nullptr;
};

}  // namespace classic
