// Writes the player's whole tree, and reads it at the start. Call SaveProgress after every change
// that must not be lost.
#pragma once
#include <memory>

namespace game {

struct PlayerData;

class ISaveLoadService {
 public:
  virtual ~ISaveLoadService() = default;

  virtual void SaveProgress() = 0;
  /// None if there is no save, or none that can be read (it is kept aside then, and logged).
  virtual std::unique_ptr<PlayerData> LoadProgress() = 0;
  /// From here to the end of the run nothing is saved, so that the next start begins anew.
  virtual void ResetProgress() = 0;
};

}  // namespace game
