// Tests payments and income. Each must be correct, counted only once, and saved at once.
#include <csignal>

#include "garage/club_service.h"
#include "garage/garage_service.h"
#include "garage/moto_sales.h"
#include "garage/upgrade_service.h"
#include "money/race_reward_service.h"
#include "money/wallet_service.h"
#include "shop/item_progress_service.h"
#include "support/folder.h"
#include "support/new_game.h"

namespace game {
namespace {

using test::ErrorOf;

// Gives the tests short names for the wallet, the garage and the player's progress. The member own
// is a reference, so a test can set money through it and then see what the services took or added.
struct Purchases : test::NewGame {
  WalletService& wallet = Get<WalletService>();
  GarageService& garage = Get<GarageService>();
  PlayerProgressData& own = player.Progress;
  // Collects the events in the order in which they arrive, so one comparison checks both their
  // number and their order.
  std::string told;

  // Called by a test only when its preparation is done, so that earlier events don't get into the
  // text.
  void Listen() {
    garage.SelectedChanged.Add(this, [this] { told += "selected "; });
    garage.MotoBought.Add(this, [this](MotoTypeId moto) { told += engine::NameOf(moto); });
  }
};

TEST_F(Purchases, the_wallet_moves_money_and_reports_it) {
  own.Money = 100;
  wallet.AddCoins(CurrencyTypeId::Money, 40, "mission");
  EXPECT_EQ(own.Money, 140);
  // The total in a report is the balance before the payment, here 100 and not 140. Money is
  // reported in two forms, cups only in the second. Reports returns just what was added since the
  // last call, which is why the next check doesn't see these lines.
  EXPECT_EQ(Reports(),
            "soft_income 40 100 mission\n"
            R"(resource_movement {"movement":"income","resource":"Money","amount":40,)"
            R"("amount_total":100,"source":"mission"})"
            "\n");
  wallet.AddCoins(CurrencyTypeId::Cup, 2, "result_screen");
  EXPECT_EQ(Reports(), R"(resource_movement {"movement":"income","resource":"Cup","amount":2,)"
                       R"("amount_total":0,"source":"result_screen"})"
                       "\n");
  wallet.WithdrawCoins(CurrencyTypeId::Money, 140, "buy_moto");
  EXPECT_EQ(own.Money, 0);
}

TEST_F(Purchases, the_wallet_refuses_wrong_amounts_and_stays_unchanged) {
  own.Money = 10;
  // The smallest amount that can be added is 1.
  EXPECT_EQ(ErrorOf([&] { wallet.AddCoins(CurrencyTypeId::Money, 0, ""); }),
            "amountcan't be less 1. You value 0");
  EXPECT_EQ(ErrorOf([&] { wallet.WithdrawCoins(CurrencyTypeId::Money, 11, ""); }),
            "amountcan't be more than player have. Player have 10 you try withdraw 11");
  // A negative amount is an error in the caller and throws, while a currency that the wallet
  // doesn't hold simply can't be withdrawn. Adding such a currency throws as well.
  EXPECT_THROW(wallet.CanWithdrawCoins(CurrencyTypeId::Money, -5), std::out_of_range);
  EXPECT_THROW(wallet.AddCoins(CurrencyTypeId::Helmets, 5, ""), std::out_of_range);
  EXPECT_FALSE(wallet.CanWithdrawCoins(CurrencyTypeId::Helmets, 1));
  EXPECT_EQ(own.Money, 10);
  // A refused call must leave no trace in the reports either.
  EXPECT_EQ(Reports(), "");
}

TEST_F(Purchases, a_race_pays_money_cups_and_stars_once) {
  auto& reward = Get<IRaceRewardService>();
  // The Add methods only collect. Nothing reaches the player before Pay, which makes one payment
  // of 225 + 25 = 250 with one report.
  reward.AddMoney(225);
  reward.AddMoney(25);
  reward.AddCups(1);
  reward.AddPrestige(3);
  reward.Pay();
  reward.AddMoney(6);  // comes too late: the reward was already paid
  reward.Pay();
  EXPECT_EQ(reward.Money(), 250);
  EXPECT_EQ(reward.PaidMoney(), 250);
  EXPECT_EQ(own.Money, 250);
  EXPECT_EQ(own.Cup, 1);
  EXPECT_EQ(own.Prestige, 3);
  EXPECT_TRUE(Reports().starts_with("soft_income 250 0 result_screen\n"));
  EXPECT_FALSE(IsAllSaved()) << "this is saved later, with the level";

  // Works after Pay: it pays and saves at once, without another call of Pay. The given text is
  // appended to the source in the report.
  reward.PayMore(50, "_multiplier_1.2");
  EXPECT_EQ(own.Money, 300);
  EXPECT_TRUE(IsAllSaved());
  EXPECT_TRUE(Reports().starts_with("soft_income 50 250 result_screen_multiplier_1.2\n"));

  reward.AddMoney(70);
  reward.CleanUp();  // loses the unpaid reward, as when the player leaves a race
  reward.Pay();
  EXPECT_EQ(own.Money, 300);
}

TEST_F(Purchases, a_bike_is_paid_once_and_selected) {
  auto& sales = Get<MotoSales>();
  // Unlocks the first club, so that only the money decides whether the bike can be bought.
  own.ClubPoints = Get<ClubService>().GetClub(0).PointsToUnlock;
  // Sets the price of the Cafe to 60. With 59 the sale is refused, and of 100 the player keeps 40.
  data.clubMotoPrices->Configs.at(0).Second = 60;
  own.Money = 59;
  EXPECT_FALSE(sales.Buy(MotoTypeId::Cafe));
  EXPECT_EQ(own.Money, 59);
  EXPECT_FALSE(garage.IsBought(MotoTypeId::Cafe));

  own.Money = 100;
  Listen();
  EXPECT_TRUE(sales.Buy(MotoTypeId::Cafe));
  EXPECT_EQ(own.Money, 40);
  EXPECT_EQ(player.Moto.Selected, MotoTypeId::Cafe);
  EXPECT_TRUE(IsAllSaved());
  // The purchase is announced before the selection, so listeners of the second event can already
  // find the bike in the garage.
  EXPECT_EQ(told, "Cafeselected ");

  own.Money = 1000;
  EXPECT_FALSE(sales.Buy(MotoTypeId::Cafe)) << "a double click";
  // The two ways to buy differ for a bike that is already owned: MotoSales returns false, while
  // ItemProgressService throws. Neither may take money.
  EXPECT_THROW(Get<ItemProgressService>().BuyItem(MotoTypeId::Cafe), std::logic_error);
  EXPECT_EQ(own.Money, 1000);
  EXPECT_EQ(garage.GetBoughtCars().size(), 2);
}

TEST_F(Purchases, two_prices_in_one_currency_are_added_up_before_paying) {
  HelmetStaticData& helmet = *data.helmets.All().back();
  // Each price alone is within the 100 that the player has, but together they are 120. Checking
  // them one by one would let the purchase start and take the first 60.
  helmet.Prices = {{CurrencyTypeId::Money, 60}, {CurrencyTypeId::Money, 60}};
  own.Money = 100;
  EXPECT_THROW(Get<ItemProgressService>().BuyItem(helmet.HelmetTypeId), std::logic_error);
  EXPECT_EQ(own.Money, 100);
}

TEST_F(Purchases, a_free_bike_comes_once_and_one_for_ads_is_selected_at_once) {
  // The promo list is replaced before Initialize, so that the garage is set up with Panda already
  // on it.
  data.motoProgress->PromoMotos = {{MotoTypeId::Panda, 3}};
  garage.Initialize();
  Listen();
  // With false, the bike is only added: no selection event follows, and Cross stays selected.
  // Choper is not a promo bike, so it starts without upgrades.
  garage.TakeMotoForFree(MotoTypeId::Choper, false);
  EXPECT_EQ(told, "Choper");
  EXPECT_EQ(garage.SelectedMoto(), MotoTypeId::Cross);
  EXPECT_EQ(garage.GetBoughtCar(MotoTypeId::Choper).Upgrades.Speed, 0);

  garage.TakeMotoForFree(MotoTypeId::Panda, true);
  EXPECT_EQ(told, "ChoperPandaselected ");
  EXPECT_EQ(garage.SelectedMoto(), MotoTypeId::Panda);
  EXPECT_EQ(Saved().Moto.Selected, MotoTypeId::Panda);
  EXPECT_EQ(garage.GetBoughtCar(MotoTypeId::Panda).Upgrades.Handle, 3) << "a start for promo bikes";

  // Taking the same bike again adds nothing: the garage holds Cross, Choper and Panda.
  garage.TakeMotoForFree(MotoTypeId::Panda, true);
  EXPECT_EQ(garage.GetBoughtCars().size(), 3);
}

TEST_F(Purchases, a_bike_that_is_not_owned_can_be_viewed_but_not_ridden) {
  garage.ChooseMoto(MotoTypeId::Choper);
  EXPECT_EQ(garage.SelectedMoto(), MotoTypeId::Choper);
  // The garage remembers the bike being viewed, while the player's data keeps the one to ride.
  // Only choosing an owned bike changes the latter and saves it.
  EXPECT_EQ(player.Moto.Selected, MotoTypeId::Cross);
  garage.ChooseMoto(MotoTypeId::Cross);
  EXPECT_EQ(Saved().Moto.Selected, MotoTypeId::Cross);
  EXPECT_EQ(ErrorOf([&] { garage.GetBoughtCar(MotoTypeId::Choper); }), "Choper is not bought!");
}

TEST_F(Purchases, an_upgrade_is_paid_and_saved_up_to_the_limit) {
  auto& upgrades = Get<UpgradeService>();
  auto& power = upgrades.Power();
  upgrades.CharacteristicUpgraded.Add(
      this, [this](Characteristic kind) { told += engine::NameOf(kind); });
  power.CharacteristicUpgraded.Add(this, [this] { told += "!"; });
  // Without the extra charges the first upgrade costs exactly 40, which leaves 45 of 85.
  data.balance->Gameplay.Upgrades = {0, 0, 0};
  own.Money = 85;
  EXPECT_EQ(power.Current(), 1);
  power.Upgrade(MotoTypeId::Cross);
  EXPECT_EQ(own.Money, 45);
  // The service tells its listeners first, and then the single characteristic tells its own.
  EXPECT_EQ(told, "Power!");
  EXPECT_TRUE(IsAllSaved());
  EXPECT_TRUE(Reports().starts_with("soft_outcome 40 85 upgrade_power\n"));
  // The level counts from 1, so one upgrade makes it 2 of 3. The free upgrade below reaches the
  // limit.
  EXPECT_FLOAT_EQ(power.Progress(MotoTypeId::Cross), 2 / 3.f);

  power.FreeUpgrade(MotoTypeId::Cross);
  EXPECT_EQ(own.Money, 45);
  EXPECT_TRUE(IsAllSaved());
  EXPECT_TRUE(power.IsUpgradeLimitReached(MotoTypeId::Cross));
  // The first letter of the word after motoTypeId in these two messages is a Cyrillic one. Typing
  // it anew on a Latin keyboard makes the comparison fail.
  EXPECT_EQ(ErrorOf([&] { power.Upgrade(MotoTypeId::Cross); }), "motoTypeId сannot be upgraded!");
  EXPECT_EQ(ErrorOf([&] { power.FreeUpgrade(MotoTypeId::Cross); }),
            "motoTypeId сannot be free upgraded!");
  EXPECT_FALSE(power.IsUpgradable(MotoTypeId::Cafe)) << "it is not owned";
  EXPECT_EQ(own.Money, 45);
}

TEST_F(Purchases, an_ad_pays_for_each_kind_of_upgrade_once) {
  // Ads are counted for each pair of bike and kind. The list given here fixes which bikes are
  // known, and asking about another one throws.
  MotoUpgradeForAdsInfo info({MotoTypeId::Cross, MotoTypeId::Cafe});
  info.WatchAdForUpgrade(MotoTypeId::Cross, Characteristic::Speed);
  EXPECT_FALSE(info.CanUpgradeForAd(MotoTypeId::Cross, Characteristic::Speed));
  EXPECT_TRUE(info.CanUpgradeForAd(MotoTypeId::Cross, Characteristic::Power));
  EXPECT_TRUE(info.CanUpgradeForAd(MotoTypeId::Cafe, Characteristic::Speed));
  EXPECT_EQ(ErrorOf([&] { info.CanUpgradeForAd(MotoTypeId::Panda, Characteristic::Speed); }),
            "Cant find ads data for Panda");
}

TEST_F(Purchases, bought_clothes_replace_the_ones_that_the_player_wears) {
  auto& shop = Get<ItemProgressService>();
  const auto legs = data.clothes.All();
  const auto found = std::ranges::find_if(legs, [&](auto* cloth) {
    return cloth->ClothCategory == ClothCategory::Legs && !shop.IsBought(cloth->ClothTypeID);
  });
  // Stops the test here if every pair is owned already, because the next line dereferences the
  // result.
  ASSERT_NE(found, legs.end());
  const ClothTypeID wanted = (*found)->ClothTypeID;
  // The money comes first in the list and is sufficient, but the prestige is missing. The refusal
  // must come before any part is taken, so the player still has all 50.
  data.clothes.Get(wanted).Prices = {{CurrencyTypeId::Money, 30}, {CurrencyTypeId::Prestige, 1}};
  own.Money = 50;
  // A copy, so that the purchase below can't change it.
  const auto before = player.Cloth.SelectedClotheSet;
  EXPECT_EQ(ErrorOf([&] { shop.BuyItem(wanted); }),
            fmt::format("Не хватает Prestige для покупки {}", engine::NameOf(wanted)));
  EXPECT_EQ(own.Money, 50);

  own.Prestige = 1;
  shop.BuyItem(wanted);
  EXPECT_EQ(own.Money, 20);
  EXPECT_EQ(own.Prestige, 0);
  EXPECT_EQ(player.Cloth.SelectedClotheSet.Legs, wanted);
  EXPECT_EQ(player.Cloth.SelectedClotheSet.Top, before.Top);
  EXPECT_TRUE(IsAllSaved());
  EXPECT_EQ(ErrorOf([&] { shop.BuyItem(wanted); }),
            fmt::format("{} уже куплен", engine::NameOf(wanted)));
  EXPECT_EQ(own.Money, 20);
}

TEST_F(Purchases, packs_unlock_items_by_level_and_mark_them_as_new) {
  auto& items = Get<ItemProgressService>();
  // Leaves the crown as the only item in this pack, so its unlock level can come only from the
  // preset below.
  data.packs.Get(PackTypeId::RivalClothPack) = {
      PackTypeId::RivalClothPack, {}, {HelmetTypeId::VIP_Crown}, {}};
  // Must be a copy, because the next line replaces the list that it comes from.
  const auto first = data.itemPackProgress->ItemPackProgressPresets.front();
  data.itemPackProgress->ItemPackProgressPresets = {first, {PackTypeId::RivalClothPack, 3}};
  const Item crown = HelmetTypeId::VIP_Crown;
  own.Level = 2;
  EXPECT_EQ(items.GetUnlockLevel(crown), 3);
  EXPECT_FALSE(items.IsUnlocked(crown));
  own.Level = 3;
  EXPECT_TRUE(items.IsUnlocked(crown));
  EXPECT_EQ(items.AllItems().back(), crown);
  // A bike belongs to no pack, so it has no unlock level.
  EXPECT_THROW(items.GetUnlockLevel(MotoTypeId::Panda), std::logic_error);

  items.UnlockItemsOf(3);
  // The crown was already marked through its level. A second unlock must not add a second mark.
  items.UnlockItem(crown);
  EXPECT_TRUE(items.IsItemNeedsToLook(crown));
  EXPECT_EQ(player.ItemProgress.NewHelmetsTypeIds.size(), 1);
  player.ItemProgress.NewHelmetsTypeIds.push_back(HelmetTypeId::VIP_Crown);  // a damaged save
  // Has to remove both entries. If one were left, the crown would still count as new.
  items.ItemShowedToUser(crown);
  EXPECT_FALSE(items.IsItemNeedsToLook(crown));
  EXPECT_TRUE(IsAllSaved()) << "a restart must not mark it as new again";

  player.ItemProgress.NewClothTypeIds = {ClothTypeID::RetroTopAnime};
  for (const int wealth : {0, 100'000}) {
    own.Money = own.Prestige = own.Cup = wealth;
    EXPECT_EQ(items.CanBuyNewItem(), wealth > 0) << "OUTFIT shows a mark for clothes, too";
  }
}

TEST_F(Purchases, the_bars_of_a_bike_include_its_upgrades) {
  auto& speed = Get<UpgradeService>().Speed();
  // Hides the fixture's member of the same name: here it is the bike's speed without upgrades.
  const int own = speed.Base(MotoTypeId::Cross);
  speed.FreeUpgrade(MotoTypeId::Cross);
  EXPECT_EQ(speed.ValueWhenOwned(MotoTypeId::Cross), own + 1);
  EXPECT_EQ(speed.ValueWhenOwned(MotoTypeId::Cafe), speed.Base(MotoTypeId::Cafe))
      << "no upgrade was bought";
  const MotoTypeId promo = data.motoProgress->PromoMotos.front().MotoTypeId;
  // The value shown before the player has the promo bike already includes its starting upgrades,
  // and it must be the same once the bike is taken.
  const int promised = speed.ValueWhenOwned(promo);
  EXPECT_GT(promised, speed.Base(promo));
  garage.TakeMotoForFree(promo, true);
  EXPECT_EQ(speed.Current(promo), promised);
}

// A game that a plain TEST can create by hand on a chosen folder. GoogleTest leaves TestBody
// abstract, so it needs an empty body here.
struct Buyer : test::NewGame {
  using test::NewGame::NewGame;
  void TestBody() override {}

  /// Buys a bike and an upgrade. Then kills the program before it can save anything else.
  void BuyAndDie() {
    player.Progress.Money = 100'000;
    player.Progress.ClubPoints = Get<ClubService>().GetClub(0).PointsToUnlock;
    Get<MotoSales>().Buy(MotoTypeId::Cafe);
    Get<UpgradeService>().Speed().Upgrade(MotoTypeId::Cafe);
    game.settings.Flush();  // waits until the files are written
    // This signal can't be caught, so no destructor or exit handler gets a chance to save.
    raise(SIGKILL);
  }
};

TEST(PurchasesOnDisk, are_still_there_after_the_program_was_killed) {
  test::Folder folder;
  // GoogleTest runs this statement in a child process. Only the child is killed, and the test goes
  // on with the files it left in the folder.
  EXPECT_EXIT(Buyer(folder.path).BuyAndDie(), testing::KilledBySignal(SIGKILL), "");
  Buyer next(folder.path);
  const auto saved = next.Saved();
  EXPECT_EQ(saved.Moto.Bought.back().TypeId, MotoTypeId::Cafe);
  EXPECT_EQ(saved.Moto.Bought.back().Upgrades.Speed, 1);
  // The exact rest depends on the balance data, so this only checks that the payment was saved
  // too.
  EXPECT_LT(saved.Progress.Money, 100'000);
}

}  // namespace
}  // namespace game
