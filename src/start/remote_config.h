// Values that the publisher can change from a server. Each value belongs to a field of the balance
// data. Its key is made from the path of the field. For example, "gameplay_fast_revive_count"
// changes "Gameplay.FastReviveCount".
//
// The value "level_orders" is different. It is a JSON document with the order of the classic game's
// levels (data/json_firebase_parameter.h).
//
// If a value is not received, the field keeps its value from the game's files.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/json_firebase_parameter.h"

namespace game {

struct StaticDataTables;

class RemoteConfig {
 public:
  RemoteConfig();
  ~RemoteConfig();

  /// Reads a JSON object with a value for each key. Logs and skips values that do not fit their
  /// field.
  void Read(const std::string& json, std::string_view source);

  /// Returns all keys in the order of the balance data.
  std::vector<std::string> Keys() const;

  std::optional<legacy::LevelOrders> levelOrders;  // not set if the value was not received

 private:
  friend class BalancePatcher;
  struct Value;
  std::vector<Value> _values;
};

/// Writes the received values into the balance data. Logs and skips values that break a rule.
class BalancePatcher {
 public:
  BalancePatcher(StaticDataTables& data, const RemoteConfig& remoteConfig)
      : _data(data), _remoteConfig(remoteConfig) {}
  void Patch();

 private:
  /// Applies a value. If it breaks a rule, restores the old value and returns a text that names the
  /// rule.
  std::string Try(const RemoteConfig::Value& value);

  StaticDataTables& _data;
  const RemoteConfig& _remoteConfig;
};

}  // namespace game
