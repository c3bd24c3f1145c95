// Small things that a race tells: that it begins, riders knocked out, the shield, the level, and
// where a tester is.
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

/// GO, for a race against others that begins without a duel. It comes as the curtain lifts, and
/// goes by itself.
class StartSignal : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::AudioSource> sound;
  engine::AudioClip clip;
  engine::Animation<"Show"> animator;

  // Called by its motion.
  void Sound() { sound->PlayOneShot(clip, 1); }
  void End() { object.Destroy(); }

 protected:
  void OnStart() override { animator.Play("Show"); }
};

/// Counts riders knocked out. A skull rises from each, hangs there for a moment and flies into the
/// counter, behind all words on its way.
class SkullCounterView : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> text;
  engine::Ref<engine::Text> meaning;   // of the counter: seen for a while with the first skull
  engine::Ref<engine::Image> icon;     // where skulls fly to
  engine::Ref<engine::Rectangle> sky;  // they fly in here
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

/// Seen as long as the shield is there.
class ShieldViewer : public engine::Component {
 public:
  // Set by the template.
  engine::Ref<engine::Image> icon;
  engine::Animation<"Show"> animator;

  void Init(engine::Ref<Shield> shield);

 private:
  void Show();
  engine::Ref<Shield> _shield;
};

/// Tells which level begins, then goes for good: after a while, or as soon as there is a road sign
/// to read.
class StartGameLevelLabel : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> text;
  engine::Ref<RoadWords> signs;
  float showTime = 3;  // s
  engine::Animation<"LevelLabel_Show", "LevelLabel_Hide"> animation;

  void Constructor(Race& race, engine::Texts& texts);
  /// Called at the end of its motions.
  void Deactivate() { object.Destroy(); }

 protected:
  void OnStart() override { ShowForAWhile(); }
  /// Makes way while the game stands still: the pause counts in at the same place.
  void OnUpdate() override { text->alpha = engine::Time::Scale() > 0 ? 1.f : 0.f; }

 private:
  engine::Routine ShowForAWhile();
};

/// For testers: scene, level, distance and pictures a second. Build options switch it on.
class Watermark : public engine::Component {
 public:
  // Set by the template.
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
