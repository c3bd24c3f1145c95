// Opens the windows that the publisher's kit asks for: an advertisement, the question for a rating,
// the page for players who want help. They outlive the level in which they came. The game stands
// still behind an advertisement: no rival wins meanwhile.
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
  /// The banner comes and goes as the kit says.
  void Tick() override;
  void Dispose() override { _ads.SetView(nullptr); }

  void Open(const engine::Advertisement& advertisement) override;
  void Close() override;

 protected:
  /// Each window but the banner, before it is first seen.
  virtual void Drawn(engine::SceneObject& window) {}

 private:
  using Window = GameFactory::Object;
  void AskForRating() { Show("Window/Rating", &_rating).Forget(); }
  void OpenSupport() { Show("Window/Support", &_support).Forget(); }
  engine::Task<> ShowBanner();
  /// One of a kind at a time.
  engine::Task<> Show(std::string address, Window* window);

  GameFactory& _factory;
  engine::Ads& _ads;
  engine::PublisherSdk& _sdk;
  engine::World& _world;
  Window _advertisement, _rating, _support, _banner;
  size_t _advertisements = 0;  // so far
  float _timeScale = 0;        // of the game that stands still behind one; 0: it did so before
};

}  // namespace game
