// Loads levels that exist only for tests, from tests/support/levels. With them, a change of the
// shipped levels breaks no test.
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

/// Returns a function that replaces any level by the tests' level with this name.
inline auto BecomesOwn(const char* name) {
  return [name](game::ScriptableAccident& level) {
    const int place = level.ID;
    level = OwnLevel(name);
    level.ID = place;
  };
}

}  // namespace test
