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
  /// Returns the saved progress. None if there is no save, or an unreadable one, which is logged
  /// and kept.
  virtual std::unique_ptr<PlayerData> LoadProgress() = 0;
  /// Deletes the save and stops saving, so that the next start begins from zero.
  virtual void ResetProgress() = 0;
};

}  // namespace game
