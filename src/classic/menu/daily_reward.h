// Gems for the first visit of a day. They are in the purse before the window opens; COLLECT only
// leads on.
#pragma once
#include "classic/menu/menu_news.h"
#include "ui/window_base.h"

namespace game {
class IGameFactory;
}

namespace classic {

class CurrencyRenderer;
class DailyGifts;
class UIGemsGenerator;

class DailyRewardWindow final : public game::WindowBase {
 public:
  // --- set by the template
  engine::Ref<CurrencyRenderer> amount;
  engine::Ref<engine::Text> sentence;
  engine::Ref<UIGemsGenerator> gems;

  void Show(int gems, int streak);
  void Burst();
};

class DailyRewardCheker final : public engine::Component, public IMenuNews {
 public:
  static constexpr const char* WindowAddress = "Classic/DailyReward";

  void Constructor(DailyGifts& gifts, game::IGameFactory& factory) {
    _gifts = &gifts;
    _factory = &factory;
  }

  engine::Task<> Tell() override;

 private:
  DailyGifts* _gifts = nullptr;
  game::IGameFactory* _factory = nullptr;
};

}  // namespace classic
