// Tests that all texts on the screen can be translated: they must be in assets/texts. Names of
// people, bikes and places are the same in every language.
#include <unicode/locid.h>
#include <unicode/unistr.h>

#include <fstream>
#include <nlohmann/json.hpp>
#include <regex>
#include <set>

#include "classic/missions/mission_manager.h"
#include "data/mission_static_data.h"
#include "engine/content/content_catalogue.h"
#include "engine/content/resources.h"
#include "engine/device/files.h"
#include "engine/device/input.h"
#include "engine/render/graphics.h"
#include "engine/sdk/texts.h"
#include "engine/ui/ui.h"
#include "flow/whole_game.h"
#include "garage/garage_window.h"
#include "menu/ad_panel.h"
#include "support/folder.h"
#include "support/new_game.h"
#include "ui/info_popup_window.h"

namespace {

using Json = nlohmann::ordered_json;
using Words = std::map<std::string, std::string>;  // the texts of one language, each with its key

Words Read(const std::string& language) {
  const Json file = Json::parse(*engine::ReadWholeFile("assets/texts/" + language + ".json"));
  Words words;
  for (const auto& [heading, below] : file.items())
    for (const auto& [key, text] : below.items()) words.emplace(key, text);
  return words;
}

/// True if the text contains words, which must be translated. False for texts such as "X3" and
/// "<size=64>5</size>%".
bool HasWords(const std::string& text) {
  const std::string shown = std::regex_replace(text, std::regex("<[^>]*>"), "");
  return shown != "CORVANTA" && std::regex_search(shown, std::regex("[A-Za-z]{2}"));
}

/// Converts a text as written in the source code into the text that players see.
std::string Spoken(const std::string& written) {
  return std::regex_replace(written, std::regex(R"(\\n)"), "\n");
}

std::string UpperCase(std::string text) {
  std::ranges::transform(text, text.begin(), toupper);
  return text;
}

struct EnglishTexts : test::NewGame {
  const Words known = Read("English");
  Words lacking;  // texts that are missing in the file, and where they are used

  void Demand(const std::string& text, const std::string& place) {
    const bool isThere = known.contains(text) || std::ranges::any_of(known, [&](auto& word) {
                           return word.second == text;
                         });
    if (HasWords(text) && !isThere) lacking.emplace(text, place);
  }
  void TearDown() override {
    std::string lines;
    for (const auto& [text, place] : lacking)
      lines += fmt::format("    {0}: {0},   <- {1}\n", Json(text).dump(), place);
    if (!lines.empty()) ADD_FAILURE() << "assets/texts/English.json lacks\n" << lines;
  }
};

/// Returns the texts with « in front of each. If a text on the screen has no «, it is missing in
/// English.json.
engine::Texts Marked(const Words& words) {
  const test::Folder folder;
  Json marked;
  for (const auto& [key, text] : words) marked["All"][key] = "«" + text;
  std::ofstream(folder.path / "English.json") << marked;
  return {folder.path, "English"};
}

TEST_F(EnglishTexts, have_all_words_of_windows_and_huds) {
  game.texts = Marked(known);
  engine::Input input;
  game.services.AddInstance(input);
  Get<engine::Graphics>().SetTarget({.width = 64, .height = 64});
  engine::World& world = game.world;
  for (const auto& address : game.catalogue.Addresses()) {
    const bool hasWords = address.find('/') == std::string::npos || address.starts_with("Window/");
    if (!hasWords) continue;  // only these templates have words; others are bikes, cars and so on
    const auto* drawing = game.catalogue.Load(address).Result<engine::Template>();
    if (!drawing) continue;
    auto& object = drawing->Create(world);
    for (const auto& text : world.FindAll<engine::Text>(true))
      if (!text->text.starts_with("«")) Demand(text->text, address);
    // Some windows show other texts later. These are checked here.
    if (const auto popup = object.Get<game::InfoPopupWindow>())
      for (const auto& info : popup->infos) Demand(info.text, address);
    if (const auto garage = object.Get<game::GarageWindow>())
      for (const auto& part : garage->tour)
        for (const auto& text : {part.title, part.infoText}) Demand(text, address);
    if (const auto panel = object.Get<game::AdPanel>())
      for (const auto& poster : panel->posters)
        for (const auto& text : {poster.title, poster.line}) Demand(text, address);
    object.Destroy();
    world.Frame(false);
  }
}

/// Lets the pilot play and press buttons. Each text that appears must be in English.json, except
/// names.
TEST_F(EnglishTexts, have_all_words_that_appear_while_a_pilot_plays) {
  game::WholeGame whole({.level = 9, .hasPilot = true, .hasLobby = true});
  whole.pilot->manner = app::Pilot::Manner::Wild;
  whole.game.texts = Marked(known);
  std::set<std::string> names;
  for (const auto* moto : data.motos.All())
    for (const std::string name = moto->MotoName; const auto& form : {name, UpperCase(name)})
      names.insert(form);
  // Names and texts that players have typed need no translation.
  const auto isName = [&](const engine::Text& text) {
    return !text.letters.hasTags || names.contains(text.text);
  };
  for (int look = 0; look < 400; ++look) {
    whole.Run(0.5);
    for (const auto& text : whole.game.world.FindAll<engine::Text>())
      if (text->text.find("«") == std::string::npos && !isName(*text))
        Demand(text->text, text->object.name);
  }
}

/// Searches the source code for texts that players see. These are texts in Say(…), and texts in
/// capitals with at least two words.
TEST_F(EnglishTexts, have_all_texts_in_the_code) {
  const std::regex said(R"re(\bSay\(([^;]*)\);)re"), literal(R"re("((?:[^"\\]|\\.)*)")re"),
      loud(R"re((log::\w+\()?"([^"\n]*[A-Z]{2,} [A-Z]{2,}[^"\n]*)")re"),
      unsaid(R"re(\btext = [^;"]*"[^"\n]*[A-Z]{2,}[^"\n]*")re");
  const std::sregex_iterator end;
  for (const auto& file : std::filesystem::recursive_directory_iterator("src")) {
    const std::string place = file.path();
    if (!file.is_regular_file() || place.starts_with("src/engine")) continue;
    const std::string code = *engine::ReadWholeFile(place);
    for (std::sregex_iterator call(code.begin(), code.end(), said); call != end; ++call) {
      const std::string words = (*call)[1];
      for (std::sregex_iterator text(words.begin(), words.end(), literal); text != end; ++text)
        Demand(Spoken((*text)[1]), place);
    }
    for (std::sregex_iterator text(code.begin(), code.end(), loud); text != end; ++text)
      if (!(*text)[1].matched) Demand(Spoken((*text)[2]), place);
    for (std::sregex_iterator text(code.begin(), code.end(), unsaid); text != end; ++text)
      if (!std::regex_search(text->str(), std::regex(R"(\b(Has|Get|For|Word)\()")))
        ADD_FAILURE() << place << ": only English reads this. Let it Say(…): " << text->str();
  }
}

TEST_F(EnglishTexts, have_all_texts_in_the_data) {
  for (const auto* mission : data.missions) Demand(mission->Description, "missions");
  const auto* classic =
      Get<engine::Resources>().Load<classic::MissionBook>("StaticData/Classic/Missions");
  for (const auto& mission : classic->Missions) Demand(mission.Description, "classic missions");
  for (const auto& club : data.clubs->Configs) Demand(club.NameKey, "clubs");
}

/// True if this is the English name of a language.
bool IsLanguage(const std::string& name) {
  for (const char* const* code = icu::Locale::getISOLanguages(); *code; ++code) {
    icu::UnicodeString called;
    std::string known;
    icu::Locale(*code).getDisplayLanguage(icu::Locale::getEnglish(), called).toUTF8String(known);
    if (known == name) return true;
  }
  return false;
}

/// If a translation is missing, players of that language see English words.
TEST(OtherLanguages, translate_every_text_and_fit_the_screen_and_the_font) {
  const Words english = Read("English");
  const auto& atlas = engine::LetterAtlas::Shared();
  // Returns the placeholders in a text, such as {0}.
  const auto values = [](const std::string& text) {
    const std::regex value(R"(\{[^}]*\})");
    return std::multiset<std::string>(std::sregex_token_iterator(text.begin(), text.end(), value),
                                      {});
  };
  for (const auto& file : std::filesystem::directory_iterator("assets/texts")) {
    if (file.path().extension() != ".json") continue;
    const std::string language = file.path().stem();
    EXPECT_TRUE(IsLanguage(language))
        << language << ".json: the file needs the English name of a language";
    const engine::Texts asTheGameReadsIt("assets/texts", language);
    const Words words = Read(language);
    std::string lacking;
    for (const auto& [key, text] : english)
      if (!words.contains(key))
        lacking += fmt::format("    {}: {},\n", Json(key).dump(), Json(text).dump());
    if (!lacking.empty())
      ADD_FAILURE() << file.path().string() << " lacks, to be translated on the right:\n"
                    << lacking;
    for (const auto& [key, text] : words) {
      const auto original = english.find(key);
      if (original == english.end()) {
        ADD_FAILURE() << language << ": there is no such English text: " << key;
        continue;
      }
      EXPECT_EQ(values(text), values(original->second))
          << language << ": '" << text << "' needs the values of '" << original->second << "'";
      for (std::string_view rest = text; !rest.empty();) {
        const std::string_view before = rest;
        const char32_t letter = engine::TakeCharacter(rest);
        if (letter == '\n' || letter == '?') continue;
        for (const auto font : {engine::Font::Title, engine::Font::Sentence})
          EXPECT_NE(&atlas.Find(font, letter), &atlas.Find(font, '?'))
              << language << ": the fonts lack a letter of " << before;
      }
    }
  }
}

}  // namespace
