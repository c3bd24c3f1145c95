/*
 * Ends the run at once as `CarTrashed`, whatever number of falls is passed.
 */
#include "classic/run/fall.h"

#include "classic/run/run.h"

namespace classic {

void Fall::GiveUp(int) {
  _run->End(GameResult::CarTrashed);
}

}  // namespace classic
