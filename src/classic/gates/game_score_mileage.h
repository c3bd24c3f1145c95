// Remembers the player's longest distance on each level.
#pragma once
#include "classic/run/i_run_part.h"
#include "engine/async/routine.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class Archive;
class PlayedLevel;
class Run;

class GameScoreMileage final : public engine::Component, public IRunPart {
 public:
  void Constructor(Archive& archive, Run& run, PlayedLevel& played);

  /// Returns the metres that the player has ridden in this run.
  float Ridden() const;
  /// Returns the longest distance of earlier runs, or 0 on a new level.
  float Best() const;

  void End(GameResult result) override;

 private:
  std::string Key() const;

  Archive* _archive = nullptr;
  Run* _run = nullptr;
  PlayedLevel* _played = nullptr;
};

/// Returns a text such as "000 640 m".
std::string MileageText(float metres);

/// Shows the distance. Updates it four times a second.
class GameScoreMileageUI final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> text;
  engine::Ref<GameScoreMileage> mileage;

 protected:
  void OnEnabled() override { ScoreUpdate(); }

 private:
  engine::Routine ScoreUpdate();
};

}  // namespace classic
