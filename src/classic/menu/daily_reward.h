// The window with the daily reward: gems for the first visit of a day. The gems are paid before the
// window opens. COLLECT only closes it.
#pragma once
#include "classic/menu/menu_news.h"
#include "ui/window_base.h"

namespace game {
class GameFactory;
}

namespace classic {

class CurrencyRenderer;
class DailyGifts;
class JobManager;
class UIGemsGenerator;

/// Shows for how many days and weeks the player has come every day, and the progress in the
/// campaign.
class FakeDailyProgressCard final : public engine::Component {
 public:
  struct FakeCardValues {
    engine::Sprite GiftSprite;
    int Day = 1, Week = 1;
    int Level = 0, LevelLenght = 1;  // number of won levels, number of all levels

    float NormalizedValue() const;
  };

  // --- set by the template
  engine::Ref<engine::Text> dayText, weekText, levelsText;
  engine::Ref<engine::Rectangle> levels;  // progress bar for the won levels
  engine::Ref<engine::Image> giftImage;

  void Init(const FakeCardValues& values);
};

class DailyRewardWindow final : public game::WindowBase {
 public:
  // --- set by the template
  engine::Ref<CurrencyRenderer> amount;
  engine::Ref<engine::Text> sentence;
  engine::Ref<UIGemsGenerator> gems;
  engine::Ref<FakeDailyProgressCard> card;

  void Show(int gems, int streak);
  /// Counts up the gems of the daily reward and lets them fly. Called when their number appears.
  void Burst();

 private:
  int _reward = 0;
};

class DailyRewardCheker final : public engine::Component, public IMenuNews {
 public:
  static constexpr const char* WindowAddress = "Classic/DailyReward";

  void Constructor(DailyGifts& gifts, JobManager& jobs, game::GameFactory& factory) {
    _gifts = &gifts;
    _jobs = &jobs;
    _factory = &factory;
  }

  engine::Task<> Tell() override;

 private:
  DailyGifts* _gifts = nullptr;
  JobManager* _jobs = nullptr;
  game::GameFactory* _factory = nullptr;
};

}  // namespace classic
