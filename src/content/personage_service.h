// Returns the type of the player's rider from the saved progress. If the game no longer has this
// type, returns the standard rider.
#pragma once
#include "data/type_ids.h"

namespace game {

class PersistenceProgressService;
class StaticDataService;
struct PersonageStaticData;

class PersonageService {
 public:
  PersonageService(StaticDataService& staticData, PersistenceProgressService& progress)
      : _staticData(staticData), _progress(progress) {}

  PersonageID SelectedID() const;
  const PersonageStaticData& SelectedPersonageInfo() const;

 private:
  StaticDataService& _staticData;
  PersistenceProgressService& _progress;
};

}  // namespace game
