// Gives tests their own levels, from tests/support/levels. Changes to the shipped levels then do
// not break tests.
//
//   WholeGame game({.level = 3, .change = test::BecomesOwn("coast")});
#pragma once
#include "data/level_static_data.h"
#include "engine/content/resources.h"

namespace test {

inline game::ScriptableAccident OwnLevel(const std::string& name) {
  engine::Resources resources("tests/support");
  const auto* level = resources.Load<game::ScriptableAccident>("levels/" + name);
  if (!level) throw engine::ContentError("there is no tests/support/levels/" + name + ".json");
  return *level;
}

/// Returns a function that replaces a level by one of the tests' own levels.
inline auto BecomesOwn(const char* name) {
  return [name](game::ScriptableAccident& level) {
    const int place = level.ID;
    level = OwnLevel(name);
    level.ID = place;
  };
}

}  // namespace test
