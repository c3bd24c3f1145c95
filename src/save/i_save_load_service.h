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
  /// Returns the saved progress. Returns nullptr if there is none, or if no value of it is
  /// readable. Damaged progress is logged, and a copy of it is kept.
  virtual std::unique_ptr<PlayerData> LoadProgress() = 0;
  /// Deletes the saved progress and stops saving. The next start of the game then begins with a new
  /// player.
  virtual void ResetProgress() = 0;
};

}  // namespace game
