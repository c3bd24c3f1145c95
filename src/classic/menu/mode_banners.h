// Announces modes that have just opened, each only once and at most one per visit to the menu.
// Modes that were open from the start are not announced.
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

/// The modes that were already announced.
struct BannersStartupInfo {
  RECORD(BannersStartupInfo);
  FIELD(bool, CyberBanerShowed) = false;
  FIELD(bool, HeistBanerShowed) = false;
  FIELD(bool, KnocoutBanerShowed) = false;
  FIELD(bool, EndlessBanerShowed) = false;

  bool& ShownOf(GameType type);

  /// Loads from `store` which modes were announced. If nothing is saved yet, the modes that are
  /// already open count as announced.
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
