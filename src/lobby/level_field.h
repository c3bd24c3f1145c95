// The row of levels in the lobby: a few completed levels, the current one and the next ones. After
// a win, the plate of the won level gets a tick, and the row moves to the new level.
#pragma once
#include <optional>

#include "engine/animation/animation.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class LevelDescriptionService;
class LocalizationService;
class PersistenceProgressService;
class Plate;
struct ScriptableAccident;

/// One level in the row. Its plate shows the level's number, or a tick for a completed level.
class LevelIcoBar : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<Plate> plate;
  engine::Ref<engine::Image> completedObject;  // the tick
  engine::Animation<"SelectAnimation", "DeSelectAnimation", "Selected", "CompleteAnimation">
      animator;

  void Init(const ScriptableAccident& level, bool isCompleted, int levelIndex);
  void ShowSelectionAnimation();
  void ShowDeselectionAnimation();
  /// Shows the plate of the level that was just won, still without its tick.
  void SetAsLastCompleted();
  void ShowCompleteAnimation();

  /// Highlights the plate of the current level, without an animation.
  void SetCurrent(bool isCurrent);
  /// Shows a tick in place of the number, without an animation.
  void ShowCompleted(bool isCompleted);

 protected:
  void OnEnabled() override;

 private:
  bool _isCurrent = false;
};

class LevelField : public engine::Component {
 public:
  static constexpr int MostBefore = 5;     // at most this many completed levels are shown
  static constexpr float PlateStep = 100;  // distance between two plates, units

  // --- set by the template
  engine::Ref<engine::Text> levelNum;
  engine::Ref<engine::Rectangle> content;  // holds all plates and moves with them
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
  // Where the row of levels stops when it moves to the next level. Only set while it moves.
  std::optional<float> _restingPlace;
};

}  // namespace game
