// A figure of the older menu that counts to its new value, in real time. While it does, coins ring.
#pragma once
#include <string>

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game::legacy {
class UISound;
}

namespace classic {

class CurrencyRenderer : public engine::Component {
 public:
  static constexpr int AtOnce = -1;

  // Set by the template.
  engine::Ref<engine::Text> currencyText;

  void Constructor(game::legacy::UISound& sound) { _sound = &sound; }

  /// From `oldValue`; out of sight, or without one, it is there at once.
  void Show(int amount, int oldValue = AtOnce);
  bool IsActive() const { return _counting.IsRunning(); }
  int Shown() const { return _shown; }

 protected:
  virtual std::string TextOf(int value) const { return std::to_string(value); }
  void OnDisabled() override;

 private:
  void Write(int value);
  engine::Routine Animate(int start, int target);

  game::legacy::UISound* _sound = nullptr;
  engine::Routine _counting;
  int _shown = 0;
};

/// 1234 is "1.23K", or as the language writes it; up to 1000 all digits stand there.
std::string GetK(int amount, const engine::Texts& texts);
/// 65 s are 01:05, an hour 60:00.
std::string MinutesAndSeconds(int seconds);

}  // namespace classic
