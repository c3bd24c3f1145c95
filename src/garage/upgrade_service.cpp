/*
 * Sells upgrades and works out their prices and the resulting values. Speed, power and nitro share
 * one class, and a row of Kinds tells each object which fields to use. Upgrade and FreeUpgrade
 * check the bike and then both go through AddStep, which adds the points, sends the signals and
 * saves. UpgradeService holds the three objects and compares bikes with them.
 * MotoUpgradeForAdsInfo separately remembers which upgrades have been taken for an ad.
 */
#include "garage/upgrade_service.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "data/static_data.h"
#include "garage/club_service.h"
#include "garage/garage_service.h"
#include "money/price_service.h"
#include "money/wallet_service.h"
#include "save/i_save_load_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

namespace {

/// Number of the second bike of the game, counted from 0. Its second and third upgrades cost more.
constexpr int DearerMoto = 1;
constexpr float DearerFactor = 1.25f;  // factor for the second and third upgrade of `DearerMoto`

// The constructor of UpgradeService takes these rows by index, so their order must stay speed,
// power, nitro. The points for power are stored in the field Handle.
constexpr CharacteristicUpgrade::Kind Kinds[] = {
    {Characteristic::Speed, "SPEED", &items::Upgrades::Speed, &MotoFakeValues::Speed,
     &ClubService::GetSpeedUpgradeCount},
    {Characteristic::Power, "Power", &items::Upgrades::Handle, &MotoFakeValues::Power,
     &ClubService::GetPowerUpgradeCount},
    {Characteristic::Nitro, "NITRO", &items::Upgrades::Nitro, &MotoFakeValues::Nitro,
     &ClubService::GetNitroUpgradeCount}};

std::string LowerCase(std::string text) {
  // The letter is taken as unsigned char because tolower is undefined for negative values other
  // than EOF.
  std::ranges::transform(text, text.begin(), [](unsigned char letter) { return tolower(letter); });
  return text;
}

int RoundToFives(float price) {
  // 132 becomes 5 * 26 = 130, and 133 becomes 5 * 27 = 135.
  return 5 * engine::RoundToInt(price / 5);
}

}  // namespace

bool CharacteristicUpgrade::CanBuy(MotoTypeId moto) const {
  // Ask only about a bike the player owns, because the price is worked out from its GetBoughtCar
  // entry.
  return _with.wallet.CanWithdrawCoins(CurrencyTypeId::Money, GetUpgradePrice(moto));
}
bool CharacteristicUpgrade::IsUpgradable(MotoTypeId moto) const {
  return _with.garage.IsBought(moto) && !IsUpgradeLimitReached(moto);
}

// The letter с in "сannot" is Cyrillic. Keep it, so that one search finds this error in the reports
// of every version.
void CharacteristicUpgrade::Upgrade(MotoTypeId moto) {
  if (!CanUpgrade(moto)) throw std::logic_error("motoTypeId сannot be upgraded!");
  // Paid before the step is added, so the save in AddStep covers both the payment and the upgrade.
  _with.wallet.WithdrawCoins(CurrencyTypeId::Money, GetUpgradePrice(moto),
                             "upgrade_" + LowerCase(Name()));
  AddStep(moto);
}
void CharacteristicUpgrade::FreeUpgrade(MotoTypeId moto) {
  if (!IsUpgradable(moto)) throw std::logic_error("motoTypeId сannot be free upgraded!");
  AddStep(moto);
}

void CharacteristicUpgrade::AddStep(MotoTypeId moto) {
  _with.garage.GetBoughtCar(moto).Upgrades.*_kind.points += UpgradePointsPerStep;
  _service.SenUpgradeSignal(_kind.characteristic);
  _with.saving.SaveProgress();
  // Raised after the save, so listeners run when the new points are already in the progress and
  // saving has been requested.
  CharacteristicUpgraded();
}

/// Returns the price of the next upgrade. Free upgrades do not raise it.
int CharacteristicUpgrade::GetUpgradePrice(MotoTypeId moto) const {
  // With 3 points on a bike that came with 2 free ones, only 1 counts toward the price. The result
  // is never below 0.
  const int points = std::max(0, _with.garage.GetBoughtCar(moto).Upgrades.*_kind.points -
                                     _with.garage.FreeUpgradesOf(moto));
  const int serial = _with.clubs.GetGlobalSerial(moto);
  // GetGlobalSerial counts from 0, but the price service is given numbers from 1.
  const int first = _with.prices.FirstUpgradePriceFor(serial + 1);
  const int price = _with.prices.UpgradePrice(first, points + 2);
  // One or two paid points mean that the second or third upgrade is next. A price of 101 then
  // becomes 126, because the cast drops the fraction of 126.25.
  const bool isDearer = serial == DearerMoto && (points == 1 || points == 2);
  const int inSeries =
      isDearer ? static_cast<int>(static_cast<float>(price) * DearerFactor) : price;
  const auto& more = _with.staticData.Balance().Gameplay.Upgrades;
  const auto base = static_cast<float>(_with.staticData.ForCar(moto).StepPriceBase);
  const auto before = static_cast<float>(points);
  const float share = more.BasePriceMultiplayer + more.BaseSharePerPoint * before;
  // For example, with a share of 0.7, a base of 100, 2 paid points and 10 per point, this is 70 +
  // 20 = 90. A NitroShare of 0.5 makes it 45 for nitro.
  const float added = (share * base + more.PricePerPoint * before) *
                      (_kind.characteristic == Characteristic::Nitro ? more.NitroShare : 1);
  // A series price of 103 plus 45 is 148, which is rounded to 150. Without a surplus the series
  // price stays unrounded.
  return added > 0 ? RoundToFives(static_cast<float>(inSeries) + added) : inSeries;
}

float CharacteristicUpgrade::Progress(MotoTypeId moto) const {
  // Without the casts, integer division would give 0 for every value below the limit.
  return static_cast<float>(Current(moto)) / static_cast<float>(Limit(moto));
}

int CharacteristicUpgrade::Current(MotoTypeId moto) const {
  const int steps =
      _with.garage.IsBought(moto) ? _with.garage.GetBoughtCar(moto).Upgrades.*_kind.points : 0;
  const int most = _with.staticData.ForCar(moto).FakeValuesUpgradeLimit.*_kind.base;
  // With a base of 30, 5 points and a limit of 32, the value is 32. A limit below the base does
  // not lower the value: the base stays the minimum.
  return std::min(Base(moto) + steps, std::max(Base(moto), most));
}
int CharacteristicUpgrade::Current() const {
  return Current(_with.progress.Player().Moto.Selected);
}
int CharacteristicUpgrade::ValueWhenOwned(MotoTypeId moto) const {
  // A bike not owned yet is judged with the free upgrades it would come with, so it can be
  // compared fairly with an owned one.
  return _with.garage.IsBought(moto) ? Current(moto) : InitialValue(moto);
}
int CharacteristicUpgrade::InitialValue(MotoTypeId moto) const {
  return Base(moto) + _with.garage.FreeUpgradesOf(moto);
}
int CharacteristicUpgrade::Base(MotoTypeId moto) const {
  return _with.staticData.ForCar(moto).FakeValuesBase.*_kind.base;
}

UpgradeService::UpgradeService(StaticDataService& staticData, PersistenceProgressService& progress,
                               ISaveLoadService& saving, WalletService& wallet,
                               GarageService& garage, ClubService& clubs, PriceService& prices)
    : UpgradeService(
          UpgradeCollaborators{staticData, progress, saving, wallet, garage, clubs, prices}) {}

UpgradeService::UpgradeService(const UpgradeCollaborators& with)
    : ForVideos(with.garage.AllMotoIds()),
      _speed(Kinds[0], with, *this),
      _power(Kinds[1], with, *this),
      _nitro(Kinds[2], with, *this) {}

bool UpgradeService::IsWorse(MotoTypeId moto) {
  // One lower value is enough, even if the others are higher. Equal values do not count as worse.
  return std::ranges::any_of(Kinds, [&](const CharacteristicUpgrade::Kind& kind) {
    const auto& upgrade = Of(kind.characteristic);
    return upgrade.ValueWhenOwned(moto) < upgrade.Current();
  });
}

// --- ads for upgrades

MotoUpgradeForAdsInfo::MotoUpgradeForAdsInfo(const std::vector<MotoTypeId>& motos) {
  for (const MotoTypeId moto : motos) _watched.push_back({moto});
}

size_t MotoUpgradeForAdsInfo::PlaceOf(MotoTypeId moto) const {
  const auto found = std::ranges::find(_watched, moto, &Watched::moto);
  if (found == _watched.end())
    throw std::logic_error(fmt::format("Cant find ads data for {}", engine::NameOf(moto)));
  return static_cast<size_t>(found - _watched.begin());
}

bool MotoUpgradeForAdsInfo::CanUpgradeForAd(MotoTypeId moto, Characteristic characteristic) const {
  // The flag means that the ad has been used, so each characteristic of a bike can be upgraded
  // this way once. The enum value is the index, and at throws if it is out of range.
  return !_watched[PlaceOf(moto)].characteristics.at(static_cast<size_t>(characteristic));
}
void MotoUpgradeForAdsInfo::WatchAdForUpgrade(MotoTypeId moto, Characteristic characteristic) {
  // Only marks the ad as used; it adds no points to the bike.
  _watched[PlaceOf(moto)].characteristics.at(static_cast<size_t>(characteristic)) = true;
}

}  // namespace game
