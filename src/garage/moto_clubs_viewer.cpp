/*
 * Builds the list of columns and controls the row: which column is in front, which bike is viewed
 * and what a tap may do. After setup, a new column goes through `Select` and a new bike through
 * `View`; both announce the change, so that cards and other views can redraw. `_selected` changes
 * at once, while `OnUpdate` lets the row follow over the next frames. Purchases go through the
 * sales service and end with `MotoTaken`. While `_onlyMoto` is set, actions on other bikes are
 * ignored.
 */
#include "garage/moto_clubs_viewer.h"

#include <ranges>

#include "ads_analytics/ads_service.h"
#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "garage/club_service.h"
#include "garage/garage_service.h"
#include "garage/moto_progression_service.h"
#include "garage/moto_sales.h"
#include "garage/upgrade_service.h"
#include "money/wallet_service.h"
#include "save/i_save_load_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "sound/feedback_service.h"
#include "sound/sound_effect_service.h"
#include "ui/info_popup_window.h"
#include "ui/kit/kit.h"

namespace game {

using engine::Clamp;

namespace {

constexpr size_t MotosInCollection = 3;
constexpr float SwipeLength = 100;  // a swipe this long moves the row by one column, units
// Columns farther than this from the current one are switched off, units.
constexpr float VisibleDistance = 1500;

}  // namespace

std::vector<ClubViewContainer> ClubsToView(const StaticDataService& staticData,
                                           const MotoProgressionLevelService& progression,
                                           const GarageService& garage, const MotoSales& sales) {
  std::vector<ClubViewContainer> all;
  for (const ClubConfig& club : staticData.AllClubs())
    all.push_back({club.Name, club.NameKey, false, club.TypeId, club.Motos, club.CardColor});
  size_t won = 0;
  const auto collect = [&](MotoTypeId moto) {
    // Opens a new column before bikes 0, 3, 6 and so on: seven bikes give columns of 3, 3 and 1.
    if (won % MotosInCollection == 0) {
      // The number stays from 0 to 5 however many bikes there are: bike 17 gives 5, and bike 18
      // would give 6 but is held at 5.
      const int number = static_cast<int>(std::min<size_t>(won / MotosInCollection, 5));
      all.push_back({"Collection", "collection", true,
                     static_cast<ClubTypeId>(static_cast<int>(ClubTypeId::Legendary1) + number)});
    }
    all.back().Motos.push_back(moto);
    ++won;
  };
  for (const auto& preset : progression.GetAllMotos())
    if (garage.IsBought(preset.MotoTypeId)) collect(preset.MotoTypeId);
  // Added after the owned bikes, so it is the last one of the collection. With three owned bikes,
  // it starts a second column of its own.
  if (const auto next = progression.NextMoto()) {
    collect(*next);
    all.back().NextMoto = next;
  }
  ClubViewContainer early{"For videos", "for_videos", true, ClubTypeId::Legendary7};
  for (const MotoTypeId moto : progression.GetAllMotoIds())
    if (sales.IsOffered(moto)) early.Motos.push_back(moto);
  if (!early.Motos.empty()) all.push_back(early);
  return all;
}

void MotoClubsViewer::Constructor(PersistenceProgressService& progress, ISaveLoadService& saving,
                                  GarageService& garage, ClubService& clubs, MotoSales& sales,
                                  UpgradeService& upgrades, WalletService& wallet, IAdsService& ads,
                                  FeedbackService& feedback, SoundEffectService& sounds,
                                  InfoPopups& popups) {
  _popups = &popups;
  _upgrades = &upgrades;
  _progress = &progress;
  _saving = &saving;
  _garage = &garage;
  _clubs = &clubs;
  _sales = &sales;
  _wallet = &wallet;
  _ads = &ads;
  _feedback = &feedback;
  _sounds = &sounds;
}

void MotoClubsViewer::Init() {
  prevButton->Clicked.Add(this, &MotoClubsViewer::PrevClubButton);
  nextButton->Clicked.Add(this, &MotoClubsViewer::NextClubButton);
  goBackButton->Clicked.Add(this, &MotoClubsViewer::GoToEquippedMotoClub);
  legendaryButton->Clicked.Add(this, &MotoClubsViewer::MoveToLegendary);
  _viewing = _garage->SelectedMoto();
  _selected = ColumnOf(_viewing).value_or(0);
  // Must be stored before the row moves: this is the place where the first column is in front, and
  // TargetX() measures from it.
  _rowStartX = clubsContainer->place.position.x;
  // The cards ask for the viewed bike while they are set up, so `_viewing` and `_selected` are set
  // earlier.
  for (const Column& column : columns)
    for (const auto& card : column.cards) card->Init(*this);
  // Puts the row in place at once, so the window opens without a slide.
  clubsContainer->place.position.x = TargetX();
  HideFarColumns();
  // Calls Select() directly, because MoveToClub() ignores a column that is already selected.
  Select(_selected);
}

// --- moving between columns

std::optional<size_t> MotoClubsViewer::ColumnOf(MotoTypeId moto) const {
  for (size_t i = 0; i < columns.size(); ++i)
    if (std::ranges::count(columns[i].club.Motos, moto)) return i;
  return {};
}
std::optional<size_t> MotoClubsViewer::FirstLegendary() const {
  for (size_t i = 0; i < columns.size(); ++i)
    if (columns[i].club.IsLegendary) return i;
  return {};
}
std::optional<size_t> MotoClubsViewer::ColumnWithNews() const {
  // Takes the first new bike that has a column, while FirstToView() searches the same list from
  // its end.
  for (const MotoTypeId moto : _progress->Player().TutorialsProgress.NotShowedMotoInGarage)
    if (const auto column = ColumnOf(moto)) return column;
  return {};
}
bool MotoClubsViewer::HaveNotShowedMoto() const {
  return ColumnWithNews().has_value();
}
size_t MotoClubsViewer::LastOpenClub() const {
  // The first column is the answer if no club is unlocked.
  size_t last = 0;
  for (size_t i = 0; i < columns.size(); ++i) {
    const ClubViewContainer& club = columns[i].club;
    if (!club.IsLegendary && _clubs->IsClubUnlocked(club.ClubTypeId)) last = i;
  }
  return last;
}
bool MotoClubsViewer::LeadsToClubs() const {
  return SelectedClubContainer().IsLegendary && !HaveNotShowedMoto();
}

/// Returns the bike to select first in a column: the bike that the player has won last and not yet
/// seen here, or else the bike that the player rides. If the column has neither, returns the club's
/// best bike for coins, or the first bike of the collection.
MotoTypeId MotoClubsViewer::FirstToView(const ClubViewContainer& club) const {
  const auto& news = _progress->Player().TutorialsProgress.NotShowedMotoInGarage;
  for (const MotoTypeId moto : std::views::reverse(news))
    if (std::ranges::count(club.Motos, moto)) return moto;
  const MotoTypeId ridden = _garage->SelectedMoto();
  if (std::ranges::count(club.Motos, ridden)) return ridden;
  if (club.IsLegendary) return club.Motos.front();
  // Adds up the three values of each bike and takes the highest sum; the first bike wins a tie.
  // Bikes for videos count as 0, so a bike for coins goes ahead of them. The club must contain at
  // least one bike.
  return std::ranges::max(club.Motos, {}, [this](MotoTypeId moto) {
    return _sales->CostsVideos(moto)
               ? 0
               : _upgrades->Speed().ValueWhenOwned(moto) + _upgrades->Power().ValueWhenOwned(moto) +
                     _upgrades->Nitro().ValueWhenOwned(moto);
  });
}

float MotoClubsViewer::LeftOf(const Column& column) {
  return column.place->place.position.x - column.place->Width() / 2;
}
float MotoClubsViewer::TargetX() const {
  // The row moves left by the distance between the first and the selected column. If their left
  // edges are at 0 and 900, the target is 900 units left of the start.
  return _rowStartX + LeftOf(columns.front()) - LeftOf(columns[_selected]);
}

void MotoClubsViewer::MoveClubByDirection(int direction) {
  _feedback->Click();
  const int last = static_cast<int>(columns.size()) - 1;
  // Uses signed numbers, since 0 - 1 would wrap around as `size_t`. At either end the index stays
  // the same and MoveToClub() does nothing.
  MoveToClub(static_cast<size_t>(std::clamp(static_cast<int>(_selected) + direction, 0, last)));
}

void MotoClubsViewer::GoToEquippedMotoClub() {
  _feedback->Click();
  ViewRidden();
}
void MotoClubsViewer::ViewRidden() {
  const MotoTypeId moto = _garage->SelectedMoto();
  // The column has to change first: View() rejects a bike that is not in the column in front.
  if (const auto column = ColumnOf(moto)) MoveToClub(*column);
  ChangeViewingMoto(moto);
}
void MotoClubsViewer::ViewNextBetter() {
  const auto most = [this](MotoTypeId moto) {
    return _upgrades->Speed().Limit(moto) + _upgrades->Power().Limit(moto) +
           _upgrades->Nitro().Limit(moto);
  };
  // Compares what the bikes can reach at most, not their present upgrades. The first better bike
  // in column order is shown, not the best: with a limit of 20, bikes with 18 and 20 are passed
  // over and one with 23 is taken. If none is better, nothing changes.
  const int own = most(_garage->SelectedMoto());
  for (const Column& column : columns)
    for (const MotoTypeId moto : column.club.Motos) {
      if (column.club.IsLegendary || _sales->CostsVideos(moto) || most(moto) <= own) continue;
      ShowClub(column.club.ClubTypeId);
      return ChangeViewingMoto(moto);
    }
}

/// Moves to the player's collection, first to a new bike if there is one. If the collection is
/// already in front and has no new bike, moves back to the clubs.
void MotoClubsViewer::MoveToLegendary() {
  _feedback->Click();
  const auto news = ColumnWithNews(), first = FirstLegendary();
  if (!first) return;
  const size_t target = LeadsToClubs() ? LastOpenClub() : news.value_or(*first);
  const float way = std::abs(static_cast<float>(target) - static_cast<float>(_selected));
  // Longer ways get a faster row: 5 columns give 2.5, 1 column gives the minimum of 1, and 8 or
  // more give 4.
  MoveToClub(target, Clamp(way * 0.5f, 1, 4));
}

void MotoClubsViewer::ShowClub(ClubTypeId club) {
  for (size_t i = 0; i < columns.size(); ++i)
    if (columns[i].club.ClubTypeId == club) return MoveToClub(i);
}

void MotoClubsViewer::LeaveCollection() {
  if (SelectedClubContainer().IsLegendary) MoveToClub(LastOpenClub());
}

void MotoClubsViewer::MoveToClub(size_t index, float addedSpeed) {
  if (index == _selected) return;
  _sounds->Whoosh();
  _pace = 0.5f;
  _addedSpeed = addedSpeed;
  Select(index);
}

void MotoClubsViewer::Select(size_t index) {
  _selected = index;
  const ClubViewContainer& club = SelectedClubContainer();
  // Chosen before the list of new bikes is cleaned below, because FirstToView() prefers bikes from
  // that list.
  const MotoTypeId first = FirstToView(club);
  auto& news = _progress->Player().TutorialsProgress.NotShowedMotoInGarage;
  // These bikes are no longer news: the bikes of this column, and bikes that no column shows.
  const auto seen = std::erase_if(news, [&](MotoTypeId moto) {
    return std::ranges::count(club.Motos, moto) > 0 || !ColumnOf(moto);
  });
  if (seen > 0) _saving->SaveProgress();
  ViewingClubChanged();
  // A viewed bike that is in this column stays viewed, so selecting its column again does not
  // replace it.
  if (!std::ranges::count(club.Motos, _viewing)) ChangeViewingMoto(first);
  // Needed even though View() also does this: View() may not have been called, or may have
  // rejected the bike.
  RefreshButtons();
  InformAboutOffer();
}

void MotoClubsViewer::RefreshButtons() {
  prevButton->object.SetActive(_selected > 0);
  nextButton->object.SetActive(_selected + 1 < columns.size());
  legendaryButtonIndicator->SetActive(HaveNotShowedMoto());
  legendaryButton->interactable = FirstLegendary().has_value();
  legendaryButton->label->Say(LeadsToClubs() ? "CLUBS" : "COLLECTION");
  legendaryButton->icon->sprite = LeadsToClubs() ? Icon::Badge : Icon::Cards;
  goBackButton->interactable = _viewing != _garage->SelectedMoto();
}

void MotoClubsViewer::InformAboutOffer() const {
  const ClubViewContainer& club = SelectedClubContainer();
  // The size is checked first, because a short club has no bike at this index.
  if (!club.IsLegendary && club.Motos.size() > ClubService::AdsOnlyIndex &&
      _sales->IsOffered(club.Motos[ClubService::AdsOnlyIndex]))
    _ads->InformAboutRewardedOffer(placements::GetMoto);
}

/// Moves the row. The row speeds up at first and slows down near its target.
void MotoClubsViewer::OnUpdate() {
  const float target = TargetX();
  float& x = clubsContainer->place.position.x;
  // An exact comparison works here, as the last step below sets the row to the target itself.
  if (x == target) return;
  _pace += engine::Time::Delta() * 5;
  const float way = std::abs(x - target);
  // The first factor brakes the row over the last 400 units: 100 units away it moves at a quarter
  // of its speed. The lower limit of 0.05 keeps it from creeping ever slower, and the last unit is
  // skipped. `_pace` starts at 0.5 and gains 5 per second, so it reaches 2 after 0.3 s.
  x = way < 1 ? target
              : engine::MoveTowards(x, target,
                                    Clamp(way / 400, 0.05f, 1) * _pace * _addedSpeed *
                                        contentMoveSpeed * engine::Time::Delta());
  HideFarColumns();
}

void MotoClubsViewer::HideFarColumns() {
  // Measures from what is in front right now, not from the goal. When a move from a column at 0 to
  // one at 900 begins, `moved` is 900 and `front` is 0, so the columns being left stay visible and
  // disappear only as the row passes.
  const float moved = clubsContainer->place.position.x - TargetX();
  const float front = LeftOf(columns[_selected]) - moved;
  for (const Column& column : columns)
    column.place->object.SetActive(std::abs(LeftOf(column) - front) < VisibleDistance);
}

// --- a swipe over the cards

bool MotoClubsViewer::WantsDrag(engine::Vector2 way) {
  return std::abs(way.x) > std::abs(way.y);
}
void MotoClubsViewer::OnDrag(const engine::Touch& touch) {
  const float way = touch.position.x - touch.start.x;
  // One swipe moves one column, however long it gets: after the first step, the rest of the drag
  // is ignored.
  if (_isSwiped || std::abs(way) < SwipeLength) return;
  _isSwiped = true;
  // A finger moving left pulls the next column into view.
  MoveClubByDirection(way < 0 ? 1 : -1);
}

// --- choosing a bike

void MotoClubsViewer::EnableOnlyOneMotoToChoose(MotoTypeId moto) {
  // Set before the move, so that Select() cannot view another bike of the new column on the way.
  _onlyMoto = moto;
  if (const auto column = ColumnOf(moto)) MoveToClub(*column);
  ChangeViewingMoto(moto);
}
void MotoClubsViewer::DisableOnlyOneMotoToChoose() {
  _onlyMoto.reset();
  // Updates the price button. Afterwards, the player must tap the bike's card before buying the
  // bike.
  ViewingMotoChanged();
}

bool MotoClubsViewer::CanActionWithMoto(MotoTypeId moto) const {
  return std::ranges::count(SelectedClubContainer().Motos, moto) > 0 &&
         (!_onlyMoto || _onlyMoto == moto);
}

void MotoClubsViewer::ChangeViewingMoto(MotoTypeId moto) {
  View(moto, false);
}
void MotoClubsViewer::TouchMoto(MotoTypeId moto) {
  View(moto, true);
}
void MotoClubsViewer::View(MotoTypeId moto, bool isTouched) {
  if (!CanActionWithMoto(moto)) return;
  _viewing = moto;
  // Keeps apart a bike that the player tapped and one that the code selected, for example after a
  // change of column.
  _isTouched = isTouched;
  ViewingMotoChanged();
  RefreshButtons();
}

void MotoClubsViewer::EquipMoto(MotoTypeId moto) {
  if (!CanActionWithMoto(moto)) return;
  _feedback->Click();
  // A bike whose files are still missing is not put to use, but the call below views it anyway.
  if (_garage->IsLoaded(moto) && moto != _garage->SelectedMoto()) _garage->ChooseMoto(moto);
  TouchMoto(moto);
}

void MotoClubsViewer::BuyMotoForMoney(MotoTypeId moto) {
  if (!CanActionWithMoto(moto) || !_sales->IsOffered(moto)) return;
  // Asked before TouchMoto(), which changes the viewed bike and marks it as tapped; asked later,
  // the answer would already reflect this tap. If it is false, the tap only shows the bike and
  // does not spend money.
  const bool mayBuy = MayBuy(moto);
  TouchMoto(moto);
  if (!_sales->CanBuy(moto)) {
    _wallet->WarnSignal(CurrencyTypeId::Money);
    _feedback->Refusal();
    return;
  }
  if (!mayBuy) return _feedback->Click();
  // Nothing is announced if the files are missing or the sale fails.
  if (!_garage->IsLoaded(moto) || !_sales->Buy(moto)) return;
  _feedback->Purchase();
  MotoTaken();
  // Announces the bike once more, so that its card is redrawn as owned.
  TouchMoto(moto);
}

void MotoClubsViewer::ShowAdForFreeMoto(MotoTypeId moto) {
  if (!CanActionWithMoto(moto) || !_sales->IsOffered(moto)) return;
  const bool mayBuy = MayBuy(moto);
  TouchMoto(moto);
  _feedback->Click();
  if (!mayBuy) return;
  if (!_ads->IsRewardedVideoReady(placements::GetMoto)) return _popups->ExplainMissingVideo();
  // The video may end after the window has closed. The callback therefore holds a reference that
  // can become empty, and its own pointer to the sales service instead of reaching it through the
  // viewer.
  _ads->ShowRewardedVideo(placements::GetMoto,
                          [viewer = engine::Ref<MotoClubsViewer>(*this), sales = _sales, moto] {
                            if (viewer) return viewer->VideoWatched(moto);
                            sales->AddVideo(moto);  // counts the video even if the window is closed
                          });
}

void MotoClubsViewer::VideoWatched(MotoTypeId moto) {
  // True means that this video completed the payment and the bike now belongs to the player.
  // Otherwise more videos are needed, and the next one is reported as an offer.
  if (_sales->AddVideo(moto)) {
    _feedback->Purchase();
    MotoTaken();
  } else {
    InformAboutOffer();
  }
  // In both cases the card has to redraw, for example from 1/3 to 2/3.
  TouchMoto(moto);
}

}  // namespace game
