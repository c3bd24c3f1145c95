// Reads JSON that comes from outside: saves, remote values, remote documents. The text may be
// damaged, incomplete or malicious. Such a text must not crash the game or fill its memory.
#pragma once
#include <nlohmann/json.hpp>
#include <string>
#include <string_view>

namespace engine {

/// Limits for JSON texts. The game never writes larger ones.
inline constexpr size_t LongestJson = 4 << 20;  // bytes
inline constexpr size_t DeepestJson = 64;       // levels of lists and objects inside each other
inline constexpr size_t LongestList = 10'000;   // number of elements

enum class SameName {
  LastCounts,  // uses the last value
  Refuse,      // throws; for files written by people, who may have used a name twice by mistake
};
/// Parses the whole text. Throws a ContentError that names the file if the text is invalid. `same`
/// says what happens if an object has the same name twice.
nlohmann::ordered_json ParseJson(std::string_view text, std::string_view file,
                                 SameName same = SameName::LastCounts);

struct PartOfJson {
  nlohmann::ordered_json value;  // everything that was read before the first error
  std::string error;             // the error and its position; empty if there is none
};
/// Reads as much of a damaged text as possible. Leaves out incomplete values and values nested
/// deeper than DeepestJson.
PartOfJson ParseWhatFits(std::string_view text);

/// Returns the shortest number that gives the same float when read again: 0.1 instead of
/// 0.10000000149.
double ShortestNumber(float value);

}  // namespace engine
