// Saves the player's progress. If saved progress is damaged, keeps a copy of it, which is never
// overwritten.
#pragma once
#include <string>

#include "save/i_save_load_service.h"

namespace engine {
class SettingsStore;
}

namespace game {

class NewPlayer;
class PersistenceProgressService;

class SaveLoadService final : public ISaveLoadService {
 public:
  static constexpr const char* ProgressKey = "PlayerProgress";
  /// Damaged progress is copied to this name. Further copies have a number after the name.
  static constexpr const char* DamagedKey = "PlayerProgress damaged";

  SaveLoadService(PersistenceProgressService& progress, engine::SettingsStore& store,
                  NewPlayer& newPlayer)
      : _progress(progress), _store(store), _newPlayer(newPlayer) {}

  void SaveProgress() override;
  std::unique_ptr<PlayerData> LoadProgress() override;
  void ResetProgress() override;
  /// Saves only the settings for sound, music and vibration. All other progress stays as it was
  /// last saved.
  void SaveSettings();

 private:
  void Save(const PlayerData& player);
  std::unique_ptr<PlayerData> LoadDamaged(const std::string& text);

  PersistenceProgressService& _progress;
  engine::SettingsStore& _store;
  NewPlayer& _newPlayer;
  bool _wasReset = false;
};

}  // namespace game
