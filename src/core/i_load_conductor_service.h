// Starts and restarts races. Buttons and windows need only the level's number. See
// flow/load_conductor_service.h.
#pragma once

namespace game {

class ILoadConductorService {
 public:
  virtual ~ILoadConductorService() = default;
  /// Loads the level's scene and starts the race.
  virtual void Load(int level) = 0;
  /// Restarts the race in the loaded scene.
  virtual void Reload(int level) = 0;
  /// Leaves the lobby and starts the race on the loaded level.
  virtual void LoadStateAfterGarage(int level) = 0;
};

}  // namespace game
