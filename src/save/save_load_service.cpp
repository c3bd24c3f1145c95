#include "save/save_load_service.h"

#include "engine/content/salvage.h"
#include "engine/device/settings_store.h"
#include "engine/log.h"
#include "save/new_player.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

void SaveLoadService::SaveProgress() {
  if (_wasReset) return;
  Save(_progress.Player());
}

void SaveLoadService::SaveSettings() {
  auto saved = LoadProgress();
  if (!saved) saved = std::make_unique<PlayerData>(_newPlayer.Create());
  const PlayerSettings& settings = _progress.Player().Settings;
  if (engine::ToJson(saved->Settings) == engine::ToJson(settings)) return;
  saved->Settings = settings;
  Save(*saved);
}

void SaveLoadService::Save(const PlayerData& player) {
  _store.SetText(ProgressKey,
                 engine::KeepUnknown(engine::ToJson(player), _store.GetText(ProgressKey)));
}

std::unique_ptr<PlayerData> SaveLoadService::LoadProgress() {
  const std::string text = _store.GetText(ProgressKey);
  if (text.empty()) return nullptr;
  auto player = std::make_unique<PlayerData>();
  const auto read = engine::ReadWhatFits(*player, text, ProgressKey);
  if (read.complaints.empty()) return player;
  engine::log::Error("The saved progress is damaged: {}", read.complaints.front());
  return LoadDamaged(text);
}

/// Loads progress although it is damaged. Takes the previous saved game if that one is valid.
/// Otherwise creates a new player and keeps every value that is still readable.
std::unique_ptr<PlayerData> SaveLoadService::LoadDamaged(const std::string& text) {
  // Cuts off a text that is far too long for a player's progress. With all of it, the file could
  // become too long to be read again.
  constexpr size_t LongestCopy = 100'000;
  const std::string copy = text.substr(0, LongestCopy);
  std::string key = DamagedKey;
  for (int number = 2; _store.Has(key) && _store.GetText(key) != copy; ++number)
    key = fmt::format("{} {}", DamagedKey, number);
  const std::string former = _store.GetFormerText(ProgressKey);
  auto player = std::make_unique<PlayerData>();
  const bool isWhole =
      !former.empty() && engine::ReadWhatFits(*player, former, ProgressKey).complaints.empty();
  // Restores the previous saved game before anything else is written. Any other write would delete
  // the only copy of that game.
  if (isWhole) _store.SetText(ProgressKey, former);
  _store.SetText(key, copy);
  if (isWhole) {
    engine::log::Info("The game goes on from the save before it. The damaged one is kept as '{}'",
                      key);
    return player;
  }

  *player = _newPlayer.Create();
  const auto salvage = engine::ReadWhatFits(*player, text, ProgressKey);
  for (const auto& complaint : salvage.complaints) engine::log::Warning("{}", complaint);
  engine::log::Info(
      "{} of its values could be read; the rest is a new player's. It is kept as '{}'",
      salvage.fields, key);
  return salvage.fields > 0 ? std::move(player) : nullptr;
}

void SaveLoadService::ResetProgress() {
  _store.Delete(ProgressKey);
  _wasReset = true;
}

}  // namespace game
