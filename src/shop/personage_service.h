// The rider's figure.
#pragma once
#include "data/type_ids.h"

namespace game {

class PersistenceProgressService;
class StaticDataService;
struct PersonageStaticData;

// Holds nothing but references to the two services, so both must outlive this object. A selection
// made elsewhere in the player data is seen at the next call.
class PersonageService {
 public:
  PersonageService(StaticDataService& staticData, PersistenceProgressService& progress)
      : _staticData(staticData), _progress(progress) {}

  PersonageID SelectedID() const;
  const PersonageStaticData& SelectedPersonageInfo() const;
  const PersonageStaticData& PersonageInfo(PersonageID id) const;
  /// Not saved here.
  void SelectPersonage(PersonageID id);

 private:
  StaticDataService& _staticData;
  PersistenceProgressService& _progress;
};

}  // namespace game
