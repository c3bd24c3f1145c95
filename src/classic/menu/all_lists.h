// Whether the lists of the classic game can be used, each as its reader wants it. Who writes one learns
// of a mistake from the tests, or with --assets from the start, before he rides.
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

/// Each with file and field. Empty if all is well. The classic game is installed.
std::vector<std::string> FindProblems(engine::Container& services);
/// Only colours that something gives, and no bike has.
std::vector<std::string> FindLostPrizes(const CarStorage& storage, const CyberManager& cyber,
                                        const DailyGifts& gifts, const Leagues& leagues);

}  // namespace classic
