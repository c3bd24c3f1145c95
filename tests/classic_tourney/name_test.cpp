// Tests the player's name on the leaderboards. It must differ from every rival's name.
#include <gtest/gtest.h>

#include "classic/rivals/rivals.h"
#include "engine/content/resources.h"

namespace classic {
namespace {

TEST(NickName, of_a_rival_is_refused_in_any_spelling) {
  engine::Resources resources("assets");
  Rivals rivals(resources);
  std::string name = rivals.All().front().Name;
  EXPECT_FALSE(rivals.IsValidName(name));
  for (char& letter : name) letter = static_cast<char>(toupper(letter));
  EXPECT_FALSE(rivals.IsValidName(name));
  EXPECT_TRUE(rivals.IsValidName(name + " the Second"));
}

}  // namespace
}  // namespace classic
