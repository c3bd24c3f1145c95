// Checks all lists of the classic game with the services that read them. The tests run it, and so
// does the program with --assets. Authors find mistakes this way before they play.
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
