// The shop page. It has a gift for each day of the week, tickets that cost gems, and gems for
// watching videos. A switch decides whether the game offers boosters before each run.
#pragma once
#include <array>

#include "classic/purse/daily_gifts.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {
class IAdsService;
class InfoPopups;
}  // namespace game

namespace game::legacy {
class UISound;
}
namespace classic {

class CountedRewadAdsButton;
struct Tickets_FB;

class ShopPage final : public engine::Component {
 public:
  static constexpr int VideoGems = 800;

  struct Day {
    engine::Ref<engine::Button> button;
    // `edge` marks today's gift, `tick` a taken gift, and `film` a missed gift.
    engine::Ref<engine::Rectangle> edge, tick, film;
    engine::Ref<engine::Rectangle> gifts;
  };
  // --- set by the template
  std::array<Day, DailyGifts::Week> days;
  engine::Ref<engine::Button> tickets;
  engine::Ref<engine::Text> ticketsCount, ticketsPrice, ticketsTime;
  engine::Ref<CountedRewadAdsButton> videos;
  engine::Ref<engine::Toggle> boosters;

  void Constructor(DailyGifts& gifts, PlayerStats& stats, GiftGiver& giver, Archive& archive,
                   const Tickets_FB& prices, game::IAdsService& ads, game::InfoPopups& popups,
                   game::legacy::UISound& sound);

 protected:
  void OnStart() override;
  void OnEnabled() override { Refresh(); }
  void OnUpdate() override;

 private:
  void Take(int day);
  void BuyTickets();
  void Refresh();

  int _today = 0;  // number of the day that the page shows as today

  DailyGifts* _gifts = nullptr;
  PlayerStats* _stats = nullptr;
  GiftGiver* _giver = nullptr;
  Archive* _archive = nullptr;
  const Tickets_FB* _prices = nullptr;
  game::IAdsService* _ads = nullptr;
  game::InfoPopups* _popups = nullptr;
  game::legacy::UISound* _sound = nullptr;
};

/// Adds free tickets over time, while the menu is open.
class TicketRefill final : public engine::Component {
 public:
  void Constructor(PlayerStats& stats) { _stats = &stats; }

 protected:
  void OnUpdate() override;

 private:
  PlayerStats* _stats = nullptr;
};

}  // namespace classic
