/*
 * Decides how a bike can be bought and carries out the sale. A club bike follows its club: it is
 * offered once the club is unlocked. A bike without a club can only be a promo bike, paid for with
 * videos. Buy and AddVideo check these rules before they change anything, and both hand over the
 * bike through TakeMotoForFree.
 */
#include "garage/moto_sales.h"

#include <algorithm>

#include "data/balance_static_data.h"
#include "data/static_data_service.h"
#include "garage/club_service.h"
#include "garage/garage_service.h"
#include "garage/moto_progression_service.h"
#include "money/wallet_service.h"
#include "save/i_save_load_service.h"

namespace game {

bool MotoSales::IsPromo(MotoTypeId moto) const {
  return _staticData.Balance().Defaults.PromoBikesIsEnabled &&
         std::ranges::count(_promo.GetAllMotoIds(), moto) > 0;
}

bool MotoSales::IsOffered(MotoTypeId moto) const {
  if (_garage.IsBought(moto)) return false;
  return _clubs.HasClubFor(moto) ? _clubs.IsClubUnlocked(_clubs.GetClub(moto))
                                 : IsPromo(moto) && _promo.IsEarly(moto);
}
bool MotoSales::CostsVideos(MotoTypeId moto) const {
  return _clubs.HasClubFor(moto) ? _clubs.IsAdsOnlyMoto(moto) : IsPromo(moto);
}

bool MotoSales::CanBuy(MotoTypeId moto) const {
  // The price is asked for only after the first two checks, so only for an offered bike that costs
  // coins.
  return IsOffered(moto) && !CostsVideos(moto) && !_wallet.LacksFor({_clubs.GetPriceFor(moto)});
}

bool MotoSales::Buy(MotoTypeId moto) {
  if (!CanBuy(moto)) return false;
  _wallet.Pay({_clubs.GetPriceFor(moto)}, "buy_moto");
  _garage.TakeMotoForFree(moto, true);  // also saves the payment
  return true;
}

int MotoSales::WatchedVideos(MotoTypeId moto) const {
  return _promo.ProgressPoints(moto);  // the promo service also counts the videos for club bikes
}
int MotoSales::NeededVideos(MotoTypeId moto) const {
  return _clubs.HasClubFor(moto) ? _clubs.GetAdsCountForAdsOnlyMoto(moto)
                                 : _promo.TargetPoints(moto);
}

bool MotoSales::AddVideo(MotoTypeId moto) {
  if (!IsOffered(moto) || !CostsVideos(moto)) return false;
  _promo.AddPoint(moto);
  // With 3 videos needed, the first two are saved here and return false; the third skips this
  // block and gives the bike.
  if (WatchedVideos(moto) < NeededVideos(moto)) {
    _saving.SaveProgress();
    return false;
  }
  _promo.ResetPoints(moto);
  _garage.TakeMotoForFree(moto, true);  // also saves the points, which are now 0
  return true;
}

}  // namespace game
