// The ways in which a nickname is made one's own.
#pragma once
#include "social/name_generator.h"

namespace game {

/// Every n-th letter becomes a capital, the first one included. A name that has capitals stays.
Letters UpperEvery(const Letters& name, size_t n);
inline Letters Capitalise(const Letters& name) {
  return UpperEvery(name, 1000);
}

/// Puts `text` between letters: into each place of the result, from `start` on, that is a multiple
/// of `every` (counted with `start`). A name with "_" or "-" stays.
///   abc, 0, 2, "_", true -> _a_b_c_          abc, 1, 2, "-", false -> a-b-c
Letters Insert(const Letters& name, size_t start, size_t every, const Letters& text,
               bool alsoAtEnd);

/// Perhaps a sign for a letter, then perhaps capitals, then seldom dashes or a frame. Whatever
/// would make it too long is left out.
Letters Mutate(const Letters& name);

}  // namespace game
