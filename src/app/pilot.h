// Plays the game by itself, with one finger on the screen. It holds for full throttle, drags from
// gap to gap, taps twice for nitro, revs the engine in the duel and presses buttons in windows. It
// can do nothing that a player's finger can't.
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
  /// How the pilot plays:
  /// - Careful: rides as well as it can, and presses the buttons that lead on.
  /// - Wild: presses any button, pauses at odd moments and sometimes rides blindly.
  /// - Slow: like Careful, but looks at the road only now and then, and uses nitro late.
  /// - Curious: like Careful, but presses any button.
  /// - Fighter: like Careful, and swipes at every rival within reach.
  /// - Clumsy: notices cars late, steers late, and never lifts the thumb.
  /// - Buyer: like Careful, and spends its money in lobby and garage between races.
  enum class Manner { Careful, Wild, Slow, Curious, Fighter, Clumsy, Buyer };
  Manner manner = Manner::Careful;

  explicit Pilot(engine::Container& services);

  /// Moves the finger. Call it once a frame, before the input's NextFrame.
  void Act();
  /// Returns how often the pilot has swiped at a rival.
  int Swipes() const { return _swipes; }
  /// Returns the texts on the button that was pressed last.
  const std::vector<std::string>& LastWords() const { return _words; }

 private:
  /// Something on the road that the pilot must avoid.
  struct Obstacle {
    float x;          // m
    float halfWidth;  // m, with half the bike's width and some distance
    float from, to;   // s from now, while the bike is beside it
  };
  using Road = std::vector<Obstacle>;

  void Ride(engine::SceneObject& bike);
  void Duel(game::DragRace& duel);
  void UseWindows();
  bool IsWild() const { return manner == Manner::Wild; }
  bool TriesAllButtons() const { return IsWild() || manner == Manner::Curious; }
  /// Returns true by chance, on average once in `every` seconds.
  bool Feels(float every);
  void PauseRace();

  Road Look(engine::SceneObject& bike) const;
  /// Returns the part of the road that a clumsy player has noticed by now.
  Road Remember(Road road);
  struct Way {
    float x;      // m; the best place a moment from now
    float lasts;  // s until a car can't be avoided any more, at most 3
  };
  static Way FindWay(const Road& road, float from, engine::Vector2 borders);

  /// Chooses a button for a Buyer. None when the Buyer has seen enough of the shops.
  std::optional<size_t> GoShopping(const std::vector<std::string>& buttons);
  /// Presses a button. UseWindows releases it a moment later.
  void Touch(engine::Vector2 place);
  void Hold(engine::Vector2 place);
  void LetGo();
  void Steer(const game::CarSteer& steer, float way);
  /// Swipes at a rival. Returns true while a swipe or its blow still lasts.
  bool Strike(const engine::SceneObject& bike, const Road& road);
  /// Returns how far a rival within reach is to the right, in m. 0 if there is none.
  float RivalAside(const engine::SceneObject& bike) const;

  game::Race& _race;
  game::RoadHazards& _hazards;
  game::GameService& _game;
  game::RHDFlipper& _mirror;
  engine::World& _world;
  engine::Input& _input;

  std::mt19937 _chance;  // separate, so that the pilot does not change the game's random numbers
  bool _isDown = false;
  engine::Vector2 _finger{0, 0};
  std::deque<bool> _taps;  // the finger of a double tap, frame by frame; true is down
  int _rest = 0;           // frames until the pilot uses a window again
  int _release = 0;        // value of `_rest` at which the finger goes up
  int _blind = 0;          // frames left without looking at the road
  int _visits = 0;         // buttons that a Buyer has pressed since the last race
  std::vector<std::string> _words;
  Road _seen;              // the road at the last look
  std::deque<Road> _late;  // one for each frame that a clumsy player has not noticed yet
  int _sinceLook = 0;      // frames

  int _blow = 0;       // frames since the swipe began
  int _blowEnd = 0;    // frame at which the thumb stops
  float _blowWay = 0;  // units a frame
  int _swipes = 0;
};

}  // namespace app
