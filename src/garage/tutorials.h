// Lessons for lobby and garage. Each darkens the screen, shows one thing after another that has to
// be pressed or looked at, and is given once in a player's life. A list gives those whose time has
// come, one by one.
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

class IClubService;
class IPersistenceProgressService;
class ISaveLoadService;
class Spotlight;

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

/// Until the button is pressed. Nothing else can be.
class ClickButtonTutorial final : public TutorialPart {
 public:
  engine::Ref<engine::Button> button;  // set by the template

  void StartTutorialPart() override;
  void Complete() override;
};

/// Something to look at: so long without a touch.
class WaitTimeTutorialPart final : public TutorialPart {
 public:
  float waitTime = 3;  // s, set by the template

  void StartTutorialPart() override;

 private:
  engine::Routine Wait();
};

class TutorialViewer : public engine::Component {
 public:
  // --- set by the template
  TutorialTypeId tutorialTypeId{};
  std::vector<ShowConditionType> showConditions;
  std::vector<engine::Ref<TutorialPart>> tutorialParts;
  engine::Ref<Spotlight> navigator;
  float preStartWaitTime = 0.3f;  // s

  void Constructor(IPersistenceProgressService& progress, ISaveLoadService& saving,
                   IClubService& clubs);

  bool CanShow() const;
  void StartTutorial();
  /// However it ends, it was given. Saved at once.
  void FinishTutorial();
  bool IsActive() const { return _teaching.IsRunning(); }
  bool IsFinished() const { return _isFinished; }

 private:
  bool IsMet(ShowConditionType condition) const;
  engine::Routine Teach();
  engine::Routine Fade(float target);
  engine::Routine NavigateToTarget(engine::Ref<TutorialPart> part);

  IPersistenceProgressService* _progress = nullptr;
  ISaveLoadService* _saveLoad = nullptr;
  IClubService* _clubs = nullptr;
  engine::Routine _teaching, _fading;
  bool _isFinished = false;
};

class TutorialsList : public engine::Component {
 public:
  std::vector<engine::Ref<TutorialViewer>> tutorials;  // set by the template, in their order

  void Init();
  bool IsTeaching() const { return _showing.IsRunning(); }

 protected:
  void OnEnabled() override;
  /// A lesson cut short counts as given.
  void OnDisabled() override;

 private:
  engine::Routine ShowAll();
  engine::Routine _showing;
  bool _isInitialized = false;
};

}  // namespace game
