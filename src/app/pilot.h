// Rides by itself, with one finger on the screen and nothing else: it holds for full throttle,
// drags from gap to gap, taps twice for nitro, revs the engine in the duel, and presses the buttons
// of windows. It can do only what a player's finger can.
#pragma once
#include <deque>
#include <optional>
#include <random>
#include <string>
#include <vector>

#include "engine/math.h"

namespace engine {
class Container;
class Input;
class SceneObject;
class World;
}  // namespace engine

namespace game {

class CarSteer;
class DragRace;
class GameService;
class RHDFlipper;
class Race;
class RoadHazards;

}  // namespace game

namespace app {

class Pilot {
 public:
  /// Careful: he rides as well as he can, and in windows he takes what leads on. Wild: he tries
  /// everything. He presses any button, twice if he feels like it, pauses at odd moments, and shuts
  /// his eyes while he rides. Slow: he rides like Careful, but looks at the road only now and then,
  /// and nitro comes to his mind late. Curious: he rides like Careful, and presses any button.
  /// Fighter: he rides like Careful, and swipes at every rival within reach. Clumsy: he sees a car
  /// when it is nearly upon him, his thumb answers late, and never leaves the screen. Buyer: he
  /// rides like Careful, and spends what he has in lobby and garage before he rides on.
  enum class Manner { Careful, Wild, Slow, Curious, Fighter, Clumsy, Buyer };
  Manner manner = Manner::Careful;

  explicit Pilot(engine::Container& services);

  /// Once a frame, before the input's next frame.
  void Act();
  /// At rivals, so far.
  int Swipes() const { return _swipes; }
  /// What was written on the button that he pressed last.
  const std::vector<std::string>& LastWords() const { return _words; }

 private:
  /// Something on the road, as he sees it.
  struct Obstacle {
    float x;          // m
    float halfWidth;  // m, with his own and some air
    float from, to;   // s from now: then he is beside it
  };
  using Road = std::vector<Obstacle>;

  void Ride(engine::SceneObject& bike);
  void Duel(game::DragRace& duel);
  void UseWindows();
  bool IsWild() const { return manner == Manner::Wild; }
  bool TriesAllButtons() const { return IsWild() || manner == Manner::Curious; }
  /// Once in so many seconds, on average.
  bool Feels(float every);
  void PauseRace();

  Road Look(engine::SceneObject& bike) const;
  /// What a clumsy one knows of it by now.
  Road Remember(Road road);
  struct Way {
    float x;      // where to be a moment from now, m
    float lasts;  // s until a car is in the way whatever he does; he thinks 3 s ahead
  };
  static Way FindWay(const Road& road, float from, engine::Vector2 borders);

  /// The one of these that a buyer takes; none: he has seen enough of the shops.
  std::optional<size_t> GoShopping(const std::vector<std::string>& buttons);
  /// Presses a button, and lets go of it a moment later.
  void Touch(engine::Vector2 place);
  void Hold(engine::Vector2 place);
  void LetGo();
  void Steer(const game::CarSteer& steer, float way);
  /// True while his thumb strikes, or waits for a blow to land.
  bool Strike(const engine::SceneObject& bike, const Road& road);
  /// Where a rival is within reach: so far to the right, m. 0: nobody is.
  float RivalAside(const engine::SceneObject& bike) const;

  game::Race& _race;
  game::RoadHazards& _hazards;
  game::GameService& _game;
  game::RHDFlipper& _mirror;
  engine::World& _world;
  engine::Input& _input;

  std::mt19937 _chance;  // of his own: with or without him the game draws the same numbers
  bool _isDown = false;
  engine::Vector2 _finger{0, 0};
  std::deque<bool> _taps;  // frame by frame, down or up, while he taps for nitro
  int _rest = 0;           // frames until he touches a window again
  int _release = 0;        // of them are left when the finger goes up
  int _blind = 0;          // frames with his eyes shut
  int _visits = 0;         // buttons that a buyer has pressed since the last race
  std::vector<std::string> _words;
  Road _seen;              // when he last looked
  std::deque<Road> _late;  // frame by frame, what a clumsy one has not grasped yet
  int _sinceLook = 0;      // frames

  int _blow = 0;       // frames since he began to strike
  int _blowEnd = 0;    // then the thumb rests
  float _blowWay = 0;  // units a frame
  int _swipes = 0;
};

}  // namespace app
