#include "content/scene_loader.h"

#include "ads_analytics/send_analytic_service.h"
#include "content/asset_preloader.h"
#include "content/i_loading_curtain.h"
#include "engine/async/wait.h"
#include "engine/content/content_catalogue.h"
#include "engine/content/content_error.h"
#include "engine/log.h"
#include "engine/scene/world.h"

namespace game {

engine::Task<> SceneLoader::Load(std::string name, ILoadingCurtain* curtain) {
  if (_world.ActiveScene().name == name) co_return;
  if (_catalogue.Has(name)) {
    co_await LoadForce(name, curtain);
    co_return;
  }
  _world.ReplaceScenes(name);
}

engine::Task<> SceneLoader::LoadForce(std::string name, ILoadingCurtain* curtain) {
  co_await Fetch(name, curtain);
  if (curtain) curtain->ShowProgress(MinDisplayedProgress);
  const auto content = _catalogue.Load(name);
  co_await content.Completion();
  const auto* scene = content.Result<engine::Template>();
  if (!scene) throw engine::ContentError(fmt::format("the content '{}' is no scene", name));

  _world.ReplaceScenes(name);
  scene->Create(_world);
  if (curtain) curtain->ShowProgress(1);
}

engine::Task<> SceneLoader::Fetch(std::string address, ILoadingCurtain* curtain) {
  if (!_preloader.NeedLoadAssetsFor(address)) co_return;
  _analytics.BlockLoadContent(address);
  engine::log::Warning("Content not loaded for {}", address);
  for (;;) {
    engine::Routine bar = FakeLoadingBar(curtain);
    const auto status = co_await _preloader.LoadAssetsFor(address);
    bar.Stop();
    if (status != engine::ContentStatus::Failed) co_return;
    if (!curtain) throw engine::ContentError(fmt::format("'{}' could not be downloaded", address));
    const auto retry =
        // A shared pointer, because the button that uses it may outlive this function.
        std::make_shared<engine::TaskSource<>>();
    curtain->ShowNoInternetWarning([retry] { retry->Finish(); });
    co_await retry->GetTask();
  }
}

/// Moves the progress bar during a download, because the real progress is not known. The bar slows
/// down in the middle. Near the end it jumps back to the middle.
engine::Routine SceneLoader::FakeLoadingBar(ILoadingCurtain* curtain) {
  float progress = MinDisplayedProgress;
  for (;;) {
    if (curtain) curtain->ShowProgress(progress);
    progress += engine::Time::Delta() * (progress < 0.5f ? 0.02f : 0.01f);
    if (progress > 0.95f) progress = 0.46f;
    co_await engine::NextFrame();
  }
}

}  // namespace game
