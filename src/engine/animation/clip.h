// What an animator does in one of its states: motions and calls along a time line. Templates write
// it once, in one statement:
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
  /// When what follows begins: seconds from the start of the state. Without it, at once.
  Clip& At(float seconds) {
    _cursor = seconds;
    return *this;
  }

  /// It starts away and comes home.
  template <class T>
  Clip& From(T& thing, const AwayOf<T>& away, float seconds, const Ease& ease = Ease::Out) {
    return Move(thing, away, seconds, ease, true);
  }
  /// It starts where it is, goes away and stays there until the next state.
  template <class T>
  Clip& To(T& thing, const AwayOf<T>& away, float seconds, const Ease& ease = Ease::Out) {
    return Move(thing, away, seconds, ease, false);
  }
  /// The same for a number, vector or colour of a component.
  template <class T, class Owner, class Value>
  Clip& From(T& component, Value Owner::* field, std::type_identity_t<Value> away, float seconds,
             const Ease& ease = Ease::Out) {
    return MoveField(component, component.*field, away, seconds, ease, true);
  }
  template <class T, class Owner, class Value>
  Clip& To(T& component, Value Owner::* field, std::type_identity_t<Value> away, float seconds,
           const Ease& ease = Ease::Out) {
    return MoveField(component, component.*field, away, seconds, ease, false);
  }

  /// Calls a method of a component, if that still lives.
  template <class T, class Owner, class Result, class... Parameters, class... Values>
  Clip& Call(T& component, Result (Owner::*method)(Parameters...), Values... values) {
    T* thing = &component;
    return AddCall(component.GetHandle(), [=] { (thing->*method)(values...); });
  }
  /// Switches it off or on, until the next state. An animator can switch off its own object, too;
  /// then it takes somebody else to switch it on.
  Clip& SwitchOff(SceneObject& object) { return Switch(object, false); }
  Clip& SwitchOff(Component& component) { return Switch(component.object, false); }
  Clip& SwitchOn(SceneObject& object) { return Switch(object, true); }
  Clip& SwitchOn(Component& component) { return Switch(component.object, true); }

  /// Begins by itself when this value comes to be so. Several: when all are so.
  Clip& When(std::string_view value, float wanted = 1) {
    _conditions.push_back({std::string(value), wanted});
    return *this;
  }
  /// The number is the clock, 1 is one second. Without `When`, it is always in force, beside
  /// whatever else plays.
  Clip& By(std::string_view value) {
    _clock = value;
    return *this;
  }
  /// What plays when this is over.
  Clip& Then(std::string_view state) {
    _next = state;
    return *this;
  }
  /// Starts again and again; after so many seconds, or when all in it is over.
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
    int channel = -1;  // the animator's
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
  template <class T, class Away>
  Clip& Move(T& thing, const Away& away, float seconds, const Ease& ease, bool isFrom) {
    detail::Part parts[detail::MostParts];
    const int count = away.Parts(parts);
    detail::Target target;
    if constexpr (requires { thing.MotionTarget(); })
      target = thing.MotionTarget();
    else
      target = detail::TargetOf(thing);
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
  /// How far from home, so many seconds after it started from `start`.
  detail::Distance Where(int channel, float time, const detail::Distance& start) const;

  std::string _name;
  float _cursor = 0;
  std::vector<Track> _tracks;     // by rising start
  std::vector<TimedCall> _calls;  // by rising time
  std::vector<TimedSwitch> _switches;
  std::vector<Condition> _conditions;
  std::string _clock, _next;
  bool _loops = false;
  float _loopLength = 0;
};

}  // namespace engine
