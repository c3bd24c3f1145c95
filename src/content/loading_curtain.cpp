#include "content/loading_curtain.h"

#include "engine/render/graphics.h"
#include "engine/scene/scene.h"
#include "engine/ui/button.h"

namespace game {

void LoadingCurtain::OnCreated() {
  world.KeepAcrossScenes(object);
  retryButton->Clicked.Add(this, &LoadingCurtain::OnContinueClick);
  warning->SetActive(false);
  object.SetActive(false);
}

void LoadingCurtain::Show(engine::Ref<engine::SceneObject> activeBackground) {
  background->SetActive(false);
  firstLoadBackground->SetActive(false);
  activeBackground->SetActive(true);
  _hiding.Stop();
  container->place.position = {0, 0};
  container->touch = true;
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
  constexpr float Share = 0.7f;  // the scene is drawn, too, before it is seen
  _graphics->MakeReady(Share * rest);
  _hiding = GoUp();
}

engine::Routine LoadingCurtain::GoUp() {
  co_await engine::RealSeconds(rest);
  container->touch = false;  // the game is seen, and can be played
  const float height = container->Height();
  for (float way = 0; way < 1; way += engine::Time::RealDelta() / moveTime) {
    container->place.position.y = height * way * way;
    co_await engine::NextFrame();
  }
  object.SetActive(false);
}

void LoadingCurtain::Warn(engine::Ref<engine::SceneObject> text,
                          std::function<void()> onContinueClick) {
  _onContinueClick = std::move(onContinueClick);
  logo->SetActive(false);
  progressBar->object.SetActive(false);
  noInternet->SetActive(false);
  brokenLevel->SetActive(false);
  text->SetActive(true);
  warning->SetActive(true);
}

/// The next try may fail at once, and then the warning comes back.
void LoadingCurtain::OnContinueClick() {
  logo->SetActive(true);
  warning->SetActive(false);
  if (const auto onContinueClick = std::exchange(_onContinueClick, nullptr)) onContinueClick();
}

}  // namespace game
