// Lessons for lobby and garage. Each darkens the screen, shows one thing after another that has to
// be pressed or looked at, and is given once in a player's life. A list gives those whose time has
// come, one on each visit. None holds a player who wants to go on: what has to be pressed can be
// refused, what has to be looked at ends by itself.
//
//   auto& lesson = DrawLesson(hud, TutorialTypeId::LobbyUpgradeCharacteristic, …);   // templates/
//   list.tutorials.push_back(lesson);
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

/// What has to be so for a lesson to be given. The first bike is the one after that which everybody
/// has.
enum class ShowConditionType {
  ThisTutorialNotShowedBefore,
  NeedShowGarage,  // something new waits there
  CanBuyFirstMoto,
  FirstMotoNotBought,
  CantBuyFirstMoto,
  IsGarageActive,
  NeedShowFirstCollectionMoto,  // a bike was won and not yet looked at
  KnowsGarage,                  // he has had its tour
  FirstMotoIsNoWorse,           // than the one that the player rides, in anything
};

/// One step of a lesson.
class TutorialPart : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Rectangle> target;
  float moveSpeed = 1;         // of the frame toward it: times the usual
  float preStartWaitTime = 0;  // s

  virtual void StartTutorialPart() { _isFinished = false; }
  virtual void Complete() { _isFinished = true; }
  /// The thing shown may go while it is being shown.
  bool IsFinished() const { return _isFinished || !target || !target->object.IsActive(); }

 private:
  bool _isFinished = false;
};

/// Until the button is pressed. Nothing else can be, but the way out.
class ClickButtonTutorial : public TutorialPart {
 public:
  engine::Ref<engine::Button> button;  // set by the template

  void StartTutorialPart() override;
  void Complete() override;
};

/// The button that buys a bike. The garage goes there, and shows no other meanwhile.
class BuyMotoTutorial final : public ClickButtonTutorial {
 public:
  // --- set by the template
  engine::Ref<MotoClubsViewer> clubs;
  MotoTypeId moto{};

  void StartTutorialPart() override;
  void Complete() override;
};

/// Something to look at for a few seconds. Whoever taps has seen it.
class WaitTimeTutorialPart : public TutorialPart {
 public:
  // --- set by the template; s
  float waitTime = 3;
  float takesTapAfter = 0.5f;  // what lies under the finger has just changed

  void StartTutorialPart() override;

 private:
  engine::Routine Wait();
};

/// The bikes of a club: the garage goes there.
class ShowClubTutorial final : public WaitTimeTutorialPart {
 public:
  // --- set by the template
  engine::Ref<MotoClubsViewer> clubs;
  ClubTypeId club{};

  void StartTutorialPart() override;
};

/// A bike to turn around: over as soon as he has.
class TurnMotoTutorial final : public TutorialPart {
 public:
  // --- set by the template
  engine::Ref<MotoViewRotator> rotator;
  float longest = 6;  // s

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
  engine::Ref<engine::Button> wayOut;  // may be none: then it ends by itself
  float preStartWaitTime = 0.3f;       // s

  void Constructor(PersistenceProgressService& progress, ISaveLoadService& saving,
                   ClubService& clubs, UpgradeService& upgrades);

  bool CanShow() const;
  void StartTutorial();
  /// He does not want it. It does not come again.
  void Refuse();
  /// However it ends, it was given. Saved at once.
  void FinishTutorial();
  bool IsActive() const { return _teaching.IsRunning(); }
  bool IsFinished() const { return _isFinished; }

 private:
  bool IsMet(ShowConditionType condition) const;
  engine::Routine Teach();
  engine::Routine Fade(float target);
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
  std::vector<engine::Ref<TutorialViewer>> tutorials;  // in their order
  int mostAtOnce = 1;                                  // as long as the list lives

  void Init();
  bool IsTeaching() const { return _showing.IsRunning(); }

 protected:
  void OnEnabled() override;
  /// A lesson cut short counts as given.
  void OnDisabled() override;

 private:
  engine::Routine ShowAll();
  engine::Routine _showing;
  int _given = 0;
  bool _isInitialized = false;
};

}  // namespace game
