// Checks all lists of the classic game with the services that read them. The tests run it, and the
// program's start with --assets. So an author finds mistakes before playing.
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

/// Returns all problems, each with file and field. The classic game must be installed in
/// `services`.
std::vector<std::string> FindProblems(engine::Container& services);
/// Returns only rewards with colours that no bike has.
std::vector<std::string> FindLostPrizes(const CarStorage& storage, const CyberManager& cyber,
                                        const DailyGifts& gifts, const Leagues& leagues);

}  // namespace classic
