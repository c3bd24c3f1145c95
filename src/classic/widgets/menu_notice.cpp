/*
 * Keeps at most one hiding routine: Appear and Leave both stop the old one before they start
 * another.
 */
#include "classic/widgets/menu_notice.h"

namespace classic {

void MenuNotice::Appear() {
  line->object.SetActive(true);
  motion.Play("Show");
  _leaving.Stop();  // stops the fading of an earlier notice
  _leaving = LeaveAfter(time);
}

void MenuNotice::Leave() {
  if (!line->object.IsActive()) return;
  _leaving.Stop();
  _leaving = LeaveAfter(0);
}

engine::Routine MenuNotice::LeaveAfter(float seconds) {
  co_await engine::RealSeconds(seconds);
  motion.Play("Hide");
  // Gives "Hide" time to play before the line is switched off.
  co_await engine::RealSeconds(0.3);
  line->object.SetActive(false);
}

}  // namespace classic
