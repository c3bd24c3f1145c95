/*
 * Waits for each piece of news in turn, and logs a failure so that the next one still gets its
 * turn.
 */
#include "classic/menu/menu_news.h"

#include "engine/log.h"

namespace classic {

engine::Task<> MenuNews::TellAll() {
  for (const auto& news : object.GetAllInChildren<IMenuNews>()) {
    try {
      co_await news->Tell();
    } catch (const engine::Gone&) {
      // Ends the whole loop, not just this news.
      throw;
    } catch (const std::exception& error) {
      engine::log::Error("The menu could not tell its news: {}", error.what());
    }
  }
}

}  // namespace classic
