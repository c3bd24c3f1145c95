// Ways to change a nickname, as players do to make it unique.
#pragma once
#include "social/name_generator.h"

namespace game {

/// Changes every `n`th letter to a capital, starting with the first letter. Does not change names
/// that already have capitals.
Letters UpperEvery(const Letters& name, size_t n);
inline Letters Capitalise(const Letters& name) {
  return UpperEvery(name, 1000);
}

/// Inserts `text` between the letters of a name. Does not change names that contain "_" or "-".
///   Insert("abc", 0, 2, "_", true) returns "_a_b_c_"
///   Insert("abc", 1, 2, "-", false) returns "a-b-c"
///   Insert("abc", 0, 1000, "*", true) returns "*abc*"
Letters Insert(const Letters& name, size_t start, size_t every, const Letters& text,
               bool alsoAtEnd);

/// Returns a randomly changed name. Some letters may become digits or change their case. Rarely,
/// dashes or a frame are added. Changes that would make the name too long are left out.
Letters Mutate(const Letters& name);

}  // namespace game
