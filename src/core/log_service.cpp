/*
 * Writes a line only if the category bits it asks for are all set in the configured mask, which is
 * read again on each call.
 */
#include "core/log_service.h"

#include "data/game_static_data.h"
#include "data/static_data_service.h"
#include "engine/log.h"

namespace game {

void LogService::Log(LogCategory category, std::string_view text, std::string_view about) {
  const int wanted = static_cast<int>(category);
  const int enabled = static_cast<int>(_staticData->GameConfig().EditorLog);
  // With a mask of 5, category 4 is written and category 2 is not; a category of 0 passes under
  // every mask.
  if ((enabled & wanted) != wanted) return;
  if (about.empty())
    engine::log::Info("{}", text);
  else
    engine::log::Info("{} ({})", text, about);
}

}  // namespace game
