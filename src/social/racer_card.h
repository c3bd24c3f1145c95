// The card of a rider, with flag, name and cups. If the country is unknown, the card has no flag.
// While the game searches for an opponent, the card quickly shows one rider after another. Each new
// flag then pushes the last one down, and moving parts are blurred.
#pragma once
#include "engine/ui/ui.h"
#include "save/player_data.h"

namespace game {

class StaticDataService;

/// A flag with cut corners. New flags slide in from above.
class FlagImage : public engine::Rectangle {
 public:
  static constexpr float Cut = 39;

  float blur = 0;  // how far the flag is blurred up and down, units of the interface

  /// Moves a new flag in from above. With an empty sprite, the place of the flag stays dark.
  void Push(engine::Sprite flag);

 protected:
  void Paint(engine::Brush& brush) const override;
  void Refresh(float realSeconds) override;

 private:
  engine::Sprite _flag, _last;
  float _slide = 1;  // how far the new flag has slid in, 0 to 1
};

/// A name that can be blurred while it moves.
class BlurredText : public engine::Text {
 public:
  float blur = 0;  // how far the name is blurred up and down, units of the interface

 protected:
  void Paint(engine::Brush& brush) const override;
};

class RacerInfoViewer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<BlurredText> racerName;
  engine::Ref<engine::Text> cupsCount;
  engine::Ref<FlagImage> flagImage;
  engine::Ref<engine::Rectangle> words;  // contains the name and the cups

  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }

  void SetRacer(const RacerProfile& profile);
  void Clear();
  void SetBlur(float units);

 private:
  StaticDataService* _staticData = nullptr;
};

}  // namespace game
