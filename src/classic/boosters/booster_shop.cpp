/*
 * Decides before a run whether to offer boosters, and handles the choice, the payment and the free
 * video. The opener first clears the booster set for the game, then creates the shop window and
 * holds back the start until that window is gone. Inside the window, the index of the selected
 * card is the shared state: touching a card sets it, and both the start button and the end of a
 * video read it. The chosen booster reaches the run through the booster manager, not through a
 * result of the window.
 */
#include "classic/boosters/booster_shop.h"

#include <algorithm>

#include "ads_analytics/ads_service.h"
#include "camera/showroom_cameras.h"
#include "classic/journal/analytics_events.h"
#include "classic/levels/played_level.h"
#include "classic/purse/archive.h"
#include "content/game_factory.h"
#include "engine/async/wait.h"
#include "sound/ui_sound.h"
#include "ui/info_popup_window.h"
#include "ui/kit/style.h"

namespace classic {

namespace {
constexpr const char* ActiveKey = "BoosterShopActive";
constexpr const char* FreeBoosterAd = "free_booster";
}  // namespace

bool BoosterShop::CanShow(const Archive& archive) {
  // A missing entry counts as 1, so the shop is shown until the player switches it off.
  return archive.GetInt(ActiveKey, 1) == 1;
}
void BoosterShop::SetCanShow(Archive& archive, bool canShow) {
  archive.SetInt(ActiveKey, canShow);
}

void BoosterShop::Constructor(BoosterManager& boosters, PlayerStats& stats, Archive& archive,
                              game::IAdsService& ads, game::InfoPopups& popups,
                              game::legacy::UISound& sound) {
  _boosters = &boosters;
  _stats = &stats;
  _archive = &archive;
  _ads = &ads;
  _popups = &popups;
  _sound = &sound;
}

// Returns null if the manager lists no booster of this type. Callers treat null as the choice of
// no booster.
const BoosterInfo* BoosterShop::Info(BoosterType type) const {
  for (const BoosterInfo* info : _boosters->AllBoosters())
    if (info->BoosterType == type) return info;
  return nullptr;
}

void BoosterShop::Initialize() {
  startButton->Clicked.Add(this, &BoosterShop::StartButton);
  // Asks for the video at the moment of the click, because its readiness can change while the shop
  // is open. The booster is given in the callback, not here.
  freeButton->Clicked.Add(this, [this] {
    if (_ads->IsRewardedVideoReady(FreeBoosterAd))
      _ads->ShowRewardedVideo(FreeBoosterAd, this, &BoosterShop::FreeBooster);
    else
      _popups->ExplainMissingVideo();
  });
  awayButton->Clicked.Add(this, &BoosterShop::DontShowAgain);
  for (size_t i = 0; i < cards.size(); ++i) {
    ShowPrice(cards[i]);
    // Captures the index by value, because `i` changes with each pass and is gone when the click
    // comes.
    cards[i].button->Clicked.Add(this, [this, i] { Touch(i); });
  }
  // Needs at least one card, since SelectBooster reads the card at this index without a check.
  SelectBooster(0);
}

// Asks for the free use first, so a player without any currency can still take a booster that is
// free.
bool BoosterShop::CanPay(const BoosterInfo& info) const {
  return _boosters->BoosterForFree(info.BoosterType) ||
         _stats->IsEnough(info.Cost(), info.PaidIn());
}

void BoosterShop::ShowPrice(const Card& card) {
  const BoosterInfo* info = Info(card.type);
  // Without info, this and `isPaid` are false, so both currency icons are hidden before the early
  // return below and `info` is not dereferenced.
  const bool isOpen = info && _boosters->BoosterIsActive(card.type);
  const bool isPaid = isOpen && !_boosters->BoosterForFree(card.type);
  card.gem->object.SetActive(isPaid && info->PaidIn() == Currency::Regular);
  card.ticket->object.SetActive(isPaid && info->PaidIn() == Currency::Gold);
  if (!info) return;
  if (isPaid)
    card.price->text = std::to_string(info->Cost());
  else if (isOpen)
    card.price->Say("FREE");
  else
    card.price->Say("LEVEL {0}", _boosters->BoosterActivateLevel(card.type));
  // An open booster that costs too much keeps a bright icon but gets a dim price. A locked one has
  // both dimmed.
  card.price->color = isOpen && CanPay(*info) ? game::White : game::Inactive;
  card.icon->color = isOpen ? game::White : game::Night5;
}

/// Selects the touched card. If its booster is not open yet, only describes the booster.
void BoosterShop::Touch(size_t card) {
  const BoosterType type = cards[card].type;
  if (type == BoosterType::Nothing || _boosters->BoosterIsActive(type)) return SelectBooster(card);
  _sound->ClickDisabled();
  // Falls back to the first card, so that the start button cannot buy a locked booster. The
  // description must follow, because SelectBooster writes its own text.
  SelectBooster(0);
  Describe(Info(type));
}

void BoosterShop::Describe(const BoosterInfo* info) {
  boosterName->Say(info ? std::string_view(info->BoosterName) : "Choose a booster");
  boosterInfo->Say(info ? std::string_view(info->BoosterDescription) : "Good for one ride");
}

// Shows exactly one of the two buttons: start if there is nothing to pay or the player can pay,
// otherwise the video.
void BoosterShop::SelectBooster(size_t selected) {
  _selected = selected;
  for (size_t i = 0; i < cards.size(); ++i) cards[i].frame->object.SetActive(i == selected);
  const BoosterInfo* info = Info(cards[selected].type);
  Describe(info);
  const bool canStart = !info || CanPay(*info);
  startButton->object.SetActive(canStart);
  freeButton->object.SetActive(!canStart);
  startText->Say(!info                                          ? "START"
                 : _boosters->BoosterForFree(info->BoosterType) ? "TRY FOR FREE"
                                                                : "BUY AND START");
}

/// Buys the selected booster for this run, and closes the shop. The first use of a booster is free.
void BoosterShop::StartButton() {
  // A second click while the window closes would otherwise charge the player again.
  if (IsClosing()) return;
  const BoosterType chosen = cards[_selected].type;
  if (const BoosterInfo* info = Info(chosen)) {
    if (!CanPay(*info)) return;
    // Lives until the end of this branch, so it spans both the payment and the setting of the
    // booster.
    const auto together = _archive->SaveTogether();
    if (!_boosters->BoosterForFree(info->BoosterType))
      _stats->RemoveCurrency(info->Cost(), info->PaidIn());
    _boosters->SetBoosterToGame(info->BoosterType);
    _sound->Purchased();
  } else {
    _sound->Click();
  }
  // Also sent when the player starts without a booster.
  journal::Send(journal::BoosterEvent(engine::NameOf(chosen)));
  CloseWindow();
}

/// Gives the player the chosen booster for watching a video.
void BoosterShop::FreeBooster() {
  if (IsClosing()) return;
  _boosters->SetBoosterToGame(cards[_selected].type);
  journal::Send(journal::BoosterEvent(engine::NameOf(cards[_selected].type)));
  CloseWindow();
}

/// Switches the shop off for later runs, and says where to switch it on again.
void BoosterShop::DontShowAgain() {
  SetCanShow(*_archive, false);
  awayButton->object.SetActive(false);
  // Must come before the two texts below, because selecting a card overwrites both. The window
  // stays open, so the player can still choose a booster for this run.
  SelectBooster(0);
  boosterName->Say("No more offers");
  boosterInfo->Say("To see them again: SHOP, BOOSTER OFFERS");
}

// --- opening the shop

void BoosterShopOpener::Constructor(BoosterManager& boosters, const PlayedLevel& played,
                                    Archive& archive, game::GameFactory& factory) {
  _played = &played;
  _boosters = &boosters;
  _archive = &archive;
  _factory = &factory;
}

engine::Task<> BoosterShopOpener::BeforeStart() {
  // A restart skips the shop and the clearing below, and leaves the booster to GiveBack.
  if (_played->isRestart) co_return _boosters->GiveBack();
  // StartButton sets nothing when no booster is chosen, so an earlier choice would carry over into
  // this run without this line.
  _boosters->SetBoosterToGame(BoosterType::Nothing);
  // One booster that is both open and useful here is enough to open the shop.
  const bool hasOne = std::ranges::any_of(_boosters->AllBoosters(), [this](const auto* info) {
    return _boosters->BoosterIsActive(info->BoosterType) && _boosters->CanHelp(info->BoosterType);
  });
  if (!hasOne || !BoosterShop::CanShow(*_archive)) co_return;
  const auto view = world.Find<game::DragRaceCameraCalculator>();
  if (view) view->raised = 1;
  const auto shop = co_await _factory->Create(Address, object);
  // The reference turns false once the window is destroyed. Only then does the camera go back and
  // the run continue.
  co_await engine::Until([&] { return !shop; });
  if (view) view->raised = 0;
}

}  // namespace classic
