// Makes nicknames that look as if somebody had chosen them: a name from a list, sometimes two,
// then perhaps with digits for letters, capitals, dashes or a frame of symbols.
//
//   NameGenerator names({"rocket", "max"});
//   names.SetUnallowableNames({"Rocket"});
//   names.Generate(2);                        // "Max", "m@x"
#pragma once
#include <set>
#include <string>
#include <vector>

namespace game {

/// Letter by letter, in the alphabets of the whole world.
using Letters = std::u16string;

Letters ToLetters(const std::string& name);
std::string ToText(const Letters& name);
/// For comparing: in no language in particular.
Letters LowerCase(Letters name);

class NameGenerator {
 public:
  static constexpr size_t LongestName = 26;  // that is put together or changed; raw ones may be

  explicit NameGenerator(const std::vector<std::string>& rawNames);

  /// However they are written.
  void SetUnallowableNames(const std::vector<std::string>& names);
  /// Each raw name serves once, until all have; then they begin anew. When nothing allowed turns
  /// up, it is a "Player_" with a number.
  std::vector<std::string> Generate(int count);

 private:
  std::string One();
  Letters Single();
  Letters TwoParts();

  std::vector<Letters> _names;
  std::vector<size_t> _unused;  // places in _names
  std::set<Letters> _unallowable;
};

}  // namespace game
