// The large image of the selected bike in the garage. The player turns the bike with a finger.
// Below the image are the bike's Speed, Power and Nitro. If the player rides another bike, the two
// bikes are compared. While a bike downloads, a dummy and the progress are shown.
#pragma once
#include <array>
#include <optional>

#include "data/type_ids.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "garage/moto_close_up.h"

namespace game {

class AssetPreloaderService;
class GameFactory;
class GarageService;
class MotoFakeValuesViewer;
class MotoPreviewService;
class PersistenceProgressService;
class RHDFlipper;
class StaticDataService;
class UpgradeService;

/// Lets the player turn the bike with a finger. The bike turns as far as the finger moves. If the
/// finger is too fast for the bike, the bike keeps turning for a moment after the finger lifts.
class MotoViewRotator : public engine::Component, public engine::ITouched {
 public:
  // --- set by the template
  float autoSlowDownPower = 2880;  // how fast the bike catches up with the finger, units/s
  // Reported each frame while the bike turns, with its speed from -1 to 1.
  engine::Event<float> Turned;

  void OnPress(const engine::Touch& touch) override;
  void OnDrag(const engine::Touch& touch) override { _current = touch.position.x; }

 protected:
  void OnUpdate() override;

 private:
  float _start = 0, _current = 0;
};

class GarageMotoViewer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Image> motoViewImage;
  engine::Ref<engine::Text> motoName;
  engine::Ref<engine::Rectangle> wrench;  // the upgrade button, over the image's upper right corner
  engine::Ref<engine::Rectangle> loading;  // its filled part shows the download's progress
  engine::Ref<MotoViewRotator> rotator;
  // `bars` show the bike's Speed, Power and Nitro. `limits`, behind them, show how far upgrades can
  // raise these values.
  std::array<engine::Ref<engine::Dashes>, 3> bars, limits;
  engine::Ref<engine::Rectangle> levels;         // contains `bars`; shown for the ridden bike
  engine::Ref<MotoFakeValuesViewer> comparison;  // compares any other bike with the ridden one

  void Constructor(GameFactory& factory, StaticDataService& staticData, GarageService& garage,
                   UpgradeService& upgrades, AssetPreloaderService& preloader,
                   PersistenceProgressService& progress, RHDFlipper& mirror);
  void Init(MotoTypeId moto);
  void ShowMoto(MotoTypeId moto);
  /// Plays the effect for a bike that was just bought or won.
  void MotoTaken();

 protected:
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  engine::Task<> CreateStage();
  void ShowLevels();
  void RotateMoto(float power);
  engine::Task<> Load(MotoTypeId moto);
  engine::Task<> Put(MotoTypeId moto);
  void SeatRider();
  void ComeClose();

  GameFactory* _factory = nullptr;
  StaticDataService* _staticData = nullptr;
  GarageService* _garage = nullptr;
  UpgradeService* _upgrades = nullptr;
  AssetPreloaderService* _preloader = nullptr;
  PersistenceProgressService* _progress = nullptr;
  RHDFlipper* _mirror = nullptr;
  engine::Ref<MotoPreviewService> _stage;
  MotoTypeId _moto{};
  std::optional<MotoTypeId> _shown;  // the bike that stands on the stage now
  std::optional<MotoTypeId> _loading;
  MotoCloseUp _closeUp;
};

}  // namespace game
