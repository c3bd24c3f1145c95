// Moves things of a template: windows that open, a counter that swells, a turntable, a camera.
//
//   auto& motion = trick.Animate();                       // or object.Add<Animator>()
//   motion.State("Show").From(trick, {.x = 500, .alpha = 0}, 0.18);
//   motion.State("Hide").To(trick, {.y = 132, .alpha = 0}, 0.2)
//                       .At(0.2).Call(view, &GameRewardViewer::Deactivate);
//   motion.State("Hidden").When("Show", false).To(purse, {.x = 500}, 0.25);
//   view.animator = motion;                               // see animation.h
//
// How it behaves:
// - Home is what template and code say. A motion is a distance from home, added for one frame and
//   never written back, so code may move the same thing.
// - `Play` starts a state from its beginning, also one that already plays. Calls at 0 happen inside
//   it; calls that the left state had not reached never come.
// - What the new state does not mention goes home: it runs on if it was on its way, else it returns
//   in the time it took to leave, 0.25 s at most.
// - A state with `When` begins when its value changes to that, looked at once a frame. If no state
//   fits, everything goes home.
// - At birth and when switched on again, the state that fits the values stands at its end.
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

  /// Runs in a pause too: for windows.
  bool realTime = false;
  float speed = 1;

  /// Describes a state. The same name goes on with the same state.
  Clip& State(std::string_view name);

  // Components use these through an Animation<…>, which knows the names.
  void Play(std::string_view state);
  /// All goes home, and what was still to be called is dropped.
  void Stop();
  void Set(std::string_view value, float number);
  /// Set for one look: the state that waits for it begins.
  void SetTrigger(std::string_view value);
  float Value(std::string_view value) const;
  /// A state, or any, has not reached its end. One that loops never does.
  bool IsPlaying(std::string_view state = {}) const;
  /// In seconds; 0 if there is no such state.
  float Length(std::string_view state) const;
  bool Has(std::string_view name) const;

  /// What the component that uses it will ask for. What is missing is an error line at birth.
  void Expect(std::span<const std::string_view> names);

  void Constructor();

 protected:
  void OnEnabled() override { Wake(); }
  void OnDisabled() override;

 private:
  friend class AnimationSystem;

  /// One property of one thing.
  struct Channel {
    detail::Target target;
    int property;
    const Clip* owner;           // a state that is always in force has its own
    const Clip* clip = nullptr;  // whose motion it follows; none: at home or on its way there
    float time = 0;              // in that state
    detail::Distance start;      // where it was when that began
    detail::Distance now;
    float homeTime = 0, homeSeconds = 0;  // on its way home from `start`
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
  std::vector<std::pair<Ref<SceneObject>, bool>> _switched;  // and how they were
  uint32_t _beginnings = 0;                                  // a call may begin another state
  bool _isPrepared = false, _isAwake = false;
};

}  // namespace engine
