#include "start/remote_config.h"

#include <algorithm>

#include <fmt/format.h>

#include "data/static_data_check.h"
#include "data/static_data_tables.h"
#include "engine/content/json.h"
#include "engine/log.h"
#include "engine/sdk/publisher_sdk.h"

namespace game {

using engine::Json;
using Kind = engine::FieldType::Kind;

struct RemoteConfig::Value {
  std::string field;
  std::string key;
  Json value;  // null if the value was not received
};

namespace {

/// Returns the key of a field's remote value. For example, "Addressable.CDNRootPath" becomes
/// "addressable_c_d_n_root_path".
std::string KeyOf(std::string_view field) {
  std::string key;
  bool isFirst = true;  // true at the start of the field and after each point
  for (size_t i = 0; i < field.size(); ++i) {
    const char letter = field[i];
    const bool isCapital = letter >= 'A' && letter <= 'Z';
    const bool isPoint = letter == '.';
    // "Range.x" becomes "rangex", without an underscore.
    if (isPoint ? i + 2 < field.size() : isCapital && !isFirst) key += '_';
    if (!isPoint) key += isCapital ? static_cast<char>(letter - 'A' + 'a') : letter;
    isFirst = isPoint;
  }
  return key;
}

/// Writes a value into a field. Throws a ContentError if the value does not fit the field.
void Write(BalanceStaticData& balance, const std::string& field, const std::string& key,
           const Json& value) {
  if (field.ends_with(".x") || field.ends_with(".y")) {
    const std::string vector = field.substr(0, field.size() - 2);
    engine::FindField(balance, vector)
        .Read(Json::Object{{field.substr(field.size() - 1), value}}, key);
    return;
  }
  const engine::FieldRef target = engine::FindField(balance, field);
  switch (target.type->kind) {
    case Kind::Bool:
      if (value.IsWhole()) return target.Read(value.AsWhole() != 0, key);
      break;
    case Kind::Integer: {
      const auto names = target.type->names;
      if (names && value.IsWhole() && names().NameOf(value.AsWhole()).empty())
        throw engine::ContentError(
            fmt::format("{}: this version knows no choice {}", key, value.AsWhole()));
      break;
    }
    case Kind::Record: {  // the value is a text that contains JSON
      if (!value.IsText()) throw engine::ContentError(key + ": the value should be a text");
      const auto& text = value.AsText();
      if (text.find_first_not_of(" \t\r\n") == std::string::npos) return;
      engine::ReadJson(balance.Gameplay.Fighting.SideKick.Reactions, text, key);
      return;
    }
    default:
      break;
  }
  target.Read(value, key);
}

legacy::LevelOrders ReadLevelOrders(const Json& value) {
  const std::string key = legacy::LevelOrders::Key;
  if (!value.IsText()) throw engine::ContentError(key + ": the value should be a text");
  return engine::FromJson<legacy::LevelOrders>(value.AsText(), key);
}

/// Returns the fields that have their own remote value. A vector has one value for x and one for y.
/// A list has one value for the whole list.
std::vector<std::string> PartsOf(const std::string& path, const engine::FieldType& type) {
  if (type.kind == Kind::Vector2) return {path + ".x", path + ".y"};
  if (type.kind == Kind::List) return {path.substr(0, path.rfind('.'))};
  return {path};
}

}  // namespace

RemoteConfig::RemoteConfig() {
  BalanceStaticData balance;
  engine::ForEachField(balance, [&](const std::string& path, engine::FieldRef field) {
    for (const auto& part : PartsOf(path, *field.type)) _values.push_back({part, KeyOf(part), {}});
  });
}
RemoteConfig::~RemoteConfig() = default;

std::vector<std::string> RemoteConfig::Keys() const {
  std::vector<std::string> keys;
  for (const Value& value : _values) keys.push_back(value.key);
  return keys;
}

void RemoteConfig::Read(const std::string& json, std::string_view source) {
  Json received;
  try {
    received = engine::ParseJson(json, source);
    if (!received.IsObject())
      throw engine::ContentError(fmt::format("{}: remote values should be a JSON object", source));
  } catch (const engine::ContentError& error) {
    engine::log::Error("{}", error.what());
    return;
  }
  BalanceStaticData trial;
  for (const auto& [key, value] : received.AsObject()) {
    if (key == engine::PrivacyLawValue) continue;  // the publisher's services read it
    const auto known = std::ranges::find(_values, key, &Value::key);
    const bool isOrder = key == legacy::LevelOrders::Key;
    if (known == _values.end() && !isOrder) {
      engine::log::Warning("{}: there is no remote value '{}'", source, key);
      continue;
    }
    try {
      if (isOrder) {
        levelOrders = ReadLevelOrders(value);
        continue;
      }
      Write(trial, known->field, key, value);
      known->value = value;
    } catch (const engine::ContentError& error) {
      engine::log::Error("{}: {}", source, error.what());
    }
  }
}

std::string BalancePatcher::Try(const RemoteConfig::Value& value) {
  const bool isHalf = value.field.ends_with(".x") || value.field.ends_with(".y");
  const engine::FieldRef field = engine::FindField(
      *_data.balance, isHalf ? value.field.substr(0, value.field.size() - 2) : value.field);
  // Keeps the old value, to restore it if the new one breaks a rule.
  const Json shipped = field.Write();
  const auto known = FindBalanceProblems(_data);
  Write(*_data.balance, value.field, value.key, value.value);
  for (const std::string& problem : FindBalanceProblems(_data)) {
    if (std::ranges::find(known, problem) != known.end()) continue;
    field.Read(shipped, value.key);
    return problem;
  }
  return {};
}

/// Applies the values. Some values are only valid together, such as the two ends of a range. So
/// values that were refused are tried again until no more can be applied.
void BalancePatcher::Patch() {
  struct Refused {
    const RemoteConfig::Value* value;
    std::string problem;
  };
  std::vector<Refused> left;
  for (const auto& value : _remoteConfig._values)
    if (!value.value.IsNull()) left.push_back({&value, {}});
  for (size_t before = left.size() + 1; left.size() < before;) {
    before = left.size();
    for (Refused& refused : left) refused.problem = Try(*refused.value);
    std::erase_if(left, [](const Refused& refused) { return refused.problem.empty(); });
  }
  for (const auto& [value, problem] : left)
    engine::log::Error("The remote value {} breaks a rule: {}", value->key, problem);
}

}  // namespace game
