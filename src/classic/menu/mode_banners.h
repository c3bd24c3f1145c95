// Tells once of each mode that has just opened, one a visit to the menu. What was open from the
// start is no news.
#pragma once
#include "classic/menu/menu_news.h"
#include "classic/rules/game_type.h"
#include "engine/content/record.h"
#include "ui/window_base.h"

namespace engine {
class SettingsStore;
}
namespace game {
class GameFactory;
namespace legacy {
struct FirebaseParameters;
}
}  // namespace game

namespace classic {

class GameLoader;
class JobManager;
class RaceManager;

/// What the player has been told.
struct BannersStartupInfo {
  RECORD(BannersStartupInfo);
  FIELD(bool, CyberBanerShowed) = false;
  FIELD(bool, HeistBanerShowed) = false;
  FIELD(bool, KnocoutBanerShowed) = false;
  FIELD(bool, EndlessBanerShowed) = false;

  bool& ShownOf(GameType type);

  /// Who played before there were banners knows what he has played.
  static BannersStartupInfo Load(engine::SettingsStore& store, int campaignProgress,
                                 int raceProgress,
                                 const game::legacy::FirebaseParameters& parameters);
  void Save(engine::SettingsStore& store) const;
};

class ModeBanner final : public game::WindowBase {
 public:
  // --- set by the template
  engine::Ref<engine::Image> icon;
  engine::Ref<engine::Text> name, sentence;
  engine::Ref<engine::Button> playButton;

  void Constructor(GameLoader& loader) { _loader = &loader; }
  void Show(GameType type);

 private:
  void Play();

  GameLoader* _loader = nullptr;
  GameType _type = GameType::Unknown;
};

class ModeBanners final : public engine::Component, public IMenuNews {
 public:
  void Constructor(GameLoader& loader, JobManager& jobs, RaceManager& races,
                   game::legacy::FirebaseParameters& parameters, engine::SettingsStore& store,
                   game::GameFactory& factory);

  engine::Task<> Tell() override;

 private:
  GameLoader* _loader = nullptr;
  JobManager* _jobs = nullptr;
  RaceManager* _races = nullptr;
  game::legacy::FirebaseParameters* _parameters = nullptr;
  engine::SettingsStore* _store = nullptr;
  game::GameFactory* _factory = nullptr;
};

}  // namespace classic
