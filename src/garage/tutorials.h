// Lessons for the lobby and the garage. A lesson darkens the screen and highlights elements one
// after another, to press or to look at. The player gets each lesson only once. A list starts the
// lessons that are due, one on each visit. The player can always leave a lesson: it has a skip
// button or ends by itself.
//
//   auto& lesson = DrawLesson(list, TutorialTypeId::LobbyUpgradeCharacteristic, …);  // templates/
//   lesson.tutorialParts.push_back(part);
//   list.Init();
#pragma once
#include <vector>

#include "data/type_ids.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class ClubService;
class ISaveLoadService;
class MotoClubsViewer;
class MotoViewRotator;
class PersistenceProgressService;
class Spotlight;
class UpgradeService;

/// Conditions for the start of a lesson. `FirstMoto` is the first bike that the player can buy.
enum class ShowConditionType {
  ThisTutorialNotShowedBefore,
  NeedShowGarage,  // the garage has something new
  CanBuyFirstMoto,
  FirstMotoNotBought,
  CantBuyFirstMoto,
  IsGarageActive,
  NeedShowFirstCollectionMoto,  // the player has not looked at a won bike yet
  KnowsGarage,                  // the player has seen the garage's tour
  FirstMotoIsNoWorse,  // the first bike is at least as good as the player's bike in every value
};

/// One step of a lesson.
class TutorialPart : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Rectangle> target;
  float moveSpeed = 1;         // the highlight moves to `target` this many times as fast as usual
  float preStartWaitTime = 0;  // pause before this step starts, s

  virtual void StartTutorialPart() { _isFinished = false; }
  virtual void Complete() { _isFinished = true; }
  /// True if the player has done this step, or if `target` has disappeared.
  bool IsFinished() const { return _isFinished || !target || !target->object.IsActive(); }

 private:
  bool _isFinished = false;
};

/// Waits until the player presses the button. During this time only this button and the skip button
/// work.
class ClickButtonTutorial : public TutorialPart {
 public:
  engine::Ref<engine::Button> button;  // set by the template

  void StartTutorialPart() override;
  void Complete() override;
};

/// Waits until the player buys a bike. During this time the garage offers only this bike.
class BuyMotoTutorial final : public ClickButtonTutorial {
 public:
  // --- set by the template
  engine::Ref<MotoClubsViewer> clubs;
  MotoTypeId moto{};

  void StartTutorialPart() override;
  void Complete() override;
};

/// Shows an element for a few seconds. A tap ends it early.
class WaitTimeTutorialPart : public TutorialPart {
 public:
  // --- set by the template
  float waitTime = 3;  // how long the element is shown, s
  // Taps are ignored for this many seconds, because they were meant for what was there before.
  float takesTapAfter = 1;

  void StartTutorialPart() override;

 private:
  engine::Routine Wait();
};

/// Moves the garage to a club and shows its bikes.
class ShowClubTutorial final : public WaitTimeTutorialPart {
 public:
  // --- set by the template
  engine::Ref<MotoClubsViewer> clubs;
  ClubTypeId club{};

  void StartTutorialPart() override;
};

/// Waits until the player has turned the bike, but no longer than `longest` seconds.
class TurnMotoTutorial final : public TutorialPart {
 public:
  // --- set by the template
  engine::Ref<MotoViewRotator> rotator;
  float longest = 6;  // this part of the lesson ends by itself after this time, s

  void StartTutorialPart() override;

 private:
  engine::Routine Wait();
  bool _isTurned = false;
};

class TutorialViewer : public engine::Component {
 public:
  // --- set by the template
  TutorialTypeId tutorialTypeId{};
  std::vector<ShowConditionType> showConditions;
  std::vector<engine::Ref<TutorialPart>> tutorialParts;
  engine::Ref<Spotlight> navigator;
  // The skip button. Without it, the lesson must end by itself.
  engine::Ref<engine::Button> wayOut;
  float preStartWaitTime = 0.3f;  // pause before the lesson starts, s

  void Constructor(PersistenceProgressService& progress, ISaveLoadService& saving,
                   ClubService& clubs, UpgradeService& upgrades);

  bool CanShow() const;
  void StartTutorial();
  /// Skips the lesson. The player does not get it again.
  void Refuse();
  /// Ends the lesson and saves that the player has had it.
  void FinishTutorial();
  bool IsActive() const { return _teaching.IsRunning(); }
  bool IsFinished() const { return _isFinished; }

 private:
  bool IsMet(ShowConditionType condition) const;
  engine::Routine Teach();
  engine::Routine Fade(float target);
  void AppearAround(const engine::Rectangle& target);
  engine::Routine NavigateToTarget(engine::Ref<TutorialPart> part);

  PersistenceProgressService* _progress = nullptr;
  ISaveLoadService* _saveLoad = nullptr;
  ClubService* _clubs = nullptr;
  UpgradeService* _upgrades = nullptr;
  engine::Routine _teaching, _fading;
  bool _isRefused = false;
  bool _isFinished = false;
};

class TutorialsList : public engine::Component {
 public:
  // --- set by the template
  std::vector<engine::Ref<TutorialViewer>> tutorials;  // in the order in which players get them
  int mostAtOnce = 1;                                  // highest number of lessons on one visit

  void Init();
  bool IsTeaching() const { return _showing.IsRunning(); }
  /// True if this lesson is due but has to wait, because another lesson came first.
  bool IsWaiting(TutorialTypeId lesson) const;

 protected:
  void OnEnabled() override;
  /// Counts an interrupted lesson as done.
  void OnDisabled() override;
  /// Does not count an open lesson as done. The player gets it again at the next start.
  void OnAppQuit() override;

 private:
  engine::Routine ShowAll();
  engine::Routine _showing;
  int _lessonsGiven = 0;
  bool _isInitialized = false;
};

}  // namespace game
