// Which figure sits on a bike: the one that the save names, if the game has it. Old saves name some
// that it does not: then it is the one that ships.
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
