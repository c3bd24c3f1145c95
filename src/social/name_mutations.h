// Ways to change a nickname, as players do to make it unique.
#pragma once
#include "social/name_generator.h"

namespace game {

/// Makes every n-th letter a capital, starting with the first. Names that already have capitals
/// stay.
Letters UpperEvery(const Letters& name, size_t n);
inline Letters Capitalise(const Letters& name) {
  return UpperEvery(name, 1000);
}

/// Inserts `text` into a name: first after `start` letters, then at every `every`-th position of
/// the result. Names that contain "_" or "-" stay.
///   abc, 0, 2, "_", true -> _a_b_c_          abc, 1, 2, "-", false -> a-b-c
Letters Insert(const Letters& name, size_t start, size_t every, const Letters& text,
               bool alsoAtEnd);

/// Changes a name at random: digits for letters, other capitals, rarely dashes or a frame. Skips a
/// change that would make the name too long.
Letters Mutate(const Letters& name);

}  // namespace game
