// One state of an animator: its motions, switches and calls on a time line. Templates write it in
// one statement:
//
//   motion.State("Open").From(horizon, {.scale = 0}, 0.2)
//             .At(0.20).From(sun, {.y = -390}, 0.35)
//             .At(0.74).Call(view, &EndGameWindow::CheckReward);
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/ease.h"
#include "engine/animation/motion.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace engine {

class Clip {
 public:
  /// Sets the start time of the motions that follow, in seconds from the start of the state.
  /// Without `At`, they start at 0.
  Clip& At(float seconds) {
    _cursor = seconds;
    return *this;
  }

  /// Animates the object from `away` to its normal look. `away` says what is different at the
  /// start, such as position, size or colour.
  template <class T>
  Clip& From(T& thing, const AwayOf<T>& away, float seconds, const Ease& ease = Ease::Out) {
    return Move(detail::TargetIn(thing), away, seconds, ease, true);
  }
  /// Animates the object from its normal look to `away`. It keeps that look until the next state.
  template <class T>
  Clip& To(T& thing, const AwayOf<T>& away, float seconds, const Ease& ease = Ease::Out) {
    return Move(detail::TargetIn(thing), away, seconds, ease, false);
  }
  /// Animates a single field of a component from `away` to its normal value: a number, a vector or
  /// a colour. The next function, To, animates the field from its normal value to `away`.
  template <class T, class Owner, class Value>
  Clip& From(T& component, Value Owner::*field, std::type_identity_t<Value> away, float seconds,
             const Ease& ease = Ease::Out) {
    return MoveField(component, component.*field, away, seconds, ease, true);
  }
  template <class T, class Owner, class Value>
  Clip& To(T& component, Value Owner::*field, std::type_identity_t<Value> away, float seconds,
           const Ease& ease = Ease::Out) {
    return MoveField(component, component.*field, away, seconds, ease, false);
  }

  /// Calls a method of a component, if the component still exists.
  template <class T, class Owner, class Result, class... Parameters, class... Values>
  Clip& Call(T& component, Result (Owner::*method)(Parameters...), Values... values) {
    T* thing = &component;
    return AddCall(component.GetHandle(), [=] { (thing->*method)(values...); });
  }
  /// Switches the object off or on until the next state. An animator that switches off its own
  /// object cannot switch it on again.
  Clip& SwitchOff(SceneObject& object) { return Switch(object, false); }
  Clip& SwitchOff(Component& component) { return Switch(component.object, false); }
  Clip& SwitchOn(SceneObject& object) { return Switch(object, true); }
  Clip& SwitchOn(Component& component) { return Switch(component.object, true); }

  /// Starts the state when this value becomes `wanted`. If you call When several times, all values
  /// must fit.
  Clip& When(std::string_view value, float wanted = 1);
  /// Lets a value decide how far the state has played, instead of the clock. If the value is 2, the
  /// state looks as it does after 2 s. Without `When`, the state is always active, even while
  /// another state plays.
  Clip& By(std::string_view value) {
    _clock = value;
    return *this;
  }
  /// Plays the given state after this one.
  Clip& Then(std::string_view state) {
    _next = state;
    return *this;
  }
  /// Repeats the state after this many seconds. With 0, repeats the state when all its motions have
  /// ended.
  Clip& Loop(float seconds = 0) {
    _loops = true;
    _loopLength = seconds;
    return *this;
  }

 private:
  friend class Animator;

  struct Track {
    detail::Target target;
    int property;
    detail::Distance goal;
    float start, seconds;
    Ease ease;
    bool isFrom;
    int channel = -1;  // index in the animator's `_channels`
  };
  struct TimedCall {
    float time;
    Handle handle;
    std::function<void()> call;
  };
  struct TimedSwitch {
    float time;
    Ref<SceneObject> object;
    bool isOn;
  };
  struct Condition {
    std::string value;
    float wanted;
  };

  explicit Clip(std::string_view name) : _name(name) {}
  template <class Away>
  Clip& Move(detail::Target target, const Away& away, float seconds, const Ease& ease,
             bool isFrom) {
    detail::Part parts[detail::MostParts];
    const int count = away.Parts(parts);
    return AddTracks(target, {parts, size_t(count)}, seconds, ease, isFrom);
  }
  template <class T, class Value>
  Clip& MoveField(T& component, Value& field, const Value& away, float seconds, const Ease& ease,
                  bool isFrom) {
    constexpr int Count = detail::NumbersIn<Value>;
    static_assert(Count > 0, "only a float, vector or colour can be moved");
    const detail::Part part = detail::FieldPart(away);
    return AddTracks({&field, component.GetHandle(), &detail::FieldMover(Count)}, {&part, 1},
                     seconds, ease, isFrom);
  }
  Clip& AddTracks(detail::Target target, std::span<const detail::Part> parts, float seconds,
                  const Ease& ease, bool isFrom);
  Clip& AddCall(Handle handle, std::function<void()> call);
  Clip& Switch(SceneObject& object, bool isOn);

  float Length() const;
  bool IsAlways() const { return !_clock.empty() && _conditions.empty(); }
  bool Moves(int channel) const;
  /// Returns how far a property is from its normal value after `time` seconds. `start` is how far
  /// it was when the state began.
  detail::Distance Where(int channel, float time, const detail::Distance& start) const;

  std::string _name;
  float _cursor = 0;
  std::vector<Track> _tracks;     // motions of this state, sorted by start time
  std::vector<TimedCall> _calls;  // function calls of this state, sorted by time
  std::vector<TimedSwitch> _switches;
  std::vector<Condition> _conditions;
  std::string _clock, _next;
  bool _loops = false;
  float _loopLength = 0;
};

}  // namespace engine
