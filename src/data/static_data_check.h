// Rules that the static data must keep, because somewhere the game relies on them: a club with two
// bikes, a level with a fourth rival or a price of 0 would stop a player later, far from the cause.
//
// The tests check what ships; the start checks what remote documents have changed, and all of it if
// --assets names another folder.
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

/// What is missing, doubled or out of range, each with file and field. Empty if all is well.
std::vector<std::string> FindProblems(const StaticDataTables& data);
/// The same without looking at each number (data/odd_values.h): for one record after another.
std::vector<std::string> FindBrokenRules(const StaticDataTables& data);
/// Bikes that the garage hides though a club or a level gives them.
std::map<MotoStaticData*, std::string> FindHiddenBikes(const StaticDataTables& data);
/// Of a level that is not among the data, such as those of levels/trials; its file is `place`.
std::vector<std::string> FindLevelProblems(const ScriptableAccident& level,
                                           const std::string& place, const StaticDataTables& data);
/// Only those of the balance data.
std::vector<std::string> FindBalanceProblems(const StaticDataTables& data);

/// Helmets and clothes that no level gives and no rival wears.
std::vector<std::string> FindGarmentsNobodyGets(const StaticDataTables& data);

/// Content addresses that nobody provides, each with the file and field that names it.
std::map<std::string, std::string> FindMissingContent(const StaticDataTables& data,
                                                      const engine::ContentCatalogue& catalogue);

}  // namespace game
