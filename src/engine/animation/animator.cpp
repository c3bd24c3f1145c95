/*
 * Plays named states made of timed tracks, calls and switches, and works out how far each property
 * is from its home value. Template functions fill `_clips`, and Prepare turns their tracks into
 * channels, which hold the motion between frames. Advance looks at the values, may begin another
 * state, lets Reach do what is due, and then updates the channels; AnimationSystem applies them to
 * the scene. A call or switch can begin another state or disable the animator midway, so
 * `_beginnings` counts such changes and running methods compare it before they go on.
 */
#include "engine/animation/animator.h"

#include <algorithm>
#include <utility>

#include "engine/animation/animation_system.h"
#include "engine/log.h"

namespace engine {

namespace {
// When a state ends, its changes are undone within this many seconds.
constexpr float LongestReturnTime = 0.25f;
constexpr float Slack = 1e-4f;          // tolerance, because adding up many frames is not exact
constexpr float AfterEveryClip = 1e9f;  // s; later than the end of any state
}  // namespace

Animator::Animator() : _system(world.System<AnimationSystem>()) {
  _system._animators.push_back(this);
}

Animator::~Animator() {
  std::erase(_system._animators, this);
}

// --- functions that templates call

Clip& Animator::State(std::string_view name) {
  // The caller may add to the clip it gets, so Prepare has to run again before the next use.
  _isPrepared = false;
  for (Clip& clip : _clips)
    if (clip._name == name) return clip;
  return _clips.emplace_back(Clip(name));
}

void Animator::Expect(std::span<const std::string_view> names) {
  _expected.insert(_expected.end(), names.begin(), names.end());
}

void Animator::Constructor() {
  Prepare();
  std::string missing;
  for (const std::string& name : _expected)
    if (!Has(name)) missing += fmt::format("{}'{}'", missing.empty() ? "" : ", ", name);
  if (missing.empty()) return;
  std::string known;
  for (const Clip& clip : _clips)
    known += fmt::format("{}'{}'", known.empty() ? "" : ", ", clip._name);
  log::Error("the animator of '{}' has no state or value {}; its states are {}", object.Path(),
             missing, known.empty() ? "none" : known);
}

/// Creates a channel for each property that any state animates.
void Animator::Prepare() {
  if (_isPrepared) return;
  _isPrepared = true;
  for (Clip& clip : _clips) {
    // Ordinary states share one channel for each property, so a new state can go on from where the
    // last one left it. A state that is always on gets channels of its own, which Begin does not
    // touch.
    const Clip* owner = clip.IsAlways() ? &clip : nullptr;
    for (Clip::Track& track : clip._tracks) {
      const auto isIts = [&](const Channel& channel) {
        return channel.target.thing == track.target.thing && channel.property == track.property &&
               channel.target.mover == track.target.mover && channel.owner == owner;
      };
      const auto found = std::find_if(_channels.begin(), _channels.end(), isIts);
      track.channel = static_cast<int>(found - _channels.begin());
      if (found == _channels.end())
        _channels.push_back({.target = track.target, .property = track.property, .owner = owner});
    }
    for (const Clip::Condition& condition : clip._conditions) FindNumber(condition.value);
    if (!clip._clock.empty()) FindNumber(clip._clock);
  }
}

const Clip* Animator::FindClip(std::string_view name) const {
  for (const Clip& clip : _clips)
    if (clip._name == name) return &clip;
  return nullptr;
}

const Animator::Number* Animator::FindNumber(std::string_view name) const {
  for (const Number& number : _numbers)
    if (number.name == name) return &number;
  return nullptr;
}

Animator::Number& Animator::FindNumber(std::string_view name) {
  if (const Number* found = std::as_const(*this).FindNumber(name))
    return const_cast<Number&>(*found);
  return _numbers.emplace_back(Number{.name = std::string(name)});
}

bool Animator::Has(std::string_view name) const {
  return FindClip(name) || FindNumber(name);
}

// --- switching the animator on and off

void Animator::Wake() {
  if (_isAwake) return;  // another component has already played a state, which woke this animator
  _isAwake = true;
  Prepare();
  _state = nullptr;
  // Values set before waking do not count as changes. The state that fits them is taken up below
  // at its end, without playing its way there.
  for (Number& number : _numbers) number.seen = number.value;
  for (Channel& channel : _channels) {
    channel.clip = channel.owner;
    channel.now = channel.start = {};
    channel.homeTime = channel.homeSeconds = 0;
    Move(channel, 0);
  }
  if (const Clip* clip = Fitting(false)) StandAtEnd(*clip);
  _system._isStale = true;
}

void Animator::OnDisabled() {
  _isAwake = false;
  ++_beginnings;
  SwitchBack(nullptr);
}

void Animator::StandAtEnd(const Clip& first) {
  const Clip* clip = &first;
  // The limit ends the search in a ring of states. If A and B lead to each other and are the only
  // clips, a search from A takes two steps and stops at A again.
  for (size_t steps = 0; steps < _clips.size() && !clip->_loops; ++steps) {
    const Clip* next = clip->_next.empty() ? nullptr : FindClip(clip->_next);
    if (!next) break;
    clip = next;
  }
  _state = clip;
  _time = clip->_loops ? 0 : clip->Length();
  // Skips the calls of the state, but Reach below still makes the switches due by `_time`, so
  // objects are as if the state had been played.
  _nextCall = clip->_calls.size();
  _nextSwitch = 0;
  for (size_t i = 0; i < _channels.size(); ++i) {
    Channel& channel = _channels[i];
    if (channel.owner || !clip->Moves(static_cast<int>(i))) continue;
    channel.clip = clip;
    Move(channel, 0);
  }
  Reach(_time);
}

// --- states

void Animator::Play(std::string_view state) {
  if (!object.IsActive()) return;
  // Wakes first, because waking later would replace the played state with the one that fits the
  // values.
  Wake();
  const Clip* clip = FindClip(state);
  if (!clip) {
    log::Error("'{}' was asked to play '{}', which its animator does not have", object.Path(),
               state);
    return;
  }
  if (!clip->IsAlways()) Begin(clip);
}

void Animator::Stop() {
  if (_isAwake) Begin(nullptr);
}

void Animator::Begin(const Clip* clip) {
  Prepare();
  ++_beginnings;
  for (size_t i = 0; i < _channels.size(); ++i) {
    Channel& channel = _channels[i];
    if (channel.owner) continue;
    if (clip && clip->Moves(static_cast<int>(i))) {
      channel.clip = clip;
      channel.time = 0;
      channel.start = channel.now;
      channel.now = clip->Where(static_cast<int>(i), 0, channel.start);
    } else {
      SendHome(channel);
    }
  }
  _system._isStale = true;
  // Undoes the old switches before Reach(0) makes those of the new state. In the other order it
  // would undo the new ones too.
  SwitchBack(clip);
  _state = clip;
  _time = 0;
  _nextCall = _nextSwitch = 0;
  if (clip) Reach(0);
}

void Animator::SendHome(Channel& channel) {
  if (!channel.clip) return;
  const Clip& clip = *channel.clip;
  const int index = static_cast<int>(&channel - _channels.data());
  // A clip that ends at home brings the channel back by itself. The channel then keeps that clip,
  // and Move lets its time run on although the state has changed.
  const bool isOnItsWay = !clip._loops && clip._clock.empty() &&
                          clip.Where(index, AfterEveryClip, channel.start).IsNone();
  if (isOnItsWay) return;
  // The way back takes as long as the last listed track that has begun has been moving. If that
  // track starts at 0.5 s, takes 0.4 s and is interrupted at 0.6 s, the return takes 0.1 s; after
  // its full 0.4 s the limit of 0.25 s applies. A track with `isFrom` counts with its full length.
  // If none has begun, the property is home at once.
  float seconds = 0;
  for (const Clip::Track& track : clip._tracks)
    if (track.channel == index && channel.time >= track.start)
      seconds = track.isFrom ? track.seconds : std::min(track.seconds, channel.time - track.start);
  channel.clip = nullptr;
  channel.start = channel.now;
  channel.homeTime = 0;
  channel.homeSeconds =
      clip._clock.empty() ? std::min(seconds, LongestReturnTime) : LongestReturnTime;
}

/// Undoes what the last state has switched on or off. Leaves out objects that the next state
/// switches in the same way.
void Animator::SwitchBack(const Clip* next) {
  const auto staysSo = [&](const Ref<SceneObject>& object) {
    if (!next) return false;
    for (const Clip::TimedSwitch& one : next->_switches)
      if (one.time <= 0 && one.object == object && one.isOn == object->IsActiveItself())
        return true;
    return false;
  };
  // Empties the list first, because the loop adds to it again. An object that stays as it is keeps
  // its old `was`, so that a later state can still restore it.
  const auto switched = std::exchange(_switched, {});
  for (const auto& [object, was] : switched) {
    if (!object) continue;
    if (staysSo(object))
      _switched.emplace_back(object, was);
    else
      object->SetActive(was);
  }
}

/// Does everything that the current state has planned up to `time`: calls functions, and switches
/// objects on or off.
void Animator::Reach(float time) {
  const Clip& clip = *_state;
  const uint32_t beginning = _beginnings;
  while (_nextCall < clip._calls.size() && clip._calls[_nextCall].time <= time + Slack) {
    const Clip::TimedCall& call = clip._calls[_nextCall++];
    if (!call.handle.IsAlive()) continue;
    try {
      call.call();
    } catch (const std::exception& error) {
      log::Error("a call in the state '{}' of '{}': {}", clip._name, object.Path(), error.what());
    }
    if (beginning != _beginnings) return;
  }
  while (_nextSwitch < clip._switches.size() && clip._switches[_nextSwitch].time <= time + Slack) {
    const Clip::TimedSwitch& one = clip._switches[_nextSwitch++];
    if (!one.object) continue;
    // True for the animator's own object and its parents. While one of them is off, the animator
    // cannot switch it on again.
    bool isOurs = false;
    for (const SceneObject* above = &object; above; above = above->Parent())
      isOurs |= above == one.object.Get();
    // Notes only the first switch of an object, so that SwitchBack restores how it was before the
    // animator touched it, not a step in between.
    const bool isKnown = std::ranges::any_of(
        _switched, [&](const auto& known) { return known.first == one.object; });
    if (!isOurs && !isKnown) _switched.emplace_back(one.object, one.object->IsActiveItself());
    if (isOurs && !_isAwake) continue;
    one.object->SetActive(one.isOn);
    if (beginning != _beginnings) return;
  }
}

bool Animator::IsPlaying(std::string_view state) const {
  if (!_isAwake || !_state || (!state.empty() && _state->_name != state)) return false;
  return _state->_loops || _time + Slack < _state->Length();
}

// --- values

void Animator::Set(std::string_view value, float number) {
  FindNumber(value).value = number;
}

void Animator::SetTrigger(std::string_view value) {
  Number& number = FindNumber(value);
  number.value = 1;
  number.isTrigger = true;
}

float Animator::Value(std::string_view value) const {
  const Number* number = FindNumber(value);
  return number ? number->value : 0;
}

bool Animator::Fits(const Clip& clip) const {
  return std::ranges::all_of(clip._conditions, [&](const Clip::Condition& condition) {
    return Value(condition.value) == condition.wanted;
  });
}

// The first state in the order of `_clips` wins. States without conditions are left out, so values
// cannot start them.
const Clip* Animator::Fitting(bool onlyChanged) const {
  const auto hasChanged = [&](const Clip::Condition& condition) {
    const Number* number = FindNumber(condition.value);
    return number && number->value != number->seen;
  };
  for (const Clip& clip : _clips) {
    if (clip._conditions.empty() || !Fits(clip)) continue;
    if (!onlyChanged || std::ranges::any_of(clip._conditions, hasChanged)) return &clip;
  }
  return nullptr;
}

void Animator::LookAtValues() {
  bool hasChanged = false;
  for (const Number& number : _numbers) {
    if (number.value == number.seen) continue;
    for (const Clip& clip : _clips)
      for (const Clip::Condition& condition : clip._conditions)
        hasChanged |= condition.value == number.name;
  }
  if (!hasChanged) return;
  const Clip* next = Fitting(true);
  // A trigger lasts for one look. Since `seen` becomes 0 as well, the reset is no change, and the
  // next SetTrigger counts again.
  for (Number& number : _numbers) {
    if (number.isTrigger) number.value = 0;
    number.isTrigger = false;
    number.seen = number.value;
  }
  if (next) return Begin(next);
  // No state that asks for a changed value fits, so the current state goes on only if it is the
  // first that still fits. If `Show` falls from 1 to 0 and only the current state asks for 1,
  // Begin(nullptr) sends the channels home. This also ends a state started by Play.
  next = Fitting(false);
  if (!next || next != _state) Begin(next);
}

// --- every frame

void Animator::Advance(float seconds) {
  Prepare();
  LookAtValues();
  seconds *= speed;
  AdvanceState(seconds);
  for (Channel& channel : _channels) Move(channel, seconds);
}

void Animator::AdvanceState(float seconds) {
  if (!_state) return;
  const uint32_t beginning = _beginnings;
  const float length = _state->Length();
  if (!_state->_clock.empty()) {
    const float time = Value(_state->_clock);
    if (time < _time) _nextCall = _nextSwitch = 0;
    _time = time;
    return Reach(_time);
  }
  _time += seconds;
  if (_state->_loops && length > 0) {
    // A long frame may finish several rounds. With a length of 0.5 s and a time of 1.2 s, two
    // rounds end and 0.2 s remain. The maximum keeps the time from falling below 0 when Slack ends
    // a round slightly early.
    while (_time + Slack >= length) {
      Reach(length);
      if (beginning != _beginnings) return;
      _time = std::max(_time - length, 0.f);
      _nextCall = _nextSwitch = 0;
    }
    return Reach(_time);
  }
  Reach(_time);
  if (beginning != _beginnings || _state->_next.empty() || _time + Slack < length) return;
  const Clip* next = FindClip(_state->_next);
  if (!next)
    log::Error("the state '{}' of '{}' is followed by '{}', which does not exist", _state->_name,
               object.Path(), _state->_next);
  Begin(next);
}

void Animator::Move(Channel& channel, float seconds) {
  const int index = static_cast<int>(&channel - _channels.data());
  if (!channel.clip) {
    if (channel.homeTime >= channel.homeSeconds) {
      channel.now = {};
      return;
    }
    channel.homeTime += seconds;
    channel.now = detail::Distance::Between(
        channel.start, {}, Ease::Out(Clamp01(channel.homeTime / channel.homeSeconds)));
    return;
  }
  // A channel with an owner follows a value, and one of the current state copies `_time`, so
  // AdvanceState must run before. A channel still on its way home from an earlier state counts its
  // own time.
  if (channel.owner)
    channel.time = Value(channel.owner->_clock);
  else if (channel.clip == _state)
    channel.time = _time;
  else
    channel.time += seconds;
  channel.now = channel.clip->Where(index, channel.time, channel.start);
}

}  // namespace engine
