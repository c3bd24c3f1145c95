// The sum of all gems that the player has earned by winning campaign levels. The map shows this sum
// and counts up from the last value that the player saw. It cannot be spent.
#pragma once
#include <utility>

#include "classic/purse/archive.h"
#include "classic/widgets/currency_renderer.h"

namespace classic {

class GameMoney {
 public:
  explicit GameMoney(Archive& archive) : _archive(archive) { shown = Current(); }

  int Current() const { return _archive.GetCount(Key); }
  /// Adds the gems of a won run. Call this within Archive::SaveTogether, so that this sum and the
  /// player's gems are saved at the same time.
  void Deposit(int amount) { _archive.SetInt(Key, Current() + amount); }

  int shown = 0;  // the sum of gems that the player last saw on the map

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
