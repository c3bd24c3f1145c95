// Hands the played level to the live race, which asks for its levels by number.
#pragma once

namespace game {
class ILevelDescriptionService;
class IPersistenceProgressService;
}  // namespace game

namespace classic {

class PlayedLevel;

class Guest {
 public:
  Guest(PlayedLevel& played, game::ILevelDescriptionService& levels,
        game::IPersistenceProgressService& progress)
      : _played(played), _levels(levels), _progress(progress) {}

  /// Before the level is loaded or begun anew.
  void Publish();

 private:
  int RivalCount() const;

  PlayedLevel& _played;
  game::ILevelDescriptionService& _levels;
  game::IPersistenceProgressService& _progress;
};

}  // namespace classic
