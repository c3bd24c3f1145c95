// The values that the publisher can set from afar. Each belongs to a field of the balance data,
// and its key is made from that field's path: "Gameplay.FastReviveCount" is set by
// "gameplay_fast_revive_count".
//
// One more belongs to the older campaign: "level_orders", a document of its own like those of the
// balance data, says in which order its levels come (data/json_firebase_parameter.h).
//
// Only what was received counts. With nothing received the game plays as it ships.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include <nlohmann/json_fwd.hpp>

#include "data/json_firebase_parameter.h"

namespace game {

struct StaticDataTables;

class RemoteConfig {
 public:
  RemoteConfig();
  ~RemoteConfig();

  /// Takes what was received: one JSON object, a value a key. What does not fit its field is logged
  /// by its key, and the value stays as it was.
  void Read(const std::string& json, std::string_view source);

  /// In the order of the balance data.
  std::vector<std::string> Keys() const;

  std::optional<legacy::LevelOrders> levelOrders;  // none: not received

 private:
  friend class BalancePatcher;
  struct Value;
  std::vector<Value> _values;
};

/// Writes what was received into the balance data. A value that breaks a rule there is logged, and
/// the shipped one stays.
class BalancePatcher {
 public:
  BalancePatcher(StaticDataTables& data, const RemoteConfig& remoteConfig)
      : _data(data), _remoteConfig(remoteConfig) {}
  void Patch();

 private:
  /// What the value breaks; then it is not written.
  std::vector<std::string> Try(const RemoteConfig::Value& value);

  StaticDataTables& _data;
  const RemoteConfig& _remoteConfig;
};

}  // namespace game
