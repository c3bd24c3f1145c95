// Data that some reports contain as JSON. Don't rename or remove fields, even those that are always
// empty, because the publisher's tables use their names.
#pragma once
#include <string>
#include <vector>

#include "engine/content/record.h"

namespace game {

struct ClubInfo {
  RECORD(ClubInfo);
  FIELD(std::string, Name);
  FIELD(int, Count) = 0;
};

struct LevelCompleteEventData {
  RECORD(LevelCompleteEventData);
  FIELD(int, place) = 0;
  FIELD(int, has_start_boost) = 0;  // 1 after an excellent start, otherwise 0
  FIELD(int, boost_count) = 0;      // number of times that the player used nitro
  FIELD(std::string, selected_moto);
  FIELD(int, crash_count) = 0;  // number of crashes after which the player continued
  FIELD(int, total_motos) = 0;
  FIELD(int, total_cloths) = 0;
  FIELD(int, total_helmets) = 0;
  FIELD(std::string, last_opened_club);  // always empty, like the next three fields
  FIELD(std::vector<ClubInfo>, motos);
  FIELD(std::vector<ClubInfo>, cloths);
  FIELD(std::vector<ClubInfo>, helmets);
  FIELD(std::string, nickname);
  FIELD(int, collisions_count) = 0;
  // How much later than the first rival the player finished, s; 0 if no rival was faster.
  FIELD(float, time_to_leader) = 0;
};

struct ScreenEventData {
  RECORD(ScreenEventData);
  FIELD(int, leaderboard_position) = 0;  // always 0, but the publisher's tables need it
  FIELD(int, total_cloth) = 0;
  FIELD(int, total_motos) = 0;
  FIELD(int, total_progress_motos) = 0;
  FIELD(int, total_club_motos) = 0;
};

struct ResourceMovementEventData {
  RECORD(ResourceMovementEventData);
  FIELD(std::string, movement);  // "income" or "outcome", for money earned or spent
  FIELD(std::string, resource);
  FIELD(int, amount) = 0;
  FIELD(int, amount_total) = 0;  // what the player had before earning or spending
  FIELD(std::string, source);
};

struct ItemEventData {
  RECORD(ItemEventData);
  FIELD(std::string, name);
  FIELD(std::string, club);  // always empty, but the publisher's tables need it
};

}  // namespace game
