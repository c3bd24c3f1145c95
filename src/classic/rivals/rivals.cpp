/*
 * Loads and checks the list of riders, picks rivals from it and compares their names with the
 * player's. Rivals keeps a reference to the loaded list, so a name changed by Validate() is also
 * the one that All() and Pick() give from then on. Comparisons with the player's name or with
 * `except` go through PlainLetters(), which makes upper and lower case equal.
 */
#include "classic/rivals/rivals.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

#include "engine/content/resources.h"
#include "engine/math.h"
#include "social/name_generator.h"

namespace classic {

namespace {

constexpr const char* ListPath = "New Race Mode_Enemy List";

RaceMode_EnemyList& Load(engine::Resources& resources) {
  auto* list = resources.Load<RaceMode_EnemyList>(ListPath);
  if (!list || list->enemy.empty())
    throw engine::ContentError(fmt::format("{}: there is nobody to ride against", ListPath));
  // The set only holds views of the names, so the list must not change while this loop runs.
  std::set<std::string_view> names;
  for (const RaceModeEnemy& rival : list->enemy)
    if (rival.Name.empty() || !names.insert(rival.Name).second)
      throw engine::ContentError(
          fmt::format("{}: the name '{}' is there twice, or empty", ListPath, rival.Name));
  return *list;
}

game::Letters PlainLetters(const std::string& name) {
  return game::LowerCase(game::ToLetters(name));
}

}  // namespace

RivalSkillForPlayer RaceModeEnemy::GetRivalSkillForPlayer(int balance) const {
  constexpr float Step = 0.2f;  // the player's skill grows by this if `balance` grows by 1
  // With a balance of 2, the player's skill counts as 1.4. A rival with skill 1.8 leads by 0.4,
  // more than 0.3, and is StrongUP. Skill 1.6 leads by 0.2, more than 0.1, and is Up; 1.45 is
  // Nothing.
  const float lead = Skill - (static_cast<float>(balance) * Step + 1);
  if (lead > 1.5f * Step) return RivalSkillForPlayer::StrongUP;
  if (lead > 0.5f * Step) return RivalSkillForPlayer::Up;
  return lead <= 0 ? RivalSkillForPlayer::Down : RivalSkillForPlayer::Nothing;
}

Rivals::Rivals(engine::Resources& resources) : _list(Load(resources)) {}

std::vector<RaceModeEnemy> Rivals::Pick(int count, const std::vector<std::string>& except) const {
  std::vector<game::Letters> taken;
  for (const std::string& name : except) taken.push_back(PlainLetters(name));
  std::vector<const RaceModeEnemy*> free;
  for (const RaceModeEnemy& rival : All())
    if (!std::ranges::count(taken, PlainLetters(rival.Name))) free.push_back(&rival);
  std::vector<RaceModeEnemy> picked;
  // Stops early when nobody is left, so the result can be shorter than `count`.
  for (int i = 0; i < count && !free.empty(); ++i) {
    const int at = engine::random::Range(0, static_cast<int>(free.size()));
    // Swaps the chosen rival to the end, where pop_back() removes it, so that nobody is picked
    // twice.
    std::swap(free[static_cast<size_t>(at)], free.back());
    picked.push_back(*free.back());
    free.pop_back();
  }
  return picked;
}

void Rivals::Validate(const std::string& nickName) {
  if (nickName.empty()) return;
  const game::Letters players = PlainLetters(nickName);
  // Draws again if the new name is also the player's, as can happen to a player called
  // Player_1234.
  for (RaceModeEnemy& rival : _list.enemy)
    while (PlainLetters(rival.Name) == players)
      rival.Name = fmt::format("Player_{}", engine::random::Range(1000, 10000));
}

bool Rivals::IsValidName(const std::string& name) const {
  const game::Letters wanted = PlainLetters(name);
  return std::ranges::none_of(
      _list.enemy, [&](const RaceModeEnemy& rival) { return PlainLetters(rival.Name) == wanted; });
}

}  // namespace classic
