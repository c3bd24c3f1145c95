// The endless mode: a single level without a finish. The run lasts until no time is left on the
// clock. Gates and some boosters add time.
#pragma once
#include "classic/levels/level_book.h"
#include "classic/levels/level_manager.h"

namespace game::legacy {
struct FirebaseParameters;
}

namespace classic {

class EndlessManager final : public LevelManager {
 public:
  EndlessManager(PlayedLevel& played, const LevelBook& book, engine::Resources& resources,
                 game::legacy::FirebaseParameters& parameters)
      : LevelManager(played), _book(book), _resources(resources), _parameters(parameters) {}

  Accident GetLevel() override;

 private:
  const LevelBook& _book;
  engine::Resources& _resources;
  const game::legacy::FirebaseParameters& _parameters;
};

}  // namespace classic
