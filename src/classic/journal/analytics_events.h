// The analytics events of the classic game. They are only written to the log, not sent over the
// network. The code that causes an event calls `Send`.
//
//   Send(BuyCarEvent(3));                  // Analytics: event-buy_car [id=3, ]
#pragma once
#include <string>
#include <string_view>

#include "classic/rules/game_type.h"

namespace classic::journal {

/// An event's name and its values, such as "buy_car [id=3, ]".
using AnalyticsEvent = std::string;

/// Writes the event to the log.
void Send(const AnalyticsEvent& event);

// --- menu and garage
AnalyticsEvent BuyCarEvent(int id);
AnalyticsEvent UpgradeEvent(std::string_view carName);
AnalyticsEvent ChangeStyleEvent(std::string_view carName);
enum class SkinProp { PrimaryColor, SecondaryColor, Pattern, Together };
AnalyticsEvent SelectSkinEvent(std::string_view carName, SkinProp prop, std::string_view index);
AnalyticsEvent CompliteMissionEvent(std::string_view name);
AnalyticsEvent TourneyClickEvent(std::string_view place, bool isLoggedIn);

// --- runs
AnalyticsEvent BeginLevelEvent(std::string_view carName);
AnalyticsEvent StartLevelTypeEvent(std::string_view typeName);
AnalyticsEvent RaceStartEvent(std::string_view place);
/// Makes the event that names the booster for a run. `type` is "Nothing" if the player chose none.
AnalyticsEvent BoosterEvent(std::string_view type);
AnalyticsEvent ReachEvent(GameType gameType, int amount);

AnalyticsEvent HeistStartedEvent();
AnalyticsEvent HeistLeave(int currentStage);
/// Makes the event for a death in a heist. The name of the last touched object tells the cause.
AnalyticsEvent HeistDeath(std::string_view lastTouchedObjectName);
struct HeistFigures {
  int stage, death, totalDeath, playedSecond, loot, adsCount;
};
AnalyticsEvent HeistFinishEvent(const HeistFigures& figures);

/// Makes the event for the start of an endless ride. This function and those below throw
/// std::out_of_range for a car without a name and for negative numbers.
AnalyticsEvent EndlessStartedEvent(std::string_view carName);
AnalyticsEvent EndlessOpenEvent();
struct EndlessRevive {
  int number = 1;
  bool isForAds = false;
  int score = 0;  // distance, m
  std::string carName;
  float timeLeft = 0;  // time left on the clock, s
};
AnalyticsEvent EndlessReviveEvent(const EndlessRevive& revive);
struct EndlessEnd {
  int score = 0;  // distance, m
  std::string carName;
  float timeLeft = 0;  // time left on the clock, s
  int reviveAmount = 0, earned = 0, ticketsSpent = 0;
};
AnalyticsEvent EndlessEndEvent(const EndlessEnd& end);

}  // namespace classic::journal
