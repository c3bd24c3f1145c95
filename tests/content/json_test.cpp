/*
 * Reads JSON texts, writes them back and compares the results, so most checks cover the parser and
 * the writer together. ParseJson throws on the first error, while ParseWhatFits returns the
 * readable part along with a message. The limits on depth, names and values are tested at the
 * largest size allowed and one above it.
 */
#include "engine/content/json.h"

#include <gtest/gtest.h>

#include <functional>

namespace engine {
namespace {

// Returns the message of a ContentError, or an empty text if nothing was thrown.
std::string ErrorOf(const std::function<void()>& read) {
  try {
    read();
  } catch (const ContentError& error) {
    return error.what();
  }
  return "";
}

TEST(JsonTexts, are_written_as_they_were_read) {
  // The names stand in no alphabetical order, so sorting them would show. "2.0" must keep its
  // fraction, and the long number is the largest that fits 64 bits with a sign.
  for (const char* text :
       {R"({"b":[1,-2,0.1,1e+99],"a":{"":null},"c":[[],{}],"d":true,"e":false})",
        R"("a \"quoted\" word, a \\, a tab \t, a \u0001 and Ж")", "9223372036854775807", "2.0"})
    EXPECT_EQ(ParseJson(text, "f").ToText(), text);
  EXPECT_EQ(ParseJson(R"({"a":[1,2],"b":{}})", "f").ToText(2),
            "{\n  \"a\": [\n    1,\n    2\n  ],\n  \"b\": {}\n}");
  // The byte FF can't occur in UTF-8, so the writer puts the replacement character in its place.
  EXPECT_EQ(Json("a\xff").ToText(), "\"a\uFFFD\"");
}

TEST(JsonTexts, use_the_last_of_two_equal_names_or_refuse_them) {
  const char* const text = R"({"a":1,"b":2,"a":{"c":3}})";
  // The later value takes the position of the first "a", ahead of "b".
  EXPECT_EQ(ParseJson(text, "f").ToText(), R"({"a":{"c":3},"b":2})");
  EXPECT_EQ(ErrorOf([&] { ParseJson(text, "f.json", SameName::Refuse); }),
            "f.json: 'a' stands twice in the same object");
  EXPECT_EQ(ErrorOf([&] { ParseJson(R"({"":1,"":2})", "f.json", SameName::Refuse); }),
            "f.json: '' stands twice in the same object");
}

TEST(JsonTexts, are_read_up_to_their_first_error) {
  // The text that was cut off is dropped, and the open list and object are closed around what was
  // complete.
  const PartOfJson part = ParseWhatFits(R"({"a":[1,{"b":2},"cut o)");
  EXPECT_EQ(part.value.ToText(), R"({"a":[1,{"b":2}]})");
  EXPECT_NE(part.error, "");
}

TEST(JsonTexts, cannot_be_nested_too_deeply) {
  const auto nested = [](size_t levels) {
    return std::string(levels, '[') + std::string(levels, ']');
  };
  EXPECT_EQ(ParseJson(nested(DeepestJson), "f").ToText(), nested(DeepestJson));
  EXPECT_EQ(ErrorOf([&] { ParseJson(nested(DeepestJson + 1), "f"); }),
            "f: it is nested deeper than 64 levels, which is refused");
  // A million levels must not exhaust the stack. What remains is nested exactly as deep as
  // allowed.
  EXPECT_EQ(ParseWhatFits(nested(1'000'000)).value.ToText(), nested(DeepestJson));
}

TEST(JsonTexts, cannot_have_objects_with_too_many_names) {
  const auto withNames = [](size_t count) {
    Json::Object object;
    for (size_t i = 0; i < count; ++i) object.emplace_back(std::to_string(i), 1);
    return Json(std::move(object)).ToText();
  };
  const std::string largest = withNames(LargestObject), larger = withNames(LargestObject + 1);
  EXPECT_EQ(ParseJson(largest, "f").ToText(), largest);
  EXPECT_EQ(ErrorOf([&] { ParseJson(larger, "f"); }),
            "f: not readable as JSON: an object has more than 2000 names, which is refused");
  EXPECT_TRUE(ParseWhatFits(larger).value.IsNull()) << "not even the first names are used";
  // Inserts a second "99" right behind the opening brace. The one that withNames wrote comes
  // later, so its 1 wins over the 5.
  const std::string twice = withNames(100).replace(1, 0, R"("99":5,)");
  EXPECT_EQ(ParseJson(twice, "f").At("99").AsWhole(), 1) << "the last of two equal names counts";
}

TEST(JsonTexts, cannot_have_too_many_values) {
  // The list itself counts as a value: withValues(3) gives "[0,0]", one list and two zeros.
  const auto withValues = [](size_t count) {
    std::string text = "[0";
    while (--count > 1) text += ",0";
    return text + "]";
  };
  EXPECT_EQ(ParseJson(withValues(MostValues), "file").AsArray().size(), MostValues - 1);
  const PartOfJson refused = ParseWhatFits(withValues(MostValues + 1));
  EXPECT_EQ(refused.error, "it has more than 200000 values, which are refused");
  EXPECT_TRUE(refused.value.IsNull());
}

TEST(JsonValues, are_equal_if_their_numbers_are) {
  const auto parse = [](const char* text) { return ParseJson(text, "f"); };
  EXPECT_EQ(parse("[2,true]"), parse("[2.0,true]"));
  EXPECT_FALSE(parse("2") == parse("2.5"));
  // As doubles these two would be equal, since 9007199254740993 is 2^53 + 1 and gets rounded.
  // Whole numbers must be compared as such.
  EXPECT_FALSE(parse("9007199254740992") == parse("9007199254740993"));
  EXPECT_FALSE(parse("1") == parse("true"));
}

TEST(JsonValues, say_what_is_wrong_with_them) {
  const Json json = ParseJson(R"({"size":"large","list":[1]})", "f");
  EXPECT_EQ(ErrorOf([&] { json.At("size").AsNumber(); }), R"("large" should be a number)");
  EXPECT_EQ(ErrorOf([&] { json.At("list").AsText(); }), "[…] should be a text");
  EXPECT_EQ(ErrorOf([&] { json.At("list").At(1); }), "there is no element 1 in a list of 1");
  EXPECT_EQ(ErrorOf([&] { json.At("width"); }), "there is no 'width'");
}

}  // namespace
}  // namespace engine
