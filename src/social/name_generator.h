// Makes nicknames that look as if players had chosen them. It takes a name from a list, sometimes
// two. Then it may swap letters for digits, change capitals, or add dashes or a frame of symbols.
//
//   NameGenerator names({"rocket", "max"});
//   names.SetUnallowableNames({"Rocket"});
//   names.Generate(2);                        // "Max", "m@x"
#pragma once
#include <set>
#include <string>
#include <vector>

namespace game {

/// A name as single letters of any alphabet, so that each letter can be changed.
using Letters = std::u16string;

Letters ToLetters(const std::string& name);
std::string ToText(const Letters& name);
/// Makes names comparable. The result does not depend on the device's language.
Letters LowerCase(Letters name);

class NameGenerator {
 public:
  static constexpr size_t LongestName = 26;  // for changed names only

  explicit NameGenerator(const std::vector<std::string>& rawNames);

  /// Names that must never be made, in any mix of capitals.
  void SetUnallowableNames(const std::vector<std::string>& names);
  /// Uses each name from the list once before any comes again. If all tries give forbidden names,
  /// the result is "Player_" with a number.
  std::vector<std::string> Generate(int count);

 private:
  std::string MakeName();
  Letters TakeName();
  Letters JoinTwoParts();

  std::vector<Letters> _names;
  std::vector<size_t> _unused;  // indices into _names
  std::set<Letters> _unallowable;
};

}  // namespace game
