// Sells bikes: of each club two for money and the third for videos, and the last that levels give
// earlier, for more videos. What is paid and what is got for it change together and are saved once.
// What cannot be had changes nothing.
//
//   if (!_sales.Buy(moto)) _wallet.WarnSignal(CurrencyTypeId::Money);
#pragma once
#include "data/type_ids.h"

namespace game {

class ClubService;
class GarageService;
class ISaveLoadService;
class MotoProgressionPromoService;
class StaticDataService;
class WalletService;

class MotoSales {
 public:
  MotoSales(StaticDataService& staticData, ISaveLoadService& saving, WalletService& wallet,
            GarageService& garage, ClubService& clubs, MotoProgressionPromoService& promo)
      : _staticData(staticData),
        _saving(saving),
        _wallet(wallet),
        _garage(garage),
        _clubs(clubs),
        _promo(promo) {}

  /// The player could have it now, and does not have it yet.
  bool IsOffered(MotoTypeId moto) const;
  bool IsForVideos(MotoTypeId moto) const;
  /// Offered for money, and he has that much.
  bool CanBuy(MotoTypeId moto) const;
  /// The player owns it and rides it from now on. False: nothing has changed.
  bool Buy(MotoTypeId moto);

  int WatchedVideos(MotoTypeId moto) const;
  int NeededVideos(MotoTypeId moto) const;
  /// One more was watched for it. True: that was the last one, and the bike is his.
  bool AddVideo(MotoTypeId moto);

 private:
  /// One that levels give late.
  bool IsPromo(MotoTypeId moto) const;

  StaticDataService& _staticData;
  ISaveLoadService& _saving;
  WalletService& _wallet;
  GarageService& _garage;
  ClubService& _clubs;
  MotoProgressionPromoService& _promo;
};

}  // namespace game
