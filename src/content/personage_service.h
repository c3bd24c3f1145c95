// Returns the figure of the player's rider, as the save names it. Uses the standard figure if the
// game no longer has that one.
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
