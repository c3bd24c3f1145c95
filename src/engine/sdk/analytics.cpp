/*
 * Writes game events to the log as lines of text. Each method of Analytics passes a fixed event
 * name, or in Tell the caller's name, together with its values to Line, which builds the text and
 * writes it at level Info. Nothing is stored between calls.
 */
#include "engine/sdk/analytics.h"

#include "engine/log.h"

namespace engine {
namespace {

/// Logs one event as "Event: name value value …".
template <class... Values>
void Line(std::string_view name, const Values&... values) {
  // The fold adds the values from left to right, so the log keeps the order of the arguments.
  // LevelStarted("a", 3) gives "Event: level_started a 3". An empty text still adds its space.
  std::string line = fmt::format("Event: {}", name);
  ((line += fmt::format(" {}", values)), ...);
  log::Write(LogLevel::Info, line);
}

}  // namespace

void Analytics::ApplicationLoaded() {
  Line("application_loaded");
}
void Analytics::LevelStarted(std::string_view tag, int level) {
  Line("level_started", tag, level);
}
void Analytics::LevelCompleted(std::string_view tag, int level, int score,
                               std::string_view details) {
  Line("level_completed", tag, level, score, details);
}
void Analytics::LevelFailed(std::string_view tag, int level, int score) {
  Line("level_failed", tag, level, score);
}

// The caller supplies the event name here. The types of the arguments pick the overload.
void Analytics::Tell(std::string_view name, std::string_view details) {
  Line(name, details);
}
void Analytics::Tell(std::string_view name, int number, std::string_view text,
                     std::string_view details) {
  Line(name, number, text, details);
}
void Analytics::Tell(std::string_view name, int first, int second, std::string_view text) {
  Line(name, first, second, text);
}

void Analytics::Item(std::string_view details) {
  Line("item", details);
}
void Analytics::SoftIncome(int amount, int total, std::string_view place) {
  Line("soft_income", amount, total, place);
}
void Analytics::SoftOutcome(int amount, int total, std::string_view place) {
  Line("soft_outcome", amount, total, place);
}
void Analytics::HardIncome(int amount, int total, std::string_view place) {
  Line("hard_income", amount, total, place);
}
void Analytics::HardOutcome(int amount, int total, std::string_view place) {
  Line("hard_outcome", amount, total, place);
}
void Analytics::RewardedOffer(std::string_view place, std::string_view details) {
  Line("rewarded_offer", place, details);
}

}  // namespace engine
