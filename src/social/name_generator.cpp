/*
 * Builds nicknames from a list of raw names: takes one or joins two, changes the result with
 * Mutate and drops it if it is forbidden. Names are held as UTF-16, so lengths and letters are not
 * counted in UTF-8 bytes, and become text again at the end.
 */
#include "social/name_generator.h"

#include <fmt/format.h>
#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include <numeric>

#include "engine/math.h"
#include "social/name_mutations.h"

namespace game {

namespace {

constexpr int MostTries = 100;  // after so many forbidden names, gives up

/// Returns true once in `draws` calls on average.
bool OnceIn(int draws) {
  return engine::looks::Range(0, draws) == 0;
}

}  // namespace

Letters ToLetters(const std::string& name) {
  const auto letters = icu::UnicodeString::fromUTF8(name);
  return Letters(letters.getBuffer(), static_cast<size_t>(letters.length()));
}
std::string ToText(const Letters& name) {
  std::string text;
  icu::UnicodeString(name.data(), static_cast<int32_t>(name.size())).toUTF8String(text);
  return text;
}
Letters LowerCase(Letters name) {
  for (char16_t& letter : name) letter = static_cast<char16_t>(u_tolower(letter));
  return name;
}

NameGenerator::NameGenerator(const std::vector<std::string>& rawNames) {
  for (const auto& name : rawNames) _names.push_back(ToLetters(name));
}

void NameGenerator::SetUnallowableNames(const std::vector<std::string>& names) {
  _unallowable.clear();
  // Stored in lower case because MakeName looks names up in lower case.
  for (const auto& name : names) _unallowable.insert(LowerCase(ToLetters(name)));
}

std::vector<std::string> NameGenerator::Generate(int count) {
  std::vector<std::string> names;
  while (static_cast<int>(names.size()) < count) names.push_back(MakeName());
  return names;
}

std::string NameGenerator::MakeName() {
  // An empty list goes straight to the numbered name, since TakeName needs at least one name to
  // draw from.
  for (int tries = 0; tries < MostTries && !_names.empty(); ++tries) {
    Letters name = OnceIn(4) ? JoinTwoParts() : TakeName();
    name = Mutate(name);
    if (!_unallowable.contains(LowerCase(name))) return ToText(name);
  }
  return fmt::format("Player_{}", engine::looks::Range(1000, 10000));
}

// Draws without repeats: _unused holds the places not drawn yet and is refilled only once it is
// empty.
Letters NameGenerator::TakeName() {
  if (_unused.empty()) {
    _unused.resize(_names.size());
    std::iota(_unused.begin(), _unused.end(), size_t{0});
  }
  const auto drawn = static_cast<size_t>(engine::looks::Range(0, static_cast<int>(_unused.size())));
  // Moves the drawn place to the end, where it can be removed without shifting the others. With
  // places 0, 1, 2, 3 and drawn = 1, the list becomes 0, 3, 2 and name 1 is returned.
  std::swap(_unused[drawn], _unused.back());
  const size_t place = _unused.back();
  _unused.pop_back();
  return _names[place];
}

Letters NameGenerator::JoinTwoParts() {
  const Letters first = TakeName(), second = TakeName();
  Letters both;
  // Seven in ten pairs get an underscore and half of the rest a hyphen. Nearly all others are
  // joined without a sign, so capitals show where the second part begins.
  if (engine::looks::Range(0, 10) < 7)
    both = first + u"_" + second;
  else if (OnceIn(2))
    both = first + u"-" + second;
  else if (OnceIn(500))
    both = first + u"^" + second;
  else if (OnceIn(500))
    both = first + u"*" + second;
  else if (OnceIn(1000))
    both = first + u"~" + second;
  else if (OnceIn(1000))
    both = first + u"#" + second;
  else
    both = Capitalise(first) + Capitalise(second);
  // A pair that is too long is not cut but replaced by another single name. Both of its parts
  // still count as used.
  return both.size() <= LongestName ? both : TakeName();
}

}  // namespace game
