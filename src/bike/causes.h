// Lets several components influence a bike in the same way at the same time. For example, nitro and
// a ramp can both push the bike. Each component sets and removes only its own value. `Combine`
// returns one value for all components.
#pragma once
#include <algorithm>
#include <vector>

#include "engine/scene/component.h"

namespace game {

template <class T>
class Causes {
 public:
  void Set(engine::Component& who, T value) {
    const auto known = Find(who);
    if (known == _all.end())
      _all.push_back({who, value});
    else
      known->value = value;
  }
  void TakeBack(engine::Component& who) {
    if (const auto known = Find(who); known != _all.end()) _all.erase(known);
  }

  /// Combines the values of all components with `add`, starting from `result`. Skips components
  /// that no longer exist.
  template <class Result, class Add>
  Result Combine(Result result, Add add) const {
    for (const Cause& cause : _all)
      if (cause.who) result = add(result, cause.value);
    return result;
  }

 private:
  struct Cause {
    engine::Ref<engine::Component> who;
    T value;
  };
  auto Find(engine::Component& who) {
    return std::ranges::find_if(_all,
                                [&](const Cause& cause) { return cause.who == engine::Ref(who); });
  }
  std::vector<Cause> _all;
};

}  // namespace game
