// The strip of levels: a few that are done, the one to be won next, and those that follow. After a
// race that was won the next one is introduced: the old plate gets its tick, and the row moves on.
#pragma once
#include <optional>
#include <vector>

#include "engine/animation/animation.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class LevelDescriptionService;
class LocalizationService;
class PersistenceProgressService;
class Plate;
struct ScriptableAccident;

/// One level's plate.
class LevelIcoBar : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<Plate> plate;
  engine::Ref<engine::Rectangle> completedObject;
  engine::Animation<"SelectAnimation", "DeSelectAnimation", "Selected", "CompleteAnimation">
      animator;

  void Init(const ScriptableAccident& level, bool isCompleted, int levelIndex);
  void ShowSelectionAnimation();
  void ShowDeselectionAnimation();
  /// It was the current one a moment ago.
  void SetAsLastCompleted();
  void ShowCompleteAnimation();

  /// Without any motion.
  void SetCurrent(bool isCurrent);
  void ShowCompleted(bool isCompleted);

 protected:
  void OnEnabled() override;

 private:
  bool _isBonus = false, _isCurrent = false;
};

class LevelField : public engine::Component {
 public:
  static constexpr int MostBefore = 5;  // plates before the current one
  static constexpr float PlateStep = 100;

  // --- set by the template
  engine::Ref<engine::Text> levelNum;
  engine::Ref<engine::Rectangle> content;  // moves with all plates
  std::vector<engine::Ref<LevelIcoBar>> levelIcons;

  void Constructor(PersistenceProgressService& progress, LevelDescriptionService& levels,
                   LocalizationService& localization);

 protected:
  void OnStart() override;
  void OnDisabled() override;

 private:
  void Build();
  engine::Routine Introduce();
  engine::Routine Slide();

  PersistenceProgressService* _progress = nullptr;
  LevelDescriptionService* _levelDescriptionService = nullptr;
  LocalizationService* _localization = nullptr;
  engine::Ref<LevelIcoBar> _previous, _current;
  std::optional<float> _restingPlace;  // of the row, while a new level is introduced
};

}  // namespace game
