// The large picture of the bike that the garage looks at. It turns under the finger; below it stand
// its levels of Speed, Power and Nitro, or, unless he rides it, how it compares with the one he
// does. While the bike's content is fetched a stand-in is seen, and how far it has got.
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

/// Turns it by drags; it runs on for a moment when the finger leaves.
class MotoViewRotator : public engine::Component, public engine::ITouched {
 public:
  // --- set by the template
  float offsetX = 500;               // units of a drag for the full speed
  float autoSlowDownPower = 1000;    // units a second
  float afterStopSlowDownPower = 3;  // times that without a finger
  engine::Event<float> Turned;       // -1 to 1, each frame that it turns

  void OnPress(const engine::Touch& touch) override;
  void OnDrag(const engine::Touch& touch) override { _current = touch.position.x; }
  void OnRelease(const engine::Touch&) override { _isTouched = false; }
  void OnCancel() override { _isTouched = false; }

 protected:
  void OnUpdate() override;

 private:
  float _start = 0, _current = 0;
  bool _isTouched = false;
};

class GarageMotoViewer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Image> motoViewImage;
  engine::Ref<engine::Text> motoName;
  engine::Ref<engine::Rectangle> wrench;   // lies over its upper right corner
  engine::Ref<engine::Rectangle> loading;  // its fill is how far a download has got
  engine::Ref<MotoViewRotator> rotator;
  // Speed, Power and Nitro: the levels of the bike that he rides, or what another one would bring.
  std::array<engine::Ref<engine::Dashes>, 3> bars, limits;
  engine::Ref<engine::Rectangle> levels;
  engine::Ref<MotoFakeValuesViewer> comparison;

  void Constructor(GameFactory& factory, StaticDataService& staticData, GarageService& garage,
                   UpgradeService& upgrades, AssetPreloaderService& preloader,
                   PersistenceProgressService& progress, RHDFlipper& mirror);
  void Init(MotoTypeId moto);
  void ShowMoto(MotoTypeId moto);
  /// It was bought, or won.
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
  std::optional<MotoTypeId> _shown;  // on the stage
  std::optional<MotoTypeId> _loading;
  MotoCloseUp _closeUp;
};

}  // namespace game
