// A number in the menu that counts up or down to its new value. The sound of coins plays while it
// counts.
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

  // The text that shows the number. Set by the template.
  engine::Ref<engine::Text> currencyText;

  void Constructor(game::legacy::UISound& sound) { _sound = &sound; }

  /// Counts from `oldValue` to `amount`. Shows `amount` at once if there is no old value or the
  /// number is hidden.
  void Show(int amount, int oldValue = AtOnce);
  bool IsActive() const { return _counting.IsRunning(); }
  int Shown() const { return _shown; }

 protected:
  virtual std::string TextOf(int value) const { return std::to_string(value); }
  void OnDisabled() override { SetRinging(false); }

 private:
  void Write(int value);
  void SetRinging(bool isOn);
  engine::Routine Animate(int start, int target);

  game::legacy::UISound* _sound = nullptr;
  engine::Routine _counting;
  int _shown = 0;
  bool _isRinging = false;
};

/// Shortens numbers above 1000: 1234 becomes "1.23K", or "1,23K" in languages with a decimal comma.
std::string GetK(int amount, const engine::Texts& texts);
/// Formats seconds: 65 becomes "01:05", and 3600 becomes "60:00".
std::string MinutesAndSeconds(int seconds);

}  // namespace classic
