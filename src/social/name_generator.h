// Creates nicknames that look as if players had chosen them. Takes one or two names from a list.
// Then it may replace letters by digits, change capital letters, or add dashes or a frame of
// symbols.
//
//   NameGenerator names({"rocket", "max"});
//   names.SetUnallowableNames({"Rocket"});
//   names.Generate(2);                        // "Max", "m@x"
#pragma once
#include <set>
#include <string>
#include <vector>

namespace game {

/// A name as UTF-16. Unlike in UTF-8, each letter is one element in any alphabet, so single letters
/// can be replaced.
using Letters = std::u16string;

Letters ToLetters(const std::string& name);
std::string ToText(const Letters& name);
/// Returns the name in lower case, to compare names. The result does not depend on the device's
/// language.
Letters LowerCase(Letters name);

class NameGenerator {
 public:
  static constexpr size_t LongestName = 26;  // letters and symbols of the longest name

  explicit NameGenerator(const std::vector<std::string>& rawNames);

  /// Sets the names that Generate must not return. Upper and lower case do not matter.
  void SetUnallowableNames(const std::vector<std::string>& names);
  /// Returns `count` names. Uses each name of the list once before any name is used again. If all
  /// tries give forbidden names, returns "Player_" with a number.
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
