// Checks the rules that the code expects the static data to follow. For example, a club with two
// bikes, a level with four rivals or a price of 0 would cause errors much later.
//
// The tests check the data of the released game. When the game starts, it checks only data that
// remote values have changed. With --assets and another folder, it checks everything.
#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class ContentCatalogue;
}

namespace game {

struct MotoStaticData;
struct ScriptableAccident;
struct StaticDataTables;

/// Returns a message for each missing, duplicate or invalid value. The message names the file and
/// the field.
std::vector<std::string> FindProblems(const StaticDataTables& data);
/// Returns the same messages as FindProblems, except those about values that are out of range.
std::vector<std::string> FindBrokenRules(const StaticDataTables& data);
/// Returns the bikes that the garage hides, although a club or a level gives them. Each comes with
/// an error message.
std::map<MotoStaticData*, std::string> FindHiddenBikes(const StaticDataTables& data);
/// Checks a level that is not part of the static data, such as those in levels/trials. `place` is
/// the level's file.
std::vector<std::string> FindLevelProblems(const ScriptableAccident& level,
                                           const std::string& place, const StaticDataTables& data);
/// Checks only the balance data.
std::vector<std::string> FindBalanceProblems(const StaticDataTables& data);

/// True for helmets and clothes that players never get.
inline bool IsOnlyForRivals(std::string_view garment) {
  return garment.starts_with("Rival");
}
/// Returns helmets and clothes that players should get but that no level gives.
std::vector<std::string> FindGarmentsNobodyGets(const StaticDataTables& data);

/// Returns content addresses that do not exist. Each comes with the file and field that uses it.
std::map<std::string, std::string> FindMissingContent(const StaticDataTables& data,
                                                      const engine::ContentCatalogue& catalogue);

}  // namespace game
