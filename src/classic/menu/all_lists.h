// Finds mistakes in the data files of the classic game, such as its bikes, missions and gifts. The
// tests check the game's own files. The program checks other files when it starts with --assets.
#pragma once
#include <string>
#include <vector>

namespace engine {
class Container;
}

namespace classic {

class CarStorage;
class CyberManager;
class DailyGifts;
class Leagues;

/// Returns a description of each problem, with file and field. The classic game must be installed
/// in `services`.
std::vector<std::string> FindProblems(engine::Container& services);
/// Returns the problems of one kind only: rewards with a colour that no bike has.
std::vector<std::string> FindLostPrizes(const CarStorage& storage, const CyberManager& cyber,
                                        const DailyGifts& gifts, const Leagues& leagues);

}  // namespace classic
