// The very first ride: a short, empty road to a gate. It belongs to no mode.
#pragma once

namespace classic {

class LevelBook;
class PlayedLevel;

class LevelSettingsLoader {
 public:
  LevelSettingsLoader(LevelBook& book, PlayedLevel& played) : _book(book), _played(played) {}

  /// The next run is this one.
  void Publish();

 private:
  LevelBook& _book;
  PlayedLevel& _played;
};

}  // namespace classic
