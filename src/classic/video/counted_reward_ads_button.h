// A button that gives a gift for watching several videos. The count is saved. After the last video
// the player can take the gift, and the count starts again.
#pragma once
#include <string>

#include "engine/scene/scene.h"
#include "ui/kit/kit.h"

namespace game {
class IAdsService;
class InfoPopups;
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

  void Constructor(Archive& archive, game::IAdsService& ads, game::InfoPopups& popups,
                   game::legacy::UISound& sound);

  int Count() const;
  bool IsOpened() const { return Count() >= targetCount; }
  /// Sent when the player takes the gift. Listeners need not save their changes: the button saves
  /// them together with its count.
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
  game::InfoPopups* _popups = nullptr;
  game::legacy::UISound* _sound = nullptr;
};

}  // namespace classic
