// What a race brings for the next club: its cup flies into the panel, then the bar fills. A club
// that opens is celebrated in a popup, until the player closes it.
//
//   viewer->Init(report, place);
//   viewer->ShowCupAnimation();
//   co_await viewer->StartProgressAnimation();
#pragma once
#include <array>

#include "garage/progress_processors.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace core {
class ILocalization;
class IStaticDataService;
}  // namespace core
namespace economy {
class IClubService;
}
namespace presentation {
class IFeedbackService;
}
namespace ui {
class ConfityGenerator;
}

namespace garage_ui {

class ClubProgressViewer : public engine::Component {
 public:
  using Report = economy::ClubProgressProcessor::Report;

  // --- set by the template
  std::array<engine::Ref<engine::Text>, 2> nextClubNames;  // on the panel and in the popup
  engine::Ref<engine::Rectangle> progressBar;
  engine::Ref<engine::Text> progressText;
  engine::Ref<engine::Image> cup;            // flies, from where the place is shown
  engine::Ref<engine::Rectangle> cupTarget;  // and becomes as large as this
  engine::Ref<engine::SceneObject> popup;
  engine::Ref<engine::Button> closePopup;
  engine::Ref<ui::ConfityGenerator> confityGenerator;
  engine::Animation<"Hide"> popupMotion;
  float cupSpeed = 500;  // units/s; more on the way

  void Constructor(economy::IClubService& clubs, core::IStaticDataService& staticData,
                   core::ILocalization& localization, presentation::IFeedbackService& feedback);

  void Init(const Report& report, int place);
  engine::Routine ShowCupAnimation();
  engine::Routine StartProgressAnimation();

 private:
  engine::Routine FlyCup();
  engine::Routine FillBar();
  void DrawBar(float points);
  void ClosePopup() { _isPopupClosed = true; }

  economy::IClubService* _clubs = nullptr;
  core::IStaticDataService* _staticData = nullptr;
  core::ILocalization* _localization = nullptr;
  presentation::IFeedbackService* _feedback = nullptr;
  Report _report;
  engine::Routine _cupRoutine, _progressRoutine;
  bool _isPopupClosed = false;
};

}  // namespace garage_ui
