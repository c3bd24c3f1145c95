#include "engine/content/part_of_json.h"

#include <fmt/format.h>

#include <charconv>
#include <set>
#include <utility>
#include <vector>

#include "engine/content/content_error.h"

namespace engine {

using Json = nlohmann::ordered_json;

namespace {

/// Reads a damaged text up to its first error. Leaves out the last value if it is cut off. Also
/// leaves out values that are nested too deeply.
class PartialReader : public nlohmann::json_sax<Json> {
 public:
  Json root;
  std::string error;

  bool null() override { return Put(nullptr); }
  bool boolean(bool value) override { return Put(value); }
  bool number_integer(number_integer_t value) override { return Put(value); }
  bool number_unsigned(number_unsigned_t value) override { return Put(value); }
  bool number_float(number_float_t value, const string_t&) override { return Put(value); }
  bool string(string_t& value) override { return Put(value); }
  bool binary(binary_t&) override { return false; }
  bool start_object(size_t) override { return Open(Json::object()); }
  bool start_array(size_t) override { return Open(Json::array()); }
  bool end_object() override { return Close(); }
  bool end_array() override { return Close(); }
  bool key(string_t& value) override {
    if (_tooDeep == 0) _key = value;
    return true;
  }
  bool parse_error(size_t, const std::string&, const nlohmann::detail::exception& what) override {
    error = what.what();
    return false;
  }

 private:
  Json* Add(Json value) {
    if (_open.empty()) {
      root = std::move(value);
      return &root;
    }
    Json& parent = *_open.back();
    if (parent.is_array()) {
      parent.push_back(std::move(value));
      return &parent.back();
    }
    return &(parent[_key] = std::move(value));
  }
  bool Put(Json value) {
    if (_tooDeep == 0) Add(std::move(value));
    return true;
  }
  // Adds a list or object and opens it. The pointers in `_open` stay valid, because new values are
  // only added to the last of these lists and objects.
  bool Open(Json value) {
    if (_tooDeep > 0 || _open.size() >= DeepestJson)
      ++_tooDeep;
    else
      _open.push_back(Add(std::move(value)));
    return true;
  }
  bool Close() {
    if (_tooDeep > 0)
      --_tooDeep;
    else
      _open.pop_back();
    return true;
  }

  std::vector<Json*> _open;
  size_t _tooDeep = 0;  // how many levels too deep the reader is; it skips the values there
  std::string _key;
};

/// True if the text is nested too deeply. This is checked before parsing, because the parser is
/// recursive and a very deep text would crash the game.
bool IsTooDeep(std::string_view text) {
  size_t depth = 0;
  bool isQuoted = false;
  for (size_t i = 0; i < text.size(); ++i) {
    const char letter = text[i];
    if (letter == '"') isQuoted = !isQuoted;
    if (isQuoted && letter == '\\') ++i;
    if (isQuoted) continue;
    if ((letter == '[' || letter == '{') && ++depth > DeepestJson) return true;
    if ((letter == ']' || letter == '}') && depth > 0) --depth;
  }
  return false;
}

Json ParseEachNameOnce(std::string_view text, std::string_view file) {
  std::vector<std::set<std::string>> open;  // names used so far in each open object
  return Json::parse(text, [&](int, Json::parse_event_t event, Json& value) {
    if (event == Json::parse_event_t::object_start) open.emplace_back();
    if (event == Json::parse_event_t::object_end) open.pop_back();
    if (event != Json::parse_event_t::key) return true;
    const auto& name = value.get_ref<const std::string&>();
    if (!open.back().insert(name).second)
      throw ContentError(fmt::format("{}: '{}' stands twice in the same object", file, name));
    return true;
  });
}

std::string TooLong(size_t size) {
  return fmt::format("it has {} bytes; more than {} are refused", size, LongestJson);
}

}  // namespace

Json ParseJson(std::string_view text, std::string_view file, SameName same) {
  if (text.size() > LongestJson)
    throw ContentError(fmt::format("{}: {}", file, TooLong(text.size())));
  if (IsTooDeep(text))
    throw ContentError(
        fmt::format("{}: it is nested deeper than {} levels, which is refused", file, DeepestJson));
  try {
    return same == SameName::Refuse ? ParseEachNameOnce(text, file) : Json::parse(text);
  } catch (const Json::exception& error) {
    throw ContentError(fmt::format("{}: not readable as JSON: {}", file, error.what()));
  }
}

PartOfJson ParseWhatFits(std::string_view text) {
  if (text.size() > LongestJson) return {{}, TooLong(text.size())};
  PartialReader reader;
  Json::sax_parse(text, &reader);
  return {std::move(reader.root), std::move(reader.error)};
}

double ShortestNumber(float value) {
  char text[32];
  const auto end = std::to_chars(text, text + sizeof text, value).ptr;
  double result = value;
  std::from_chars(text, end, result);
  return result;
}

}  // namespace engine
