// Two classes that count a finished race: one toward the next club, the other toward the next bike.
// Each returns a report for the result window.
//
//   const auto club = ClubProgressProcessor(_clubs).Process(points);
//   if (club && club->IsUnlocked()) …
#pragma once
#include <optional>
#include <string>

#include "data/type_ids.h"

namespace game {

class ClubService;
class MotoProgressionService;

class ClubProgressProcessor {
 public:
  struct Report {
    ClubTypeId NextClub = ClubTypeId::Unknown;
    int PointsBeforeAdd = 0;
    int PointsAfterAdd = 0;
    int PointsToUnlock = 0;

    bool IsUnlocked() const { return PointsAfterAdd >= PointsToUnlock; }
    std::string ToString() const;
  };

  explicit ClubProgressProcessor(ClubService& clubs) : _clubs(clubs) {}
  /// Adds club points. If all clubs are open, the points are lost and the function returns none.
  std::optional<Report> Process(int pointReceived);

 private:
  ClubService& _clubs;
};

class MotoProgressProcessor {
 public:
  struct Report {
    MotoTypeId NextMoto = MotoTypeId::SportMoto;
    int ProgressBeforeAdd = 0;  // percent
    int ProgressAfterAdd = 0;

    std::string ToString() const;
  };

  explicit MotoProgressProcessor(MotoProgressionService& motos) : _motos(motos) {}
  /// Adds a point toward the next bike that levels give. The last point gives the bike to the
  /// player. Returns none if the player has all bikes.
  std::optional<Report> Process();

 private:
  MotoProgressionService& _motos;
};

}  // namespace game
