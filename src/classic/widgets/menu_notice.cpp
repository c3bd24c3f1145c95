#include "classic/widgets/menu_notice.h"

namespace classic {

engine::Routine MenuNotice::Show() {
  line->object.SetActive(true);
  motion.Play("Show");
  co_await engine::RealSeconds(time);
  motion.Play("Hide");
  co_await engine::RealSeconds(0.3);
  line->object.SetActive(false);
}

}  // namespace classic
