// The loading screen (see ILoadingCurtain). It stays when the scene changes.
#pragma once
#include "content/i_loading_curtain.h"
#include "engine/async/routine.h"
#include "engine/scene/scene.h"

namespace engine {
class Graphics;
class Rectangle;
}  // namespace engine

namespace game {

class LoadingWarning;

class LoadingCurtain final : public engine::Component, public ILoadingCurtain {
 public:
  // Set by the template.
  engine::Ref<engine::Rectangle> container;  // parent of all elements; slides up
  engine::Ref<engine::SceneObject> background;
  engine::Ref<engine::SceneObject> firstLoadBackground;
  engine::Ref<engine::SceneObject> logo;
  engine::Ref<engine::Rectangle> progressBar;
  engine::Ref<LoadingWarning> warning;
  // Time until the loading screen slides up, s of real time. The scene behind it can start smoothly
  // meanwhile.
  float rest = 0.5f;
  float moveTime = 0.5f;  // time in which the loading screen slides up, s of real time

  void Constructor(engine::Graphics& graphics) { _graphics = &graphics; }

  void Show() override { Show(background); }
  void ShowFirst() override { Show(firstLoadBackground); }
  void Hide() override;
  bool IsSeen() const override { return object.IsActive(); }
  void ShowProgress(float progress) override;

 protected:
  void OnCreated() override;
  void Warn(LoadingFault fault, std::function<void()> tryAgain) override;

 private:
  void Show(engine::Ref<engine::SceneObject> activeBackground);
  engine::Routine GoUp();

  engine::Graphics* _graphics = nullptr;
  bool _isShowed = false;
  engine::Routine _hiding;
};

}  // namespace game
