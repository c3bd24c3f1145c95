// A record is a plain struct that lists its fields once. Saves, assets and remote values all use
// that list.
//
//   struct SkillSettings {
//     RECORD(SkillSettings);
//     FIELD(int, RefreshPeriod) = 5;          // races between two adjustments
//     FIELD(std::vector<float>, Steps);
//   };
//   struct ServerLeaderboard : BoardId {
//     RECORD_FROM(ServerLeaderboard, BoardId);   // the base's fields come first
//     …
//   };
//
//   std::string text = ToJson(settings);
//   ReadJson(settings, text, "skill.json");   // fields missing in the text stay unchanged
//
// A field is a bool, number, text, enumeration, vector, colour, another record, or a std::vector of
// these. Enumerations are written as numbers; a NAMED_ENUM (enum_names.h) can also be read by name.
// Colours can also be read as "#FFB65E". FIELD_AS(int, Level, "_levelID") stores the field under
// another name, that of an older format. Members without FIELD are not stored. If a text cannot be
// read, ReadJson changes nothing and throws a ContentError such as
//   skill.json: Steps[1].RefreshPeriod should be a whole number but is 1.5
#pragma once
#include <concepts>
#include <cstddef>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/content/content_error.h"
#include "engine/enum_names.h"
#include "engine/function_ref.h"
#include "engine/math.h"

namespace engine {

class Json;
class RecordType;

struct FieldType {
  enum class Kind : uint8_t {
    Bool,
    Integer,
    Float,
    Double,
    Text,
    Vector2,
    Vector3,
    Color,
    Record,
    List
  };
  Kind kind;
  size_t size;            // size of a value in bytes
  bool isSigned = false;  // true for integers that may be below 0
  bool isEnum = false;
  const EnumTable& (*names)() = nullptr;  // names of the values, if the type is a NAMED_ENUM
  const RecordType& (*record)() = nullptr;

  // Only for lists: where the elements are in memory, and how many there are.
  struct Elements {
    void* first;
    size_t count;
  };
  const FieldType* element = nullptr;  // type of the elements
  Elements (*elements)(void* list) = nullptr;
  void (*renew)(void* list, size_t count) = nullptr;  // replaces all elements with new ones
};

/// Refers to one field of an existing record, or to one element of a list. Remote values use it to
/// change the field.
struct FieldRef {
  void* place = nullptr;
  const FieldType* type = nullptr;

  explicit operator bool() const { return place != nullptr; }
  /// Reads the value into the field. If the type is wrong, throws a ContentError that contains
  /// `name`.
  void Read(const Json& value, std::string_view name) const;
  Json Write() const;

  // Only for lists: the number of elements, and a single element.
  size_t Count() const { return type->elements(place).count; }
  FieldRef Element(size_t index) const;
};

class RecordType {
 public:
  struct Field {
    std::string_view name;
    size_t offset = 0;  // distance from the start of the record, in bytes
    const FieldType* type = nullptr;
    const Field* next = nullptr;
  };

  constexpr RecordType(std::string_view name, const Field* firstField)
      : name(name), firstField(firstField) {}
  constexpr RecordType(std::string_view name, const Field* firstField, const RecordType& base,
                       void* (*toBase)(void*))
      : name(name), firstField(firstField), base(&base), toBase(toBase) {}

  const std::string_view name;
  // The record's own fields in the order of declaration, without those of its base.
  const Field* const firstField;
  const RecordType* const base = nullptr;
  void* (*const toBase)(void*) = nullptr;

  /// Calls `visit` for all fields. The fields of the base come first.
  void ForEach(void* record, FunctionRef<void(std::string_view name, FieldRef)> visit) const;
};

enum class JsonStyle { Compact, Pretty };
enum class UnknownKeys { Ignore, Refuse };  // Refuse reports misspelt fields; assets use it

namespace detail {

template <class T>
constexpr FieldType Describe();

/// Describes the type T of a field, for ReadJson and ToJson.
template <class T>
inline constexpr FieldType FieldTypeOf = Describe<T>();

template <class List>
constexpr FieldType DescribeList() {
  static_assert(!std::is_same_v<List, std::vector<bool>>, "use std::vector<int> for switches");
  return {.kind = FieldType::Kind::List,
          .size = sizeof(List),
          .element = &FieldTypeOf<typename List::value_type>,
          .elements = [](void* list) -> FieldType::Elements {
            return {static_cast<List*>(list)->data(), static_cast<List*>(list)->size()};
          },
          .renew = [](void* list, size_t count) { *static_cast<List*>(list) = List(count); }};
}

template <class T>
constexpr bool IsList = false;
template <class T>
constexpr bool IsList<std::vector<T>> = true;

template <class T>
constexpr FieldType Describe() {
  using Kind = FieldType::Kind;
  if constexpr (IsList<T>) {
    return DescribeList<T>();
  } else if constexpr (std::is_same_v<T, bool>) {
    return {Kind::Bool, sizeof(T)};
  } else if constexpr (IsNamedEnum<T>) {
    return {Kind::Integer, sizeof(T), true, true, &TableOf<T>};
  } else if constexpr (std::is_enum_v<T>) {
    return {Kind::Integer, sizeof(T), true, true};
  } else if constexpr (std::is_integral_v<T>) {
    static_assert(std::is_signed_v<T> || sizeof(T) < 8, "use int64_t for large numbers");
    return {Kind::Integer, sizeof(T), std::is_signed_v<T>};
  } else if constexpr (std::is_same_v<T, float>) {
    return {Kind::Float, sizeof(T)};
  } else if constexpr (std::is_same_v<T, double>) {
    return {Kind::Double, sizeof(T)};
  } else if constexpr (std::is_same_v<T, std::string>) {
    return {Kind::Text, sizeof(T)};
  } else if constexpr (std::is_same_v<T, Vector2>) {
    return {Kind::Vector2, sizeof(T)};
  } else if constexpr (std::is_same_v<T, Vector3>) {
    return {Kind::Vector3, sizeof(T)};
  } else if constexpr (std::is_same_v<T, Color>) {
    return {Kind::Color, sizeof(T)};
  } else {
    return {.kind = Kind::Record, .size = sizeof(T), .record = &T::template Fields<T>};
  }
}

/// A type for each line of a source file. It identifies the field that is declared in this line.
template <int Line>
struct FieldLine;

/// Fits every field that is declared in line `First` or below it. Used to find out if a record has
/// more fields.
template <int First>
struct LinesFrom {
  template <int Line>
  requires(Line >= First) operator FieldLine<Line>*() const;
};

template <class Record, int Line>
consteval RecordType::Field MakeField();

/// The field that is declared in line `Line`.
template <class Record, int Line>
inline constexpr RecordType::Field FieldAt = MakeField<Record, Line>();

/// Returns the first field that is declared in line `Line` or below it. Returns null if there is
/// none. The compiler allows some 300 fields in a record. With more, it reports that templates are
/// nested too deeply.
template <class Record, int Line>
consteval const RecordType::Field* FirstField() {
  constexpr FieldLine<Line>* line = nullptr;
  constexpr Record* record = nullptr;
  if constexpr (requires { Record::FieldIn(line, record).name; })
    return &FieldAt<Record, Line>;
  else if constexpr (requires {  // true if no field is left
                       { Record::FieldIn(LinesFrom<Line>(), record) } -> std::same_as<void>;
                     })
    return nullptr;
  else
    return FirstField<Record, Line + 1>();
}

template <class Record, int Line>
consteval RecordType::Field MakeField() {
  constexpr FieldLine<Line>* line = nullptr;
  RecordType::Field field = Record::FieldIn(line, static_cast<Record*>(nullptr));
  field.next = FirstField<Record, Line + 1>();
  return field;
}

template <class Text>
decltype(auto) Source(const Text& text) {  // accepts a text or JSON that is already parsed
  if constexpr (std::is_same_v<Text, Json>)
    return text;
  else
    return std::string_view(text);
}

std::string Write(const RecordType& type, const void* record, JsonStyle style);
/// Reads the text into the record. If it throws because of an error, some fields may already have
/// changed.
void Read(const RecordType& type, void* record, std::string_view text, std::string_view file,
          UnknownKeys unknown);
void Read(const RecordType& type, void* record, const Json& json, std::string_view file,
          UnknownKeys unknown);

}  // namespace detail

// Each field defines a small template function, identified by its line number. The compiler calls
// all these functions to make the list of fields. Files that only use the record's members do not
// compile the functions.
#define RECORD(Name)                                                                              \
  static void FieldIn(...);                                                                       \
  template <class Record = Name>                                                                  \
  static const ::engine::RecordType& Fields() {                                                   \
    static constexpr ::engine::RecordType type(#Name,                                             \
                                               ::engine::detail::FirstField<Record, __LINE__>()); \
    return type;                                                                                  \
  }                                                                                               \
  static_assert(true)

#define RECORD_FROM(Name, Base)                                                                  \
  static void FieldIn(...);                                                                      \
  template <class Record = Name>                                                                 \
  static const ::engine::RecordType& Fields() {                                                  \
    static const ::engine::RecordType type(                                                      \
        #Name, ::engine::detail::FirstField<Record, __LINE__>(), Base::Fields(),                 \
        [](void* record) -> void* { return static_cast<Base*>(static_cast<Record*>(record)); }); \
    return type;                                                                                 \
  }                                                                                              \
  static_assert(true)

#define FIELD(Type, Name) FIELD_AS(Type, Name, #Name)
#define FIELD_AS(Type, Name, Key)                                                                 \
  template <class Record>                                                                         \
  static constexpr ::engine::RecordType::Field FieldIn(::engine::detail::FieldLine<__LINE__>*,    \
                                                       Record*) {                                 \
    return {Key, offsetof(Record, Name), &::engine::detail::FieldTypeOf<decltype(Record::Name)>}; \
  }                                                                                               \
  Type Name

template <class Record>
std::string ToJson(const Record& record, JsonStyle style = JsonStyle::Compact) {
  return detail::Write(Record::Fields(), &record, style);
}

/// Creates a record from a text or parsed JSON. Fields that are missing there get their default
/// values.
template <class Record, class Text>
Record FromJson(const Text& text, std::string_view file,
                UnknownKeys unknown = UnknownKeys::Ignore) {
  Record record;
  detail::Read(Record::Fields(), &record, detail::Source(text), file, unknown);
  return record;
}

/// Reads `text`, which is a std::string_view or parsed JSON. Fields that the text does not contain
/// stay unchanged. Lists are replaced as a whole. If it throws, the record is unchanged.
template <class Record, class Text>
void ReadJson(Record& record, const Text& text, std::string_view file,
              UnknownKeys unknown = UnknownKeys::Ignore) {
  FromJson<Record>(text, file, unknown);  // finds all errors before anything is changed
  detail::Read(Record::Fields(), &record, detail::Source(text), file, unknown);
}

/// Finds a field by its path, such as "Gameplay.Skill.MaxSkill". Returns an empty reference if
/// there is none.
FieldRef FindField(const RecordType& type, void* record, std::string_view path);
template <class Record>
FieldRef FindField(Record& record, std::string_view path) {
  return FindField(Record::Fields(), &record, path);
}

/// Calls `visit` for every field with its path, also for the fields of nested records.
void ForEachField(const RecordType& type, void* record,
                  FunctionRef<void(const std::string& path, FieldRef)> visit);
template <class Record>
void ForEachField(Record& record, FunctionRef<void(const std::string& path, FieldRef)> visit) {
  ForEachField(Record::Fields(), &record, visit);
}

}  // namespace engine
