// After a lost race: the bike that was too slow, and what would make it faster. From here the race
// begins anew.
#pragma once
#include "ui/window_base.h"

namespace game {

class GarageMotoViewer;
class IGarageService;

class UpgradesWindow final : public WindowBase {
 public:
  engine::Ref<GarageMotoViewer> garageMotoViewer;  // set by the template

  void Constructor(IGarageService& garage) { _garage = &garage; }

 protected:
  void Initialize() override;
  void CleanUp() override;

 private:
  void AnotherMoto();

  IGarageService* _garage = nullptr;
};

}  // namespace game
