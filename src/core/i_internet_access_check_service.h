// Whether the internet can be reached. Where a check takes time, others may wait for its end:
//
//   if (co_await _internet.HasInternet()) …
#pragma once
#include "engine/async/event.h"
#include "engine/async/task.h"

namespace game {

class IInternetAccessCheckService {
 public:
  virtual ~IInternetAccessCheckService() = default;
  /// Never fails.
  virtual engine::Task<bool> HasInternet() = 0;
  /// A check was started and has not ended; Completed will tell.
  virtual bool IsActiveChecking() const = 0;

  engine::Event<bool> Completed;
};

}  // namespace game
