// Shows the next bike that the player can win. Each race fills more of the bike's picture with
// colour. When the picture is full, the player gets the bike. Watching a video gives it at once.
//
//   viewer->Init(report);
//   co_await viewer->StartShow();
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "garage/progress_processors.h"

namespace game {

class ConfityGenerator;
class FeedbackService;
class GameFactory;
class IAdsService;
class InfoPopups;
class MotoProgressionLevelService;
class StaticDataService;

class MotoProgressionViewer : public engine::Component {
 public:
  using Report = MotoProgressProcessor::Report;

  // --- set by the template
  engine::Ref<engine::Image> motoImage;        // dark outline of the bike
  engine::Ref<engine::Image> motoImageFiller;  // the same bike in colour, in front of the outline
  engine::Ref<engine::Text> progressText;
  engine::Ref<engine::Button> button;  // gives the player the bike at once, for watching a video
  engine::Ref<engine::Button> noThanksButton, collectButton;
  engine::Ref<ConfityGenerator> confityGenerator;
  engine::Animation<"Show", "Collected"> motion;

  void Constructor(GameFactory& factory, StaticDataService& staticData, IAdsService& ads,
                   MotoProgressionLevelService& progression, FeedbackService& feedback,
                   InfoPopups& popups);

  void Init(const Report& report);
  /// Shows the progress until the player goes on.
  engine::Routine StartShow();
  bool IsMotoCollected() const { return _report.ProgressAfterAdd == FullProgress; }

 private:
  static constexpr int FullProgress = 100;  // with this progress the player gets the bike, percent

  engine::Task<> ShowPicture();
  engine::Routine ShowProgress();
  engine::Routine FillPicture();
  void Draw(float percent);
  void Show(engine::Ref<engine::Button> shown);
  void ShowRewardVideo();
  void Collect();
  void NoThanks() { _continueClicked = true; }

  GameFactory* _factory = nullptr;
  StaticDataService* _staticData = nullptr;
  IAdsService* _ads = nullptr;
  MotoProgressionLevelService* _motoProgression = nullptr;
  FeedbackService* _feedback = nullptr;
  InfoPopups* _infoPopups = nullptr;
  Report _report;
  bool _continueClicked = false;
  bool _rewardShowed = false;
};

}  // namespace game
