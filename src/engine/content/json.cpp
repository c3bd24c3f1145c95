#include "engine/content/json.h"

#include <fmt/format.h>

#include <charconv>
#include <nlohmann/json.hpp>
#include <optional>
#include <unordered_map>

namespace engine {

namespace {

// The library that parses and writes the texts. Only this file includes it, because it takes the
// compiler a long time.
using Library = nlohmann::ordered_json;

/// Reads a text up to its first error. Leaves out the last value if it is cut off. Also leaves out
/// values that are nested too deeply.
class JsonReader {
 public:
  explicit JsonReader(std::string_view text) { Library::sax_parse(text, this); }

  Json root;
  std::string error;
  std::optional<std::string> doubled;  // the first name that stands twice in the same object
  bool isTooDeep = false;

  // The library calls the functions below for each part of the text. It stops if one of them
  // returns false.
  bool null() { return Put({}); }
  bool boolean(bool value) { return Put(value); }
  bool number_integer(int64_t value) { return Put(value); }
  bool number_unsigned(uint64_t value) {
    if (value > INT64_MAX) return Put(static_cast<double>(value));
    return Put(static_cast<int64_t>(value));
  }
  bool number_float(double value, const std::string&) { return Put(value); }
  bool string(std::string& value) { return Put(std::move(value)); }
  bool binary(Library::binary_t&) { return false; }
  bool start_object(size_t) { return Open(Json::Object()); }
  bool start_array(size_t) { return Open(Json::Array()); }
  bool end_object() { return Close(); }
  bool end_array() { return Close(); }
  bool key(std::string& value) {
    if (_tooDeep > 0) return true;
    _key = std::move(value);
    if (_open.back().value->AsObject().size() < LargestObject) return true;
    return Refuse(fmt::format("an object has more than {} names, which is refused", LargestObject));
  }
  bool parse_error(size_t, const std::string&, const std::exception& problem) {
    error = problem.what();
    return false;
  }

 private:
  struct OpenValue {
    Json* value;                                     // a list or an object
    std::unordered_map<std::string, size_t> places;  // index of each name in a large object
  };

  /// Ends the reading. Nothing of the text is used.
  bool Refuse(std::string why) {
    error = std::move(why);
    root = {};
    return false;
  }
  /// Refuses a text with too many values, which would take seconds to read.
  bool CountValue() {
    if (++_values <= MostValues) return true;
    return Refuse(fmt::format("it has more than {} values, which are refused", MostValues));
  }
  Json& Add(Json value) {
    if (_open.empty()) return root = std::move(value);
    Json& parent = *_open.back().value;
    if (parent.IsArray()) return parent.AsArray().emplace_back(std::move(value));
    if (Json* known = FindKey(_open.back())) {
      if (!doubled) doubled = _key;
      return *known = std::move(value);
    }
    return parent.AsObject().emplace_back(std::move(_key), std::move(value)).second;
  }
  /// Returns the value that the object already has under the name `_key`, or null.
  Json* FindKey(OpenValue& object) const {
    constexpr size_t Few = 50;  // comparing so few names is faster than finding their places
    Json::Object& members = object.value->AsObject();
    if (members.size() < Few) return object.value->Find(_key);
    auto& places = object.places;
    for (size_t i = places.size(); i < members.size(); ++i) places.emplace(members[i].first, i);
    const auto found = places.find(_key);
    return found == places.end() ? nullptr : &members[found->second].second;
  }
  bool Put(Json value) {
    if (_tooDeep > 0) return true;
    Add(std::move(value));
    return CountValue();
  }
  // Adds a list or object. The next values go into it. `_open` points to all lists and objects that
  // are not complete yet. Only the last of them gets new values, so the pointers stay valid.
  bool Open(Json value) {
    if (_tooDeep > 0 || _open.size() >= DeepestJson) {
      isTooDeep = true;
      ++_tooDeep;
      return true;
    }
    _open.push_back({&Add(std::move(value)), {}});
    return CountValue();
  }
  bool Close() {
    if (_tooDeep > 0)
      --_tooDeep;
    else
      _open.pop_back();
    return true;
  }

  std::vector<OpenValue> _open;
  size_t _values = 0;
  size_t _tooDeep = 0;  // how many levels too deep the reader is; it skips the values there
  std::string _key;
};

std::string TooLong(size_t size) {
  return fmt::format("it has {} bytes; more than {} are refused", size, LongestJson);
}

}  // namespace

// --- values

Json::Json() = default;
Json::Json(bool value) : _value(value) {}
Json::Json(int value) : _value(int64_t{value}) {}
Json::Json(int64_t value) : _value(value) {}
Json::Json(double value) : _value(value) {}
Json::Json(const char* value) : _value(std::string(value)) {}
Json::Json(std::string value) : _value(std::move(value)) {}
Json::Json(Array value) : _value(std::move(value)) {}
Json::Json(Object value) : _value(std::move(value)) {}
Json::Json(const Json&) = default;
Json::Json(Json&&) noexcept = default;
Json& Json::operator=(const Json&) = default;
Json& Json::operator=(Json&&) noexcept = default;
Json::~Json() = default;

bool Json::operator==(const Json& other) const {
  // 2 and 2.0 are the same number.
  if (IsNumber() && other.IsNumber() && IsWhole() != other.IsWhole())
    return AsNumber() == other.AsNumber();
  return _value == other._value;
}

template <class Value>
const Value& Json::As(std::string_view wanted) const {
  if (const auto* value = std::get_if<Value>(&_value)) return *value;
  throw JsonError(fmt::format("{} should be {}", Summary(), wanted));
}
bool Json::AsBool() const {
  return As<bool>("true or false");
}
int64_t Json::AsWhole() const {
  return As<int64_t>("a whole number");
}
double Json::AsNumber() const {
  if (const auto* whole = std::get_if<int64_t>(&_value)) return static_cast<double>(*whole);
  return As<double>("a number");
}
float Json::AsFloat() const {
  return static_cast<float>(AsNumber());
}
const std::string& Json::AsText() const {
  return As<std::string>("a text");
}
const Json::Array& Json::AsArray() const {
  return As<Array>("a list");
}
Json::Array& Json::AsArray() {
  return const_cast<Array&>(std::as_const(*this).AsArray());
}
const Json::Object& Json::AsObject() const {
  return As<Object>("an object");
}
Json::Object& Json::AsObject() {
  return const_cast<Object&>(std::as_const(*this).AsObject());
}

const Json* Json::Find(std::string_view name) const {
  if (IsObject())
    for (const auto& [known, value] : AsObject())
      if (known == name) return &value;
  return nullptr;
}
Json* Json::Find(std::string_view name) {
  return const_cast<Json*>(std::as_const(*this).Find(name));
}
const Json& Json::At(std::string_view name) const {
  if (const Json* value = Find(name)) return *value;
  throw JsonError(fmt::format("there is no '{}'", name));
}
const Json& Json::At(size_t index) const {
  const Array& list = AsArray();
  if (index < list.size()) return list[index];
  throw JsonError(fmt::format("there is no element {} in a list of {}", index, list.size()));
}

// --- writing

namespace {

Library ToLibrary(const Json& value) {
  if (value.IsObject()) {
    Library::object_t members;
    for (const auto& [name, member] : value.AsObject())
      members.emplace_back(name, ToLibrary(member));
    return members;
  }
  if (value.IsArray()) {
    Library::array_t elements;
    for (const Json& element : value.AsArray()) elements.push_back(ToLibrary(element));
    return elements;
  }
  if (value.IsText()) return value.AsText();
  if (value.IsWhole()) return value.AsWhole();
  if (value.IsNumber()) return value.AsNumber();
  if (value.IsBool()) return value.AsBool();
  return nullptr;
}

}  // namespace

std::string Json::ToText(int indent) const {
  return ToLibrary(*this).dump(indent, ' ', false, Library::error_handler_t::replace);
}

std::string Json::Summary() const {
  if (IsArray() && !AsArray().empty()) return "[…]";
  if (IsObject() && !AsObject().empty()) return "{…}";
  std::string text = ToText();
  return text.size() > 60 ? text.substr(0, 57) + "…" : text;
}

double ShortestNumber(float value) {
  char text[32];
  const auto end = std::to_chars(text, text + sizeof text, value).ptr;
  double result = value;
  std::from_chars(text, end, result);
  return result;
}

// --- reading

Json ParseJson(std::string_view text, std::string_view file, SameName same) {
  const auto refuse = [&](std::string_view why) {
    throw ContentError(fmt::format("{}: {}", file, why));
  };
  if (text.size() > LongestJson) refuse(TooLong(text.size()));
  JsonReader reader(text);
  if (reader.isTooDeep)
    refuse(fmt::format("it is nested deeper than {} levels, which is refused", DeepestJson));
  if (same == SameName::Refuse && reader.doubled)
    refuse(fmt::format("'{}' stands twice in the same object", *reader.doubled));
  if (!reader.error.empty()) refuse("not readable as JSON: " + reader.error);
  return std::move(reader.root);
}

PartOfJson ParseWhatFits(std::string_view text) {
  if (text.size() > LongestJson) return {{}, TooLong(text.size())};
  JsonReader reader(text);
  return {std::move(reader.root), std::move(reader.error)};
}

}  // namespace engine
