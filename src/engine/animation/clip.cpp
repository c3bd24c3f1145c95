/*
 * Builds the sorted time line of one state and computes from it how far a property stands from its
 * normal value. The adding functions stamp each entry with `_cursor` and return the clip, so that
 * calls can be chained. `Length` and `Where` rely on the order that InsertByTime keeps.
 */
#include "engine/animation/clip.h"

#include <algorithm>

namespace engine {

namespace {
template <class Timed, class Time>
void InsertByTime(std::vector<Timed>& all, Timed one, Time time) {
  // Finds the place behind entries with the same time, so two calls at 0.2 s stay in the order in
  // which they were added.
  auto place = std::upper_bound(all.begin(), all.end(), one.*time,
                                [&](float t, const Timed& other) { return t < other.*time; });
  all.insert(place, std::move(one));
}
}  // namespace

Clip& Clip::AddTracks(detail::Target target, std::span<const detail::Part> parts, float seconds,
                      const Ease& ease, bool isFrom) {
  for (const detail::Part& part : parts)
    InsertByTime(
        _tracks,
        Track{target, part.property, part.distance, _cursor, std::max(seconds, 0.f), ease, isFrom},
        &Track::start);
  return *this;
}

Clip& Clip::AddCall(Handle handle, std::function<void()> call) {
  InsertByTime(_calls, TimedCall{_cursor, handle, std::move(call)}, &TimedCall::time);
  return *this;
}

Clip& Clip::Switch(SceneObject& object, bool isOn) {
  InsertByTime(_switches, TimedSwitch{_cursor, object, isOn}, &TimedSwitch::time);
  return *this;
}

Clip& Clip::When(std::string_view value, float wanted) {
  _conditions.push_back({std::string(value), wanted});
  return *this;
}

float Clip::Length() const {
  if (_loopLength > 0) return _loopLength;
  float length = 0;
  // Needs all tracks, because the last to start need not be the last to end: 0 + 0.5 s outlasts
  // 0.2 + 0.1 s.
  for (const Track& track : _tracks) length = std::max(length, track.start + track.seconds);
  if (!_calls.empty()) length = std::max(length, _calls.back().time);
  if (!_switches.empty()) length = std::max(length, _switches.back().time);
  return length;
}

bool Clip::Moves(int channel) const {
  for (const Track& track : _tracks)
    if (track.channel == channel) return true;
  return false;
}

detail::Distance Clip::Where(int channel, float time, const detail::Distance& start) const {
  using detail::Distance;
  Distance place = start;
  bool isFirst = true;
  for (const Track& track : _tracks) {
    if (track.channel != channel) continue;
    if (time < track.start) {
      // A From motion that is still waiting already holds its away value, so the normal look does
      // not flash up before it starts. Between two tracks, the property stays where the earlier
      // one left it.
      if (isFirst && track.isFrom) place = track.goal;
      break;
    }
    // A track without duration is at its end at once. This also avoids a division by zero.
    const float share = track.seconds > 0 ? Clamp01((time - track.start) / track.seconds) : 1;
    const Distance from = track.isFrom ? track.goal : place;
    const Distance to = track.isFrom ? Distance{} : track.goal;
    place = Distance::Between(from, to, track.ease(share));
    isFirst = false;
  }
  return place;
}

}  // namespace engine
