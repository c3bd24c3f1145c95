#include "engine/async/event.h"

#include "engine/async/coroutine.h"
#include "engine/log.h"

namespace engine::detail {

void LogEventError() noexcept {
  try {
    throw;
  } catch (const Gone&) {
  } catch (const std::exception& error) {
    log::Error("an event's subscriber failed: {}", error.what());
  } catch (...) {
    log::Error("an event's subscriber failed: an unknown error");
  }
}

}  // namespace engine::detail
