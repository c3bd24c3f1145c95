// Watches the fights of a race, and counts what players would find odd: rivals who are not where
// they ride, riders inside each other, blows into the air, and words without a rival.
//
//   FightWatch fights(game);  // in a running race
//   fights.Look();            // once per frame
#pragma once
#include <map>

#include "../flow/whole_game.h"
#include "../support/crash_watch.h"
#include "bike/car_control.h"
#include "bike/touch_observers.h"
#include "race/race.h"
#include "riders/fight_animation.h"
#include "riders/fighting_hits_viewer.h"
#include "riders/rig_transforms.h"
#include "rivals/player_fighting_behaviour.h"
#include "rivals/ride_together.h"

namespace game {

struct FightCounts {
  // --- what the picture shows. A count of pictures goes up by one in each frame.
  float shift = 0;  // farthest distance from where a rival rides to where the picture shows it, m
  float leap = 0;   // most that this distance has changed from one picture to the next, m
  int insidePlayer = 0, insideRival = 0;  // pictures with a rival inside the player or a rival
  int cutRider = 0;                       // pictures in which the screen's edge cuts the player
  int hidden = 0;                         // pictures in which a rival hides the player

  // --- the player's blows
  std::map<AttackTypeId, int> landed;
  int farBlows = 0;         // blows that have landed with air between the two riders
  int skulls = 0;           // falls of rivals that the player has caused
  std::vector<float> seen;  // how long the player could see each fall after a deadly blow, s

  // --- what happens between the bikes
  int pressed = 0;  // how often a rival has touched the player from the side
  int rammed = 0;   // how often the player has hit a rival from behind
  int locks = 0;    // how often the player and a rival were locked side by side
  int crashes = 0;  // how often the player has fallen
  int falls = 0;    // rivals who have fallen near the player

  // --- words such as HIT
  int words = 0;
  int cutWords = 0;   // words that the screen's edge has cut
  int loneWords = 0;  // words that were still there when their rider had left the picture

  int Landed() const {
    int all = 0;
    for (const auto& [typeId, count] : landed) all += count;
    return all;
  }
};

class FightWatch : public FightCounts {
 public:
  /// `before`: the counts of earlier races, to which this race is added. `height`: the height of a
  /// screen that is 720 points wide.
  explicit FightWatch(WholeGame& game, FightCounts before = {}, int height = 1280)
      : FightCounts(std::move(before)),
        _game(game),
        _widthToHeight(720 / static_cast<float>(height)) {
    _game.Get<engine::Graphics>().SetTarget({.width = 720, .height = height});
    _game.Interface().screenHeight = _game.Interface().ScreenSize().x / _widthToHeight;
    engine::SceneObject& player = *_game.race.player;
    player.Get<PlayerFightingBehaviour>()->Attacked.Add(&game, [this](AttackTypeId typeId) {
      ++landed[typeId];
      _hasLanded = true;
    });
    player.Get<CollisionObserver>()->ColliderEnter.Add(
        &game, [this](const engine::Collision& collision) { CountTouch(collision.object); });
    _game.race.KnockedOut.Add(this, [this](RaceState::Object rival) {
      ++skulls;
      if (!rival->Get<MotoDeath>()->IsDied()) _falls.push_back({rival});
    });
    _game.race.Crashed.Add(this, [this](RaceState::Object bike) {
      const bool isPlayers = bike == _game.race.player;
      crashes += isPlayers;
      falls += !isPlayers && IsNear(*bike);
    });
  }
  ~FightWatch() {
    _game.race.KnockedOut.RemoveAll(this);
    _game.race.Crashed.RemoveAll(this);
  }

  void Look() {
    const auto camera = _game.Get<engine::Graphics>().MainCamera();
    if (!camera || !_game.race.player) return;
    _view = camera->GetView();
    std::erase_if(_falls, [&](Fall& fall) { return IsOver(fall); });
    constexpr bool AlsoInactive = true;  // to see when a word has disappeared
    for (const auto& viewer : _game.game.world.FindAll<FightingHitsViewer>(AlsoInactive))
      LookAtWord(*viewer);
    if (!_game.levelMachine.IsIn<LevelStates::RaceLoop>()) return;
    LookAtRiders();
    const bool isLocked = _game.race.player->Get<RideTogether>()->IsLocked();
    locks += isLocked && !std::exchange(_wasLocked, isLocked);
    _wasLocked = isLocked;
  }

 private:
  using Object = engine::SceneObject;
  struct Fall {
    engine::Ref<Object> rival;
    float waits = 0;  // time from the blow to the fall, s
    float since = 0;  // time since the fall, s
    float time = 0;   // time for which the player could see the fall, s
  };
  struct Word {
    engine::Ref<Object> rider;  // the rider beside whom the word stands
    float alone = 0;            // time for which the word was there without the rider, s
    bool isShown = false, isCut = false;
  };

  bool IsSeen(engine::Vector3 place) const {
    const auto at = Seen(_view, place, _widthToHeight);
    return at && std::abs(at->x) < 1 && std::abs(at->y) < 1;
  }
  static MotoBikerSitPosition& SeatOf(const Object& bike) {
    return *bike.Get<PersonageOnGameMotoSpawner>()->motoBikerSitPosition;
  }
  static const std::vector<RagdollBone>& BonesOf(const Object& bike) {
    return bike.Get<PersonageOnGameMotoSpawner>()->Personage()->Ragdoll->ragDollBones;
  }
  /// Returns the far end of an arm, a leg or another part of the body.
  static engine::Vector3 EndOf(const RagdollBone& bone) {
    return bone.collider->transform.Position() * 2.f - bone.joint->transform.Position();
  }
  static engine::Vector3 ChestOf(const Object& bike) {
    return BonesOf(bike)[1].body->transform.Position();
  }
  static bool IsRiding(const engine::Ref<Object>& bike) {
    return bike && !bike->Get<CarControl>()->IsDead() &&
           bike->Get<PersonageOnGameMotoSpawner>()->Personage();
  }
  bool IsNear(const Object& rival) const {
    constexpr float Near = 15;  // m
    return std::abs(rival.transform.Position().z - _game.race.player->transform.Position().z) <
           Near;
  }

  // --- riders

  void LookAtRiders() {
    const auto& player = _game.race.player;
    if (!IsRiding(player)) return;
    cutRider += std::ranges::any_of(BonesOf(*player),
                                    [&](const RagdollBone& bone) { return !IsSeen(EndOf(bone)); });
    hidden += IsHidden(_view.eye.position);
    std::vector<engine::Vector3> chests;
    bool isInPlayer = false, isInRival = false;
    for (const auto& rival : _game.race.rivals) {
      if (!IsRiding(rival) || !IsNear(*rival)) continue;
      LookAtPlace(*rival);
      const engine::Vector3 chest = ChestOf(*rival);
      isInPlayer |= AreTogether(chest, ChestOf(*player));
      isInRival |= std::ranges::any_of(
          chests, [&](engine::Vector3 other) { return AreTogether(chest, other); });
      chests.push_back(chest);
    }
    insidePlayer += isInPlayer;
    insideRival += isInRival;
    if (std::exchange(_hasLanded, false)) LookAtBlow(*player);
  }

  static bool AreTogether(engine::Vector3 chest, engine::Vector3 other) {
    const engine::Vector3 way = glm::abs(chest - other);
    return way.x < 0.4f && way.y < 1 && way.z < 1.3f;  // m
  }

  /// Measures how far the picture moves a rival away from its bike in the physics.
  void LookAtPlace(const Object& rival) {
    const engine::Transform& model = SeatOf(rival).transform;
    // The model stands in an object that tilts it about the rear wheel. Without a shift, the two
    // local positions cancel each other out.
    const engine::Vector3 now =
        model.LocalPosition() + model.object.Parent()->transform.LocalPosition();
    const auto before = _shifts.find(&rival);
    shift = std::max(shift, engine::Length(now));
    if (before != _shifts.end()) leap = std::max(leap, engine::Distance(now, before->second));
    _shifts[&rival] = now;
  }

  void LookAtBlow(const Object& player) {
    constexpr float MostAir = 0.35f;  // m
    const auto animation = player.GetInChildren<FightAnimation>();
    for (const auto& rival : _game.race.rivals)
      if (IsRiding(rival) && animation->target.Get() == &SeatOf(*rival))
        farBlows += AirBetween(player, *rival) > MostAir;
  }

  /// Returns the distance from the player's hands, feet and weapon to the rival's body, m.
  static float AirBetween(const Object& player, const Object& rival) {
    constexpr float Thickness = 0.1f;  // from the middle of a limb to its skin, m
    std::vector<engine::Vector3> tips;
    for (const RagdollBone& bone : BonesOf(player)) tips.push_back(EndOf(bone));
    const auto rider = player.Get<PersonageOnGameMotoSpawner>()->Personage();
    for (const auto& hand : {rider->LeftHandFightProps, rider->RightHandFightProps})
      for (const auto& weapon : {hand.BoxHand, hand.BitaObject}) {
        if (!weapon->IsActive()) continue;
        for (const auto& part : weapon->GetAllInChildren<engine::MeshRenderer>())
          for (const auto& corner : part->mesh->vertices)
            tips.push_back(part->transform.PointToWorld(corner.position));
      }
    float nearest = INFINITY;
    for (const RagdollBone& bone : BonesOf(rival)) {
      const engine::Vector3 from = bone.joint->transform.Position(), way = EndOf(bone) - from;
      for (const engine::Vector3 tip : tips) {
        const float share =
            engine::Clamp01(glm::dot(tip - from, way) / std::max(glm::dot(way, way), 1e-6f));
        nearest = std::min(nearest, engine::Distance(tip, from + way * share));
      }
    }
    return nearest - Thickness;
  }

  void CountTouch(const Object& other) {
    constexpr float Beside = 1;  // a bike that is farther ahead was hit from behind, m
    if (!other.Get<CarControl>()) return;
    const float ahead = other.transform.Position().z - _game.race.player->transform.Position().z;
    ++(ahead > Beside ? rammed : pressed);
  }

  /// True if a rival is between the camera and the player.
  bool IsHidden(engine::Vector3 eye) const {
    constexpr float Rear = 1;          // m from the middle of a bike to its rear end
    constexpr float HalfWidth = 0.5f;  // half the width of a bike, m
    const engine::Vector3 player = _game.race.player->transform.Position();
    return std::ranges::any_of(_game.race.rivals, [&](const auto& rival) {
      if (!rival) return false;
      const engine::Vector3 place = rival->transform.Position();
      const float share = (place.z - eye.z) / (player.z - eye.z);
      return place.z > eye.z - Rear && place.z < player.z - Rear && share > 0 &&
             std::abs(place.x - engine::Lerp(eye.x, player.x, share)) < HalfWidth;
    });
  }

  /// Measures how long a rival who was knocked out is on the screen. Returns true when the
  /// measurement has ended.
  bool IsOver(Fall& fall) {
    // A rival who has not fallen after this time was not knocked out, s.
    constexpr float LatestFall = 4;
    constexpr float WatchedTime = 1.5f;  // how long the fall is watched, s
    if (!fall.rival) return true;
    if (!fall.rival->Get<MotoDeath>()->IsDied())
      return (fall.waits += engine::Time::RealDelta()) > LatestFall;
    // Stops, because the player has crashed.
    if (_game.levelMachine.IsIn<LevelStates::Death>()) return true;
    const auto rider = fall.rival->Get<PersonageOnGameMotoSpawner>()->Personage();
    const bool isSeen = rider && rider->Root() && IsSeen(rider->Root()->transform.Position()) &&
                        IsSeen(fall.rival->transform.Position() + engine::Up * 0.5f);
    fall.time += isSeen ? engine::Time::RealDelta() : 0;
    if ((fall.since += engine::Time::RealDelta()) < WatchedTime) return false;
    seen.push_back(fall.time);
    return true;
  }

  // --- words

  void LookAtWord(const FightingHitsViewer& viewer) {
    constexpr float LongAlone = 0.1f;  // s
    const auto text = viewer.Shown();
    Word& word = _words[&viewer];
    if (!std::exchange(word.isShown, bool(text)) && text) {
      ++words;
      word = {.rider = viewer.GetInParents<CarControl>()->object, .isShown = true};
    }
    if (!text) return;
    const engine::Vector3 half = _view.eye.rotation * engine::Right * (text->Width() / 2);
    const engine::Vector3 place = text->transform.Position();
    const bool isCut = !IsSeen(place - half) || !IsSeen(place + half);
    cutWords += isCut && !std::exchange(word.isCut, true);
    constexpr float Legible = 0.5f;  // below this opacity, nobody reads a word
    if (text->opacity < Legible) return;
    if (!word.rider || IsSeen(SeatOf(*word.rider).transform.PointToWorld(engine::Up))) return;
    const float before = std::exchange(word.alone, word.alone + engine::Time::RealDelta());
    loneWords += before < LongAlone && word.alone >= LongAlone;
  }

  WholeGame& _game;
  float _widthToHeight;
  engine::View _view;
  std::vector<Fall> _falls;
  std::map<const FightingHitsViewer*, Word> _words;
  std::map<const Object*, engine::Vector3> _shifts;  // of each rival in the last picture, m
  bool _hasLanded = false, _wasLocked = false;
};

}  // namespace game
