// Reads JSON that may be damaged, cut off, or made to do harm: however deep it nests, it takes no
// more stack than any other.
#pragma once
#include <nlohmann/json.hpp>
#include <string>
#include <string_view>

namespace engine {

struct PartOfJson {
  nlohmann::ordered_json value;  // up to where the text breaks off
  std::string error;             // where and why; empty: it is whole
};
/// A value that broke in the middle is left out, and so is one that lies deeper than 64 levels.
PartOfJson ParseWhatFits(std::string_view text);

}  // namespace engine
