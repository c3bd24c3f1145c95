#include "engine/content/salvage.h"

#include <fmt/format.h>

#include <nlohmann/json.hpp>

namespace engine {

using Json = nlohmann::ordered_json;
using Kind = FieldType::Kind;

namespace {

/// Builds what a text says up to the place where it breaks off. A value that broke in the middle
/// (a text without its end, a key without a value) is left out.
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
    _key = value;
    return true;
  }
  bool parse_error(size_t, const std::string&, const nlohmann::detail::exception& what) override {
    error = what.what();
    return false;
  }

 private:
  static constexpr size_t MaxDepth = 64;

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
    Add(std::move(value));
    return true;
  }
  // Pointers to the open values stay good: only the innermost one grows.
  bool Open(Json value) {
    if (_open.size() >= MaxDepth) return false;
    _open.push_back(Add(std::move(value)));
    return true;
  }
  bool Close() {
    _open.pop_back();
    return true;
  }

  std::vector<Json*> _open;
  std::string _key;
};

class Salvager {
 public:
  explicit Salvager(Salvage& result) : _result(result) {}

  void Record(const RecordType& type, void* record, const Json& json, const std::string& path) {
    if (!json.is_object()) return Complain(fmt::format("{} should be an object", path));
    type.ForEach(record, [&](std::string_view name, FieldRef field) {
      const auto found = json.find(std::string(name));
      if (found == json.end()) return;
      const std::string place = path.empty() ? std::string(name) : fmt::format("{}.{}", path, name);
      if (field.type->kind == Kind::Record)
        Record(field.type->record(), field.place, *found, place);
      else if (field.type->kind == Kind::List)
        List(field, *found, place);
      else if (TryRead(field, *found, place))
        ++_result.fields;
    });
  }

 private:
  void Complain(std::string text) { _result.complaints.push_back(std::move(text)); }

  bool TryRead(FieldRef field, const Json& json, const std::string& place) {
    try {
      field.Read(json, place);
      return true;
    } catch (const ContentError& error) {
      Complain(error.what());
      return false;
    }
  }

  void List(FieldRef list, const Json& json, const std::string& place) {
    if (!json.is_array()) return Complain(fmt::format("{} should be a list", place));
    // The list itself serves as the place where each element is tried.
    const FieldType& type = *list.type;
    Json good = Json::array();
    for (size_t i = 0; i < json.size(); ++i) {
      type.resize(list.place, 0);
      type.resize(list.place, 1);
      if (TryRead({type.at(list.place, 0), type.element}, json[i], fmt::format("{}[{}]", place, i)))
        good.push_back(json[i]);
    }
    list.Read(good, place);
    ++_result.fields;
  }

  Salvage& _result;
};

}  // namespace

Salvage ReadWhatFits(const RecordType& type, void* record, std::string_view text,
                     std::string_view file) {
  Salvage result;
  PartialReader reader;
  Json::sax_parse(text, &reader);
  if (!reader.error.empty()) result.complaints.push_back(fmt::format("{}: {}", file, reader.error));
  if (reader.root.is_object()) Salvager(result).Record(type, record, reader.root, "");
  return result;
}

}  // namespace engine
