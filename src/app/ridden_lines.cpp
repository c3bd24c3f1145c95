/*
 * When the player wins a race, thins the path recorded on the bike, hands it to the path service
 * for the running game, and adds it to a JSON file.
 */
#include "app/ridden_lines.h"

#include "bike/level_player_path_recorder.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "engine/container/container.h"
#include "engine/device/files.h"
#include "engine/log.h"
#include "race/race.h"
#include "rivals/follow_the_path.h"
#include "road/level_player_path_service.h"

namespace app {

// `services` is kept by reference and used after each race, so the container must outlive this
// object.
RiddenLines::RiddenLines(engine::Container& services, std::filesystem::path file)
    : _services(services), _file(std::move(file)) {
  services.Get<game::Race>().Ended.Add(this, [this] { Keep(); });
}

void RiddenLines::Keep() {
  const auto& race = _services.Get<game::Race>();
  if (race.result != game::RaceResult::Won || !race.player) return;
  const auto& level = _services.Get<game::LevelDescriptionService>().ForLevel(race.level);
  const auto path = game::Thinned(race.player->Get<game::LevelPlayerPathRecorder>()->Path());
  // Comes before the work on the file, so the service gets the path even if the file can't be read
  // or written.
  _services.Get<game::LevelPlayerPathService>().AddPath(race.level, path);
  try {
    game::LevelPlayerPathStaticData all;
    // Refuses any other kind of file, such as a saved game, instead of overwriting it.
    if (const auto old = engine::ReadWholeFile(_file))
      engine::ReadJson(all, *old, _file.string(), engine::UnknownKeys::Refuse);
    // Adds to the paths read above. A level that is won twice gets two entries with the same Id.
    all.LevelPlayerPath.push_back({.Id = level.ID, .Path = path});
    if (_file.has_parent_path()) std::filesystem::create_directories(_file.parent_path());
    engine::WriteWholeFile(_file, engine::ToJson(all, engine::JsonStyle::Pretty) + "\n");
    engine::log::Info("the line of level {} is kept: {} points", race.level, path.size());
  } catch (const std::exception& error) {
    // An error while reading skips the write, so the old file stays as it was.
    engine::log::Error("the line of level {} is not kept: {}", race.level, error.what());
  }
}

}  // namespace app
