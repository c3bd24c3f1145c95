/*
 * Connects the parts of the garage window and decides when its tour is shown. The row of clubs
 * holds the viewed bike; when that changes, the large view and the upgrade button ask the row for
 * it again. `Teach` runs beside this as a coroutine, which may stay suspended while the player
 * finishes a lesson.
 */
#include "garage/garage_window.h"

#include "data/balance_static_data.h"
#include "data/static_data_service.h"
#include "garage/characteristic_menu.h"
#include "garage/garage_moto_viewer.h"
#include "garage/garage_service.h"
#include "garage/moto_clubs_viewer.h"
#include "garage/tutorials.h"
#include "save/i_save_load_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "ui/kit/kit.h"
#include "ui/spotlight.h"
#include "ui/window_service.h"

namespace game {

void GarageWindow::Constructor(PersistenceProgressService& progress, ISaveLoadService& saving,
                               GarageService& garage, StaticDataService& staticData,
                               IWindowService& windows) {
  _staticData = &staticData;
  _windows = &windows;
  _garage = &garage;
  _progress = &progress;
  _saving = &saving;
}

void GarageWindow::Initialize() {
  // Must come first: the next two calls read the column and the bike that this one selects.
  clubsViewer->Init();
  clubInfoViewer->Init(*clubsViewer);
  garageMotoViewer->Init(clubsViewer->ViewingMotoTypeID());
  clubsViewer->ViewingMotoChanged.Add(this, &GarageWindow::ShowMoto);
  clubsViewer->MotoTaken.Add(&*garageMotoViewer, &GarageMotoViewer::MotoTaken);
  upgradeButton->Clicked.Add(this, &GarageWindow::OpenUpgrades);
  // Init() ran before the subscription above, so the first bike has to be shown by hand.
  ShowMoto();
  Teach().Forget();
}

engine::Task<> GarageWindow::Teach() {
  using enum OnceShowedWindowTypeId;
  if (tutorialsList) tutorialsList->Init();
  auto& news = _progress->Player().TutorialsProgress;
  // If a lesson about a new club is still to come, the club stays marked as new until then.
  const bool hasLesson =
      tutorialsList && tutorialsList->IsWaiting(TutorialTypeId::ShowFirstCollectedClubInGarage);
  if (news.NotShowedClub != ClubTypeId::Unknown && !hasLesson) {
    news.ClearNotShowedClubs();  // after Init(), because a lesson may need the list of new clubs
    _saving->SaveProgress();
  }
  if (!_staticData->Balance().Gameplay.GarageTutorialEnabled ||
      !_windows->CanOpenOnceShowedWindow(GarageTutorial))
    co_return;
  // With fewer than two lessons given, the tour is left for a later visit. Otherwise it waits here
  // for the current lesson to end.
  if (tutorialsList && tutorialsList->IsTeaching()) {
    if (!HasWaitedForTour()) co_return;
    co_await engine::Until([this] { return !tutorialsList->IsTeaching(); });
    // The player may close the window during the wait, and the tour must not open over a closing
    // one.
    if (IsClosing()) co_return;
  }
  clubsViewer->LeaveCollection();
  const auto tutor = (co_await _windows->OpenOnceShowedWindow(GarageTutorial))->Get<GarageTutor>();
  tutor->tutorialParts = tour;
  tutor->aim->line = horizon;
}

bool GarageWindow::HasWaitedForTour() const {
  using enum TutorialTypeId;
  constexpr TutorialTypeId Lessons[]{GarageBuyMoto, ShowFirstCollectionMotoInGarage,
                                     ShowFirstCollectedClubInGarage};
  constexpr int LessonsBeforeTour = 2;
  const auto& given = _progress->Player().TutorialsProgress.ShowedTutorials;
  // Counts kinds of lessons, not entries: a lesson stored twice still counts once. Two of the
  // three are enough.
  return std::ranges::count_if(Lessons, [&](TutorialTypeId lesson) {
           return std::ranges::count(given, lesson) > 0;
         }) >= LessonsBeforeTour;
}

void GarageWindow::ShowMoto() {
  const MotoTypeId moto = clubsViewer->ViewingMotoTypeID();
  garageMotoViewer->ShowMoto(moto);
  upgradeButton->object.SetActive(_garage->IsBought(moto));
}
void GarageWindow::OpenUpgrades() {
  upgradePanel->Open(clubsViewer->ViewingMotoTypeID());
}

}  // namespace game
