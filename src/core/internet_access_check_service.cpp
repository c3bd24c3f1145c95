/*
 * Answers from the network's present reachability, and calls Completed before it returns the
 * finished task.
 */
#include "core/internet_access_check_service.h"

#include "engine/device/network.h"

namespace game {

engine::Task<bool> InternetAccessCheckService::HasInternet() {
  const bool isThere = _network.IsReachable();
  Completed(isThere);
  return engine::Task<bool>::Finished(isThere);
}

}  // namespace game
