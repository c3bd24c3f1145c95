// The garage's own small stage, far from every level: a bike on a turntable, its owner beside it,
// and an eye whose picture an image of a window shows. Each window that needs one makes it, and it
// goes with the window.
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
  engine::Ref<engine::SceneObject> motoPosition;  // turns, and the bike with it
  engine::Ref<GarageMotoSpawner> motoSpawner;
  engine::Ref<engine::Camera> camera;
  engine::Ref<engine::ParticleSystem> boughtEffect;
  engine::Animation<"Buy"> turntable;
  float rotatePower = 180;  // degrees a second

  void Constructor(GameFactory& factory, StaticDataService& staticData, RHDFlipper& mirror,
                   engine::Graphics& graphics) {
    _graphics = &graphics;
    _factory = &factory;
    _staticData = &staticData;
    _mirror = &mirror;
  }

  /// The picture from now on. It has the pixels that the window has for this part of the screen,
  /// also after the window has become larger.
  engine::Photo CreateRenderTexture(engine::Vector2 size);
  /// Several at once: the last one remains. False if it is not this one that stands there now.
  engine::Task<bool> Show(MotoTypeId moto);
  void BoughtAnimation();
  /// With the finger: -1 to 1, for one frame.
  void RotateMoto(float power);

  /// On the bike that stands there, in these clothes. He goes with it.
  engine::Task<> SeatRider(ClotheSet clothes, HelmetTypeId helmet);
  /// None if nobody sits there.
  engine::Ref<engine::SceneObject> RidersHead() const { return _head; }

 protected:
  void OnUpdate() override { FitPicture(); }

 private:
  void FitPicture();

  engine::Graphics* _graphics = nullptr;
  GameFactory* _factory = nullptr;
  StaticDataService* _staticData = nullptr;
  RHDFlipper* _mirror = nullptr;
  engine::Ref<GarageMotoVisual> _ridden;  // he sits on it, or is on his way
  engine::Ref<engine::SceneObject> _head;
  float _turned = 0;                   // degrees
  engine::Vector2 _pictureSize{0, 0};  // units
};

}  // namespace game
