// The loading screen of a race. It shows the player's name, and below it the rivals as they are
// found one by one.
#pragma once

#include "classic/loading/loading_screen.h"

namespace game {
class StaticDataService;
}

namespace classic {

class FoundRivals;
class PlayerStats;
class RivalDifficult;

class UILoadingScreenRace final : public UILoadingScreen {
 public:
  struct Slot {
    engine::Ref<engine::Text> name;
    engine::Ref<engine::Image> flag, skill;  // empty in the player's slot
  };

  // --- set by the template
  std::vector<Slot> slots;  // the player comes first
  float step = 0.12f;       // time until the next dot appears after "Finding", s
  int mostRounds = 4;       // a rival is found after at most this many rounds of three dots

  void Constructor(PlayedLevel& played, game::legacy::FirebaseParameters& parameters,
                   CarStorage& cars, FoundRivals& rivals, PlayerStats& player,
                   RivalDifficult& difficult, game::StaticDataService& staticData);

  void StartLoader() override;

 private:
  engine::Routine Search();
  engine::Routine SearchOne(size_t number);

  FoundRivals* _rivals = nullptr;
  PlayerStats* _player = nullptr;
  RivalDifficult* _difficult = nullptr;
  game::StaticDataService* _staticData = nullptr;
};

}  // namespace classic
