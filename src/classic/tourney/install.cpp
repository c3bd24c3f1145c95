/*
 * Registers the classes for rivals, boards and the tourney with the container. Classes that others
 * request by a base type are also registered under it with As.
 */
#include "classic/tourney/install.h"

#include "classic/boards/internet_imitation.h"
#include "classic/boards/kept_record.h"
#include "classic/boards/local_platform.h"
#include "classic/boards/record_service.h"
#include "classic/boards/simulated_users.h"
#include "classic/boards/tourney_clock.h"
#include "classic/endless/endless.h"
#include "classic/rivals/flags.h"
#include "classic/rivals/rival_difficult.h"
#include "classic/rivals/rivals.h"
#include "classic/rivals/tournament_rivals.h"
#include "classic/tourney/tourney.h"
#include "engine/container/container.h"

namespace classic {

void InstallTourney(engine::Container& services) {
  services.Add<Rivals>();
  services.Add<Flags>();
  services.Add<RivalDifficult>();
  services.Add<TournamentRivalsCollector>();

  // Tourney's constructor asks for a TourneyClock and an ISocialPlatform, so both need an entry
  // under that type.
  services.Add<UtcTourneyClock>().As<TourneyClock>();
  services.Add<AndroidUserList>();
  // These settings are read from the SettingsStore under their own key, hence the factory. The
  // plus sign turns the lambda into a plain function pointer.
  services.Add<AndroidSocialSettings>(+[](engine::Container& services) {
    return std::make_unique<AndroidSocialSettings>(ReadKept<AndroidSocialSettings>(
        services.Get<engine::SettingsStore>(), AndroidSocialSettings::Key));
  });
  services.Add<AndroidLocalSocialPlatform>();
  services.Add<InternetImitationSocialPlatform>().As<ISocialPlatform>();
  services.Add<TourneyRecordService>();
  services.Add<EndlessRecordService>();

  services.Add<Endless>();
  services.Add<Leagues>();
  services.Add<Tourney>();
}

}  // namespace classic
