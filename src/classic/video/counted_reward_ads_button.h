// A present for several videos. It counts them, also over a restart; after the last one it can be
// taken, and the count begins anew.
#pragma once
#include <string>

#include "engine/scene/scene.h"
#include "ui/kit/kit.h"

namespace game {
class IAdsService;
}  // namespace game

namespace game::legacy {
class UISound;
}
namespace classic {

class Archive;

class CountedRewadAdsButton final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<game::LabelButton> button;
  std::string counterName;
  int targetCount = 3;

  void Constructor(Archive& archive, game::IAdsService& ads, game::legacy::UISound& sound);

  int Count() const;
  bool IsOpened() const { return Count() >= targetCount; }
  /// He takes it. Whatever is changed here is saved together with the count.
  engine::Event<> CounterEnded;

 protected:
  void OnStart() override;
  void OnEnabled() override { Draw(); }

 private:
  std::string Key() const { return "Counted reward_" + counterName; }
  void Increment();
  void OnAdsShowed();
  void Draw();

  Archive* _archive = nullptr;
  game::IAdsService* _ads = nullptr;
  game::legacy::UISound* _sound = nullptr;
};

}  // namespace classic
