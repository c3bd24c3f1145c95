// Draws the menu's shop, and the window with the daily reward.
#include "classic/scenes/scenes.h"

#include "classic/menu/daily_reward.h"
#include "classic/menu/menu_pages.h"
#include "classic/menu/mode_button.h"
#include "classic/menu/shop_page.h"
#include "classic/scenes/night.h"
#include "classic/video/counted_reward_ads_button.h"
#include "classic/widgets/currency_renderer.h"
#include "classic/widgets/gems_generator.h"
#include "ui/button_actions.h"
#include "ui/kit/kit.h"

namespace classic {

using engine::Align, engine::Arrangement;
using game::Icon, game::White;

namespace {

/// Draws a glow behind a gift. Each one swells and fades at its own pace.
void DrawShine(Rectangle& gifts, const Gift& gift, Vector2 middle) {
  constexpr float Side = 260;
  auto& glow = gifts.Put<Glow>("Glow", {middle.x - Side / 2, middle.y - Side / 2, Side, Side});
  glow.color = gift.GlowColor;
  // The random number sets the length of a pulse: 10 gives a pace of 0.75 and a pulse of about 2.7
  // s, while 20 gives 1.5 and about 1.3 s. The range must stay above 0, because the pace is a
  // divisor.
  const float pace = static_cast<float>(engine::looks::Range(5, 30)) * 0.075f;
  auto& motion = glow.Animate(engine::InRealTime);
  motion.State("Shine")
      .When("Rests", 0)
      .To(glow, {.scale = 0.7f, .alpha = 0.4f}, 2 / pace, engine::Ease::Pulse)
      .Loop();
}

// Draws one gift into its share of a day's card: the icon is centred across the box, and the text
// stands below it. The glow comes first so that it lies behind the icon.
void DrawGift(Rectangle& gifts, const Gift& gift, const Box& box) {
  const Box icon{box.x + box.width / 2 - 60, box.y + 74, 120, 120};
  if (gift.Glow) DrawShine(gifts, gift, icon.Center());
  switch (gift.Type) {
    // Leaves the place empty, except for a glow if the gift has one.
    case BonusType::Nothing:
      return;
    case BonusType::Skin:
      gifts.Draw(Icon::Gift, icon, game::Accent);
      gifts.Write("A NEW COLOUR", {box.x + 12, box.y, box.width - 24, 80}, {.size = 52});
      return;
    case BonusType::Gem:
    case BonusType::Ticket:
      gifts.Draw(gift.Type == BonusType::Ticket ? Icon::Ticket : Icon::Gem, icon);
      gifts.Write("+" + std::to_string(gift.Count), {box.x, box.y, box.width, 80},
                  {.size = 84, .color = gift.Color});
  }
}

/// Draws the contents of a day's gift side by side.
Rectangle& DrawGifts(Rectangle& card, const std::vector<Gift>& gifts, const Box& box) {
  auto& all = card.Group("Gifts", box);
  // The gifts share the width equally: in a box of 306, two gifts get 153 each. With an empty list
  // the loop does not run, and the returned group stays empty.
  const float width = box.width / static_cast<float>(gifts.size());
  for (size_t i = 0; i < gifts.size(); ++i) {
    DrawGift(all, gifts[i], {box.x + width * static_cast<float>(i), box.y, width, box.height});
  }
  return all;
}

// Makes the whole card of a day a button and returns its changeable parts, which DrawWeek stores
// in the view. The day counts from 1 and appears in both the object's name and the label.
ShopPage::Day DrawDay(Rectangle& page, const std::vector<Gift>& gifts, int day, const Box& box) {
  auto& button = page.Put<engine::Button>("Day" + std::to_string(day), box);
  game::Card(button, "Card", box);
  ShopPage::Day parts{.button = button};
  auto& edge = button.Put<engine::Slab>("Edge", box);
  edge.bevel = 9;
  edge.light = {game::Accent, game::Accent, Color::Hex(0x4B7D00)};
  edge.face = {Color::Hex(0x1C2543), Color::Hex(0x2C375B)};
  parts.edge = edge;
  button
      .Write("", {box.x + 24, box.y + box.height - 84, 200, 70},
             {.size = 64, .color = game::Second, .align = Align::Left})
      .Say("DAY {0}", day);
  parts.gifts = DrawGifts(button, gifts, {box.x, box.y + 20, box.width, 200});
  // The tick and the film use this same square in the lower right corner, so they would cover each
  // other if both were shown.
  const Box sign{box.x + box.width - 84, box.y + box.height - 84, 64, 64};
  parts.tick = button.Draw(Icon::Check, sign, game::Accent);
  parts.film = button.Draw(Icon::Film, sign, White);
  return parts;
}

void DrawWeek(Rectangle& page, ShopPage& view) {
  constexpr float Width = 306, Step = 330, Height = 300;
  page.Write("A gift for every day of the week", {72, 2060, 1296, 80},
             {.size = 60, .align = Align::Left, .font = engine::Font::Sentence}, Hold::Bottom)
      .color = game::Second;
  const auto& gifts = page.world.Services()->Get<DailyGifts>();
  // Lays out four days in the upper row and the rest below. The index counts from 0 for the view
  // and the position, but GiftsOn and the label need i + 1. In a week of seven days, the last card
  // starts at x = 732 and is 636 wide, so it ends at 1368, exactly below the right edge of day 4.
  for (int i = 0; i < DailyGifts::Week; ++i) {
    const bool isLast = i == DailyGifts::Week - 1;
    view.days[static_cast<size_t>(i)] =
        DrawDay(page, gifts.GiftsOn(i + 1), i + 1,
                {72 + Step * static_cast<float>(i % 4), i < 4 ? 1740.f : 1416.f,
                 isLast ? Width + Step : Width, Height});
  }
}

/// Draws the two offers: tickets for gems on the left, and gems for watching videos on the right.
void DrawSales(Rectangle& page, ShopPage& view) {
  constexpr Box Left{72, 940, 636, 440}, Right{732, 940, 636, 440};
  auto& tickets = game::Card(page, "Tickets", Left);
  tickets.Draw(Icon::Ticket, {150, 1210, 150, 150});
  // The count, the time and the price start without text. The view keeps references to them and to
  // the button, so that it can fill them in later.
  view.ticketsCount = tickets.Write("", {310, 1200, 330, 160}, {.size = 160, .align = Align::Left});
  view.ticketsTime =
      tickets.Write("", {92, 1140, 596, 64}, {.size = 46, .font = engine::Font::Sentence});
  view.ticketsTime->color = game::Second;
  auto& buy = game::DarkButton(tickets, "", {102, 970, 576, 160}, Icon::Gem, 110);
  buy.object.name = "Buy";
  buy.icon->color = {};
  view.tickets = buy;
  view.ticketsPrice = buy.label;

  auto& videos = game::Card(page, "Videos", Right);
  videos.Draw(Icon::Gem, {810, 1210, 150, 150});
  // The number comes from the constant in ShopPage, so this label follows when the constant
  // changes. The sentence below it is fixed text and does not.
  videos.Write("+" + std::to_string(ShopPage::VideoGems), {970, 1200, 370, 160},
               {.size = 160, .align = Align::Left});
  videos
      .Write("Three videos, one gift", {752, 1140, 596, 64},
             {.size = 46, .font = engine::Font::Sentence})
      .color = game::Second;
  auto& watch = game::DarkButton(videos, "GET", {762, 970, 576, 160}, Icon::Film, 100);
  auto& counted = watch.object.Add<CountedRewadAdsButton>();
  counted.button = watch;
  counted.counterName = "shop_gems";
  view.videos = counted;
}

}  // namespace

// Draws the night first, so that it lies behind the rest. The ShopPage component has to exist
// before DrawWeek and DrawSales run, because both write references to their elements into it.
void DrawShopPage(Rectangle& page) {
  constexpr float Horizon = 2200;
  DrawNight(page, Horizon);
  auto& view = page.object.Add<ShopPage>();
  page.Write("SHOP", {72, 2300, 560, 140}, {.size = 180, .align = Align::Left}, Hold::Top);
  DrawPurse(page);
  DrawWeek(page, view);
  DrawSales(page, view);
  page.Write("BOOSTER OFFERS", {72, 720, 980, 160}, {.size = 100, .align = Align::Left});
  view.boosters = game::Switch(page, "Boosters", {1238, 800});
  view.boosters->object.Add<game::PlaySoundButton>();
  auto& home = game::DarkButton(page, "", {72, 400, 236, 236}, Icon::House, 120);
  home.object.name = "HOME";
  home.answersBack = true;
  home.object.Add<game::PlaySoundButton>();
  home.object.Add<PageButton>().page = MenuPage::Main;
  auto& play = game::MainButton(page, "PLAY", {332, 400, 1036, 236}, {}, 190);
  play.object.Add<game::PlaySoundButton>();
  play.object.Add<ModeButton>().open = play;
}

namespace {

// Draws the card with the day, the week and the won levels, and returns the view for the window to
// keep. The texts are empty here, and the bar is split into 10 dashes.
FakeDailyProgressCard& DrawProgressCard(Rectangle& page) {
  auto& card = game::Card(page, "Progress", {252, 696, 936, 190});
  auto& view = card.object.Add<FakeDailyProgressCard>();
  view.giftImage = card.Draw(Icon::Gift, {290, 731, 120, 120}, game::Accent);
  view.dayText = card.Write("", {440, 786, 340, 80}, {.size = 84, .align = Align::Left});
  view.weekText = card.Write("", {440, 716, 340, 66}, {.size = 60, .align = Align::Left});
  view.weekText->color = game::Second;
  card.Draw(Icon::Map, {800, 784, 84, 84}, game::Second);  // a map stands for won levels
  view.levelsText = card.Write("", {900, 786, 250, 80}, {.size = 84, .align = Align::Right});
  auto& bar = card.Put<engine::Dashes>("Levels", {800, 732, 350, 30});
  bar.count = 10;
  bar.color = game::Accent;
  view.levels = bar;
  return view;
}

}  // namespace

// Builds the window on a moonlit page and hands its changeable parts to the DailyRewardWindow. The
// page, the moon and the animator come from one call, so the parts below can be drawn into them
// and join the same animation.
void DrawDailyReward(engine::SceneObject& object) {
  auto& window = engine::Screen(object, game::WindowOrder);
  auto& view = object.Add<DailyRewardWindow>();
  const auto [page, moon, motion] =
      AddMoonlitPage(window, 500, "DAILY REWARD", {72, 1990, 1296, 170}, {.size = 170});
  moon.Draw(Icon::Gem, {510, 1360, 420, 420});
  auto& amount = page.Write("0", {72, 1020, 1296, 300}, {.size = 320, .color = Gems});
  auto& counter = amount.object.Add<CurrencyRenderer>();
  counter.currencyText = amount;
  view.amount = counter;
  view.sentence = page.Write("", {72, 918, 1296, 90}, {.size = 60, .font = engine::Font::Sentence});
  view.sentence->color = game::Second;
  view.card = DrawProgressCard(page);
  // This area is centred on x = 720 like the gem in the moon, and reaches over most of it.
  view.gems = page.Put<UIGemsGenerator>("Gems", {420, 1400, 600, 400});
  auto& collect = game::MainButton(page, "COLLECT", {72, 400, 1296, 236}, {}, 190);
  collect.answersBack = true;
  collect.object.Add<game::PlaySoundButton>();
  view.closeButton = collect;

  // At 0.4 s the amount starts to slide in from below, which takes 0.24 s, and Burst is called at
  // that same moment. The view has to be added before this, since the call is bound to it.
  motion.State("Open")
      .At(0.4f)
      .From(amount, game::Below, 0.24f)
      .Call(view, &DailyRewardWindow::Burst);
  view.motion = motion;
}

}  // namespace classic
