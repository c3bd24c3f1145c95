// Every text from outside is read here: saves, remote values, remote documents. It may be damaged,
// cut off, or made to do harm; no such text may take the stack, or all memory.
#pragma once
#include <nlohmann/json.hpp>
#include <string>
#include <string_view>

namespace engine {

/// What is beyond these was not written by this game.
inline constexpr size_t LongestJson = 4 << 20;  // bytes
inline constexpr size_t DeepestJson = 64;       // lists and objects, one in the other
inline constexpr size_t LongestList = 10'000;   // elements

/// All of it, or a ContentError that names the file.
nlohmann::ordered_json ParseJson(std::string_view text, std::string_view file);

struct PartOfJson {
  nlohmann::ordered_json value;  // up to where the text breaks off
  std::string error;             // where and why; empty: it is whole
};
/// A value that broke in the middle is left out, and so is one that lies deeper than DeepestJson.
PartOfJson ParseWhatFits(std::string_view text);

/// What to write for a float: the shortest number that reads back as the same, 0.1 and not
/// 0.10000000149.
double ShortestNumber(float value);

}  // namespace engine
