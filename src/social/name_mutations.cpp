/*
 * Changes a nickname at random in up to three steps: signs for letters, other case, then dashes or
 * a frame. Mutate hands the result of one step to the next. The steps return changed copies, so
 * Mutate can drop one that is too long and go on with the name it had before.
 */
#include "social/name_mutations.h"

#include <unicode/uchar.h>

#include <algorithm>

#include "engine/math.h"

namespace game {

namespace {

using engine::looks;

struct Replacement {
  char16_t letter, sign;
};
constexpr Replacement Replacements[] = {
    {u'a', u'@'}, {u'i', u'1'}, {u'i', u'!'}, {u'o', u'0'}, {u's', u'$'}};

constexpr const char16_t* Frames[] = {u"_", u"-", u"|", u"#", u"!", u"$", u"%", u"*", u"**"};
constexpr const char16_t* RareFrames[] = {u"***", u"****", u".!.", u"|^|", u"|_|", u"|*|",
                                          u"||",  u"|+|",  u"|-|", u")(",  u"(.)"};

template <class T, size_t Count>
const T& OneOf(const T (&things)[Count]) {
  return things[looks::Range(0, static_cast<int>(Count))];
}

bool HasCapitals(const Letters& name) {
  return std::ranges::any_of(name, [](char16_t letter) { return u_isupper(letter); });
}

char16_t Upper(char16_t letter) {
  return static_cast<char16_t>(u_toupper(letter));
}

Letters Replace(Letters name) {
  const Replacement& replacement = OneOf(Replacements);
  std::ranges::replace(name, replacement.letter, replacement.sign);
  return name;
}

/// Changes some of the first four letters to capitals.
Letters UpperAnywhere(Letters name) {
  if (HasCapitals(name)) return name;
  // Rolls anew for each letter, so each of the first four has a chance of 1 in 4, and the name may
  // also stay as it is.
  for (size_t i = 0; i < name.size(); ++i)
    if (static_cast<int>(i) == looks::Range(0, 4)) name[i] = Upper(name[i]);
  return name;
}

Letters ChangeCase(const Letters& name) {
  // Each line rolls again for the names that are left: 20% stay unchanged, then 60% of the other
  // 80%, so 48%, get a capital at the start.
  if (looks::Range(0, 10) <= 1) return name;
  if (looks::Range(0, 10) <= 5) return Capitalise(name);
  if (looks::Range(0, 10) <= 6) return UpperAnywhere(name);
  return UpperEvery(name, looks::Range(0, 2) == 0 ? 1 : 2);
}

Letters Decorate(const Letters& name) {
  if (looks::Range(0, 3) > 1) {
    switch (looks::Range(0, 3)) {
      case 0:
        return Insert(name, 0, 2, u"_", true);
      case 1:
        return Insert(name, 1, 2, u"_", false);
      default:
        return Insert(name, 1, 2, u"-", false);
    }
  }
  const Letters frame = looks::Range(0, 8) == 0 ? OneOf(RareFrames) : OneOf(Frames);
  return Insert(name, 0, 1000, frame, true);
}

}  // namespace

Letters UpperEvery(const Letters& name, size_t n) {
  if (HasCapitals(name)) return name;
  Letters changed = name;
  // With n = 2, "rocket" becomes "RoCkEt". If n were 0, i would never advance.
  for (size_t i = 0; i < changed.size(); i += n) changed[i] = Upper(changed[i]);
  return changed;
}

Letters Insert(const Letters& name, size_t start, size_t every, const Letters& text,
               bool alsoAtEnd) {
  if (name.find_first_of(u"_-") != Letters::npos) return name;
  Letters result;
  for (size_t next = 0; next < name.size();) {
    // Counts the length of the result, with the inserted text. For start 1 and every 2, "abc" gets
    // dashes at lengths 1 and 3. With every 2, the text must be one character: two would keep the
    // remainder at 0, and the loop would never end.
    if (result.size() < start || (result.size() + start) % every != 0)
      result += name[next++];
    else
      result += text;
  }
  if (alsoAtEnd) result += text;
  return result;
}

Letters Mutate(const Letters& name) {
  Letters result = name;
  const auto take = [&](const Letters& changed) {
    // For example, underscores around 13 letters would give 27 characters, so the name stays
    // without them.
    if (changed.size() <= NameGenerator::LongestName) result = changed;
  };
  if (looks::Range(0, 10) > 6) take(Replace(result));
  take(ChangeCase(result));
  if (looks::Range(0, 100) < 5) take(Decorate(result));
  return result;
}

}  // namespace game
