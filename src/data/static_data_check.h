// Checks the rules that the game's code expects of the static data. A club with two bikes, a level
// with four rivals or a price of 0 would otherwise cause trouble much later.
//
// The tests check the shipped data. When the game starts, it checks what remote documents have
// changed. It checks everything if --assets names another folder.
#pragma once
#include <map>
#include <string>
#include <vector>

namespace engine {
class ContentCatalogue;
}

namespace game {

struct MotoStaticData;
struct ScriptableAccident;
struct StaticDataTables;

/// Returns a message with file and field for each missing, duplicate or invalid value.
std::vector<std::string> FindProblems(const StaticDataTables& data);
/// Does the same without the ranges of odd_values.h, for checking record by record.
std::vector<std::string> FindBrokenRules(const StaticDataTables& data);
/// Returns bikes that the garage hides although a club or level gives them.
std::map<MotoStaticData*, std::string> FindHiddenBikes(const StaticDataTables& data);
/// Checks a level that is not among the static data, such as those in levels/trials. `place` is its
/// file.
std::vector<std::string> FindLevelProblems(const ScriptableAccident& level,
                                           const std::string& place, const StaticDataTables& data);
/// Checks only the balance data.
std::vector<std::string> FindBalanceProblems(const StaticDataTables& data);

/// Returns helmets and clothes that no level gives and no rival wears.
std::vector<std::string> FindGarmentsNobodyGets(const StaticDataTables& data);

/// Returns content addresses that do not exist, each with the file and field that uses it.
std::map<std::string, std::string> FindMissingContent(const StaticDataTables& data,
                                                      const engine::ContentCatalogue& catalogue);

}  // namespace game
