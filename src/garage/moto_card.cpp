/*
 * Draws a bike's card from the services' current state and hands taps to the viewer, which decides
 * what happens. The card keeps no copy of ownership, price or choice: a change of the ridden bike,
 * the money or the viewed bike makes it read everything again. It listens only while enabled,
 * because the viewer switches off distant columns. The name of the club in front works alike,
 * redrawn whenever the viewer changes columns.
 */
#include "garage/moto_card.h"

#include <fmt/format.h>
#include <unicode/unistr.h>

#include "content/game_factory.h"
#include "core/localization_service.h"
#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "garage/club_service.h"
#include "garage/garage_service.h"
#include "garage/moto_clubs_viewer.h"
#include "garage/moto_icon.h"
#include "garage/moto_progression_service.h"
#include "garage/moto_sales.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "ui/kit/kit.h"

namespace game {

namespace {

/// Returns the text in capital letters, for any alphabet.
std::string UpperCase(const std::string& text) {
  std::string capitals;
  // Works on Unicode text, not bytes: a letter may take several bytes, and its capital may be
  // longer, as when "ß" becomes "SS".
  icu::UnicodeString::fromUTF8(text).toUpper().toUTF8String(capitals);
  return capitals;
}

/// Highlights the button if its bike is selected.
void Offer(LabelButton& button, bool isViewed) {
  // A locked button is never highlighted, so `interactable` must be set before this call.
  Emphasize(button, isViewed && button.interactable);
}

}  // namespace

void MotoCard::Constructor(GameFactory& factory, StaticDataService& staticData,
                           GarageService& garage, ClubService& clubs, MotoSales& sales,
                           PersistenceProgressService& progress, LocalizationService& texts,
                           MotoProgressionLevelService& progression) {
  _progression = &progression;
  _factory = &factory;
  _staticData = &staticData;
  _garage = &garage;
  _clubs = &clubs;
  _sales = &sales;
  _progress = &progress;
  _texts = &texts;
}

void MotoCard::Init(MotoClubsViewer& viewer) {
  _viewer = viewer;
  choseButton->Clicked.Add(this, &MotoCard::ViewThisMoto);
  equipButton->Clicked.Add(this, &MotoCard::EquipThisMoto);
  buyButton->Clicked.Add(this, &MotoCard::TryBuyMoto);
  adsButton->Clicked.Add(this, &MotoCard::TryBuyMotoForAds);
  // An enabling before this point returned early for lack of a viewer, so its work is done now.
  OnEnabled();
}

void MotoCard::OnEnabled() {
  if (!_viewer) return;
  _garage->SelectedChanged.Add(this, &MotoCard::RefreshCard);
  _progress->Player().Progress.MoneyChanged.Add(this, &MotoCard::RefreshCard);
  _viewer->ViewingMotoChanged.Add(this, &MotoCard::RefreshCard);
  // Catches up with changes that the card missed while it was switched off and not listening.
  RefreshCard();
  // `_isDrawing` stays set once drawing has begun, so switching the card off and on does not
  // request a second image.
  if (!motoIco->photo && !_isDrawing) DrawIcon().Forget();
}
void MotoCard::OnDisabled() {
  _garage->SelectedChanged.RemoveAll(this);
  _progress->Player().Progress.MoneyChanged.RemoveAll(this);
  if (_viewer) _viewer->ViewingMotoChanged.RemoveAll(this);
}

engine::Task<> MotoCard::DrawIcon() {
  constexpr int Width = 440;  // width of the bike's image, pixels
  _isDrawing = true;
  const auto icon =
      co_await _factory->Create(_staticData->ForCar(motoTypeId).IcoSprite, engine::Ref(object));
  icon->Get<MotoIcon>()->SetWidth(Width);
  motoIco->photo = icon->Get<MotoIcon>()->Picture();
}

void MotoCard::RefreshCard() {
  const bool isViewed = _viewer->ViewingMotoTypeID() == motoTypeId;
  animator.SetBool("Selected", isViewed);
  border->object.SetActive(isViewed);
  ShowButtons();
}

void MotoCard::ShowButtons() {
  const bool isViewed = _viewer->ViewingMotoTypeID() == motoTypeId;
  const bool isOwned = _garage->IsBought(motoTypeId);
  const bool isEquipped = _garage->SelectedMoto() == motoTypeId;
  // Cards with a progress text belong to bikes that levels give. Until owned, such a bike shows
  // its progress and no button.
  const bool isNext = progressText && !isOwned;
  if (progressText) {
    progressText->object.SetActive(isNext);
    motoIco->color = isNext ? Night5 : Color{};
  }
  const bool isForAds = !isOwned && !isNext && _sales->CostsVideos(motoTypeId);
  // Exactly one of `isOwned`, `isNext`, `isForAds` and `isSold` is true, as each later state
  // excludes the earlier ones. A new state must keep this, or two buttons would appear at once.
  const bool isSold = !isOwned && !isForAds && !isNext;
  const bool isOpen = isOwned || _sales->IsOffered(motoTypeId);
  card->grey = isOpen ? 0 : 1;
  equipButton->object.SetActive(isOwned);
  equippedIco->SetActive(isEquipped);
  buyButton->object.SetActive(isSold);
  adsButton->object.SetActive(isForAds);
  // Has to precede the calls of Offer() below, which read `interactable`.
  for (const auto& button : {equipButton, buyButton, adsButton}) button->interactable = isOpen;
  if (isNext) {
    card->grey = 0;  // not grey, because the image of this bike is already dark
    progressText->text = fmt::format("{}%", _progression->ProgressPercent(motoTypeId));
  } else if (isOwned) {
    equipButton->label->text = UpperCase(_texts->For(isEquipped ? "equipped" : "equip"));
    // The bike already in use keeps its button, but without a highlight, as there is nothing left
    // to choose.
    Offer(*equipButton, isViewed && !isEquipped);
  } else if (isForAds) {
    adsButton->label->text =
        fmt::format("{}/{}", _sales->WatchedVideos(motoTypeId), _sales->NeededVideos(motoTypeId));
    Offer(*adsButton, _viewer->MayBuy(motoTypeId));
  } else if (isSold) {
    const bool canPay = _sales->CanBuy(motoTypeId);
    buyButton->label->text = fmt::to_string(_clubs->GetPriceFor(motoTypeId).Amount);
    // Highlighted only if the viewer accepts a purchase of this bike and the player has enough
    // money.
    Offer(*buyButton, _viewer->MayBuy(motoTypeId) && canPay);
    // A locked bike does not get this ink, even if it is also too expensive, because its club
    // comes before its price.
    if (isOpen && !canPay) buyButton->ink = TooDear;
  }
}

void MotoCard::ViewThisMoto() {
  _viewer->TouchMoto(motoTypeId);
}
void MotoCard::EquipThisMoto() {
  _viewer->EquipMoto(motoTypeId);
}
void MotoCard::TryBuyMoto() {
  _viewer->BuyMotoForMoney(motoTypeId);
}
void MotoCard::TryBuyMotoForAds() {
  _viewer->ShowAdForFreeMoto(motoTypeId);
}

// --- the name of the club in front

void ClubInfoViewer::Constructor(ClubService& clubs, LocalizationService& texts) {
  _clubs = &clubs;
  _texts = &texts;
}
void ClubInfoViewer::Init(MotoClubsViewer& viewer) {
  _viewer = viewer;
  viewer.ViewingClubChanged.Add(this, &ClubInfoViewer::UpdateInfo);
  UpdateInfo();
}

void ClubInfoViewer::UpdateInfo() {
  const ClubViewContainer& club = _viewer->SelectedClubContainer();
  // Collections have no points to collect and are not looked up in the club service. The values 1
  // of 1 fill the bar and keep the division below valid.
  ClubProgression way{1, 1};
  if (!club.IsLegendary) way = _clubs->GetClubProgression(club.ClubTypeId);
  // Without a translation for the key, the plain name from the data is used.
  const std::string name =
      UpperCase(_texts->Has(club.NameKey) ? _texts->For(club.NameKey) : club.Name);
  nameLabel->object.SetActive(way.IsComplete());
  box->object.SetActive(!way.IsComplete());
  // Both labels get the text, though only one is visible: the plain one for a complete club, the
  // one in the box otherwise.
  for (const auto& label : {nameLabel, nameLabelProgress})
    label->Say(club.IsLegendary ? "{0}" : "{0} CLUB", name);
  progressText->text = fmt::format("{}/{}", way.CurrentPoints, way.PointsToUnlock);
  // The casts matter: 30 of 40 points give 0.75, while a division of integers would give 0.
  filler->fill = static_cast<float>(way.CurrentPoints) / static_cast<float>(way.PointsToUnlock);
}

}  // namespace game
