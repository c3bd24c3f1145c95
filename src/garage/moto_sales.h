// Sells bikes. Each club sells two bikes for coins and the third for watching videos. Other bikes
// are rewards for winning levels. Some of these rewards come late, and the player can watch videos
// to get them early. Payment and bike are saved together. A purchase that is not possible changes
// nothing.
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

  /// True if the bike is for sale now and the player does not own it yet.
  bool IsOffered(MotoTypeId moto) const;
  bool CostsVideos(MotoTypeId moto) const;
  /// True if the bike is sold for coins and the player has enough.
  bool CanBuy(MotoTypeId moto) const;
  /// Sells the bike to the player, who then rides it. Returns false if the purchase was not
  /// possible.
  bool Buy(MotoTypeId moto);

  int WatchedVideos(MotoTypeId moto) const;
  int NeededVideos(MotoTypeId moto) const;
  /// Counts one watched video. Returns true if it was the last video needed. In this case the
  /// player gets the bike.
  bool AddVideo(MotoTypeId moto);

 private:
  /// True for a bike that a late level gives and that videos can buy early.
  bool IsPromo(MotoTypeId moto) const;

  StaticDataService& _staticData;
  ISaveLoadService& _saving;
  WalletService& _wallet;
  GarageService& _garage;
  ClubService& _clubs;
  MotoProgressionPromoService& _promo;
};

}  // namespace game
