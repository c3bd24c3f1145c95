// In the older races opponents had fixed names. Whoever is called like the player gets another one.
#pragma once
#include <string>
#include <vector>

namespace game::legacy {

/// The older list of opponents.
class IPlayerInfoStorage {
 public:
  virtual ~IPlayerInfoStorage() = default;
  virtual std::vector<std::string> PlayerNames() const = 0;
  /// For the rest of the run.
  virtual void UpdateName(const std::string& newName, size_t index) = 0;
};

/// Nobody is renamed for a player without a nickname.
void ValidateOpponentNames(IPlayerInfoStorage& opponents, const std::string& nickname);

}  // namespace game::legacy
