#include "content/loading_curtain.h"

#include "content/loading_warning.h"
#include "engine/render/graphics.h"
#include "engine/ui/rectangle.h"

namespace game {

void LoadingCurtain::OnCreated() {
  world.KeepAcrossScenes(object);
  object.SetActive(false);
}

void LoadingCurtain::Show(engine::Ref<engine::SceneObject> activeBackground) {
  background->SetActive(false);
  firstLoadBackground->SetActive(false);
  activeBackground->SetActive(true);
  _hiding.Stop();
  container->place.position = {0, 0};
  container->alpha = 1;
  container->SetEnabled(true);
  progressBar->object.SetActive(false);
  object.SetActive(true);
  _isShowed = true;
}

void LoadingCurtain::ShowProgress(float progress) {
  progressBar->object.SetActive(true);
  progressBar->fill = engine::Clamp01(progress);
}

void LoadingCurtain::Hide() {
  if (!_isShowed) return;
  _isShowed = false;
  // Before the loading screen slides up, it stays for another `rest` seconds. The graphics may use
  // this share of that time to prepare shaders.
  constexpr float ShaderTimeShare = 0.7f;
  _graphics->MakeReady(ShaderTimeShare * rest);
  _hiding = GoUp();
}

engine::Routine LoadingCurtain::GoUp() {
  co_await engine::RealSeconds(rest);
  container->SetEnabled(false);  // the game is visible now and gets all fingers
  const float height = container->Height();
  // Fades out in this share of the time. Otherwise half of the screen would stay black for a
  // moment.
  constexpr float FadeShare = 0.35f;
  for (float way = 0; way < 1; way += engine::Time::RealDelta() / moveTime) {
    container->place.position.y = height * way * way;
    container->alpha = 1 - engine::Clamp01(way / FadeShare);
    co_await engine::NextFrame();
  }
  object.SetActive(false);
}

void LoadingCurtain::Warn(LoadingFault fault, std::function<void()> tryAgain) {
  logo->SetActive(false);
  progressBar->object.SetActive(false);
  warning->Show(fault, [this, tryAgain = std::move(tryAgain)] {
    logo->SetActive(true);
    tryAgain();
  });
}

}  // namespace game
