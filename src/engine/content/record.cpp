/*
 * Turns records into JSON and back by walking their lists of fields, where the kind of each
 * field's type chooses how its memory is handled. Writing alternates between WriteRecord and
 * WriteField until plain values are reached. Reading alternates between Reader::Record and
 * Reader::Field, which carry the path along for error texts. Values go straight into the record
 * while it is being read, so an error leaves the fields before it changed. FindField and
 * ForEachField walk the same lists to reach fields by path.
 */
#include "engine/content/record.h"

#include <charconv>
#include <cstring>
#include <limits>

#include <fmt/format.h>

#include "engine/content/json.h"

namespace engine {

using Kind = FieldType::Kind;

namespace {

// --- writing

Json WriteInteger(const FieldType& type, const void* place) {
  // Reads the bytes as a signed number of the field's size, so the cases need no unsigned twins.
  // Unsigned fields are corrected below.
  int64_t value = 0;
  switch (type.size) {
    case 1:
      value = *static_cast<const int8_t*>(place);
      break;
    case 2:
      value = *static_cast<const int16_t*>(place);
      break;
    case 4:
      value = *static_cast<const int32_t*>(place);
      break;
    default:
      value = *static_cast<const int64_t*>(place);
      break;
  }
  if (type.isSigned) return value;
  // Removes the sign bits that widening has added. A uint8_t of 200 was read as -56; shifting left
  // and right by 56 bits leaves 200.
  const size_t unused = 64 - 8 * type.size;
  return static_cast<int64_t>(static_cast<uint64_t>(value) << unused >> unused);
}

// Takes one float per letter of `names`, so the members must lie directly behind each other in
// memory, in this order.
Json WriteNumbers(const float* values, std::string_view names) {
  Json::Object json;
  for (const char name : names) json.emplace_back(std::string(1, name), ShortestNumber(*values++));
  return json;
}

// Declared early because WriteField and WriteRecord call each other for nested records.
Json WriteRecord(const RecordType& type, const void* record);

Json WriteField(const FieldType& type, const void* place) {
  switch (type.kind) {
    case Kind::Bool:
      return *static_cast<const bool*>(place);
    case Kind::Integer:
      return WriteInteger(type, place);
    case Kind::Float:
      return ShortestNumber(*static_cast<const float*>(place));
    case Kind::Double:
      return *static_cast<const double*>(place);
    case Kind::Text:
      return *static_cast<const std::string*>(place);
    case Kind::Vector2:
      return WriteNumbers(&static_cast<const Vector2*>(place)->x, "xy");
    case Kind::Vector3:
      return WriteNumbers(&static_cast<const Vector3*>(place)->x, "xyz");
    case Kind::Color:
      return WriteNumbers(&static_cast<const Color*>(place)->r, "rgba");
    case Kind::Record:
      return WriteRecord(type.record(), place);
    case Kind::List: {
      Json::Array list;
      // FieldRef needs a pointer that is not const. The list is only read here.
      const FieldRef field{const_cast<void*>(place), &type};
      for (size_t i = 0; i < field.Count(); ++i) list.push_back(field.Element(i).Write());
      return list;
    }
  }
  return {};
}

Json WriteRecord(const RecordType& type, const void* record) {
  Json::Object json;
  type.ForEach(const_cast<void*>(record), [&](std::string_view name, FieldRef field) {
    json.emplace_back(name, field.Write());
  });
  return json;
}

// --- reading

struct Reader {
  // Stands at the start of each error text. FieldRef::Read puts its `name` here instead of a file.
  std::string_view file;
  // Also applies to nested records and to the parts of vectors and colours.
  UnknownKeys unknown;

  [[noreturn]] void Refuse(const std::string& path, std::string_view wanted, const Json& found) {
    throw ContentError(fmt::format("{}: {} should be {} but is {}", file,
                                   path.empty() ? "the whole text" : path, wanted,
                                   found.Summary()));
  }

  // Names at most eight choices, to keep the error text short. With ten entries, the text ends in
  // ", …" after the eighth.
  static std::string NamesOf(const EnumTable& table) {
    std::string text = "one of ";
    for (size_t i = 0; i < table.Entries().size() && i < 8; ++i)
      text += fmt::format("{}{}", i ? ", " : "", table.Entries()[i].second);
    return text + (table.Entries().size() > 8 ? ", …" : "");
  }

  void Integer(const FieldType& type, void* place, const Json& json, const std::string& path) {
    const char* const wanted = type.isEnum ? "the number of a choice" : "a whole number";
    int64_t value = 0;
    if (json.IsWhole()) {
      value = json.AsWhole();
    } else if (json.IsNumber()) {
      const double number = json.AsNumber();
      // Accepts 2.0 but not 1.5. Up to 9e15, which is below 2^53, a double holds whole numbers
      // exactly. The limit also keeps the cast from overflowing, and infinity is refused by it.
      if (number != std::floor(number) || std::abs(number) > 9e15) Refuse(path, wanted, json);
      value = static_cast<int64_t>(number);
    } else if (json.IsText() && type.names) {
      const auto named = type.names().ValueOf(json.AsText());
      if (!named) Refuse(path, NamesOf(type.names()), json);
      value = *named;
    } else {
      Refuse(path, wanted, json);
    }
    const size_t bits = 8 * type.size;
    // The range for one signed byte is -(1 << 6) * 2 = -128 to (1 << 7) - 1 = 127; unsigned, it is
    // 0 to 255. The lower limit is doubled at the end, and 64 bits have their own upper limit,
    // because 1 << 63 does not fit into an int64_t.
    const int64_t low = type.isSigned ? -(int64_t{1} << (bits - 2)) * 2 : 0;
    const int64_t high =
        bits == 64 ? INT64_MAX : (int64_t{1} << (type.isSigned ? bits - 1 : bits)) - 1;
    // Must come before the copy, which would silently cut off the high bytes: 300 would become 44
    // in a uint8_t.
    if (value < low || value > high)
      Refuse(path, fmt::format("between {} and {}", low, high), json);
    // Copies only as many bytes as the field has. The low bytes come first, because the processor
    // is little-endian.
    std::memcpy(place, &value, type.size);
  }

  float Number(const Json& json, const std::string& path) {
    if (!json.IsNumber()) Refuse(path, "a number", json);
    const double value = json.AsNumber();
    // Checked before the cast, because a double beyond the range of float has no valid result
    // there.
    if (std::abs(value) > std::numeric_limits<float>::max()) Refuse(path, "a smaller number", json);
    return static_cast<float>(value);
  }

  void Numbers(float* values, const char* names, const Json& json, const std::string& path) {
    if (!json.IsObject()) Refuse(path, fmt::format("an object with {}", names), json);
    if (unknown == UnknownKeys::Refuse)
      for (const auto& [key, value] : json.AsObject())
        if (key.size() != 1 || !std::strchr(names, key[0]))
          throw ContentError(fmt::format("{}: {} has no '{}', only {}", file, path, key, names));
    // Parts that are missing keep their value: {"x": 3} changes x and leaves y alone. Unlike a
    // whole field, a part may not be null, since Number refuses it.
    for (; *names; ++names, ++values) {
      const std::string name(1, *names);
      if (const Json* found = json.Find(name)) *values = Number(*found, path + "." + name);
    }
  }

  // Needs a JSON text, which Field has checked. The length rules out short forms such as "#FFF",
  // and the parser must reach the end, so "#FFB65G" is refused too.
  void HexColor(Color& color, const Json& json, const std::string& path) {
    const auto& text = json.AsText();
    uint32_t rgb = 0;
    const char* const end = text.data() + text.size();
    if (text.size() != 7 || text[0] != '#' ||
        std::from_chars(text.data() + 1, end, rgb, 16).ptr != end)
      Refuse(path, "a colour such as \"#FFB65E\"", json);
    color = Color::Hex(rgb);
  }

  void Field(const FieldType& type, void* place, const Json& json, const std::string& path) {
    // In a list, the element stays as `renew` created it: [1, null, 3] read into a
    // std::vector<int> gives 1, 0, 3.
    if (json.IsNull()) return;  // null keeps the default
    switch (type.kind) {
      case Kind::Bool:
        if (!json.IsBool()) Refuse(path, "true or false", json);
        *static_cast<bool*>(place) = json.AsBool();
        return;
      case Kind::Integer:
        return Integer(type, place, json, path);
      case Kind::Float:
        *static_cast<float*>(place) = Number(json, path);
        return;
      case Kind::Double:
        if (!json.IsNumber()) Refuse(path, "a number", json);
        *static_cast<double*>(place) = json.AsNumber();
        return;
      case Kind::Text:
        if (!json.IsText()) Refuse(path, "a text", json);
        *static_cast<std::string*>(place) = json.AsText();
        return;
      case Kind::Vector2:
        return Numbers(&static_cast<Vector2*>(place)->x, "xy", json, path);
      case Kind::Vector3:
        return Numbers(&static_cast<Vector3*>(place)->x, "xyz", json, path);
      case Kind::Color:
        if (json.IsText()) return HexColor(*static_cast<Color*>(place), json, path);
        return Numbers(&static_cast<Color*>(place)->r, "rgba", json, path);
      case Kind::Record:
        return Record(type.record(), place, json, path);
      case Kind::List: {
        if (!json.IsArray()) Refuse(path, "a list", json);
        const Json::Array& list = json.AsArray();
        // Checked before `renew`, so that an overlong list does not allocate its elements first.
        if (list.size() > LongestList)
          throw ContentError(fmt::format("{}: {} has {} elements; more than {} are refused", file,
                                         path, list.size(), LongestList));
        // Sets the final size before any element is read. The elements then stay where they are
        // while the loop fills them.
        type.renew(place, list.size());
        const FieldRef field{place, &type};
        for (size_t i = 0; i < list.size(); ++i)
          Field(*type.element, field.Element(i).place, list[i], fmt::format("{}[{}]", path, i));
        return;
      }
    }
  }

  void Record(const RecordType& type, void* record, const Json& json, const std::string& path) {
    if (!json.IsObject()) Refuse(path, "an object", json);
    size_t known = 0;
    // Goes through the fields, not the names in the JSON, so fields without a value there are left
    // untouched.
    type.ForEach(record, [&](std::string_view name, FieldRef field) {
      const Json* found = json.Find(name);
      if (!found) return;
      ++known;
      Field(*field.type, field.place, *found,
            path.empty() ? std::string(name) : fmt::format("{}.{}", path, name));
    });
    // If as many fields were found as the object has names, none is unknown and the slower search
    // is skipped. With {"MaxSkill": 1, "Stepz": []} and only MaxSkill declared, 1 differs from 2,
    // and the loop below finds 'Stepz'.
    if (unknown == UnknownKeys::Ignore || known == json.AsObject().size()) return;
    for (const auto& [key, value] : json.AsObject()) {
      bool isKnown = false;
      type.ForEach(record, [&](std::string_view name, FieldRef) { isKnown |= name == key; });
      if (!isKnown)
        throw ContentError(fmt::format("{}: {} has no field '{}'{}", file, type.name, key,
                                       path.empty() ? "" : " (at " + path + ")"));
    }
  }
};

}  // namespace

// The base may start at another address than the record, and the offsets of its fields count from
// there. That is why `toBase` converts the pointer first.
void RecordType::ForEach(void* record, FunctionRef<void(std::string_view, FieldRef)> visit) const {
  if (base) base->ForEach(toBase(record), visit);
  for (const Field* field = firstField; field; field = field->next)
    visit(field->name, {static_cast<char*>(record) + field->offset, field->type});
}

// Reads without a trial run, so an error inside a list or nested record can leave the field partly
// changed.
void FieldRef::Read(const Json& value, std::string_view name) const {
  Reader{name, UnknownKeys::Ignore}.Field(*type, place, value, "the value");
}
Json FieldRef::Write() const {
  return WriteField(*type, place);
}
// Does not check `index`, which must be below Count(). The result points into the list's memory
// and becomes invalid when the list is replaced.
FieldRef FieldRef::Element(size_t index) const {
  const FieldType& element = *type->element;
  return {static_cast<char*>(type->elements(place).first) + index * element.size, &element};
}

std::string detail::Write(const RecordType& type, const void* record, JsonStyle style) {
  return WriteRecord(type, record).ToText(style == JsonStyle::Pretty ? 2 : Json::OneLine);
}

void detail::Read(const RecordType& type, void* record, std::string_view text,
                  std::string_view file, UnknownKeys unknown) {
  // Parsing comes first, so a text that is not valid JSON throws before any field has changed.
  Read(type, record, ParseJson(text, file), file, unknown);
}

void detail::Read(const RecordType& type, void* record, const Json& json, std::string_view file,
                  UnknownKeys unknown) {
  // The empty path marks the outermost record. Errors then say "the whole text", and its fields
  // appear without a leading point.
  Reader{file, unknown}.Record(type, record, json, "");
}

// Takes one name per call: "Gameplay.Skill.MaxSkill" looks for "Gameplay", then continues in that
// record with "Skill.MaxSkill". Elements of lists cannot be reached this way.
FieldRef FindField(const RecordType& type, void* record, std::string_view path) {
  const size_t point = path.find('.');
  FieldRef result;
  type.ForEach(record, [&](std::string_view name, FieldRef field) {
    // The walk does not stop at a match. If a base has a field of the same name, the record's own
    // field wins, because it comes later.
    if (name == path.substr(0, point)) result = field;
  });
  if (!result || point == std::string_view::npos) return result;
  // Must come before the call of `record`, which is null for other kinds. A path that goes on
  // behind a plain value finds nothing.
  if (result.type->kind != Kind::Record) return {};
  return FindField(result.type->record(), result.place, path.substr(point + 1));
}

void ForEachField(const RecordType& type, void* record,
                  FunctionRef<void(const std::string&, FieldRef)> visit) {
  struct Walk {
    FunctionRef<void(const std::string&, FieldRef)> visit;
    void Record(const RecordType& type, void* record, const std::string& prefix) {
      type.ForEach(record, [&](std::string_view name, FieldRef field) {
        const std::string path = prefix + std::string(name);
        // A nested record is not visited itself; its fields are, with its name and a point in
        // front. A list is visited as one field, without its elements.
        if (field.type->kind == Kind::Record)
          Record(field.type->record(), field.place, path + ".");
        else
          visit(path, field);
      });
    }
  };
  Walk{visit}.Record(type, record, "");
}

}  // namespace engine
