// Animates the objects of a template: windows that open, counters that swell, a turntable, a
// camera.
//
//   auto& motion = trick.Animate();                       // or object.Add<Animator>()
//   motion.State("Show").From(trick, {.x = 500, .alpha = 0}, 0.18);
//   motion.State("Hide").To(trick, {.y = 132, .alpha = 0}, 0.2)
//                       .At(0.2).Call(view, &GameRewardViewer::Deactivate);
//   motion.State("Hidden").When("Show", false).To(purse, {.x = 500}, 0.25);
//   view.animator = motion;                               // see animation.h
//
// How it behaves:
// - "Home" is the position, size and colour that template and code have set. An animator never
//   changes home. It only adds its movement to home, so code can move the same object meanwhile.
// - `Play` starts a state from its beginning, even if it is already playing. Calls at time 0 run
//   inside `Play`. Calls that the previous state had not reached yet are dropped.
// - Objects that the new state does not move return home. The return takes as long as the movement
//   away from home, but at most 0.25 s. Objects that are already returning just continue.
// - A state with `When` starts when its value changes to the wanted number. Values are checked once
//   a frame. If no state fits, everything returns home.
// - When the object is created or switched on again, the state that fits the values is not played.
//   Everything jumps to the end of this state at once.
#pragma once
#include <deque>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/clip.h"
#include "engine/scene/component.h"

namespace engine {

class AnimationSystem;

class Animator final : public Component {
 public:
  Animator();
  ~Animator() override;

  /// True to keep running while the game is paused, for example in windows.
  bool realTime = false;
  float speed = 1;

  /// Returns the state with this name. Creates the state if it does not exist yet.
  Clip& State(std::string_view name);

  // Components call Play and the functions below it through an Animation<…>, which checks the
  // names.
  void Play(std::string_view state);
  /// Stops the current state. All objects return to the positions that template and code have set.
  /// Functions that the state would have called later (see Clip::Call) are not called.
  void Stop();
  void Set(std::string_view value, float number);
  /// Sets the value to 1 for one frame. This starts the state that waits for this value.
  void SetTrigger(std::string_view value);
  float Value(std::string_view value) const;
  /// True while the given state plays. Without a name, any state counts. A looping state never
  /// ends.
  bool IsPlaying(std::string_view state = {}) const;
  bool Has(std::string_view name) const;

  /// Sets the names of states and values that must exist. If one is missing when the object is
  /// created, logs an error.
  void Expect(std::span<const std::string_view> names);

  void Constructor();

 protected:
  void OnEnabled() override { Wake(); }
  void OnDisabled() override;

 private:
  friend class AnimationSystem;

  /// One animated property of one object.
  struct Channel {
    detail::Target target;
    int property;
    const Clip* owner;  // the state that animates the property all the time, or null
    // The state that animates the property now. Null if the property has its original value or
    // returns to it.
    const Clip* clip = nullptr;
    float time = 0;          // s since the current state started
    detail::Distance start;  // distance from the normal value when the state started
    detail::Distance now;
    float homeTime = 0;     // s since the property began to return to its original value
    float homeSeconds = 0;  // duration of the return to the original value, s
  };
  struct Number {
    std::string name;
    float value = 0;
    float seen = 0;
    bool isTrigger = false;
  };

  void Prepare();
  void Wake();
  void Begin(const Clip* clip);
  void StandAtEnd(const Clip& clip);
  void SendHome(Channel& channel);
  void SwitchBack(const Clip* next);
  void LookAtValues();
  const Clip* Fitting(bool onlyChanged) const;
  bool Fits(const Clip& clip) const;
  void Advance(float seconds);
  void AdvanceState(float seconds);
  void Reach(float time);
  void Move(Channel& channel, float seconds);
  const Clip* FindClip(std::string_view name) const;
  Number& FindNumber(std::string_view name);
  const Number* FindNumber(std::string_view name) const;

  AnimationSystem& _system;
  std::deque<Clip> _clips;
  std::vector<Channel> _channels;
  std::vector<Number> _numbers;
  std::vector<std::string> _expected;
  const Clip* _state = nullptr;
  float _time = 0;
  size_t _nextCall = 0, _nextSwitch = 0;
  // Objects that the current state has switched on or off, and whether they were on before.
  std::vector<std::pair<Ref<SceneObject>, bool>> _switched;
  // Number of states started so far. If it grows while a state calls a function, that function has
  // started another state.
  uint32_t _beginnings = 0;
  bool _isPrepared = false, _isAwake = false;
};

}  // namespace engine
