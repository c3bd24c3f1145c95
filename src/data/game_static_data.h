// Options for testers, and the first scene, from assets/StaticData/Balance/GameConfig.json.
#pragma once
#include <string>

#include "data/type_ids.h"
#include "engine/content/record.h"

namespace game {

/// Says if an option is on. In this program, `Both` and `Build` are on, and `Editor` is off.
NAMED_ENUM(OptionActivityStatus, Off, Editor, Both, Build);
NAMED_ENUM(RemoteConfigActivityStatus, Off, Enabled, EnabledWithoutAutoGeneration_Debug, BuildOnly);
NAMED_ENUM(PlombexLanguage, Afrikaans, Arabic, Basque, Belarusian, Bulgarian, Catalan, Chinese,
           Czech, Danish, Dutch, English, Estonian, Faroese, Finnish, French, German, Greek, Hebrew,
           Hungarian, Icelandic, Indonesian, Italian, Japanese, Korean, Latvian, Lithuanian,
           Norwegian, Polish, Portuguese, Romanian, Russian, SerboCroatian, Slovak, Slovenian,
           Spanish, Swedish, Thai, Turkish, Ukrainian, Vietnamese, ChineseSimplified,
           ChineseTraditional, Unknown, Hindi, Hugarian = 18);

struct GameStaticData {
  RECORD(GameStaticData);
  FIELD(std::string, InitialScene) = "Initial";  // name of the first scene
  // Labels above the cars of the traffic (see traffic/car_information.h).
  FIELD(OptionActivityStatus, TrafficInfo) = OptionActivityStatus::Off;
  FIELD(OptionActivityStatus, LevelInputFieldStatus) = OptionActivityStatus::Both;
  FIELD(OptionActivityStatus, WatermarkStatus) = OptionActivityStatus::Both;
  FIELD(RemoteConfigActivityStatus, RemoteConifig) = RemoteConfigActivityStatus::BuildOnly;
  // If true, uses EditorLanguage instead of the system's language.
  FIELD(bool, NeedOverrideLanguage) = false;
  FIELD(PlombexLanguage, EditorLanguage) = PlombexLanguage::English;
  // The categories of messages that are logged, as the sum of their numbers. At present, only
  // Analytics has messages.
  FIELD(LogCategory, EditorLog) = LogCategory::Unknown;
};

}  // namespace game
