#include "templates/save_notice.h"

#include "ui/kit/kit.h"
#include "ui/save_notice.h"

namespace templates {

using namespace engine;

/// Adds a red strip with the warning. The strip is at the upper edge of the screen, where it covers
/// no part of a window or the HUD.
void SaveNotice(SceneObject& object) {
  constexpr int AboveTheCurtain = 201;
  constexpr Box Strip{0, 2492, 1440, 68};
  auto& screen = Screen(object, AboveTheCurtain);
  auto& strip = game::Plain(screen, "Strip", Strip, {game::Danger}, Hold::Top);
  strip.Write("YOUR PROGRESS CAN'T BE SAVED", Strip, {.size = 54, .color = game::White});
  auto& notice = object.Add<game::SaveNotice>();
  notice.strip = strip.object;
  strip.object.SetActive(false);
}

}  // namespace templates
