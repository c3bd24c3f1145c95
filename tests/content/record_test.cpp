/*
 * Declares records with the RECORD and FIELD macros, and checks how they are written to JSON, read
 * back and searched by path. Reading changes an existing record: fields missing from the text keep
 * their values, lists are replaced, and an error leaves the whole record as it was. The messages
 * contain the file and the path of the field, so they are compared word for word.
 */
#include "engine/content/record.h"

#include <gtest/gtest.h>

#include "engine/content/json.h"

namespace engine {
namespace {

// Has no table of names, unlike Lanes below, and is stored as its number.
enum class Club { None, Gold = 3 };

NAMED_ENUM(Lanes, Two = 2, Three, Six = 6);

struct Road {
  RECORD(Road);
  // The type is written with engine:: because the field has the same name and would otherwise hide
  // the enum inside this struct.
  FIELD(std::vector<engine::Lanes>, Lanes);
  // The text uses the key "_levelID", while code uses Level.
  FIELD_AS(int, Level, "_levelID") = 0;
  FIELD(Color, Paint);
};
struct Step {
  RECORD(Step);
  FIELD(int, RefreshPeriod) = 5;
  FIELD(std::string, Name);
};
struct Skill {
  RECORD(Skill);
  FIELD(float, MaxSkill) = 0.1f;
  FIELD(std::vector<Step>, Steps);
  FIELD(Club, Favourite) = Club::Gold;
  // Declared without FIELD, so it doesn't appear in the JSON text.
  int notStored = 1;
};
struct HardSkill : Skill {
  // Fields of the base record come first in the text, before the ones declared here.
  RECORD_FROM(HardSkill, Skill);
  FIELD(bool, IsHard) = true;
  FIELD(Vector3, Place);
  FIELD(Step, Last);
  FIELD(uint8_t, Small) = 200;
  // One step beyond -2^53, so a detour through double would change it.
  FIELD(int64_t, Session) = -9007199254740993;
};

TEST(Records, are_written_in_the_order_of_their_fields_with_short_numbers) {
  HardSkill skill;
  skill.Steps.push_back({.Name = "first"});
  skill.Place = {1, 2.5f, -0.3f};
  // A float is written with the few digits that identify it, 0.1 and not its longer exact value,
  // and a whole one keeps ".0".
  EXPECT_EQ(ToJson(skill),
            R"({"MaxSkill":0.1,"Steps":[{"RefreshPeriod":5,"Name":"first"}],"Favourite":3,)"
            R"("IsHard":true,"Place":{"x":1.0,"y":2.5,"z":-0.3},)"
            R"("Last":{"RefreshPeriod":5,"Name":""},"Small":200,"Session":-9007199254740993})");
  EXPECT_EQ(ToJson(FromJson<HardSkill>(ToJson(skill), "copy")), ToJson(skill));
}

TEST(Records, keep_fields_that_a_text_leaves_out_but_replace_whole_lists) {
  HardSkill skill;
  skill.Steps.resize(3);
  skill.Last.Name = "kept";
  // "Steps" shrinks from three entries to one, while "Last" is merged and keeps its name. 2.0
  // passes as a whole number, and the unknown "Future" is skipped, as no UnknownKeys is given.
  ReadJson(skill, R"({"Steps":[{"RefreshPeriod":9}],"Last":{"RefreshPeriod":2.0},"Future":1})",
           "g");
  ASSERT_EQ(skill.Steps.size(), 1u);
  EXPECT_EQ(skill.Steps[0].RefreshPeriod, 9);
  EXPECT_EQ(skill.Last.RefreshPeriod, 2);
  EXPECT_EQ(skill.Last.Name, "kept");
  EXPECT_EQ(skill.MaxSkill, 0.1f);
}

TEST(Records, refuse_wrong_values_by_file_and_field_and_stay_unchanged) {
  const std::pair<const char*, const char*> cases[] = {
      {R"({"Steps":[{},{"RefreshPeriod":1.5}]})",
       "g.json: Steps[1].RefreshPeriod should be a whole number but is 1.5"},
      {R"({"IsHard":1})", "g.json: IsHard should be true or false but is 1"},
      {R"({"Small":300})", "g.json: Small should be between 0 and 255 but is 300"},
      {R"({"Last":{"RefreshPeriod":3000000000}})",
       "g.json: Last.RefreshPeriod should be between -2147483648 and 2147483647 but is 3000000000"},
      {R"({"Steps":{}})", "g.json: Steps should be a list but is {}"},
      {R"({"MaxSkill":1e99})", "g.json: MaxSkill should be a smaller number but is 1e+99"},
      {R"([])", "g.json: the whole text should be an object but is []"},
      {R"({"Last":{"Nmae":""}})", "g.json: Step has no field 'Nmae' (at Last)"},
  };
  for (const auto& [text, message] : cases) {
    HardSkill skill;
    // One existing step makes a half-finished read visible: had the list been replaced before the
    // error, the comparison with the earlier text would fail.
    skill.Steps.resize(1);
    const std::string before = ToJson(skill);
    try {
      // Refuse is needed for the last case. By default the misspelt key would be ignored.
      ReadJson(skill, std::string_view(text), "g.json", UnknownKeys::Refuse);
      ADD_FAILURE() << text << " was accepted";
    } catch (const ContentError& error) {
      EXPECT_STREQ(error.what(), message);
    }
    EXPECT_EQ(ToJson(skill), before);
  }
  for (const char* text : {"", "{", "{\"MaxSkill\":", "\xff\xfe", "nul"})
    EXPECT_THROW(FromJson<Skill>(std::string_view(text), "broken"), ContentError) << text;
}

TEST(Records, read_choices_by_name_or_number_and_keep_older_keys) {
  // Names and numbers may be mixed in one list. In the colour, hexadecimal 33 is 51, and 51 / 255
  // = 0.2; alpha is 1 when the text has none.
  const auto road =
      FromJson<Road>(R"({"Lanes":["Three",6,"Two"],"_levelID":4,"Paint":"#FF0033"})", "road.json");
  EXPECT_EQ(road.Lanes, (std::vector{Lanes::Three, Lanes::Six, Lanes::Two}));
  EXPECT_EQ(road.Level, 4);
  EXPECT_EQ(road.Paint, (Color{1, 0, 0.2f, 1}));
  EXPECT_EQ(ToJson(road),
            R"({"Lanes":[3,6,2],"_levelID":4,"Paint":{"r":1.0,"g":0.0,"b":0.2,"a":1.0}})");
  EXPECT_EQ(NameOf(Lanes::Six), "Six");
  // A number without a name gives an empty text, not an error.
  EXPECT_EQ(NameOf(static_cast<Lanes>(9)), "");
  try {
    FromJson<Road>(R"({"Lanes":["Five"]})", "road.json");
    ADD_FAILURE();
  } catch (const ContentError& error) {
    EXPECT_STREQ(error.what(),
                 R"(road.json: Lanes[0] should be one of Two, Three, Six but is "Five")");
  }
  // One digit too few, no "#", a letter that is no hexadecimal digit, and one digit too many.
  for (const char* text : {"#FF003", "FF0033", "#FF003G", "#FF00334"})
    EXPECT_THROW(FromJson<Road>(std::string(R"({"Paint":")") + text + "\"}", "road.json"),
                 ContentError)
        << text;
}

TEST(Records, return_their_fields_by_path) {
  HardSkill skill;
  FindField(skill, "Last.RefreshPeriod").Read(7, "last_refresh_period");
  EXPECT_EQ(skill.Last.RefreshPeriod, 7);
  EXPECT_FALSE(FindField(skill, "Last.Nothing"));
  // MaxSkill is a plain number, so the path can't go on below it.
  EXPECT_FALSE(FindField(skill, "MaxSkill.Deeper"));
  int count = 0;
  // Adds 1 for each path below Last, which has the two fields of Step.
  ForEachField(skill,
               [&](const std::string& path, FieldRef) { count += path.starts_with("Last."); });
  EXPECT_EQ(count, 2);
}

// A record finds its fields by their line numbers. `#line` moves the last field far down. It stands
// at the end of this file, because it changes all line numbers below.
struct FarApart {
  RECORD(FarApart);
  FIELD(int, First) = 1;
#line 400
  FIELD(int, Last) = 2;
};
TEST(Records, find_a_field_far_below_the_one_before_it) {
  EXPECT_EQ(ToJson(FarApart()), R"({"First":1,"Last":2})");
}

}  // namespace
}  // namespace engine
