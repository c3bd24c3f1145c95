// The next bike that levels give: its picture fills with colour from below as far as the races have
// brought it. Full, it is the player's; before that he may take it at once for a video.
//
//   viewer->Init(report);
//   co_await viewer->StartShow();
#pragma once
#include "garage/progress_processors.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace ads_analytics {
class IAdsService;
}
namespace core {
class IGameFactory;
class IPersistenceProgressService;
class IStaticDataService;
}  // namespace core
namespace economy {
class IMotoProgressionLevelService;
}
namespace presentation {
class IFeedbackService;
}
namespace ui {
class ConfityGenerator;
class InfoPopups;
}  // namespace ui

namespace garage_ui {

class MotoProgressionViewer : public engine::Component {
 public:
  using Report = economy::MotoProgressProcessor::Report;

  // --- set by the template
  engine::Ref<engine::Image> motoImage;        // its dark shape
  engine::Ref<engine::Image> motoImageFiller;  // in its colours, over that
  engine::Ref<engine::Text> progressText;
  engine::Ref<engine::Button> button;  // take it for a video
  engine::Ref<engine::Button> noThanksButton, collectButton;
  engine::Ref<ui::ConfityGenerator> confityGenerator;
  engine::Animation<"Show", "Collected"> motion;

  void Constructor(core::IGameFactory& factory, core::IStaticDataService& staticData,
                   ads_analytics::IAdsService& ads,
                   economy::IMotoProgressionLevelService& progression,
                   core::IPersistenceProgressService& progress,
                   presentation::IFeedbackService& feedback, ui::InfoPopups& popups);

  void Init(const Report& report);
  /// Runs until the player goes on.
  engine::Routine StartShow();
  bool IsMotoCollected() const { return _report.ProgressAfterAdd == Whole; }

 private:
  static constexpr int Whole = 100;  // percent

  engine::Task<> ShowPicture();
  engine::Routine ShowProgress();
  engine::Routine FillPicture();
  void Draw(float percent);
  void Show(engine::Ref<engine::Button> shown);
  void ShowRewardVideo();
  void Collect();
  void MarkAsNew();
  void NoThanks() { _continueClicked = true; }

  core::IGameFactory* _factory = nullptr;
  core::IStaticDataService* _staticData = nullptr;
  ads_analytics::IAdsService* _ads = nullptr;
  economy::IMotoProgressionLevelService* _motoProgression = nullptr;
  core::IPersistenceProgressService* _progress = nullptr;
  presentation::IFeedbackService* _feedback = nullptr;
  ui::InfoPopups* _infoPopups = nullptr;
  Report _report;
  bool _continueClicked = false;
  bool _rewardShowed = false;
};

}  // namespace garage_ui
