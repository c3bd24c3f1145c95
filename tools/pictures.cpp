// Takes the pictures for docs/ while a pilot plays the game:
//
//   build/tool_pictures docs                 all of them
//   build/tool_pictures out race near-miss   only these two
//
// Takes pictures of any moment of a race:
//
//   build/tool_pictures out 3@12 3@12.2 10@8 lightest
//   build/tool_pictures out 3@lobby 3@crash 3@finish 900x1200
//
// 3@12 is level 3 after 12 s of the race. 3@-2 is 2 s into the duel before the race. 3@crash+0.2 is
// 0.2 s after the crash. These words can be added:
//
//   lightest     lowest quality
//   900x1200     size of the pictures
//   clean        without the interface
//   seed7        other random numbers, so another race
//
// Takes the pictures for the loading screens of the classic game:
//
//   build/tool_pictures assets/pictures/loading loading
//
// tools/film makes the moving picture at the top of README.md. FilmScenes lists what it shows.
//
// The table `Pictures` lists the moment of each picture. If a picture does not look good, try
// another seed in its row.
#include <fmt/core.h>

#include <algorithm>
#include <charconv>
#include <functional>
#include <optional>
#include <span>

#include "app/game.h"
#include "app/pilot.h"
#include "bike/car_control.h"
#include "bike/moto_death.h"
#include "bike/nitro.h"
#include "bike/steer_target_setter.h"
#include "classic/levels/job_manager.h"
#include "classic/police/police.h"
#include "classic/scenery/moonlight.h"
#include "core/game_state_machine.h"
#include "core/states.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "data/window_static_data.h"
#include "engine/device/input.h"
#include "engine/device/window.h"
#include "engine/log.h"
#include "engine/render/camera.h"
#include "engine/render/graphics.h"
#include "engine/render/world_text.h"
#include "engine/ui/interface.h"
#include "engine/ui/interface_painter.h"
#include "flow/level_loader.h"
#include "garage/moto_sales.h"
#include "hud/covers_names.h"
#include "lobby/tap_tutorial.h"
#include "money/pick_coins_info_viewer.h"
#include "money/pickable_collector.h"
#include "money/wallet_service.h"
#include "race/race.h"
#include "riders/damage_effect_view.h"
#include "riders/personage_control.h"
#include "rivals/player_fighting_behaviour.h"
#include "road/road_scenery.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "shop/item_progress_service.h"
#include "traffic/car_enemy.h"
#include "traffic/passing_cars.h"
#include "ui/window_service.h"

using namespace engine;

namespace {

struct Size {
  int width = 720, height = 1280;
};

class Ride {
 public:
  Ride(int level, unsigned seed, const Quality& quality = Quality::FullAndSmooth(), Size size = {})
      : Ride(app::GameSetup{.assets = "assets", .level = level}, seed, quality, size) {}
  /// Opens the classic game. `classicScene` can also name a mode to start at once.
  explicit Ride(const std::string& classicScene)
      : Ride(app::GameSetup{.assets = "assets", .level = {}, .scene = classicScene}, 1,
             Quality::FullAndSmooth(), {}) {}

  // --- time
  void Run(float seconds) {
    for (; seconds > 0; seconds -= float(Time::RealDelta())) Frame(false);
  }
  void Until(const std::function<bool()>& condition, float longest = 90) {
    for (; !condition(); longest -= float(Time::RealDelta())) {
      if (longest < 0) throw std::runtime_error("timed out before the picture could be taken");
      Frame(false);
    }
  }
  void LeaveOutInterface() { _hasInterface = false; }
  /// Runs this many frames of the game, and returns the last one as a picture.
  Picture Roll(int frames) {
    for (int i = 1; i <= frames; ++i) Frame(i == frames);
    return _window.ReadPicture();
  }
  Picture Take() {
    if (!_hasInterface) ClearWords();
    const float speed = Time::Scale();
    Time::SetScale(0);
    for (int i = 0; i < 16; ++i) Frame(true);  // a new sky is complete only after several frames
    Time::SetScale(speed);
    // Wet roads reflect the previous frame, so several frames must be drawn.
    for (int i = 0; i < 3; ++i) Frame(true);
    return _window.ReadPicture();
  }

  /// Stops the game and takes a picture by moonlight, without the interface. `eye` is the place of
  /// the camera, and `target` is what it looks at. Both are relative to the player's bike: x to the
  /// right, y up, z ahead.
  Picture Film(Vector3 eye, Vector3 target, float fieldOfView) {
    auto& graphics = _game.services.Get<Graphics>();
    classic::ByMoonlight(graphics.air);
    Camera& camera = *graphics.MainCamera();
    for (const auto& part : camera.object.GetAll<Component>())
      if (part.Get() != &camera) part->SetEnabled(false);
    for (const auto& words : _game.world.FindAll<WorldText>()) words->object.SetActive(false);
    _hasInterface = false;
    Time::SetScale(0);
    camera.Cut(Zero);  // otherwise the speed of the race would blur the picture
    const Vector3 bike = Player().transform.Position();
    for (int i = 0; i < 4; ++i) {
      camera.transform.SetPosition(bike + eye);
      camera.transform.SetRotation(LookRotation(target - eye));
      camera.fieldOfView = fieldOfView;
      Frame(true);
    }
    return _window.ReadPicture();
  }

  // --- events
  template <class State>
  auto IsIn() {
    return [this] { return _game.services.Get<game::LevelStateMachine>().IsIn<State>(); };
  }
  void Race(float seconds) {
    Until(IsIn<game::LevelStates::RaceLoop>());
    Run(seconds);
  }
  /// Rides until the player is `distance` metres from the start.
  void Ahead(float distance) {
    Race(0);
    const float start = Player().transform.Position().z;
    Until([&] { return Player().transform.Position().z > start + distance; });
  }
  const DrawStatistics& Drawn() { return _game.services.Get<Graphics>().Statistics(); }
  SceneObject& Player() { return *_game.services.Get<game::Race>().player; }
  float Speed() { return Player().Get<game::CarControl>()->speed; }
  /// True if a car is between `ahead.x` and `ahead.y` metres ahead of the player, and between
  /// `aside.x` and `aside.y` metres to the left or right. `Vehicle` can also be classic::Police.
  template <class Vehicle = game::CarEnemy>
  bool HasCar(Vector2 ahead, Vector2 aside) {
    const Vector3 player = Player().transform.Position();
    return std::ranges::any_of(_game.world.FindAll<Vehicle>(), [&](const auto& car) {
      const Vector3 way = car->transform.Position() - player;
      return way.z > ahead.x && way.z < ahead.y && std::abs(way.x) > aside.x &&
             std::abs(way.x) < aside.y;
    });
  }
  /// Jumps off the ramp on the pier, in the lane without cars. Then rides on to `to` metres.
  void Jump(float to) {
    Ahead(1450);
    LetGo();
    Player().Get<game::SteerTargetSetter>()->Set(-6);
    _input.Press(Vector2{700, 1500});
    Until([&] { return Player().transform.Position().z > to; });
  }
  /// Holds the throttle without steering as soon as a car is in the way, or when it gets `late`.
  void HeadForCar(double late = INFINITY) {
    Until([&] { return Time::Now() > late || (Speed() > 70 && HasCar({25, 60}, {0, 0.8f})); });
    _pilot.reset();
  }
  /// Rides straight on at full speed until the player crashes. On some roads the pilot's lane stays
  /// free, so after a while the player steers into a car.
  void Crash() {
    constexpr float LongestWait = 12;  // s
    const double late = Time::Now() + LongestWait;
    HeadForCar(late);
    Until([&] {
      if (Time::Now() > late) SteerIntoCar();
      return Player().Get<game::MotoDeath>()->IsDied();
    });
  }
  void SteerIntoCar() {
    const auto steer = Player().Get<game::SteerTargetSetter>();
    for (const auto& car : _game.world.FindAll<game::CarEnemy>()) {
      const float x = car->transform.Position().x;
      const float ahead = car->transform.Position().z - Player().transform.Position().z;
      if (ahead > 40 && ahead < 90 && x > steer->clamp.x && x < steer->clamp.y) steer->Set(x);
    }
  }
  void Lobby(int level) {
    Until(IsIn<game::LevelStates::DragRace>());
    LetGo();
    auto& player = _game.services.Get<game::PersistenceProgressService>().Player();
    for (const auto& [lesson, name] : TableOf<game::TutorialTypeId>().Entries())
      player.TutorialsProgress.ShowedTutorials.push_back(static_cast<game::TutorialTypeId>(lesson));
    player.OnceShowedWindowsData.push_back(game::OnceShowedWindowTypeId::GarageTutorial);
    player.Progress.Level = level;
    player.Progress.ClubPoints = level;
    _game.settings.SetInt(game::TapTutorial::Key, 1);  // marks the first lesson as seen
    _game.services.Get<game::LevelLoader>().LoadLobby(level);
    Run(4);
    Press("/GREAT");  // closes the window that introduces the first bike
    Run(3);
  }
  /// Gives the player money and buys all bikes that are on sale.
  void BuyBikes() {
    auto& wallet = _game.services.Get<game::WalletService>();
    wallet.AddCoins(game::CurrencyTypeId::Money, 8250, "race");
    wallet.AddCoins(game::CurrencyTypeId::Prestige, 18, "race");
    wallet.AddCoins(game::CurrencyTypeId::Cup, 4, "race");
    auto& sales = _game.services.Get<game::MotoSales>();
    for (const auto& [moto, name] : TableOf<game::MotoTypeId>().Entries())
      if (sales.CanBuy(game::MotoTypeId(moto))) sales.Buy(game::MotoTypeId(moto));
  }
  /// Buys the helmet that looks best. Also gives the player some money, which the pictures show.
  void BuyHelmet() {
    using enum game::HelmetTypeId;
    auto& items = _game.services.Get<game::ItemProgressService>();
    for (const game::HelmetTypeId helmet :
         {VIP_Ice, Triumph, Retro_Base, Power_Bandana, Speed_Marshmellow}) {
      if (!items.IsUnlocked(helmet)) continue;
      auto& wallet = _game.services.Get<game::WalletService>();
      for (const game::Price& price : items.GoodsOf(helmet).prices) wallet.AddCoins(price, "race");
      wallet.AddCoins(game::CurrencyTypeId::Money, 1250, "race");
      wallet.AddCoins(game::CurrencyTypeId::Prestige, 18, "race");
      wallet.AddCoins(game::CurrencyTypeId::Cup, 4, "race");
      items.BuyItem(helmet);
      return;
    }
  }
  void Win() {
    Until(IsIn<game::LevelStates::End>());
    Run(0.7f);
  }
  bool HasLost() {
    const auto& race = _game.services.Get<game::Race>();
    return race.IsOver() && race.result != game::RaceResult::Won;
  }
  void LetGo() {
    _pilot.reset();
    _input.Release();
  }
  /// Waits until a button can be pressed. Returns its place.
  Vector2 WaitForButton(std::string_view button) {
    Vector2 place{};
    Until(
        [&] {
          for (const Interface::Touchable& thing : UI().Touchables())
            if (thing.isInteractable && thing.path.ends_with(button)) {
              place = thing.at;
              return true;
            }
          return false;
        },
        300);
    return place;
  }
  void Press(std::string_view button) {
    LetGo();
    _input.Press(WaitForButton(button));
    Frame(false);
    _input.Release();
  }
  void SkipCampaignLevels(int count) {
    _game.services.Get<classic::JobManager>().SetProgress(count);
  }
  void Open(game::WindowTypeId window) {
    _game.services.Get<game::IWindowService>().OpenWindow(window).Forget();
  }
  game::BalanceStaticData& Rules() {
    return *_game.services.Get<game::StaticDataService>().Tables().balance;
  }

 private:
  /// Hides the words and marks above riders, and shows the words on all road signs. In the game, a
  /// sign has dim words while a part of the interface covers them.
  void ClearWords() {
    for (const auto& words : _game.world.FindAll<WorldText>(true)) words->SetEnabled(false);
    for (const auto& rider : _game.world.FindAll<game::PersonageControl>()) {
      if (rider->AngryEffect) rider->AngryEffect->Destroy();
      if (rider->DamageEffect) rider->DamageEffect->object.Destroy();
    }
    // The player may still collect coins before the picture is complete.
    for (const auto& collector : _game.world.FindAll<game::PickableCollector>())
      collector->coinsInfo = collector->prestigeInfo = [](SceneObject& object) {
        auto& text = object.Add<WorldText>();
        text.SetEnabled(false);
        object.Add<game::PickCoinsInfoViewer>().countText = text;
      };
    for (const auto& sign : _game.world.FindAll<game::CoversNames>()) sign->Destroy();
    for (const auto& piece : _game.world.FindAll<game::RoadPiece>())
      for (const size_t words : piece->words) piece->things[words].share = 1;
  }

  Ride(const app::GameSetup& setup, unsigned seed, const Quality& quality, Size size)
      : _size(size), _game(setup) {
    random::Seed(seed);
    _game.services.AddInstance(_window);
    _game.services.AddInstance(_input);
    auto& graphics = _game.services.Get<Graphics>();
    graphics.quality = quality;
    graphics.SetTarget({.width = _size.width, .height = _size.height});
    _game.Start();
    _pilot.emplace(_game.services);
  }

  /// Moves the cars on the far half of the road. Otherwise they move only in frames that are drawn,
  /// and pictures would show none of them near the player.
  void MovePassingCars() {
    const auto camera = _game.services.Get<Graphics>().MainCamera();
    if (!camera) return;
    Shot shot;
    shot.view = camera->GetView();
    shot.time = Time::Now();
    for (const auto& cars : _game.world.FindAll<game::PassingCars>()) cars->Gather(shot);
  }

  Interface& UI() { return _game.world.System<Interface>(); }

  void Frame(bool isDrawn) {
    // The pilot may only steer while the game runs. Otherwise its movements would add up during a
    // pause.
    if (_pilot && Time::Scale() > 0) _pilot->Act();
    _input.NextFrame();
    UI().screenHeight = _window.VirtualSize().y;
    UI().TakeInput(_input);
    _game.world.Frame(isDrawn);
    if (!isDrawn) MovePassingCars();
    if (isDrawn && _hasInterface) _painter.Draw(UI().Paint(_size.width), _window.Area());
  }

  Size _size;
  Window _window{{.title = "pictures",
                  .mode = WindowMode::Offscreen,
                  .width = _size.width,
                  .height = _size.height}};
  Input _input;
  app::Game _game;
  InterfacePainter _painter;
  bool _hasInterface = true;
  std::optional<app::Pilot> _pilot;
};

void ShowLobby(Ride& ride, int level) {
  ride.Lobby(level);
  ride.BuyBikes();
  ride.Run(3);
}

void ShowGarage(Ride& ride, int level) {
  ride.Lobby(level);
  ride.BuyBikes();
  ride.Open(game::WindowTypeId::GarageWindow);
  ride.Run(3);
}

void ShowOutfits(Ride& ride, int level) {
  ride.Lobby(level);
  ride.BuyHelmet();
  ride.Open(game::WindowTypeId::Shop);
  ride.Run(3);
}

struct Shown {
  const char* name;
  int level;
  unsigned seed;
  void (*wait)(Ride&);
};

const Shown Pictures[] = {
    {"start", 23, 1,
     [](Ride& ride) {
       ride.Until(ride.IsIn<game::LevelStates::DragRace>());
       ride.Run(2.2f);
     }},
    {"race", 23, 8, [](Ride& ride) { ride.Race(8); }},        // a rival ahead
    {"city", 38, 3, [](Ride& ride) { ride.Race(7); }},        // hits a rival
    {"desert", 10, 3, [](Ride& ride) { ride.Race(14.5f); }},  // an arch over the road
    {"pier", 27, 1, [](Ride& ride) { ride.Race(10); }},
    {"planks", 7, 1, [](Ride& ride) { ride.Jump(1612); }},  // some planks are broken
    {"near-miss", 36, 3,
     [](Ride& ride) {
       ride.Race(8);
       ride.Until([&] { return ride.Speed() > 90 && ride.HasCar({7, 12}, {1, 2.6f}); });
     }},
    {"crash", 3, 3,
     [](Ride& ride) {
       ride.Race(5);
       ride.Crash();
       ride.Run(0.5f);
     }},
    {"finish", 3, 1, [](Ride& ride) { ride.Win(); }},
    // Pictures of the screens between two races.
    {"lobby", 20, 1, [](Ride& ride) { ShowLobby(ride, 20); }},
    {"garage", 20, 1, [](Ride& ride) { ShowGarage(ride, 20); }},
    {"outfit", 59, 1, [](Ride& ride) { ShowOutfits(ride, 59); }},
    // Pictures of windows.
    {"pause", 23, 1,
     [](Ride& ride) {
       ride.Race(9);
       ride.Press("/Pause");
       ride.Run(1.2f);
     }},
    {"settings", 23, 1,
     [](Ride& ride) {
       ride.Race(9);
       ride.Press("/Pause");
       ride.Run(1);
       ride.Open(game::WindowTypeId::Settings);
       ride.Run(1.5f);
     }},
    {"revive", 23, 1,
     [](Ride& ride) {
       ride.Rules().Gameplay.FastReviveCount = 0;
       ride.Race(5);
       ride.Crash();
       ride.LetGo();
       ride.Run(6);
     }},
    {"lose", 23, 1,
     [](Ride& ride) {
       ride.Rules().Gameplay.FastReviveCount = 0;
       ride.Race(5);
       ride.Crash();
       ride.LetGo();
       ride.Run(16);
     }},
    {"result", 2, 1,
     [](Ride& ride) {
       ride.Race(5);
       ride.Until(ride.IsIn<game::LevelStates::End>());
       ride.LetGo();
       ride.Run(6);
     }},
};

struct ShownOfClassic {
  const char* name;
  const char* scene;
  void (*wait)(Ride&);
};

const ShownOfClassic ClassicPictures[] = {
    {"classic-menu", "ClassicSplash",
     [](Ride& ride) {
       ride.WaitForButton("/ENDLESS");
       ride.LetGo();
       ride.Run(3);
     }},
    {"classic-heist", "ClassicSplash/Heist", [](Ride& ride) { ride.Run(19.5f); }},
    {"classic-police", "ClassicSplash/Normal",
     [](Ride& ride) {
       ride.SkipCampaignLevels(19);  // police chase the player on level 20
       ride.Run(42);
       ride.Until([&] { return ride.HasCar<classic::Police>({2.3f, 4}, {0.9f, 1.6f}); });
     }},
};

// --- the loading screens of the classic game

struct Filmed {
  const char* name;
  int level;
  unsigned seed;
  float seconds;  // time since the start of the race, s
  Vector3 eye, target;
  float fieldOfView;
};

const Filmed LoadingPictures[] = {
    {"campaign", 29, 1, 5, {1.3f, 0.75f, 4.4f}, {0.35f, 0.15f, 0}, 52},
    {"race", 36, 2, 5, {-0.4f, 0.55f, 4.6f}, {0.1f, 0.1f, 0}, 54},
    {"knockout", 13, 1, 4, {1.2f, 1.5f, -4.6f}, {-0.8f, -1.5f, 6}, 62},
    {"cyber", 58, 1, 7, {1.7f, 0.55f, -3.4f}, {-0.6f, 0.5f, 3}, 60},
    {"heist", 24, 1, 7, {1.7f, 0.9f, 4.4f}, {0, 0.25f, 0}, 52},
    {"endless", 10, 1, 14.5f, {0.9f, 1.7f, -5}, {0.4f, 1.2f, 8}, 58},
};

void FilmLoadingPictures(std::span<const std::string_view> wanted,
                         const std::filesystem::path& folder) {
  constexpr Size Large{1080, 1920};
  for (const Filmed& filmed : LoadingPictures) {
    if (wanted.size() > 1 && std::ranges::find(wanted, filmed.name) == wanted.end()) continue;
    Ride ride(filmed.level, filmed.seed, Quality::FullAndSmooth(), Large);
    ride.Race(filmed.seconds);
    ride.Film(filmed.eye, filmed.target, filmed.fieldOfView)
        .SaveJpg(folder / (std::string(filmed.name) + ".jpg"));
    Time::SetScale(1);
    fmt::print("{}\n", filmed.name);
  }
}

/// A moment of a race. On the command line it is written as LEVEL@SECONDS.
struct Moment {
  int level;
  float seconds;
};
std::optional<Moment> ReadMoment(std::string_view word) {
  Moment moment{};
  const char* end = word.data() + word.size();
  const auto level = std::from_chars(word.data(), end, moment.level);
  if (level.ec != std::errc() || level.ptr == end || *level.ptr != '@') return std::nullopt;
  const auto seconds = std::from_chars(level.ptr + 1, end, moment.seconds);
  if (seconds.ec != std::errc() || seconds.ptr != end) return std::nullopt;
  return moment;
}

struct BigMoment {
  std::string_view name;
  void (*wait)(Ride&, int level);
};
/// Rides at full speed until a car is beside the player, so close that the picture cuts it off.
void WaitForNearCar(Ride& ride, int) {
  ride.Race(6);
  ride.Until([&] { return ride.Speed() > 65 && ride.HasCar({9, 13}, {3, 5}); });
}

void WaitForNitro(Ride& ride, int) {
  ride.Race(6);
  ride.Until([&] {
    return ride.Player().Get<game::Nitro>()->IsActive() && ride.HasCar({9, 16}, {2.8f, 5});
  });
}

/// Waits until the player hits a rival.
void WaitForFight(Ride& ride, int) {
  ride.Race(0);
  bool hasHit = false;
  auto& attacked = ride.Player().Get<game::PlayerFightingBehaviour>()->Attacked;
  attacked.Add(&hasHit, [&](game::AttackTypeId) { hasHit = true; });
  ride.Until([&] { return hasHit; });
  attacked.RemoveAll(&hasHit);
  ride.Run(0.1f);
}

/// Waits until the player is about to crash into a car.
void WaitForCrash(Ride& ride, int) {
  ride.Race(5);
  ride.HeadForCar();
}

constexpr BigMoment BigMoments[] = {{"@near", WaitForNearCar},
                                    {"@nitro", WaitForNitro},
                                    {"@fight", WaitForFight},
                                    {"@lobby", ShowLobby},
                                    {"@garage", ShowGarage},
                                    {"@outfit", ShowOutfits},
                                    {"@crash",
                                     [](Ride& ride, int) {
                                       ride.Race(5);
                                       ride.Crash();
                                       ride.Run(0.35f);
                                     }},
                                    {"@thrown",
                                     [](Ride& ride, int) {
                                       ride.Rules().Gameplay.FastReviveCount = 0;
                                       ride.Race(5);
                                       ride.Crash();
                                       ride.Run(1.1f);
                                     }},
                                    {"@fallen",
                                     [](Ride& ride, int) {
                                       ride.Rules().Gameplay.FastReviveCount = 0;
                                       ride.Race(5);
                                       ride.Crash();
                                       ride.Run(2);
                                     }},
                                    {"@finish", [](Ride& ride, int) { ride.Win(); }}};

// --- the film

/// A part of the film. It begins when `wait` has seen an event, such as a crash, not at a fixed
/// time. So the film still shows the event after changes to how bikes and cars ride.
struct FilmScene {
  int level;
  unsigned seed;
  void (*wait)(Ride&, int level);
  float seconds;  // length of the scene
};

const FilmScene FilmScenes[] = {
    {23, 5, WaitForNitro, 1.8f},  // toward the sun
    {29, 7, WaitForFight, 2.2f},  // hits a rival, who loses control and falls
    {44, 3, WaitForCrash, 2},     // under the red moon
};

/// Saves the film as numbered pictures, twenty for each second.
void TakeFilm(const std::filesystem::path& folder) {
  constexpr int FramesApart = 3;
  int number = 0;
  for (const FilmScene& scene : FilmScenes) {
    Ride ride(scene.level, scene.seed);
    scene.wait(ride, scene.level);
    ride.Take();  // draws the sky, which takes several frames
    const int count = int(std::lround(scene.seconds / (FramesApart * Time::RealDelta())));
    for (int i = 0; i < count; ++i)
      ride.Roll(FramesApart).SavePng(folder / fmt::format("{:03}.png", number++));
  }
}

bool IsAsked(std::span<const std::string_view> words, std::string_view word) {
  return std::ranges::find(words, word) != words.end();
}

/// Reads a size such as "900x1200".
Size ReadSize(std::span<const std::string_view> words) {
  for (const std::string_view word : words) {
    Size size;
    const char* end = word.data() + word.size();
    const auto width = std::from_chars(word.data(), end, size.width);
    if (width.ec != std::errc() || width.ptr == end || *width.ptr != 'x') continue;
    if (std::from_chars(width.ptr + 1, end, size.height).ec == std::errc()) return size;
  }
  return {};
}

/// Reads the seed from a word such as seed7.
unsigned ReadSeed(std::span<const std::string_view> words) {
  unsigned seed = 1;
  for (const std::string_view word : words)
    if (word.starts_with("seed")) std::from_chars(word.data() + 4, word.data() + word.size(), seed);
  return seed;
}

void TakeBigMoments(std::span<const std::string_view> wanted, const std::filesystem::path& folder,
                    const Quality& quality) {
  const unsigned seed = ReadSeed(wanted);
  for (const std::string_view word : wanted)
    for (const BigMoment& moment : BigMoments) {
      int level = 0;
      const size_t plus = std::min(word.find('+'), word.size());
      if (!word.substr(0, plus).ends_with(moment.name) ||
          std::from_chars(word.data(), word.data() + word.size(), level).ec != std::errc())
        continue;
      std::optional<Ride> ride;
      for (unsigned chances = seed; !ride || ride->HasLost(); ++chances) {
        ride.reset();
        ride.emplace(level, chances, quality, ReadSize(wanted));
        moment.wait(*ride, level);
      }
      if (plus < word.size()) ride->Run(std::stof(std::string(word.substr(plus + 1))));
      if (IsAsked(wanted, "clean")) ride->LeaveOutInterface();
      ride->Take().SaveJpg(folder / fmt::format("{}.jpg", word));
      fmt::print("{}: {} triangles, {} in all passes\n", word, ride->Drawn().triangles,
                 ride->Drawn().allTriangles);
    }
}

void TakeMoments(std::span<const std::string_view> wanted, const std::filesystem::path& folder) {
  const Quality quality =
      IsAsked(wanted, "lightest") ? Quality::Lightest() : Quality::FullAndSmooth();
  TakeBigMoments(wanted, folder, quality);
  std::optional<Ride> ride;
  Moment last{-1, 0};
  for (const std::string_view word : wanted) {
    const auto moment = ReadMoment(word);
    if (!moment) continue;
    if (moment->level != last.level || moment->seconds < last.seconds) {
      ride.reset();
      ride.emplace(moment->level, ReadSeed(wanted), quality, ReadSize(wanted));
      if (IsAsked(wanted, "clean")) ride->LeaveOutInterface();
      if (moment->seconds < 0)
        ride->Until(ride->IsIn<game::LevelStates::DragRace>());
      else
        ride->Race(0);
      last = {moment->level, 0};
    }
    ride->Run(std::abs(moment->seconds) - last.seconds);
    if (moment->seconds < 0)
      last.level = -1;  // this was the start duel, so the next picture needs a new race
    else
      last = *moment;
    ride->Take().SaveJpg(folder / fmt::format("{}.jpg", word));
    const DrawStatistics& drawn = ride->Drawn();
    fmt::print("{}: {} triangles, {} in all passes, {} draw calls\n", word, drawn.triangles,
               drawn.allTriangles, drawn.calls);
  }
}

}  // namespace

int main(int count, char** words) try {
  if (count > 1 && words[1][0] == '-') {
    fmt::print("usage: {} [FOLDER [PICTURE… or LEVEL@SECONDS… [lightest]]]\n", words[0]);
    return 2;
  }
  const std::vector<std::string_view> wanted(words + std::min(count, 2), words + count);
  const std::filesystem::path folder = count > 1 ? words[1] : "docs";
  if (std::ranges::any_of(wanted, [](auto word) { return word.find('@') != word.npos; })) {
    TakeMoments(wanted, folder);
    return 0;
  }
  if (!wanted.empty() && wanted[0] == "loading") {
    FilmLoadingPictures(wanted, folder);
    return 0;
  }
  if (!wanted.empty() && wanted[0] == "film") {
    TakeFilm(folder);
    return 0;
  }
  const auto take = [&](const auto& shown, auto&&... from) {
    if (!wanted.empty() && std::ranges::find(wanted, shown.name) == wanted.end()) return;
    Ride ride(from...);
    shown.wait(ride);
    ride.Take().SaveJpg(folder / (std::string(shown.name) + ".jpg"));
    fmt::print("{}\n", shown.name);
  };
  for (const Shown& shown : Pictures) take(shown, shown.level, shown.seed);
  for (const ShownOfClassic& shown : ClassicPictures) take(shown, std::string(shown.scene));
} catch (const std::exception& error) {
  fmt::print(stderr, "{}\n", error.what());
  return 1;
}
