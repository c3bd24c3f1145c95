// How far the player has ever come on each level, kept for the next time.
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

  /// m
  float Ridden() const;
  /// Before this run. 0: he was never there.
  float Best() const;

  void End(GameResult result) override;

 private:
  std::string Key() const;

  Archive* _archive = nullptr;
  Run* _run = nullptr;
  PlayedLevel* _played = nullptr;
};

/// "000 640 m"
std::string MileageText(float metres);

/// Writes how far he is, four times a second.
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
