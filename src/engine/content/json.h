// Reads and writes JSON, the format of the game's assets, saves and remote values.
//
//   const Json file = ParseJson(text, "skill.json");
//   const float highest = file.At("MaxSkill").AsFloat();
//   if (const Json* steps = file.Find("Steps"))
//     for (const Json& step : steps->AsArray()) …
//
// Most files are read into records instead (record.h). A text from outside may be damaged,
// incomplete or malicious. It must not crash the game or fill its memory.
#pragma once
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "engine/content/content_error.h"

namespace engine {

/// Limits for JSON texts. The game never writes larger ones.
inline constexpr size_t LongestJson = 4 << 20;  // bytes
inline constexpr size_t DeepestJson = 64;       // levels of lists and objects inside each other
inline constexpr size_t LongestList = 10'000;   // number of elements
inline constexpr size_t LargestObject = 2'000;  // number of names
inline constexpr size_t MostValues = 200'000;   // number of values in the whole text

/// Thrown if a value is missing or is of another kind. The text does not name the file.
class JsonError : public ContentError {
 public:
  using ContentError::ContentError;
};

/// A value of a JSON text: a number, a text, a list, an object with named values, and so on.
class Json {
 public:
  using Array = std::vector<Json>;
  using Object = std::vector<std::pair<std::string, Json>>;  // in the order of the text

  Json();  // null
  Json(bool value);
  Json(int value);
  Json(int64_t value);
  Json(double value);
  Json(const char* value);
  Json(std::string value);
  Json(Array value);
  Json(Object value);
  Json(const Json&);
  Json(Json&&) noexcept;
  Json& operator=(const Json&);
  Json& operator=(Json&&) noexcept;
  ~Json();

  bool IsNull() const { return Is<std::nullptr_t>(); }
  bool IsBool() const { return Is<bool>(); }
  bool IsNumber() const { return IsWhole() || Is<double>(); }
  bool IsWhole() const { return Is<int64_t>(); }  // false for 2.0
  bool IsText() const { return Is<std::string>(); }
  bool IsArray() const { return Is<Array>(); }
  bool IsObject() const { return Is<Object>(); }

  // The functions below throw a JsonError if the value is of another kind.
  bool AsBool() const;
  int64_t AsWhole() const;
  double AsNumber() const;
  float AsFloat() const;
  const std::string& AsText() const;
  const Array& AsArray() const;
  Array& AsArray();
  const Object& AsObject() const;
  Object& AsObject();

  /// Returns the value with this name. Returns null if there is none, or if this Json is not an
  /// object.
  const Json* Find(std::string_view name) const;
  Json* Find(std::string_view name);
  /// Returns the value with this name or at this place in the list. Throws a JsonError if there is
  /// none.
  const Json& At(std::string_view name) const;
  const Json& At(size_t index) const;

  static constexpr int OneLine = -1;
  /// Writes the value as a text. `indent` is the number of spaces before each inner line. Replaces
  /// invalid UTF-8, for example in a typed name, so that the game can still be saved.
  std::string ToText(int indent = OneLine) const;
  /// Returns the value as a short text for error messages. Lists and objects only appear as […] or
  /// {…}, because their contents would be too long.
  std::string Summary() const;

  bool operator==(const Json& other) const;

 private:
  template <class Value>
  bool Is() const {
    return std::holds_alternative<Value>(_value);
  }
  template <class Value>
  const Value& As(std::string_view wanted) const;

  std::variant<std::nullptr_t, bool, int64_t, double, std::string, Array, Object> _value;
};

enum class SameName {
  LastCounts,  // uses the last value
  Refuse,      // throws; for files written by people, who may have used a name twice by mistake
};
/// Parses the whole text. Throws a ContentError that names the file if the text is invalid. `same`
/// says what happens if an object has the same name twice.
Json ParseJson(std::string_view text, std::string_view file, SameName same = SameName::LastCounts);

struct PartOfJson {
  Json value;         // everything that was read before the first error
  std::string error;  // the error and its position; empty if there is none
};
/// Reads as much of a damaged text as possible. Leaves out incomplete values and values nested
/// deeper than DeepestJson.
PartOfJson ParseWhatFits(std::string_view text);

/// Returns the shortest number that gives the same float when read again: 0.1 instead of
/// 0.10000000149.
double ShortestNumber(float value);

}  // namespace engine
