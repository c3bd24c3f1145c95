// Prepares the very first run of a new player: a short, empty road with a finish. It belongs to no
// mode.
#pragma once

namespace game::legacy {
struct FirebaseParameters;
}

namespace classic {

class LevelBook;
class PlayedLevel;

class LevelSettingsLoader {
 public:
  LevelSettingsLoader(LevelBook& book, PlayedLevel& played,
                      game::legacy::FirebaseParameters& parameters)
      : _book(book), _played(played), _parameters(parameters) {}

  /// Selects the level of the very first run, so that it is played next.
  void Publish();

 private:
  LevelBook& _book;
  PlayedLevel& _played;
  const game::legacy::FirebaseParameters& _parameters;
};

}  // namespace classic
