// Small parts of the HUD: the word GO, a counter for knocked out riders, the shield, the level's
// number, and the watermark for testers.
#pragma once
#include <chrono>

#include "bike/shield.h"
#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_source.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace engine {
class Graphics;
class Texts;
}  // namespace engine

namespace game {

class Race;
class RHDFlipper;
class RoadWords;

/// Shows the word GO when a race without a duel begins, and then removes itself.
class StartSignal : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::AudioSource> sound;
  engine::AudioClip clip;
  engine::Animation<"Show"> animator;

  /// Called by the animation when it ends.
  void End() { object.Destroy(); }

 protected:
  void OnStart() override;
};

/// Counts the riders whom the player has knocked out. A skull rises above each of them, waits a
/// moment, and flies into the counter.
class SkullCounterView : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> text;
  // Explains the counter of knocked out riders. Shown for some seconds with the first skull.
  engine::Ref<engine::Text> meaning;
  engine::Ref<engine::Image> icon;     // icon of the counter, to which the skulls fly
  engine::Ref<engine::Rectangle> sky;  // contains the flying skulls
  engine::Animation<"Add"> animator;

  void Constructor(engine::Graphics& graphics, Race& race, RHDFlipper& mirror);
  int Count() const { return _count; }

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void AddSkull(engine::Ref<engine::SceneObject> rider);
  engine::Routine Fly(engine::Ref<engine::SceneObject> rider);
  engine::Vector2 PlaceAbove(const engine::SceneObject& rider, float more) const;
  void HideBehindWords(engine::Rectangle& skull) const;

  engine::Graphics* _graphics = nullptr;
  Race* _race = nullptr;
  RHDFlipper* _mirror = nullptr;
  int _count = 0, _shown = 0;
};

/// Shows the shield's icon while the player has a shield.
class ShieldViewer : public engine::Component {
 public:
  // The shield's icon and its animation. The template sets both.
  engine::Ref<engine::Image> icon;
  engine::Animation<"Show"> animator;

  void Init(engine::Ref<Shield> shield);

 private:
  void Show();
  engine::Ref<Shield> _shield;
};

/// Shows the number of the level at the start. Disappears after some seconds, or earlier if the
/// player comes close enough to a road sign to read it.
class StartGameLevelLabel : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> text;
  engine::Ref<RoadWords> signs;
  float showTime = 3;  // how long the level's number stays on the screen, s
  engine::Animation<"LevelLabel_Show", "LevelLabel_Hide"> animation;

  void Constructor(Race& race, engine::Texts& texts);
  /// Called by the animation when it ends.
  void Deactivate() { object.Destroy(); }

 protected:
  void OnStart() override { ShowForAWhile(); }
  /// Hides the level's number during a pause, because the countdown after the pause appears in the
  /// same place.
  void OnLateUpdate() override { text->alpha = engine::Time::Scale() > 0 ? 1.f : 0.f; }

 private:
  engine::Routine ShowForAWhile();

  Race* _race = nullptr;
};

/// Shows testers the scene, level, distance and frames per second. Needs --debug, and
/// WatermarkStatus in GameConfig.json.
class Watermark : public engine::Component {
 public:
  // The text that testers see. The template sets it.
  engine::Ref<engine::Text> text;

  void Constructor(Race& race) { _race = &race; }
  void SetShown(bool isShown) { text->object.SetActive(isShown); }

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void CountPicture();

  Race* _race = nullptr;
  std::chrono::steady_clock::time_point _lastPicture, _lastWritten;
  float _fps = 0;
};

}  // namespace game
