// Shows how much closer a race has brought the player to the next club. The badge of the club
// points flies into the panel, then the progress bar fills. If the club opens, a message celebrates
// this until the player closes it.
//
//   viewer->Init(report);
//   viewer->ShowCupAnimation();
//   co_await viewer->StartProgressAnimation();
#pragma once
#include <array>

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "garage/progress_processors.h"

namespace game {

class ClubService;
class ConfityGenerator;
class FeedbackService;
class LocalizationService;
class StaticDataService;

class ClubProgressViewer : public engine::Component {
 public:
  using Report = ClubProgressProcessor::Report;

  // --- set by the template
  // The name on the panel, and the name in the message.
  std::array<engine::Ref<engine::Text>, 2> nextClubNames;
  engine::Ref<engine::Rectangle> progressBar;
  engine::Ref<engine::Text> progressText;
  // The badge that flies to `cupTarget`. It starts at the large cup at the top of the window.
  engine::Ref<engine::Image> cup;
  engine::Ref<engine::Rectangle> cupTarget;  // where `cup` flies, and how large it is then
  engine::Ref<engine::SceneObject> popup;
  engine::Ref<engine::Button> closePopup;
  engine::Ref<ConfityGenerator> confityGenerator;
  engine::Animation<"Hide"> popupMotion;
  float cupSpeed = 500;  // first speed of the cup, units/s; the cup gets faster on the way

  void Constructor(ClubService& clubs, StaticDataService& staticData,
                   LocalizationService& localization, FeedbackService& feedback);

  void Init(const Report& report);
  engine::Routine ShowCupAnimation();
  engine::Routine StartProgressAnimation();

 private:
  engine::Routine FlyCup();
  engine::Routine FillBar();
  void DrawBar(float points);
  void ClosePopup() { _isPopupClosed = true; }

  ClubService* _clubs = nullptr;
  StaticDataService* _staticData = nullptr;
  LocalizationService* _localization = nullptr;
  FeedbackService* _feedback = nullptr;
  Report _report;
  engine::Routine _cupRoutine, _progressRoutine;
  bool _isPopupClosed = false;
};

}  // namespace game
