/*
 * Builds the classic game's default settings, finds the entry for a level and turns the records
 * into JSON or text. The list constructors number their entries from 1 in input order, while
 * callers ask with ids from 0, so the lookups by level bridge that difference of one. These
 * lookups return copies and throw when a regular or bonus level has no entry. The level order is
 * more lenient: it logs an error and leaves the index as it is.
 */
#include "data/json_firebase_parameter.h"

#include <fmt/format.h>

#include <stdexcept>

#include "engine/log.h"

namespace game::legacy {

using engine::JsonStyle;

namespace {
template <class List>
std::string Lines(const List& list) {
  // The line break goes before an entry and only once there is text, so the result has none at its
  // end. An empty list gives an empty string.
  std::string text;
  for (const auto& entry : list) text += (text.empty() ? "" : "\n") + entry.ToString();
  return text;
}
}  // namespace

LevelSettings::LevelSettings(int level, float left, float right, float length)
    : _level(level), _length(length), _speedSettings{left, right} {}

std::string LevelSettings::ToString() const {
  return fmt::format(
      "For {0} level whih id:{1} left speed coef is {2} and right speed coef is {3}. Lenght: {4}",
      _level, Id(), Left(), Right(), _length);
}

LevelSettingsList::LevelSettingsList(const std::vector<float>& lengths) {
  // A list with 49 lengths stops here, before any entry exists. A longer list than the minimum is
  // accepted whole.
  if (lengths.size() < Least)
    throw engine::ContentError(
        fmt::format("LevelLengths: should have {} lengths but has {}", Least, lengths.size()));
  // The size before the insertion gives the number: the first length becomes level 1, whose Id()
  // is 0. Both speed factors start at 1, which leaves the traffic speed unchanged.
  for (const float length : lengths)
    _settings.emplace_back(static_cast<int>(_settings.size()) + 1, 1, 1, length);
}

LevelSettings LevelSettingsList::GetSettings(const CampaignLevel& level,
                                             const CampaignLevel& current, bool hasOwnRules) const {
  if (!level.isBonus && !hasOwnRules) {
    // Compares ids instead of using the position, so the entries may stand in any order. The first
    // match wins.
    for (const LevelSettings& settings : _settings)
      if (settings.Id() == level.id) return settings;
    throw std::out_of_range(fmt::format("id must be in range(0, {})", _settings.size()));
  }
  return GetDefaultLevelSettings(current);
}

LevelSettings LevelSettingsList::GetDefaultLevelSettings(const CampaignLevel& current) {
  return {current.id, 1, 1, current.length};
}

std::string LevelSettingsList::ToJson() const {
  return engine::ToJson(*this, JsonStyle::Pretty);
}
std::string LevelSettingsList::ToString() const {
  return Lines(_settings);
}

std::string BonusLevelSettings::ToString() const {
  return fmt::format("For {0} bonus level reward is {1}", _level, _reward);
}

BonusLevelSettingsList::BonusLevelSettingsList(const std::vector<int>& rewards) {
  for (const int reward : rewards)
    _settings.push_back({static_cast<int>(_settings.size()) + 1, reward});
}

BonusLevelSettings BonusLevelSettingsList::GetSettings(const CampaignLevel& level,
                                                       const CampaignLevel& current) const {
  // A level that isn't a bonus level gets a reward of 0, and the id of `current` goes in without
  // the usual + 1.
  if (!level.isBonus) return {current.id, 0};
  // The bonus level with id 3 matches the entry with number 4.
  for (const BonusLevelSettings& settings : _settings)
    if (settings._level == level.id + 1) return settings;
  throw std::out_of_range(fmt::format("bonus level {} has no settings", level.id));
}

std::string BonusLevelSettingsList::ToString() const {
  return Lines(_settings);
}

std::string ZeroLevelParameters::ToJson() const {
  return engine::ToJson(*this, JsonStyle::Pretty);
}
std::string ZeroLevelParameters::ToString() const {
  return fmt::format("\nLength {}\nLeftSpeed {}\nRightSpeed {}\nLeftDensity {}\nRightDensity {}\n",
                     _length, _leftSpeed, _rightSpeed, _leftDensity, _rightDensity);
}

FB_Hints_list::FB_Hints_list()
    : Fb_Hints_list{{"Missions pay well"},
                    {"Hold to accelerate. Swipe to change lane"},
                    {"Let go to slow down"},
                    {"Each overtake in a row pays more"},
                    {.GameHint = "Hard race? Try another bike", .IsAboutBikes = true},
                    {.GameHint = "Double tap for nitro", .IsFirst = true},
                    {"Near misses pay, too"},
                    {.GameHint = "The fastest bike isn't always the best", .IsAboutBikes = true}} {}

EndlessConfig::EndlessConfig() {
  using enum PoliceMode;
  // Each row holds mode, number of cars, metres of chase and metres of calm. The first row has no
  // cars and no chase, so it only adds 5000 m without police.
  EndlessPoliceWaves = {{Easy, 0, 0, 5000},    {Easy, 1, 2000, 5000},  {Easy, 1, 3000, 5000},
                        {Easy, 2, 5000, 5000}, {Easy, 2, 7000, 5000},  {Easy, 3, 8000, 5000},
                        {Hard, 1, 2000, 5000}, {Hard, 1, 3000, 5000},  {Hard, 2, 5000, 5000},
                        {Hard, 2, 7000, 5000}, {Insane, 3, 8000, 5000}};
}
std::string EndlessConfig::ToJson() const {
  return engine::ToJson(*this, JsonStyle::Pretty);
}

CyberLevelTimes::CyberLevelTimes()
    : Tier{{{28, 33, 39, 40, 65}}, {{25, 29, 35, 35, 59}}, {{19, 26, 30, 32, 53}}} {}
std::string CyberLevelTimes::ToJson() const {
  return engine::ToJson(*this, JsonStyle::Pretty);
}

LevelOrders::LevelOrders() {
  constexpr int LevelCount = 61;
  for (int i = 0; i < LevelCount; ++i) _levelOrderPairs.push_back({i, i});
}
// The first pair with this index decides. With the default pairs, 7 gives 7; an index of 61 has no
// pair and comes back unchanged after the error.
int LevelOrders::ForIndex(int index) const {
  for (const LevelOrderPair& pair : _levelOrderPairs)
    if (pair.RawIndex == index) return pair.Order;
  engine::log::Error("No pair for index {}", index);
  return index;
}
std::string LevelOrders::ToJson() const {
  return engine::ToJson(*this, JsonStyle::Pretty);
}

}  // namespace game::legacy
