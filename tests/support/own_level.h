// Gives tests levels of their own, from tests/support/levels. So a change in the shipped levels or
// in their order does not change any test.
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

/// Replaces the data of a shipped level with one of the tests' levels.
inline auto BecomesOwn(const char* name) {
  return [name](game::ScriptableAccident& level) {
    const int place = level.ID;
    level = OwnLevel(name);
    level.ID = place;
  };
}

}  // namespace test
