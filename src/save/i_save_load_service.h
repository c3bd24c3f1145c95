// Saves all of the player's progress, and loads it at the start. Call SaveProgress after every
// change that must not be lost.
#pragma once
#include <memory>

namespace game {

struct PlayerData;

class ISaveLoadService {
 public:
  virtual ~ISaveLoadService() = default;

  virtual void SaveProgress() = 0;
  /// Returns the saved progress. Returns none if there is no saved progress, or if it is
  /// unreadable. Unreadable progress is logged and kept.
  virtual std::unique_ptr<PlayerData> LoadProgress() = 0;
  /// Deletes the saved progress and stops saving. So the next start of the game begins with a new
  /// player.
  virtual void ResetProgress() = 0;
};

}  // namespace game
