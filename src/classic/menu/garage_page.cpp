/*
 * Runs the page where the player leafs through the bikes and chooses, buys, upgrades or paints
 * them. Most taps change the bike storage and then call Refresh, which redraws the page from it.
 * The page itself remembers only the place of the shown bike, an open question about a purchase, a
 * free upgrade on offer and whether a colour was changed. Taps that cannot be fulfilled mostly end
 * in a notice with the reason. A separate badge shows whether a bike in the garage has news.
 */
#include "classic/menu/garage_page.h"

#include <fmt/format.h>

#include <algorithm>

#include "ads_analytics/ads_service.h"
#include "classic/bikes/part_upgrades.h"
#include "classic/journal/analytics_events.h"
#include "classic/levels/cyber_manager.h"
#include "classic/menu/all_lists.h"
#include "classic/menu/menu_bike.h"
#include "classic/menu/spects_bar.h"
#include "classic/purse/daily_gifts.h"
#include "classic/purse/player_stats.h"
#include "classic/tourney/leagues.h"
#include "classic/widgets/menu_notice.h"
#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "engine/log.h"
#include "sound/ui_sound.h"
#include "ui/kit/kit.h"

namespace classic {

namespace {
constexpr const char* FreeUpgrade = "garage_upgrade";
}

// Keeps only the addresses, so the services must outlive the page.
void GaragePage::Constructor(CarStorage& storage, PlayerStats& stats,
                             game::StaticDataService& staticData, game::legacy::UISound& sound,
                             game::IAdsService& ads, const Leagues& leagues,
                             const CyberManager& cyber, const DailyGifts& gifts,
                             engine::Resources& resources) {
  _storage = &storage;
  _stats = &stats;
  _staticData = &staticData;
  _sound = &sound;
  _ads = &ads;
  _leagues = &leagues;
  _cyber = &cyber;
  _gifts = &gifts;
  _resources = &resources;
  // Logs rewards with colours that no bike has any more.
  for (const auto& problem : FindLostPrizes(storage, cyber, gifts, leagues))
    engine::log::Error("{}", problem);
}

/// Listens to the PLAY button before everybody else, so that the bike is selected before the run
/// starts.
void GaragePage::OnCreated() {
  play->Clicked.Add(this, &GaragePage::Choose);
  bike->Tapped.Add(this, &GaragePage::Choose);
}

void GaragePage::OnStart() {
  // The offer is drawn once, when the page starts, so it stays on the same part while the player
  // turns from bike to bike.
  if (engine::random::Value() < 0.5f)
    _freeParam = static_cast<CarParametr>(engine::random::Range(0, 3));
  previous->Clicked.Add(this, [this] { Turn(-1); });
  next->Clicked.Add(this, [this] { Turn(1); });
  buy->Clicked.Add(this, &GaragePage::Buy);
  // The place of a button in `parts` is cast to CarParametr, here and in ShowParts, so the order
  // of the parts must match the enum.
  for (size_t i = 0; i < parts.size(); ++i)
    parts[i].button->Clicked.Add(this, [this, i] { Upgrade(static_cast<CarParametr>(i)); });
  for (size_t i = 0; i < paints.size(); ++i)
    paints[i].button->Clicked.Add(this, [this, i] { Paint(static_cast<int>(i)); });
  Refresh();  // shows the free upgrade, which was chosen after the page was first drawn
}

void GaragePage::OnEnabled() {
  const auto& all = _storage->InGarage();
  // Searches by address, so Selected must return the same object that InGarage lists. If the bike
  // is not found, the page opens at the first one.
  _place = static_cast<size_t>(std::ranges::find(all, &_storage->Selected()) - all.begin());
  if (_place == all.size()) _place = 0;
  // Forgets a first tap on the price. As Turn does the same, both taps must fall on the same bike
  // during one visit.
  _askedAt.reset();
  Refresh();
}

// Offers the video only where gems do not help: the bike is owned and the part can still grow, but
// the player cannot upgrade it now. An empty _freeParam equals no part, so the result is then
// false.
bool GaragePage::IsForVideo(CarParametr what) const {
  return _freeParam == what && _storage->Has(Car()) && !_storage->IsAtTop(Car(), what) &&
         !_storage->CanUpgrade(Car(), what);
}

/// Gives the player an upgrade for watching a video.
void GaragePage::GetFree() {
  if (!_freeParam) return;
  // The exchange clears the offer while its value is passed on, so one offer gives one upgrade.
  _storage->UpgradeForFree(Car(), *std::exchange(_freeParam, std::nullopt));
  _sound->PointAppeared();
  Refresh();
}

/// Sends one analytics event if the player has changed the colour, however many colours were tried.
void GaragePage::OnDisabled() {
  if (std::exchange(_hasPainted, false))
    journal::Send(journal::ChangeStyleEvent(engine::NameOf(Car().Type)));
}

void GaragePage::Turn(int step) {
  const size_t count = _storage->InGarage().size();
  // `count` is added so that a step back from the first bike reaches the last. With 5 bikes, place
  // 0 and step -1 this is (0 + 5 - 1) % 5 = 4. The converted -1 is a huge unsigned number, but the
  // sum wraps round to the right value. The garage must not be empty.
  _place = (_place + count + static_cast<size_t>(step)) % count;
  _askedAt.reset();
  _sound->Scroll();
  HideNotice(*this);
  Refresh();
}

void GaragePage::Choose() {
  // PLAY calls this before each run, so a bike that is already selected causes no sound and no
  // redrawing.
  if (!_storage->Has(Car()) || &_storage->Selected() == &Car()) return;
  _storage->Select(Car());
  _sound->PointAppeared();
  Refresh();
}

/// Tells the player how many gems are missing.
void GaragePage::Refuse(int cost) {
  _sound->Wrong();
  ShowNotice(*this, "{0} more gems and it's yours", cost - _stats->RegularCurrency());
}

/// Buys the bike at the second tap. The first tap only asks, because the button with the price is
/// where the player's own bikes have PLAY. A double tap counts as one.
void GaragePage::Buy() {
  // The gems are checked before the question, so a player who has too few learns the missing
  // number at the first tap.
  if (!_storage->CanBuy(Car())) return Refuse(Car().carCost);
  constexpr double DoubleTapTime = 0.3;  // s
  const double now = engine::Time::RealNow();
  if (!_askedAt) {
    _askedAt = now;
    return ShowNotice(*this, "Tap the price again to buy this bike");
  }
  // Measured from the first tap, which is not moved by later ones: after a tap at 0 s, one at 0.2
  // s is ignored and one at 0.5 s buys. The question has no time limit.
  if (now - *_askedAt < DoubleTapTime) return;
  _storage->Buy(Car());
  _sound->Purchased();
  HideNotice(*this);
  Refresh();
}

void GaragePage::Upgrade(CarParametr what) {
  // If no video is ready, the tap falls through to Refuse below, because IsForVideo implies an
  // owned bike, a part below the top and an upgrade that is out of reach.
  if (IsForVideo(what) && _ads->IsRewardedVideoReady(FreeUpgrade))
    return _ads->ShowRewardedVideo(FreeUpgrade, this, &GaragePage::GetFree);
  const auto explain = [this](std::string_view why) {
    _sound->ClickDisabled();
    ShowNotice(*this, why);
  };
  // Ownership and the top level are ruled out first, so that Refuse names a price only for an
  // upgrade that exists.
  if (!_storage->Has(Car())) return explain("You can only upgrade bikes you own");
  if (_storage->IsAtTop(Car(), what)) return explain("Already fully upgraded");
  if (!_storage->CanUpgrade(Car(), what)) return Refuse(_storage->UpgradeCost(Car(), what));
  _storage->Upgrade(Car(), what);
  _sound->PointAppeared();
  // Must follow the upgrade, because ExplainStep reads the new level and compares it with the one
  // before.
  ExplainStep(what);
  Refresh();
}

/// Tells the player how much better the last upgrade has made the bike.
void GaragePage::ExplainStep(CarParametr what) {
  const UpgradesList& ladders = LaddersOf(Car(), *_resources);
  const auto level = static_cast<size_t>(_storage->Level(Car(), what));
  // Returns the difference between the current step of a ladder and the previous one. Level 3
  // gives ladder[3] - ladder[2]. Beyond the end both indexes stop at the last step: with 5 steps,
  // level 6 compares ladder[4] with itself and gives 0. The level must be at least 1 and the
  // ladder must not be empty.
  const auto gain = [level](const auto& ladder, auto value) {
    const size_t last = ladder.size() - 1;
    const float before = ladder[std::min(level - 1, last)].*value;
    return ladder[std::min(level, last)].*value - before;
  };
  const auto percent = [](float share) { return engine::RoundToInt(100 * share); };
  constexpr float KmhPerMs = 3.6f;
  switch (what) {
    case CarParametr::Speed:
      return ShowNotice(
          *this, "{0} km/h faster, {1}% more power",
          engine::RoundToInt(KmhPerMs * gain(ladders.EngineUpgrade, &EngineValues::TopSpeed)),
          percent(gain(ladders.EngineUpgrade, &EngineValues::Power)));
    // One level of handling stands for a step on two ladders, tyres and brakes.
    case CarParametr::Handling:
      return ShowNotice(*this, "{0}% more grip, {1}% stronger brakes",
                        percent(gain(ladders.TyresUpgrade, &TyresValues::Grip)),
                        percent(gain(ladders.BrakesUpgrade, &BrakesValues::BrakesMultiplier)));
    case CarParametr::Armor:
      return ShowNotice(*this, "It can take {0}% more damage",
                        percent(gain(ladders.ChassisUpgrades, &ChassisValues::Health)));
  }
}

// Searches the leagues, then the cyber maps, then the gifts of the week, and stops at the first
// match. A colour offered in several places is thus explained by the first, and among leagues by
// the lowest. FindLostPrizes walks the same sources, so a new source of colours belongs in both.
void GaragePage::ExplainColour(int pattern) {
  _sound->ClickDisabled();
  const int car = Car().carID;
  for (const LeagueType type : {LeagueType::Bronze, LeagueType::Silver, LeagueType::Gold})
    for (const RewardList& list : _leagues->Of(type).Rewards)
      for (const LeagueReward& reward : list.Places)
        if (reward.Colour.CarID == car && reward.Colour.SkinID == pattern)
          return ShowNotice(
              *this, type == LeagueType::Gold     ? "Finish high in the gold league to win it"
                     : type == LeagueType::Silver ? "Finish high in the silver league to win it"
                                                  : "Finish high in the bronze league to win it");
  const auto isIt = [&](const Gift& gift) {
    return gift.Type == BonusType::Skin && gift.CarID == car && gift.SkinID == pattern;
  };
  for (const CyberManager::Map& map : _cyber->Maps())
    if (isIt(map.winBonus))
      return ShowNotice(*this, "Finish {0} in CYBER to win it",
                        world.System<engine::Interface>().Language().Get(map.name));
  for (int day = 1; day <= DailyGifts::Week; ++day)
    if (std::ranges::any_of(_gifts->GiftsOn(day), isIt))
      return ShowNotice(*this, "A gift in the shop on day {0}", day);
  ShowNotice(*this, "Not on offer right now");
}

void GaragePage::Paint(int pattern) {
  if (!_storage->HasPattern(Car(), pattern)) return ExplainColour(pattern);
  // Has to run before the new colour is stored, or the two patterns would always be equal. The |=
  // keeps an earlier change when the player later taps the current colour again.
  _hasPainted |= pattern != _storage->PatternOf(Car());
  _storage->Paint(Car(), pattern);
  Refresh();
}

void GaragePage::Refresh() {
  const CarProps& car = Car();
  const bool isOwn = _storage->Has(car);
  bike->LookAt(car);
  name->text = _staticData->ForCar(car.Type).MotoName;
  std::ranges::transform(name->text, name->text.begin(),
                         [](char letter) { return static_cast<char>(std::toupper(letter)); });
  const bool isRidden = &_storage->Selected() == &car;
  ridden->object.SetActive(isOwn && _storage->HasSeveral());
  ridden->Say(isRidden ? "This is your ride" : "Tap the bike to ride it");
  ridden->color = isRidden ? game::Accent : game::Second;
  play->object.SetActive(isOwn);
  buy->object.SetActive(!isOwn);
  game::Emphasize(*buy, _storage->CanBuy(car));
  // Comes before the news is counted, because the second range below starts with the shown bike
  // itself.
  _storage->MarkOffersSeen(car);
  const auto& all = _storage->InGarage();
  const auto hasNews = [this](const CarProps* one) { return _storage->HasNews(*one); };
  const auto at = all.begin() + static_cast<std::ptrdiff_t>(_place);
  // With _place 2 this asks bikes 0 and 1, and the next line asks bike 2 and those after it.
  newsBefore->object.SetActive(std::any_of(all.begin(), at, hasNews));
  newsBehind->object.SetActive(std::any_of(at, all.end(), hasNews));
  cost->text = std::to_string(car.carCost);
  ShowParts(car);
  ShowPaints(car);
}

/// Shows the level of each part and the price of its next upgrade.
void GaragePage::ShowParts(const CarProps& car) {
  const bool isOwn = _storage->Has(car);
  for (size_t i = 0; i < parts.size(); ++i) {
    const auto what = static_cast<CarParametr>(i);
    const int level = _storage->Level(car, what);
    const bool isAtTop = _storage->IsAtTop(car, what);
    const Part& part = parts[i];
    part.level->text = std::to_string(level);
    // Share of the bar for one level. With CanUp 5 and level 2, the bar gets 0.4 as reached and
    // another 0.2 as the next step if the player can upgrade now. CanUp must not be 0.
    const float step = 1 / static_cast<float>(car.CanUp);
    const bool offersMore = isOwn && !isAtTop && _storage->CanUpgrade(car, what);
    part.steps->Display(static_cast<float>(level) * step, offersMore ? step : 0, car.CanUp);
    part.well->object.SetActive(isOwn);
    // Exactly one of price, video sign and top sign is visible, because IsForVideo is false for a
    // part at the top.
    const bool isForVideo = IsForVideo(what);
    part.priceLine->object.SetActive(!isAtTop && !isForVideo);
    part.forVideo->object.SetActive(isForVideo);
    part.top->object.SetActive(isAtTop);
    // Also runs for a part at the top, whose price line is hidden, so UpgradeCost must accept the
    // highest level.
    part.price->text = std::to_string(_storage->UpgradeCost(car, what));
    part.price->color = _storage->CanUpgrade(car, what) ? game::White : game::Inactive;
  }
}

void GaragePage::ShowPaints(const CarProps& car) {
  const bool isOwn = _storage->Has(car);
  for (size_t i = 0; i < paints.size(); ++i) {
    const int pattern = static_cast<int>(i);
    const PaintView& paint = paints[i];
    const bool exists = i < car.Patterns.size();
    paint.button->object.SetActive(isOwn && exists);
    // Bikes may have fewer patterns than the page has buttons. Going on would read beyond the end
    // of Patterns.
    if (!exists) continue;
    const bool isOpen = _storage->HasPattern(car, pattern);
    paint.color->color = car.Patterns[i].Color;
    // A locked colour is only dimmed. Its button still takes taps, and Paint then explains how to
    // get the colour.
    paint.color->alpha = isOpen ? 1 : 0.35f;
    paint.lock->object.SetActive(!isOpen);
    paint.mark->object.SetActive(_storage->PatternOf(car) == pattern);
  }
}

void GarageBadge::OnCreated() {
  // The amount and the kind of currency are ignored; any change makes the badge ask all bikes
  // again.
  _stats->CurrencyChanged.Add(this, [this](int, Currency) { Refresh(); });
}

void GarageBadge::Refresh() {
  bool hasNews = false;
  for (const CarProps* car : _storage->InGarage()) hasNews |= _storage->HasNews(*car);
  sign->object.SetActive(hasNews);
}

}  // namespace classic
