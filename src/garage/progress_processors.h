// What a finished race brings on the long ways: toward the next club, and toward the next bike.
// Each is applied at once and told as a report, for the window that shows it.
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
  /// None if all clubs are open; the points are not counted any more then.
  std::optional<Report> Process(int pointReceived);

 private:
  ClubService& _clubs;
};

class MotoProgressProcessor {
 public:
  struct Report {
    MotoTypeId NextMoto = MotoTypeId::SportMoto;
    int ProgressBeforeAdd = 0;  // whole percent
    int ProgressAfterAdd = 0;

    std::string ToString() const;
  };

  explicit MotoProgressProcessor(MotoProgressionService& motos) : _motos(motos) {}
  /// One point toward the next bike that levels give; at its end the bike is the player's. None if
  /// he has them all.
  std::optional<Report> Process();

 private:
  MotoProgressionService& _motos;
};

}  // namespace game
