// The rider's figure.
#pragma once
#include "data/type_ids.h"

namespace game {

class IPersistenceProgressService;
class IStaticDataService;
struct PersonageStaticData;

class IPersonageService {
 public:
  virtual ~IPersonageService() = default;
  virtual PersonageID SelectedID() const = 0;
  virtual const PersonageStaticData& SelectedPersonageInfo() const = 0;
  virtual const PersonageStaticData& PersonageInfo(PersonageID id) const = 0;
  /// Not saved here.
  virtual void SelectPersonage(PersonageID id) = 0;
};

class PersonageService final : public IPersonageService {
 public:
  PersonageService(IStaticDataService& staticData, IPersistenceProgressService& progress)
      : _staticData(staticData), _progress(progress) {}

  PersonageID SelectedID() const override;
  const PersonageStaticData& SelectedPersonageInfo() const override;
  const PersonageStaticData& PersonageInfo(PersonageID id) const override;
  void SelectPersonage(PersonageID id) override;

 private:
  IStaticDataService& _staticData;
  IPersistenceProgressService& _progress;
};

}  // namespace game
