// Tests where elements are on the screen and how large texts are. Nothing is drawn.
#include <gtest/gtest.h>

#include "engine/log.h"
#include "engine/ui/ui.h"
#include "support/folder.h"

namespace engine {
namespace {

// Gives each test its own world with one empty screen. No frame is run, so positions and sizes
// have to be right as soon as they are asked for.
class Places : public testing::Test {
 protected:
  World world;
  Interface& interface = world.System<Interface>();
  Rectangle& screen = Screen(world.Create("Screen"));
};

TEST_F(Places, boxes_are_given_in_screen_units_at_any_depth) {
  Rectangle& group = screen.Group("Group", {262, 1614, 900, 132});
  Rectangle& inner = group.Group("Inner", {300, 1620, 400, 100});
  Rectangle& thing = inner.Group("Thing", {310, 1630, 20, 20});
  // Boxes are left, bottom, width and height on the screen, not relative to the parent. The
  // position is the centre here: 310 + 10 and 1630 + 10.
  EXPECT_EQ(thing.ScreenPosition(), Vector2(320, 1640));
  group.place.position.x += 100;
  EXPECT_EQ(thing.ScreenPosition(), Vector2(420, 1640)) << "a moved parent moves its children";
  // The parent has moved by 100 before, so this has to be converted into the parent's coordinates
  // and not just stored.
  thing.SetScreenPosition({500, 1000});
  EXPECT_EQ(thing.ScreenPosition(), Vector2(500, 1000));
}

TEST_F(Places, elements_keep_their_distance_to_an_edge_on_a_longer_screen) {
  Rectangle& top = screen.Group("Top", {0, 2400, 100, 100}, Hold::Top);
  Rectangle& bottom = screen.Group("Bottom", {0, 400, 100, 100});
  Rectangle& share = screen.Group("Share", {0, 1230, 100, 100}, Hold::Share);
  Rectangle& all = screen.Group("Fill", {0, 0, 1440, 2560}, Hold::Fill);
  // The screen gets 440 units longer than the 2560 that the boxes are made for. The centre of the
  // top element moves up by all of it, from 2450 to 2890. The one with a share stays at half the
  // height, 1280 of 2560 and 1500 of 3000.
  interface.screenHeight = 3000;
  EXPECT_EQ(top.ScreenPosition().y, 2890);
  EXPECT_EQ(bottom.ScreenPosition().y, 450);
  EXPECT_EQ(share.ScreenPosition().y, 1500);
  EXPECT_EQ(all.Height(), 3000);
}

TEST_F(Places, changing_the_pivot_moves_nothing) {
  Rectangle& group = screen.Group("Group", {200, 200, 1000, 1000});
  Rectangle& thing = group.Group("Thing", {300, 400, 200, 100});
  const auto corner = [&] { return thing.ToScreen(thing.LocalBox().Low()); };
  // Moves the pivot from the centre to the top left corner. The stored position has to change with
  // it, from (400, 450) to (300, 500), or the box would jump by half its size.
  thing.ChangePivot({0, 1});
  EXPECT_EQ(corner(), Vector2(300, 400));
  EXPECT_EQ(thing.Size(), Vector2(200, 100));
}

TEST_F(Places, an_element_can_be_lifted_above_others_without_moving) {
  Rectangle& group = screen.Group("Group", {200, 200, 1000, 1000});
  Rectangle& thing = group.Group("Thing", {300, 400, 200, 100});
  Rectangle& frame = screen.Group("Frame", {700, 700, 100, 100});
  frame.Group("Darkness", {0, 0, 1440, 2560}).touch = true;
  thing.touch = true;
  // The frame has another origin than the old parent, so the position is converted. The element
  // must also come after the darkness, which covers the whole screen and takes touches.
  thing.MoveInto(frame);
  EXPECT_EQ(thing.ScreenPosition(), Vector2(400, 450));
  EXPECT_EQ(interface.TopmostAt({400, 450}), Ref(thing));
}

TEST_F(Places, rows_skip_elements_that_are_off_or_dying) {
  Rectangle& row = screen.Group("Row", {0, 0, 1000, 100});
  row.arrangement = {.way = Arrangement::Way::Row, .spacing = -20};
  std::vector<Rectangle*> things;
  for (int i = 0; i < 4; ++i) things.push_back(&row.Group("Thing", {0, 0, 200, 100}));
  things[1]->object.SetActive(false);
  things[2]->object.Destroy();
  // Two elements of 200 with a spacing of -20 take 380 of the 1000, so the row starts at 310. The
  // centres are 310 + 100 = 410 and 410 + 180 = 590. The destroyed element has to be skipped at
  // once, as no frame has passed since.
  EXPECT_EQ(things[0]->ScreenPosition().x, 410);
  EXPECT_EQ(things[3]->ScreenPosition().x, 590);
}

TEST_F(Places, a_list_grows_with_its_rows_and_they_with_their_content) {
  using Way = Arrangement::Way;
  Rectangle& list = screen.Group("List", {0, 0, 1000, 100});
  list.arrangement = {.way = Way::Column, .spacing = 10, .fits = true};
  for (int i = 0; i < 2; ++i) {
    Rectangle& row = list.Group("Row", {0, 0, 1000, 100}, Hold::Fill);
    row.arrangement = {.way = Way::Column, .margin = 5, .fits = true};
    row.Group("Line", {0, 0, 1000, 60});
    row.Group("Line", {0, 0, 1000, 60});
  }
  // Each row is 5 + 60 + 60 + 5 = 130 high, and two rows with the spacing give 130 + 10 + 130. The
  // heights of 100 given above are replaced.
  EXPECT_EQ(list.Height(), 270);
}

TEST(Texts, shrink_first_and_then_break_into_lines) {
  const Letters one{.size = 100}, many{.size = 100, .wraps = true};
  // A box of zero size sets no limit, so this is the natural width of the text.
  const float whole = LayOut("OVERTAKE EVERYBODY", one, {0, 0}).size.x;
  EXPECT_EQ(LayOut("OVERTAKE EVERYBODY", one, {2000, 200}).scale, 1);
  EXPECT_NEAR(LayOut("OVERTAKE EVERYBODY", one, {whole / 2, 200}).size.x, whole / 2, 0.1);
  EXPECT_NEAR(LayOut("OVERTAKE EVERYBODY", many, {whole * 0.8f, 400}).scale, 0.8f, 1e-3);
  const TextLayout& two = LayOut("OVERTAKE EVERYBODY", many, {whole * 0.6f, 400});
  // Text that may wrap shrinks to 0.7 at the least before it breaks. At 0.8 of the width it still
  // fits into one line, at 0.6 it needs a second one.
  EXPECT_NEAR(two.scale, 0.7f, 1e-3);
  EXPECT_GT(two.letters.front().pen.y, two.letters.back().pen.y);
  EXPECT_LE(two.size.x, whole * 0.6f);
}

TEST(Texts, counting_figures_keep_their_width) {
  const auto width = [](const char* text) { return LayOut(text, {.size = 100}, {0, 0}).size.x; };
  // A counter would tremble if its width changed with its figures. Pairs such as 74 and 47 are
  // included because fonts often move such figures closer together.
  for (const char* figures : {"1111", "7410", "9999", "4747"})
    EXPECT_EQ(width(figures), width("0000"));
}

TEST(Texts, tags_change_colour_and_size_and_unknown_tags_are_shown) {
  const Letters style{.size = 100};
  const TextLayout& text =
      LayOut("A<color=#FF0000>B<size= 50>C</size>D</color><b>E", style, {0, 0});
  // A, B, C, D and E are five letters, and the unknown tag adds its three characters. The blank in
  // the size tag is accepted.
  ASSERT_EQ(text.letters.size(), 8u);
  EXPECT_EQ(text.letters[1].color, Color::Hex(0xFF0000));
  EXPECT_EQ(text.letters[2].size, 50);
  EXPECT_EQ(text.letters[3].size, 100);
  EXPECT_EQ(text.letters[4].color, style.color);
  EXPECT_EQ(LayOut("<size=9>", {.hasTags = false}, {0, 0}).letters.size(), 8u);
  // The first broken byte can't occur in UTF-8, and the second one begins a letter that the text
  // ends before.
  EXPECT_EQ(LayOut("a\xFF\xC3", style, {0, 0}).letters.size(), 3u) << "broken bytes are shown";
}

TEST(Texts, have_letters_for_names_from_many_countries) {
  const LetterAtlas& atlas = LetterAtlas::Shared();
  const Letter& missing = atlas.Find(Font::Sentence, '?');
  // A letter that the font lacks is replaced by the question mark, so comparing addresses is
  // enough. The loop also meets the zero at the end of the literal, which is skipped.
  for (const char32_t code : U"ŁukaszЖеняΜίκηςNguyễn")
    if (code) EXPECT_NE(&atlas.Find(Font::Sentence, code), &missing) << static_cast<uint32_t>(code);
}

TEST(Texts, a_missing_font_gives_one_clear_error) {
  const test::Folder folder;
  try {
    LetterAtlas atlas(folder.path);
    FAIL() << "missing fonts were accepted";
  } catch (const std::exception& error) {
    // The message has to name the file that was not found, so that the cause is clear without a
    // debugger.
    EXPECT_NE(std::string(error.what()).find("letters.json"), std::string::npos) << error.what();
  }
}

}  // namespace
}  // namespace engine
