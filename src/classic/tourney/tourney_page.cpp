/*
 * Leads the player from a finished day to the current board and rewards. Begin stops both routines
 * and starts Open, which waits until Settle succeeds and then shows either a waiting result or the
 * player's league. Collect marks the result as seen and calls Begin again. ShowCups records the
 * league in _shown before LoadBoard or ShowRewards runs, and ShowOnly makes the four parts of the
 * board exclude each other. The result view works in two stages: Show stores the values, and the
 * callbacks of its animation reveal them.
 */
#include "classic/tourney/tourney_page.h"

#include <fmt/format.h>

#include "classic/bikes/car_storage.h"
#include "classic/purse/player_stats.h"
#include "classic/rivals/tournament_rivals.h"
#include "classic/tourney/tourney.h"
#include "classic/widgets/menu_notice.h"
#include "data/firebase_parameters.h"
#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "engine/device/settings_store.h"
#include "sound/ui_sound.h"
#include "ui/kit/kit.h"

namespace classic {

namespace {

using game::Icon;

// Indexed by the value of LeagueType, so the order must stay gold 0, silver 1, bronze 2. NameOfCup
// relies on the same order.
constexpr const char* LeagueNames[]{"GOLD LEAGUE", "SILVER LEAGUE", "BRONZE LEAGUE"};
constexpr game::Color UpColor = game::Color::Hex(0x64E1FF), DownColor = game::Color::Hex(0xFF9664);

const char* NameOfCup(LeagueType league) {
  static constexpr const char* Names[]{"GOLD", "SILVER", "BRONZE"};
  return Names[static_cast<int>(league)];
}
const char* TitleOf(LeagueType league) {
  return LeagueNames[static_cast<int>(league)];
}

/// Returns a short text, such as "2K" or "15".
std::string ShortNumber(int amount) {
  // The division drops the rest, so 1999 becomes "1K", while 999 stays "999".
  return amount >= 1000 ? fmt::format("{}K", amount / 1000) : std::to_string(amount);
}

/// Returns the number that the title shows after the league's name. The number is chosen at random
/// once, and then saved. It only makes players believe that each league has many groups.
int FakeLeagueNumber(engine::SettingsStore& settings, LeagueType league) {
  const std::string key = fmt::format("FakeLeagueNumber.{}", engine::NameOf(league));
  const int i = static_cast<int>(league);
  // The upper bound grows with the league's index: 21 for gold, 46 for silver and 121 for bronze.
  if (!settings.Has(key)) settings.SetInt(key, engine::random::Range(1, 25 * i * i + 21));
  return settings.GetInt(key);
}

}  // namespace

void TourneyTimeRenderer::OnUpdate() {
  const int seconds = static_cast<int>(_tourney->SecondsLeft());
  // 27672 seconds give 7 hours, 461 % 60 = 41 minutes and 12 seconds.
  timer->text = fmt::format("{:02}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

void TourneyCupImageRenderer::DrawCup(LeagueType league) {
  cup->color = ColorOf(league);
  // ChangeTo leaves nextCup visible, so it must be hidden here or the colour of an earlier change
  // would remain.
  nextCup->object.SetActive(false);
}
void TourneyCupImageRenderer::ChangeTo(LeagueType league) {
  nextCup->object.SetActive(true);
  nextCup->color = ColorOf(league);
  motion.Play("Change");
}

void LeagueRewardRow::Show(int first, const LeagueReward& reward) {
  // MinRankToRecive is the last place of the range. With `first` 4 and a last place of 10 the row
  // says "4 - 10"; if both are 1 it says "1".
  places->text = first == reward.MinRankToRecive
                     ? std::to_string(first)
                     : fmt::format("{} - {}", first, reward.MinRankToRecive);
  gems->text = ShortNumber(reward.Gems);
  tickets->text = ShortNumber(reward.Tickets);
}

// --- the result of a finished day

std::string TourneyResultBonusItem::TextOf(int value) const {
  return "+" + ShortNumber(value);
}

void TourneyResultView::Show(const TourneyResult& result) {
  _league = result.League;
  _newLeague = result.NewLeague;
  _gems = result.Gems;
  _tickets = result.Tickets;
  place->text = std::to_string(result.Rank);
  gems->Show(0);
  tickets->Show(0);
  const bool isPaid = _gems > 0 || _tickets > 0;
  rewards->SetActive(isPaid);
  collectButton->label->Say(isPaid ? "COLLECT" : "NEXT");
  colour->SetActive(result.Colour.IsSet());
  // A better league has a lower value, so moving from bronze (2) to silver (1) gives 1, which
  // means up.
  const int step = static_cast<int>(_league) - static_cast<int>(_newLeague);
  zone->Say(step > 0 ? "You move up!" : step < 0 ? "You drop a league" : "You stay put");
  zone->color = step > 0 ? UpColor : step < 0 ? DownColor : game::Second;
  zoneIcon->object.SetActive(step != 0);
  zoneIcon->color = zone->color;
  zoneIcon->sprite = step > 0 ? Icon::Rising : Icon::Falling;
  stars->SetActive(false);
  // A ChangeLeague still waiting from an earlier result would otherwise write its league over this
  // title.
  _change.Stop();
  Write(_league);
  cup->DrawCup(_league);
  motion.Play("Show");
}

void TourneyResultView::Write(LeagueType league) {
  title->Say(TitleOf(league));
  title->color = ColorOf(league);
}

void TourneyResultView::PlaceShown() {
  _sound->PointSumAppeared();
}

void TourneyResultView::RewardsShown() {
  // A place that pays nothing has its rewards hidden by Show, so no coins may sound.
  if (!rewards->IsActive()) return;
  _sound->GetCoin(1);
  _sound->Whoosh();
  gems->Show(_gems, 0);
  tickets->Show(_tickets, 0);
}

// Starts the cup's change at once but rewrites the title only after 0.8 s, so the old name stays
// while the cup changes. Does nothing if the league stays the same.
engine::Routine TourneyResultView::ChangeLeague(LeagueType from, LeagueType to) {
  if (from == to) co_return;
  _sound->Whoosh();
  cup->ChangeTo(to);
  co_await engine::RealSeconds(0.8);
  Write(to);
  stars->SetActive(to < from);
}

// --- today's board

void TourneyPage::Constructor(Tourney& tourney, Leagues& leagues, engine::SettingsStore& settings,
                              TournamentRivalsCollector& rivals, CarStorage& bikes,
                              PlayerStats& player, game::legacy::FirebaseParameters& parameters,
                              game::StaticDataService& staticData) {
  _tourney = &tourney;
  _leagues = &leagues;
  _settings = &settings;
  _rivals = &rivals;
  _bikes = &bikes;
  _player = &player;
  _parameters = &parameters;
  _staticData = &staticData;
}

void TourneyPage::OnCreated() {
  tryAgainButton->Clicked.Add(this, &TourneyPage::Begin);
  resultView->collectButton->Clicked.Add(this, &TourneyPage::Collect);
  _tourney->NamesCame().Add(this, &TourneyPage::NamesCame);
  _player->NameChanged.Add(this, &TourneyPage::NameChanged);
  ownLeague->Clicked.Add(this, &TourneyPage::LookAtOwnLeague);
  // Each handler keeps a reference to its entry and reads `league` at the tap, because ShowCups
  // assigns new leagues to these buttons.
  for (OtherLeague& other : others)
    other.button->Clicked.Add(this, [this, &other] { ShowLeague(other.league); });
  for (size_t i = 0; i < rewardRows.size(); ++i)
    rewardRows[i]->colourButton->Clicked.Add(this, [this, i] { ExplainColour(i); });
  list->colorOf = [this](int rank) { return ColorOfPlace(rank); };
}

void TourneyPage::NameChanged() {
  // A hidden list needs no reload, since LoadBoard fetches the records anew before it shows the
  // list.
  if (list->IsActive()) _loading = LoadBoard();
}

/// Shows the board of the player's own league. If the board is already open, shows the league's
/// rewards instead.
void TourneyPage::LookAtOwnLeague() {
  if (_shown == _tourney->PlayerLeague() && list->IsActive())
    ShowRewards(_shown);
  else
    ShowLeague(_tourney->PlayerLeague());
}

// Both routines must stop first. A suspended LoadBoard could otherwise resume and show its list
// while Open is still settling the day.
void TourneyPage::Begin() {
  _opening.Stop();
  _loading.Stop();
  _opening = Open();
}

engine::Routine TourneyPage::Open() {
  result->SetActive(false);
  board->SetActive(true);
  if (_tourney->IsFinished()) {
    ShowCups(_tourney->PlayerLeague());
    wayUp->Say("The tourney's over. Where did you finish?");
    ShowOnly(loading);
    // Each failed attempt shows the connection message for TourneyRewardTimeout seconds and then
    // tries again. A tap on tryAgainButton restarts the routine without that wait.
    while (!co_await _tourney->Settle()) {
      ShowOnly(noConnection);
      co_await engine::RealSeconds(_parameters->TourneyRewardTimeout);
      ShowOnly(loading);
    }
  }
  if (_tourney->Result())
    ShowResult();
  else
    ShowLeague(_tourney->PlayerLeague());
}

/// Restarts the page when the day ends while it is open. Also updates the rewards, which change
/// every day.
void TourneyPage::OnUpdate() {
  // These conditions keep Begin from running again every frame: while Open is working, while the
  // connection message waits for a tap, and while a result has not been collected.
  const bool isBusy = _opening.IsRunning() || noConnection->IsActive() || _tourney->Result();
  if (!isBusy && _tourney->IsFinished()) Begin();
  // Compares the address of the list, not its contents. ShowRewards stores the new address in
  // _prizes, so a change causes one redraw.
  if (rewards->IsActive() && &_tourney->RewardsOf(_shown) != _prizes) ShowRewards(_shown);
}

void TourneyPage::ShowResult() {
  board->SetActive(false);
  result->SetActive(true);
  resultView->Show(*_tourney->Result());
}

void TourneyPage::Collect() {
  // Must come before Begin, because Open shows the result again for as long as Result() is set.
  _tourney->ResultSeen();
  Begin();
}

void TourneyPage::ShowLeague(LeagueType league) {
  // Without this, a load begun for the player's own league could finish later and cover another
  // league's rewards with the list.
  _loading.Stop();
  ShowCups(league);
  if (league == _tourney->PlayerLeague() && _tourney->Score() > 0)
    _loading = LoadBoard();
  else
    ShowRewards(league);
}

// Sets the title and all three cups. The number is added after Say has set the title, and only for
// the player's own league.
void TourneyPage::ShowCups(LeagueType league) {
  _shown = league;
  title->Say(TitleOf(league));
  if (league == _tourney->PlayerLeague())
    title->text += fmt::format(" {}", FakeLeagueNumber(*_settings, league));
  cup->DrawCup(league);
  cup->Select();
  size_t place = 0;
  // Skipping the shown league leaves exactly two, which fit the two entries of `others`. If silver
  // is shown, they become bronze and gold.
  for (const auto type : {LeagueType::Bronze, LeagueType::Silver, LeagueType::Gold}) {
    if (type == league) continue;
    OtherLeague& other = others[place++];
    other.league = type;
    other.cup->color = ColorOf(type);
    other.name->Say(NameOfCup(type));
  }
  SayWayUp(league);
}

engine::Routine TourneyPage::LoadBoard() {
  ShowOnly(loading);
  const auto records = co_await _tourney->Load();
  if (!records) {
    ShowOnly(noConnection);
  } else if (!records->Player()) {  // the score is so high that it counts as cheating
    ShowRewards(_tourney->PlayerLeague());
  } else {
    ShowOnly(list->object);
    // Passes on the score the player saw before. The redraw in NamesCame uses the default AtOnce
    // instead.
    ShowBoard(records, _tourney->TakeSeenScore());
  }
}

/// Returns the colour of the icon beside the rider at this place. The colour shows whether the
/// rider would now move up a league, move down a league, or stay.
engine::Color TourneyPage::ColorOfPlace(int rank) const {
  const LeagueType own = _tourney->PlayerLeague();
  const RankZone zone = _leagues->ZoneOf(rank);
  // Asks for the resulting league, not just the zone, so a place gets an arrow colour only if the
  // rider's league would really change.
  if (Leagues::After(own, zone) == own) return game::Second;
  return zone == RankZone::Up ? UpColor : DownColor;
}

void TourneyPage::SayWayUp(LeagueType league) {
  wayUpMotion.Play("Show");
  const LeagueType own = _tourney->PlayerLeague();
  // For a player in silver, a look at gold tells how to move up, while silver and bronze tell how
  // to avoid dropping. In bronze the text for the own league is about moving up.
  const bool isUp = league < own || (league == own && own == LeagueType::Bronze);
  wayUpIcon->sprite = isUp ? Icon::Rising : Icon::Falling;
  wayUpIcon->color = isUp ? UpColor : DownColor;
  if (_tourney->Score() == 0) {
    wayUpIcon->sprite = Icon::Trophy;
    wayUpIcon->color = game::White;
    wayUp->Say("Win a race to join the tourney!");
  } else if (isUp) {
    wayUp->Say("Finish in the top {0} to move up a league", _leagues->UpRank());
  } else {
    // DownRank is the first place that drops, so a value of 16 gives "top 15".
    wayUp->Say("Finish in the top {0} or drop a league", _leagues->DownRank() - 1);
  }
}

void TourneyPage::ShowRewards(LeagueType type) {
  ShowOnly(rewards);
  // Keeps a pointer to the tourney's own list, which OnUpdate and ExplainColour read later.
  _prizes = &_tourney->RewardsOf(type);
  const auto& places = _prizes->Places;
  // A reward stores only its last place, so the first one follows from the row before. Last places
  // of 1, 3 and 10 give "1", "2 - 3" and "4 - 10".
  int first = 1;
  for (size_t i = 0; i < rewardRows.size(); ++i) {
    LeagueRewardRow& row = *rewardRows[i];
    const bool isThere = i < places.size();
    row.object.SetActive(isThere);
    if (!isThere) continue;
    const LeagueReward& reward = places[i];
    row.Show(first, reward);
    row.colourButton->object.SetActive(_tourney->IsNew(reward.Colour));
    row.colourPrize->color = _bikes->ColorOf(reward.Colour.CarID, reward.Colour.SkinID);
    first = reward.MinRankToRecive + 1;
  }
}

void TourneyPage::ExplainColour(size_t row) {
  // Row i was filled from Places[i], so the row's index also finds the reward. `at` throws if the
  // index is out of range.
  const CarProps& bike = _bikes->ForId(_prizes->Places.at(row).Colour.CarID);
  ShowNotice(*this, "A new colour for {0}", _staticData->ForCar(bike.Type).MotoName);
}

void TourneyPage::ShowOnly(const engine::Ref<engine::SceneObject>& part) {
  for (const engine::Ref<engine::SceneObject>& other :
       {engine::Ref<engine::SceneObject>(list->object), rewards, loading, noConnection})
    other->SetActive(other == part);
}

void TourneyPage::NamesCame(const LoadedBoard& records) {
  // Names can arrive after the board is drawn. If another part is visible by then, they must not
  // bring the list back.
  if (list->IsActive()) ShowBoard(records);
}

/// Shows the board. Remembers riders close to the player as rivals for later races.
void TourneyPage::ShowBoard(const LoadedBoard& records, int known) {
  constexpr int Near = 5;  // places above and below the player that count as near
  list->Show(records, known);
  const LeaderboardRecord* player = records->Player();
  // Without names there is nobody to remember yet; NamesCame calls this method again once they are
  // there.
  if (!player || !records->HasNames) return;
  std::vector<std::string> names;
  // For a player in place 12 this takes places 7 to 17 without the player.
  for (const LeaderboardRecord& record : records->Top)
    if (!record.IsPlayer() && std::abs(record.Rank - player->Rank) <= Near)
      names.push_back(record.Name);
  _rivals->TryAddNewRivals(names);
}

}  // namespace classic
