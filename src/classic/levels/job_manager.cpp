/*
 * Keeps the campaign's position in one saved count of wins: divided by the number of levels, it
 * gives the round, and the remainder gives the next level. The levels are read and reordered
 * first, then the zones are laid over them by position and record what the player has done.
 * Callers of GetLevel get an adjusted copy, while the stored list keeps its base values. For each
 * run, AddWinRewards has to come before Won, because it pays only what the zones do not record
 * yet.
 */
#include "classic/levels/job_manager.h"

#include <algorithm>

#include "classic/levels/level_book.h"
#include "classic/purse/archive.h"
#include "data/firebase_parameters.h"
#include "engine/content/content_error.h"
#include "engine/log.h"

namespace classic {

namespace {

/// Swaps two levels of the campaign. Their numbers and rewards stay in place, so no player loses
/// progress or gets a reward twice.
void Swap(Accident& one, Accident& other) {
  // Whole levels change places first, then the fields that belong to the position change back.
  // `ID` may travel along, because NumberWithinTypes sets it anew afterwards.
  std::swap(one, other);
  std::swap(one.number, other.number);
  std::swap(one.Reward, other.Reward);
  std::swap(one.firstWinRewards, other.firstWinRewards);
}

/// Puts the levels in the order that the publisher wants.
void Reorder(std::vector<Accident>& levels, const game::legacy::FirebaseParameters& parameters) {
  const auto& orders = parameters.LevelOrder;
  // Each swap works on the list as the earlier swaps left it. If ForIndex gives 5 for 2, levels 2
  // and 5 trade places.
  for (size_t i = 0; i < levels.size(); ++i) {
    const auto isListed = std::ranges::count(orders._levelOrderPairs, static_cast<int>(i),
                                             &game::legacy::LevelOrderPair::RawIndex) > 0;
    if (!isListed) continue;
    const int other = orders.ForIndex(static_cast<int>(i));
    if (other >= 0 && other < static_cast<int>(levels.size()))
      Swap(levels[i], levels[static_cast<size_t>(other)]);
    else
      engine::log::Error("The campaign's order names level {} of {}", other, levels.size());
  }
  // Moves a bonus level one place forward: regular, regular, bonus becomes regular, bonus,
  // regular. Starts at 1 because the first level has none before it.
  for (size_t i = 1; parameters.BonusLevelBeforeChallenge && i < levels.size(); ++i)
    if (levels[i].Type == LevelType::Bonus) Swap(levels[i], levels[i - 1]);
}

/// Sets each `ID` to the level's number among levels of the same type.
void NumberWithinTypes(std::vector<Accident>& levels) {
  // Counts only the levels before this one, so IDs start at 0: regular, bonus, regular get 0, 0,
  // 1.
  for (auto level = levels.begin(); level != levels.end(); ++level)
    level->ID =
        static_cast<int>(std::ranges::count(levels.begin(), level, level->Type, &Accident::Type));
}

}  // namespace

JobManager::JobManager(PlayedLevel& played, const LevelBook& book, Archive& archive,
                       game::legacy::FirebaseParameters& parameters)
    : LevelManager(played), _book(book), _archive(archive), _parameters(parameters) {
  ReadLevels();
  int first = 0;
  for (const ZoneRow& row : book.Zones()) {
    // Zones of 10 and 12 levels start at levels 0 and 10.
    _zones.emplace_back(archive, row.Name, first, row.Levels);
    first += row.Levels;
  }
  // Has to come before front() and before the first division by TotalLevels().
  if (_levels.empty() || _zones.empty())
    throw engine::ContentError("StaticData/Classic/Campaign.json needs Levels and Zones");
  _zones.front().Open();
  OpenUpToNext();  // a level may have been added after the player had won all others
}

void JobManager::ReadLevels() {
  // Starts from the file's order each time, so a second call does not swap on top of earlier
  // swaps. The zones stay as they are.
  _levels = _book.ReadCampaign(_parameters);
  Reorder(_levels, _parameters);
  NumberWithinTypes(_levels);
}

int JobManager::Progress() const {
  return _archive.GetCount(ProgressKey);
}
void JobManager::SetProgress(int progress) {
  const auto together = _archive.SaveTogether();
  // A lower count closes no level that is already open.
  _archive.SetInt(ProgressKey, std::max(progress, 0));
  OpenUpToNext();
}

/// Opens all levels that the player has won, and the next one. From the second round on, these are
/// all levels.
void JobManager::OpenUpToNext() {
  for (int level = 0; level <= std::min(Progress(), TotalLevels() - 1); ++level) OpenLevel(level);
}

Accident JobManager::GetLevel(int number) const {
  Accident level = _levels.at(static_cast<size_t>(number));
  const LevelProgression progression(level, {Loop(), TotalLevels()}, _parameters);
  if (!_parameters.EnablePolice) level.PoliceCount = 0;
  level.density = progression.DensityCoefficient;
  // The price depends on the levels before this one over all rounds: level 3 in round 1 of a
  // campaign of 40 levels has 43.
  if (level.Type == LevelType::Bonus)
    level.gemPrice = BonusGemPrice(Loop() * TotalLevels() + number, _parameters);
  // Fractions of a second are cut off: 45 s times 1.05 gives 47 s.
  level.TimeOnStart =
      static_cast<int>(static_cast<float>(level.TimeOnStart) * progression.TimerCoefficient);
  return level;
}

const Zone& JobManager::ZoneOf(int level) const {
  const auto found =
      std::ranges::find_if(_zones, [level](const Zone& zone) { return zone.Holds(level); });
  // A level beyond the share of all zones belongs to the last one.
  return found == _zones.end() ? _zones.back() : *found;
}
Zone& JobManager::ZoneOf(int level) {
  return const_cast<Zone&>(std::as_const(*this).ZoneOf(level));
}

int JobManager::GetMaxPossibleReward(int number) const {
  const Accident& level = _levels.at(static_cast<size_t>(number));
  const int metres = static_cast<int>(level.LevelLength);
  RunReward::Earnings most{.distance = level.Type == LevelType::Time
                                           ? DistanceRewardWithPatients(metres)
                                           : DistanceReward(metres),
                           .level = level.Reward};
  // Takes a win without damage for granted, except on bonus levels.
  AddWinRewards(level, level.Type != LevelType::Bonus, most);
  return most.Gems();
}

void JobManager::AddWinRewards(const Accident& level, bool isPerfect,
                               RunReward::Earnings& earned) const {
  if (isPerfect && !ZoneOf(level.number).IsPerfect(level.number))
    earned.perfect = level.PerfectPassedReward;
  if (WasWon(level.number)) return;
  for (const WinReward& reward : level.firstWinRewards) {
    if (reward.Kind == WinRewardKind::Money) earned.firstWin += reward.Value;
    if (reward.Kind == WinRewardKind::Gold) earned.tickets += reward.Value;
  }
}

void JobManager::Won(const Accident& level, bool isPerfect) {
  Zone& zone = ZoneOf(level.number);
  if (zone.CompliteLevel(level.number))
    for (const WinReward& reward : level.firstWinRewards)
      if (reward.Kind == WinRewardKind::NewJob) OpenLevel(reward.Value);
  if (isPerfect) zone.SetAsPerfect(level.number);
  if (level.number != Next()) return;
  _archive.SetInt(ProgressKey, Progress() + 1);
  // Next() reads the count just saved. With 40 levels, the win that raises it to 40 gives 0: the
  // campaign is passed, and level 0 comes next.
  _isPassed = Next() == 0;
  OpenLevel(Next());
}

void JobManager::Rescued(const Accident& level) {
  ZoneOf(level.number).SetAsRescued(level.number);
}

void JobManager::OpenLevel(int level) {
  Zone& zone = ZoneOf(level);
  zone.Open();
  zone.OpenID(level);
}

}  // namespace classic
