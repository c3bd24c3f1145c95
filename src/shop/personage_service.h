// The rider's figure.
#pragma once
#include "data/type_ids.h"

namespace core {
class IPersistenceProgressService;
class IStaticDataService;
struct PersonageStaticData;
}  // namespace core

namespace economy {

class IPersonageService {
 public:
  virtual ~IPersonageService() = default;
  virtual core::PersonageID SelectedID() const = 0;
  virtual const core::PersonageStaticData& SelectedPersonageInfo() const = 0;
  virtual const core::PersonageStaticData& PersonageInfo(core::PersonageID id) const = 0;
  /// Not saved here.
  virtual void SelectPersonage(core::PersonageID id) = 0;
};

class PersonageService final : public IPersonageService {
 public:
  PersonageService(core::IStaticDataService& staticData,
                   core::IPersistenceProgressService& progress)
      : _staticData(staticData), _progress(progress) {}

  core::PersonageID SelectedID() const override;
  const core::PersonageStaticData& SelectedPersonageInfo() const override;
  const core::PersonageStaticData& PersonageInfo(core::PersonageID id) const override;
  void SelectPersonage(core::PersonageID id) override;

 private:
  core::IStaticDataService& _staticData;
  core::IPersistenceProgressService& _progress;
};

}  // namespace economy
