// The card of a racer: his flag, his name and his trophies. Cards of a search change quickly; then
// each flag pushes the last one down, and what moves is blurred. Who has no flag has no place for
// one either.
#pragma once
#include "engine/ui/ui.h"
#include "save/player_data.h"

namespace game {

class StaticDataService;

/// A flag with cut corners. It comes from above.
class FlagImage : public engine::Rectangle {
 public:
  static constexpr float Cut = 39;

  float blur = 0;  // units up and down

  /// None: the place stays dark.
  void Push(engine::Sprite flag);

 protected:
  void Paint(engine::Brush& brush) const override;
  void Refresh(float realSeconds) override;

 private:
  engine::Sprite _flag, _last;
  float _way = 1;  // 0 to 1: from above to its place
};

/// A name that rushes by.
class BlurredText : public engine::Text {
 public:
  float blur = 0;  // units up and down

 protected:
  void Paint(engine::Brush& brush) const override;
};

class RacerInfoViewer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<BlurredText> racerName;
  engine::Ref<engine::Text> cupsCount;
  engine::Ref<FlagImage> flagImage;
  engine::Ref<engine::Rectangle> words;  // name and trophies

  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }

  void SetRacer(const RacerProfile& profile);
  void Clear();
  void SetBlur(float units);

 private:
  StaticDataService* _staticData = nullptr;
};

}  // namespace game
