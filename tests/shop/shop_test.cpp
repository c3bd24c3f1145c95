// Tests the shop for helmets and clothes, also with quick and repeated taps.
#include "../flow/whole_game.h"
#include "engine/content/content_catalogue.h"
#include "lobby/lobby_hud.h"
#include "riders/item_shop_personage.h"
#include "riders/personage_control.h"
#include "save/i_save_load_service.h"
#include "shop/item_progress_service.h"
#include "shop/item_service.h"
#include "shop/shop_view.h"
#include "shop/shop_window.h"
#include "ui/currency_count_bar.h"
#include "ui/window_service.h"

namespace game {
namespace {

/// Gives the player money, stars and many items to choose from.
void GiveChoice(PlayerData& player) {
  player.Progress.Level = 30;
  player.Progress.Money = 3000;
  player.Progress.Prestige = 30;
  // The first bike window and all tutorials count as seen, so that they do not come up over the
  // shop and catch the taps.
  player.OnceShowedWindowsData = {OnceShowedWindowTypeId::FirstBikeWindow};
  for (const auto& [value, name] : engine::TableOf<TutorialTypeId>().Entries())
    player.TutorialsProgress.ShowedTutorials.push_back(static_cast<TutorialTypeId>(value));
}

// Starts the whole game in the lobby with a player prepared by the given function and opens the
// shop, so each test begins with the window in view.
struct Shop : WholeGame {
  explicit Shop(std::function<void(PlayerData&)> player = GiveChoice)
      : WholeGame({.level = {}, .hasLobby = true, .player = std::move(player)}) {
    EXPECT_TRUE(Press("OUTFIT", 30)) << log.Errors();
    Run(1.5);
  }

  // Looks the window up anew each time and returns null once it is closed. Tests also use it to
  // ask whether the shop is still open.
  engine::Ref<ShopWindow> Window() {
    const auto window = game.world.FindByName("Window/Shop");
    return window ? window->Get<ShopWindow>() : nullptr;
  }
  void Tap(engine::Vector2 place) {
    // Press and release each get a frame of their own, so that the game sees both.
    input.Press(place);
    Frame();
    input.Release();
    Frame();
  }
  /// Taps a card. The leftmost card is number 0.
  void TapCard(int number) { Tap({220.f + 320 * static_cast<float>(number), 620}); }

  /// Returns the addresses of the clothes on this figure. Only addresses that begin with `what`
  /// count.
  static std::vector<std::string> Worn(engine::SceneObject& object, std::string_view what) {
    std::vector<std::string> names;
    // A lambda cannot call itself by name, so it is handed to itself as the first argument.
    const auto look = [&](const auto& self, engine::SceneObject& here) -> void {
      // Clothes that were just taken off stay in the tree until the frame ends. Counting them
      // would make the figure seem to wear two things at once.
      if (here.IsDying()) return;
      if (here.name.starts_with(what)) names.push_back(here.name);
      for (engine::SceneObject* child : here.Children()) self(self, *child);
    };
    look(look, object);
    return names;
  }
  std::vector<std::string> OnFigure(std::string_view what) {
    // The window must be open, because its figure is used without a check.
    return Worn(Window()->figure->object, what);
  }
};

using Names = std::vector<std::string>;

TEST(Shop, the_figure_ends_up_in_the_item_that_was_tapped_last) {
  Shop shop;
  shop.Press("Jackets");
  // One jacket arrives after 1.5 s and another fails after 0.5 s. Both answers come after the last
  // tap, and neither may change what the figure wears.
  shop.game.catalogue.PretendRemote("Cloth/ProfiTopMotoJaket", {.seconds = 1.5f});
  shop.game.catalogue.PretendRemote("Cloth/VIPTopMototSuit1", {.seconds = 0.5f, .fails = true});
  shop.TapCard(1);  // this item takes long to load
  shop.TapCard(3);  // this item cannot be loaded
  shop.TapCard(2);  // this item is there at once
  // A dressed figure wears three pieces of clothing. Two would be a gap while something loads, and
  // four would be an old piece left under a new one.
  const auto one = [&] { return shop.OnFigure("Cloth/").size() == 3; };
  EXPECT_EQ(shop.OnFigure("Cloth/RetroTopAnime").size(), 1);
  // 120 frames are two seconds, which is longer than the slowest item takes, so both late answers
  // fall into the loop.
  for (int frame = 0; frame < 120; ++frame, shop.Frame()) ASSERT_TRUE(one()) << frame;
  EXPECT_EQ(shop.OnFigure("Cloth/RetroTopAnime").size(), 1);
  EXPECT_EQ(shop.Player().Cloth.SelectedClotheSet.Top, ClothTypeID::SpeedTopRedJacket)
      << "trying clothes on must not select them";
  EXPECT_EQ(shop.log.Errors(), "");
}

TEST(Shop, buying_pays_once_puts_the_item_on_and_stays_in_the_shop) {
  Shop shop;
  shop.TapCard(1);
  // The price is read from the goods, so the test still holds if the price changes.
  const int price = shop.Get<ItemProgressService>()
                        .GoodsOf(HelmetTypeId::Speed_Marshmellow)
                        .prices.front()
                        .Amount;
  // Taps the price several times. After the purchase, START appears in the same place. The further
  // taps must not press it.
  for (int i = 0; i < 6; ++i) shop.Tap({850, 278});
  const PlayerData saved = shop.Saved();
  // Six taps, but the price is gone from the stars only once.
  EXPECT_EQ(saved.Progress.Prestige, 30 - price) << "this item is sold for stars";
  EXPECT_EQ(saved.Progress.Money, 3000);
  EXPECT_EQ(saved.Helmets.Selected, HelmetTypeId::Speed_Marshmellow);
  EXPECT_EQ(std::ranges::count(saved.Helmets.Bought, HelmetTypeId::Speed_Marshmellow), 1);
  // Must come before the look at the figure, which needs the window.
  ASSERT_TRUE(shop.Window());
  EXPECT_EQ(shop.OnFigure("Helmet/"), Names{"Helmet/Speed_Marshmellow"});

  shop.Press("house");
  shop.Run(0.5);
  EXPECT_FALSE(shop.Window());
  // The lobby has a figure of its own, apart from the one in the window, and it must change its
  // clothes too.
  const auto rider = shop.factory.ShopView->Get<ShopView>()->Personage();
  EXPECT_EQ(Shop::Worn(rider->object, "Helmet/"), Names{"Helmet/Speed_Marshmellow"});
  EXPECT_EQ(shop.log.Errors(), "");
}

TEST(Shop, the_player_rides_the_next_race_in_the_bought_item) {
  Shop shop;
  shop.TapCard(1);
  // Buys the helmet. After this START takes the place of the price.
  shop.Tap({850, 278});
  ASSERT_TRUE(shop.Press("START"));
  ASSERT_TRUE(shop.RunUntil([&] { return static_cast<bool>(shop.race.player); }));
  shop.Run(0.5);
  EXPECT_FALSE(shop.Window());
  EXPECT_EQ(Shop::Worn(*shop.race.player, "Helmet/"), Names{"Helmet/Speed_Marshmellow"});
  EXPECT_EQ(shop.log.Errors(), "");
}

TEST(Shop, clothes_that_the_player_owns_are_put_on_and_saved) {
  Shop shop([](PlayerData& player) {
    GiveChoice(player);
    // The helmet is owned but not selected. A tap in the place of the price must then put it on
    // instead of selling it again.
    player.Helmets.Bought.push_back(HelmetTypeId::Speed_Marshmellow);
  });
  shop.TapCard(1);
  shop.Tap({850, 278});
  EXPECT_EQ(shop.Player().Helmets.Selected, HelmetTypeId::Speed_Marshmellow) << shop.Buttons();
  EXPECT_EQ(shop.Saved().Helmets.Selected, HelmetTypeId::Speed_Marshmellow);
}

TEST(Shop, an_item_that_is_too_dear_or_locked_says_so_and_is_not_sold) {
  Shop shop([](PlayerData& player) {
    GiveChoice(player);
    // Too few stars for the helmet on card 1, and a level too low for the one on card 2.
    player.Progress.Prestige = 10;
    player.Progress.Level = 5;
    player.ItemProgress.NewHelmetsTypeIds = {HelmetTypeId::Speed_Marshmellow};
  });
  EXPECT_FALSE(shop.factory.LobbyHud->Get<LobbyHud>()->outfitButtonIndicator->IsActiveItself())
      << "a mark would lead to an item that the player cannot pay for";
  // Gives an empty text for an object that is missing or hidden, so a comparison fails with a
  // readable message.
  const auto text = [&](const char* name) {
    const auto object = shop.game.world.FindByName(name);
    return object && object->IsActive() ? object->GetInChildren<engine::Text>()->text : "";
  };
  shop.TapCard(1);
  shop.Tap({850, 278});
  EXPECT_EQ(text("NotEnough"), "NOT ENOUGH STARS");
  // Only the bar of the currency that is short may give the warning. The others must stay still.
  for (const auto& purse : shop.Window()->object.GetAllInChildren<CurrencyCountBar>())
    EXPECT_EQ(purse->animation.IsPlaying("CurrencyField_Warn"),
              purse->currency == CurrencyTypeId::Prestige)
        << engine::NameOf(purse->currency);
  shop.TapCard(2);  // an item that the player has not unlocked yet
  EXPECT_EQ(text("UNLOCK"), "FROM LEVEL 20");
  shop.Tap({850, 278});
  // Two taps on the price, one for each item, have cost nothing.
  EXPECT_EQ(shop.Player().Progress.Prestige, 10);
  // The one helmet is the one that the player had from the start.
  EXPECT_EQ(shop.Player().Helmets.Bought.size(), 1);
}

TEST(Shop, a_new_item_has_a_badge_until_the_player_looks_at_it) {
  Shop shop([](PlayerData& player) {
    GiveChoice(player);
    player.ItemProgress.NewHelmetsTypeIds = {HelmetTypeId::Speed_Marshmellow};
  });
  const auto inLobby = shop.factory.LobbyHud->Get<LobbyHud>()->outfitButtonIndicator;
  const auto& helmets = shop.Window()->kinds[ShopWindow::Helmets].newBadge;
  EXPECT_TRUE(inLobby->IsActiveItself() && helmets->IsActiveItself());
  // The new item is a helmet, so only the helmets carry the mark.
  EXPECT_FALSE(shop.Window()->kinds[ShopWindow::Tops].newBadge->IsActiveItself());
  // A look at the item is enough to clear the mark. It need not be bought.
  shop.TapCard(1);
  EXPECT_FALSE(helmets->IsActiveItself());
  shop.Tap({190, 278});  // back to the lobby
  shop.Run(0.5);
  // The mark in the lobby must go out together with the one in the shop, since no other new item
  // is left.
  EXPECT_FALSE(inLobby->IsActiveItself());
}

TEST(Shop, the_figure_rests_with_the_finger_and_a_flick_spins_it_twice_at_most) {
  Shop shop;
  const auto& figure = shop.Window()->figure->object.transform;
  for (const int rest : {0, 15}) {  // frames for which the finger rests before it lifts
    float turned = 0;
    const auto frame = [&] {
      const float before = figure.LocalEuler().y;
      shop.Frame();
      // Adds up the turn from frame to frame. The remainder keeps a step past the full circle
      // small: from 350 to 10 degrees it gives 20 and not -340. This works as long as one frame
      // turns the figure by less than 180 degrees.
      turned += std::remainder(figure.LocalEuler().y - before, 360.f);
    };
    shop.input.Press({520, 1800});
    // Four moves of 100 make a drag of 400, which should turn the figure by about 120 degrees.
    for (int i = 1; i <= 4; ++i) {
      shop.input.Drag({520 + 100 * static_cast<float>(i), 1800});
      frame();
    }
    for (int i = 0; i < rest; ++i) frame();
    const float held = turned;
    shop.input.Release();
    for (int i = 0; i < 110; ++i) frame();
    EXPECT_NEAR(std::abs(held), 120, 5);
    // After a rest of 15 frames the swing is gone, so the figure almost stays where it was let go.
    // Without a rest it may turn by up to 600 degrees more, which makes about two full circles
    // with the 120 of the drag.
    EXPECT_LT(std::abs(turned - held), rest ? 5 : 600);
    shop.Run(5);  // the figure turns back
  }
}

TEST(Shop, money_and_items_always_match_whatever_is_tapped) {
  Shop shop;
  auto& items = shop.Get<ItemProgressService>();
  for (const char* late :
       {"Cloth/ProfiTopMotoJaket", "Cloth/ProfiBootsMoto", "Helmet/Power_Bandana"})
    shop.game.catalogue.PretendRemote(late, {.seconds = 0.4f});
  // Adds up the money prices of everything bought. Items that were there from the start cost
  // nothing, and prices in stars don't count here.
  const auto spent = [&](const PlayerData& player) {
    int sum = 0;
    const auto add = [&](const Item& item) {
      if (items.GetUnlockLevel(item) == 0) return;  // the player owns this item from the start
      for (const Price& price : items.GoodsOf(item).prices)
        if (price.CurrencyTypeId == CurrencyTypeId::Money) sum += price.Amount;
    };
    for (const auto helmet : player.Helmets.Bought) add(helmet);
    for (const auto cloth : player.Cloth.Bought) add(cloth);
    return sum;
  };
  // The first four places are the cards 0 to 3. The place of the price is listed twice, so it is
  // tapped twice as often as any other.
  const engine::Vector2 places[]{{220, 620}, {540, 620},  {860, 620},  {1180, 620}, {850, 278},
                                 {850, 278}, {142, 922},  {1298, 922}, {350, 922},  {600, 922},
                                 {850, 922}, {1090, 922}, {700, 1700}};
  // The loop compares with the saved game from the first tap on, even if that tap buys nothing.
  shop.Get<ISaveLoadService>().SaveProgress();
  // A fixed seed gives the same taps in each run, so a failure can be repeated by its number.
  engine::random::Seed(5);
  for (int tap = 0; tap < 400 && shop.Window(); ++tap) {
    const bool isStart = shop.Find("START").has_value();
    const auto place = places[engine::random::Range(0, int(std::size(places)))];
    if (isStart && place.y == 278) continue;  // does not press START, which would begin a race
    shop.Tap(place);
    shop.Run(engine::random::Range(0.f, 0.6f));
    const PlayerData saved = shop.Saved();
    // The rule of the shop: money that is missing from the purse must be found in the items, in
    // the save after every tap.
    ASSERT_EQ(saved.Progress.Money, 3000 - spent(saved)) << tap;
    ASSERT_EQ(shop.Player().Progress.Money, saved.Progress.Money) << tap;
    // The figure must be fully dressed even while a new item is still on its way.
    ASSERT_EQ(shop.OnFigure("Cloth/").size(), 3) << tap;
    ASSERT_EQ(shop.OnFigure("Helmet/").size(), 1) << tap;
  }
  // The loop also ends when the window closes, which none of these taps may cause.
  EXPECT_TRUE(shop.Window());
  EXPECT_GT(spent(shop.Player()), 500) << "the player has bought a few things";
  EXPECT_EQ(shop.log.Errors(), "");
}

}  // namespace
}  // namespace game
