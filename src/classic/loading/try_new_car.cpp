/*
 * Counts down campaign levels in the saved data and, when the count runs out, offers a random bike
 * that the player lacks. Startup asks ChooseBike for a bike and, if it gets one, shows it and
 * starts the countdown routine _offering. That routine also tells whether an offer is open: it
 * ends when the time is up, and Answer stops it when a button is pressed.
 */
#include "classic/loading/try_new_car.h"

#include <utility>

#include "classic/bikes/car_storage.h"
#include "classic/levels/job_manager.h"
#include "classic/purse/archive.h"
#include "content/game_factory.h"
#include "data/firebase_parameters.h"
#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "engine/render/camera.h"
#include "garage/moto_icon.h"

namespace classic {

namespace {
// The key under which the game saves how many levels are left until the next offer.
constexpr const char* LevelsKey = "TryRandomCarLevelCounter";
}  // namespace

void TryNewCarRenderer::Constructor(PlayedLevel& played, JobManager& jobs, CarStorage& storage,
                                    Archive& archive, game::GameFactory& factory,
                                    game::StaticDataService& staticData,
                                    game::legacy::FirebaseParameters& parameters) {
  _played = &played;
  _jobs = &jobs;
  _storage = &storage;
  _archive = &archive;
  _factory = &factory;
  _staticData = &staticData;
  _parameters = &parameters;
}

void TryNewCarRenderer::OnCreated() {
  tryButton->Clicked.Add(this, [this] { Answer(true); });
  skipButton->Clicked.Add(this, [this] { Answer(false); });
}

void TryNewCarRenderer::Startup() {
  // The countdown of an earlier offer would otherwise hide the new one when it ran out.
  _offering.Stop();
  const CarProps* car = ChooseBike();
  object.SetActive(car);
  if (car) StartTryNewCarRenderer(*car);
}

const CarProps* TryNewCarRenderer::ChooseBike() {
  // Other modes return before the counter is touched, so only campaign levels count.
  if (!_parameters->TryRandomCarLevelAvailible || _played->manager != _jobs) return nullptr;
  const int least = _parameters->TryRandomCarLevelCounterMin;
  const int most = std::max(least, _parameters->TryRandomCarLevelCounterMax);
  // Limits the saved number, so that a damaged save cannot delay the offer for ever.
  const int missing = std::clamp(_archive->GetInt(LevelsKey, least), 1, std::max(1, most)) - 1;
  // With 3 saved, three calls store 2, 1 and 0, and the third goes on to choose a bike.
  _archive->SetInt(LevelsKey, missing);
  if (missing > 0) return nullptr;
  std::vector<const CarProps*> others;
  for (const CarProps* car : _storage->InGarage())
    if (!_storage->Has(*car) && !car->isBonus) others.push_back(car);
  // The saved number stays at 0 here. The next call raises it to 1 and gets 0 again, so the offer
  // comes as soon as there is a bike for it.
  if (others.empty()) return nullptr;
  // The upper end of Range is excluded, hence the + 1.
  _archive->SetInt(LevelsKey, engine::random::Range(least, most + 1));
  return others[static_cast<size_t>(engine::random::Range(0, static_cast<int>(others.size())))];
}

void TryNewCarRenderer::StartTryNewCarRenderer(const CarProps& car) {
  _car = &car;
  carName->text = _staticData->ForCar(car.Type).MotoName;
  // Not awaited, so the time to answer runs even while the picture is still loading.
  ShowPicture(_staticData->ForCar(car.Type).IcoSprite).Forget();
  animator.Play("TryNewCar_Show");
  _offering = WaitForAnswer();
}

// Takes the address by value, so that the coroutine keeps its own copy while it is suspended.
engine::Task<> TryNewCarRenderer::ShowPicture(std::string address) {
  carIco->alpha = 0;
  const auto icon = co_await _factory->Create(std::move(address), engine::Ref(object));
  // Keeps the new icon and destroys the one from the previous offer, if there was one.
  if (const auto last = std::exchange(_icon, icon)) last->Destroy();
  carIco->photo = icon->Get<game::MotoIcon>()->Picture();
  co_await engine::NextFrame();
  carIco->alpha = 1;
}

engine::Routine TryNewCarRenderer::WaitForAnswer() {
  // The bar shows the share of time left: 4.5 of 6 s gives 0.75. If the time runs out, the bike of
  // the level stays as it was, just as after a skip.
  for (float left = patience; left > 0; left -= engine::Time::RealDelta()) {
    timeLeft->fill = left / patience;
    co_await engine::NextFrame();
  }
  object.SetActive(false);
}

void TryNewCarRenderer::Answer(bool wantsIt) {
  // Ignores a press that arrives after the offer has ended.
  if (!IsOffering()) return;
  _offering.Stop();
  // Changes only the bike of the current level. The player's storage is not touched.
  if (wantsIt) _played->CurrentJob.bike = _car->Type;
  object.SetActive(false);
}

}  // namespace classic
