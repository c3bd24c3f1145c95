// A small stage for the garage, far away from every level. A bike with its rider stands on a
// turntable, and a camera draws both into an image for a window. Each window creates its own stage
// and removes it when the window closes.
//
//   auto stage = (co_await _factory.Create("MotoPreview"))->Get<MotoPreviewService>();
//   image->photo = stage->CreateRenderTexture(image->Size());
//   co_await stage->Show(MotoTypeId::Cafe);
#pragma once
#include "data/type_ids.h"
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"
#include "engine/ui/brush.h"
#include "save/player_data.h"

namespace engine {
class Camera;
class Graphics;
class ParticleSystem;
}  // namespace engine
namespace game {

class GameFactory;
class GarageMotoSpawner;
class GarageMotoVisual;
class RHDFlipper;
class StaticDataService;

class MotoPreviewService : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::SceneObject> motoPosition;  // the turntable; parent of the bike
  engine::Ref<GarageMotoSpawner> motoSpawner;
  engine::Ref<engine::Camera> camera;
  engine::Ref<engine::ParticleSystem> boughtEffect;
  engine::Animation<"Buy"> turntable;
  float rotatePower = 720;  // highest speed at which the bike turns, degrees/s

  void Constructor(GameFactory& factory, StaticDataService& staticData, RHDFlipper& mirror,
                   engine::Graphics& graphics) {
    _graphics = &graphics;
    _factory = &factory;
    _staticData = &staticData;
    _mirror = &mirror;
  }

  /// Returns the image that the camera draws. `size` is in interface units. The image stays sharp
  /// if the game's window becomes larger.
  engine::Photo CreateRenderTexture(engine::Vector2 size);
  /// Puts a bike on the stage. If several calls overlap, the last bike stays, and the other calls
  /// return false.
  engine::Task<bool> Show(MotoTypeId moto);
  void BoughtAnimation();
  /// Turns the bike a little. Call this in each frame. `power` is the speed, as a share of
  /// `rotatePower`; below 0, the bike turns the other way.
  void RotateMoto(float power);

  /// Puts a rider in these clothes on the bike. The rider is removed together with the bike.
  engine::Task<> SeatRider(ClotheSet clothes, HelmetTypeId helmet);
  /// Returns the rider's head, or none without a rider.
  engine::Ref<engine::SceneObject> RidersHead() const { return _head; }

 protected:
  void OnUpdate() override { FitPicture(); }

 private:
  void FitPicture();

  engine::Graphics* _graphics = nullptr;
  GameFactory* _factory = nullptr;
  StaticDataService* _staticData = nullptr;
  RHDFlipper* _mirror = nullptr;
  engine::Ref<GarageMotoVisual> _ridden;  // the bike that has a rider, or will soon have one
  engine::Ref<engine::SceneObject> _head;
  float _turned = 0;                   // angle of the turntable, degrees
  engine::Vector2 _pictureSize{0, 0};  // width and height of the image in the window, units
};

}  // namespace game
