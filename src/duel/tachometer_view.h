// What players see of the duel at the start: the dial with its zones and needle, the revs as a
// number, the countdown and the result.
#pragma once
#include "duel/drag_race.h"
#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_source.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace engine {
class Texts;
}

namespace game {

class TachometerView : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<DragRace> duel;
  // Arcs on the dial. An arc with a `fill` of 1 covers the whole dial, which is half a circle.
  engine::Ref<engine::Ring> goodZone, excellentZone;
  engine::Ref<engine::Ring> revs;
  engine::Ref<engine::Rectangle> needle;
  // Glow in front of the needle. It flashes when the finger touches the screen.
  engine::Ref<engine::Image> arrowGlow;
  engine::Ref<engine::Text> rpmText;
  engine::Ref<engine::Text> countdown;
  // `reason` says how much power was won, or why the start was slow.
  engine::Ref<engine::Text> result, reason;
  engine::Ref<engine::Rectangle> resultBanner;
  std::vector<engine::Ref<engine::Rectangle>> coloringImages;  // take the colour of the result
  engine::Animation<"Show", "Hide"> dial;
  engine::Animation<"Fall"> figures;
  engine::Animation<"Get"> zones;  // played when the needle enters the best zone
  engine::Animation<"Show"> banner;
  engine::Ref<engine::AudioSource> sound;
  engine::AudioClip countdownClip, goClip;

  void Constructor(engine::Texts& texts) { _texts = &texts; }
  /// Removes everything that the duel has shown, and so makes room for the HUD. Called by the
  /// animation when the result has faded.
  void End() { object.Destroy(); }

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void ShowZones();
  void Hold(bool isHeld);
  void ShowTime(int left);
  void ShowResult(ZoneType zone);
  void SayReason(ZoneType zone);
  std::string Word(const char* key, const char* otherwise) const;

  engine::Texts* _texts = nullptr;
  bool _hasZones = false;
  ZoneType _lastZone = ZoneType::Empty;
};

}  // namespace game
