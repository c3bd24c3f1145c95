// Plays the game automatically, with one finger on the screen. It holds the finger for full
// throttle, drags to free gaps, and double taps for nitro. It also plays the duel and presses
// buttons in windows. It can do nothing that a player's finger cannot do.
#pragma once
#include <deque>
#include <map>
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

class CarEnemy;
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
  /// - Careful: rides as well as it can, and presses the buttons that lead to the next race.
  /// - Wild: presses any button, pauses at random moments, and sometimes ignores the road.
  /// - Slow: like Careful, but checks the road only now and then, and uses nitro late.
  /// - Curious: like Careful, but presses any button.
  /// - Fighter: like Careful, and swipes at every rival within reach.
  /// - Clumsy: notices cars late, steers late, and never lifts the finger.
  /// - Human: like Careful, but sees only cars that are large enough in the picture and not hidden
  ///   behind others, reacts late, and steers a little beside the best place.
  /// - Buyer: like Careful, and spends its money in the lobby and the garage between races.
  enum class Manner { Careful, Wild, Slow, Curious, Fighter, Clumsy, Human, Buyer };
  Manner manner = Manner::Careful;

  explicit Pilot(engine::Container& services);

  /// Moves the finger. Call it once a frame, before Input::NextFrame.
  void Act();
  /// Returns how often the pilot has swiped at a rival.
  int Swipes() const { return _swipes; }
  /// Returns the texts on the button that was pressed last.
  const std::vector<std::string>& LastWords() const { return _words; }

 private:
  /// An obstacle on the road that the pilot must avoid.
  struct Obstacle {
    float x;          // position across the road, m
    float halfWidth;  // m; includes half the bike's width and some distance
    float from, to;   // start and end of the time when the bike is beside the obstacle, s from now
  };
  using Road = std::vector<Obstacle>;

  void Ride(engine::SceneObject& bike);
  void Duel(game::DragRace& duel);
  void UseWindows();
  bool IsWild() const { return manner == Manner::Wild; }
  bool TriesAllButtons() const { return IsWild() || manner == Manner::Curious; }
  /// Returns true from time to time, on average once in `every` seconds.
  bool Feels(float every);
  void PauseRace();

  Road Look(engine::SceneObject& bike) const;
  /// Returns the road as it was `frames` frames ago, because people react late.
  Road Remember(Road road, size_t frames);
  /// Updates the list of cars that a human pilot has noticed.
  void Notice(const engine::SceneObject& bike);
  bool Knows(const game::CarEnemy& car) const;
  struct Way {
    float x;      // best position to steer to, m
    float lasts;  // time until a crash can no longer be avoided, s; at most 3
  };
  static Way FindWay(const Road& road, float from, engine::Vector2 borders);
  /// Returns `way`, or the nearest place to it on this side of the cars that the bike passes now or
  /// very soon. So the bike moves over only when it has passed them.
  static float PassFirst(const Road& road, float from, float way);
  /// Returns a place a little beside `way`, because a person's hand is not exact.
  float Miss(float way);

  /// Chooses the next button in the lobby or the garage if the manner is Buyer. Returns nothing
  /// when the pilot should leave.
  std::optional<size_t> GoShopping(const std::vector<std::string>& buttons);
  /// Presses a button with the finger. UseWindows lifts the finger a moment later.
  void Touch(engine::Vector2 place);
  void Hold(engine::Vector2 place);
  void LetGo();
  void Steer(const game::CarSteer& steer, float way);
  /// Swipes at a rival. Returns true until the blow has landed.
  bool Strike(const engine::SceneObject& bike, const Road& road);
  /// Returns how far to the right a rival within reach is, m. Returns 0 if there is none.
  float RivalAside(const engine::SceneObject& bike) const;

  game::Race& _race;
  game::RoadHazards& _hazards;
  game::GameService& _game;
  game::RHDFlipper& _mirror;
  engine::World& _world;
  engine::Input& _input;

  // The pilot's own random numbers. The race stays the same whether the pilot plays or not.
  std::mt19937 _chance;
  float _sinceAct = 0;  // time since the pilot last acted, s
  bool _isDown = false;
  engine::Vector2 _finger{0, 0};
  size_t _tapsLeft = 0;    // frames until the pilot's double tap is complete
  int _framesToPress = 0;  // frames until the pilot presses a button again
  int _releaseAt = 0;      // value of `_framesToPress` at which the finger lifts
  int _blindFrames = 0;    // number of frames for which the wild pilot still ignores the road
  int _visits = 0;         // number of buttons that a Buyer has pressed since the last race
  std::vector<std::string> _words;
  Road _seen;                   // the road when the pilot last looked at it
  std::deque<Road> _lastRoads;  // the road in each of the last frames, for pilots who react late
  int _sinceLook = 0;           // frames since the pilot last looked at the road
  int _sincePlan = 0;           // frames since a human pilot last planned its path
  float _way = 0;               // x to which a human pilot wants to steer, m
  float _miss = 0;              // how far beside `_way` a human pilot steers, m
  struct Sight {
    int generation = 0;  // changes when the car is reused; see CarEnemy::Generation
    double time = 0;     // game time when the car was seen last
  };
  std::map<const game::CarEnemy*, Sight> _noticed;  // the cars that a human pilot knows of

  int _swipeFrame = 0;    // frames since the start of a swipe
  int _swipeEnd = 0;      // frame in which the swipe ends
  float _swipeSpeed = 0;  // speed of the finger during a swipe, units a frame
  int _swipes = 0;
};

}  // namespace app
