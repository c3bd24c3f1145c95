// Opens windows that the publisher's SDK requests: ads, the question for a rating, and the support
// page. These windows stay open when the level changes. The game is paused during an ad, so that no
// rival wins in this time.
#pragma once
#include "content/game_factory.h"
#include "engine/container/container.h"
#include "engine/sdk/ads.h"

namespace engine {
class PublisherSdk;
}

namespace game {

class PublisherWindows : public engine::IAdView,
                         public engine::IInitializable,
                         public engine::ITickable,
                         public engine::IDisposable {
 public:
  PublisherWindows(GameFactory& factory, engine::Ads& ads, engine::PublisherSdk& sdk,
                   engine::World& world)
      : _factory(factory), _ads(ads), _sdk(sdk), _world(world) {}

  void Initialize() override;
  /// Shows or hides the banner ad, as the SDK requests.
  void Tick() override;
  void Dispose() override { _ads.SetView(nullptr); }

  void Open(const engine::Advertisement& advertisement) override;
  void Close() override;

 protected:
  /// Called for each new window before the player sees it, but not for the banner ad.
  virtual void Drawn(engine::SceneObject& window) {}

 private:
  using Window = GameFactory::Object;
  void AskForRating() { Show("Window/Rating", &_rating).Forget(); }
  void OpenSupport() { Show("Window/Support", &_support).Forget(); }
  engine::Task<> ShowBanner();
  /// Opens a window. Does nothing if a window of this kind is already open.
  engine::Task<> Show(std::string address, Window* window);

  GameFactory& _factory;
  engine::Ads& _ads;
  engine::PublisherSdk& _sdk;
  engine::World& _world;
  Window _advertisement, _rating, _support, _banner;
  size_t _advertisements = 0;  // number of ads shown so far
  // Speed of time before the ad, which is set again afterwards; 0 if the game was paused.
  float _timeScale = 0;
};

}  // namespace game
