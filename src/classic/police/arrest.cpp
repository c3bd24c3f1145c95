/*
 * Keeps a clock that runs up while the player is both slow and near a police bike, and runs down
 * otherwise. Listeners follow it through events and read Progress for the share of the needed
 * time.
 */
#include "classic/police/arrest.h"

#include <algorithm>

#include "classic/run/run.h"
#include "data/firebase_parameters.h"
#include "engine/physics/physics.h"

namespace classic {

void Arrest::Constructor(game::legacy::FirebaseParameters& parameters, Run& run) {
  _parameters = &parameters;
  _run = &run;
}

float Arrest::Progress() const {
  return engine::Clamp01(_arrestTime / _parameters->NeedTimeToArrest);
}

bool Arrest::IsPoliceNear() const {
  return std::ranges::any_of(_run->police, [this](const auto& bike) {
    return bike && engine::Distance(bike->transform.Position(), transform.Position()) <
                       _parameters->DistanceToArrest;
  });
}

bool Arrest::IsSlow() const {
  return engine::Length(body->velocity) < _parameters->SpeedToArrest;
}

void Arrest::OnUpdate() {
  if (_isArrested) return;
  const float before = _arrestTime;
  _arrestTime += engine::Time::Delta() * (IsPoliceNear() && IsSlow()
                                              ? _parameters->ArrestTimeIncreaseCoefficient
                                              : -_parameters->ArrestTimeDecreaseCoefficient);
  _arrestTime = std::max(0.f, _arrestTime);
  // StopArrest is sent just in the frame in which the clock falls back to 0, not while it rests
  // there.
  if (_arrestTime > 0)
    ProgressChanged();
  else if (before > 0)
    StopArrest();
  // ProgressChanged has already gone out in this frame, so listeners see full progress before
  // Happened.
  if (_arrestTime <= _parameters->NeedTimeToArrest) return;
  _isArrested = true;
  Happened();
}

}  // namespace classic
