// The numbers that saved games and data files use for bikes, windows, items and more. Add new
// values only at the end. Never change the number of a value that has been released.
#pragma once
#include "engine/enum_names.h"

namespace game {

/// The kind of race in a level. It decides which states the game goes through.
NAMED_ENUM(LevelTypeId, Unknown, TapTutorial, NitroTutorial, DragTutorial, Standard, Bonus,
           MetaSpace, MetaPortal);

// Money is 0, so no value stands for "no currency", and a CurrencySpriteConfig starts out as
// Money. ForCurrencySprite finds the image by this id. A new currency therefore needs its own
// record there, or the lookup throws MissingStaticData.
NAMED_ENUM(CurrencyTypeId, Money, Prestige, Cup, Helmets);

/// Windows that each player sees only once.
NAMED_ENUM(OnceShowedWindowTypeId, Unknown, FirstBikeWindow, GarageTutorial);

// Unknown is 0, so Rookie is 1 and World is 8. Test9 and Test10 hold the numbers 9 and 10, and
// Legendary1 to Legendary7 follow as 11 to 17. Without the two test values, Legendary1 would
// become 9, and a stored 11 would mean Legendary3. StaticDataService::PriceForClub takes a plain
// int and not this type, so check how that number counts before you pass a club's id.
NAMED_ENUM(ClubTypeId, Unknown, Rookie, Amateur, Veteran, Professional, Elite, National,
           Continental, World, Test9, Test10, Legendary1, Legendary2, Legendary3, Legendary4,
           Legendary5, Legendary6, Legendary7);

/// Models of riders. All races use CombinedSkin, which can wear the player's helmets and clothes.
NAMED_ENUM(PersonageID, GirlSimple, GirlJacketAndBandage, GirlLongBots, AnimeSuit, CowGirl,
           GirlMotoSuit, GirlMotoBikini, CombinedSkin);

// The numbers are Top 0, Legs 1 and Bots 2. The same three words stand inside the names of the
// clothing packs in PackTypeId, for example Cloth_Legs_VIPLegsJeansRed. The order of the packs or
// of ClothTypeID does not follow these numbers, so neither can be used to work out a category.
NAMED_ENUM(ClothCategory, Top, Legs, Bots);

// Push is 0, so a zeroed value means a push and not "no attack". Code that has to express "no
// attack" must keep that separately.
NAMED_ENUM(AttackTypeId, Push, Punch, Kick, WeaponShort, WeaponFar);

/// Items on the road that the player can collect.
NAMED_ENUM(PickableTypeId, Nitro, Shield, Coins, CoinsGroup, Crystal1, Crystal2, Crystal3,
           Prestige);

// Unknown is 0 and is the value with which an ActivityConfig starts. The other kinds lead through
// ForActivity to the record that names their spawner. A new kind needs such a record as well, or
// ForActivity throws. There can be only one record for each kind, because the table refuses a
// second one with the same id.
NAMED_ENUM(LevelActivityTypeId, Unknown, Rock, Train, Kamikaze);

/// The country of a rider. Its flag is shown on the rider's name tag.
NAMED_ENUM(Country, Russia, USA, Brasil, Ukraine, Mexico, India, France, UnitedKingdom, SaudiArabia,
           Germany, Italy, Canada, Poland, Spain, Turkey, Egypt, Algeria, Morocoo, Australia,
           Malaysia, Thailand, China, Japan, Mongolia, Argentina, Greece);

// The numbers run from 0 to 6 and there is no Unknown, so a zeroed value means
// ShowFirstCollectedClubInGarage. The order here is not grouped by place: steps in the garage have
// the numbers 0, 1, 5 and 6, and steps in the lobby have 2, 3 and 4.
NAMED_ENUM(TutorialTypeId, ShowFirstCollectedClubInGarage, GarageBuyMoto,
           LobbyUpgradeCharacteristic, LobbyBuyMoto, ShowFirstCollectionMotoInLobby,
           ShowFirstCollectionMotoInGarage, RotateMotoInGarage);

// Unknown is 0, so a zeroed value does not pass for the garage, which is 1.
NAMED_ENUM(ScreenType, Unknown, Garage);

/// Categories of log messages. Several categories can be combined.
NAMED_ENUM(LogCategory, Unknown = 0, Analytics = 1, States = 2, Ads = 8);

/// Types of bikes. Dummy is shown in place of a bike that is still being downloaded.
NAMED_ENUM(MotoTypeId, SportMoto, Cross, Choper, SiFiMoto, CustomChoper, PoliceChoper, LastMoto,
           CyberCross, TutorialMoto, BoneCross, LotusMoto, SakuraMoto, Agressor, Bull, Ciervo,
           FireChoper, Razor, Alien, Knight, Riper, Robo, Rome, Ram, Ranme, Plower, Panda, Maximus,
           Haricot, Tamplier, Cafe, CrossTuning1, CrossTuning2, CrossTuning3, CrossTuning4,
           CrossTuning5, ChoperTuning1, ChoperTuning2, ChoperTuning3, ChoperTuning4, ChoperTuning5,
           SportMotoTuning1, SportMotoTuning2, SportMotoTuning3, SportMotoTuning4, SportMotoTuning5,
           PoliceChoperTuning1, PoliceChoperTuning2, PoliceChoperTuning3, PoliceChoperTuning4,
           PoliceChoperTuning5, SiFiMotoTuning1, SiFiMotoTuning2, SiFiMotoTuning3, SiFiMotoTuning4,
           SiFiMotoTuning5, CafeTuning1, CafeTuning2, CafeTuning3, CafeTuning4, CafeTuning5,
           CustomChoperTuning1, CustomChoperTuning2, CustomChoperTuning3, CustomChoperTuning4,
           CustomChoperTuning5, CustomChoperTuning6, CustomChoperTuning7, CustomChoperTuning8,
           CustomChoperTuning9, CustomChoperTuning10, CrossTuning6, CrossTuning7, CrossTuning8,
           CrossTuning9, CrossTuning10, CafeTuning6, CafeTuning7, CafeTuning8, CafeTuning9,
           CafeTuning10, ChoperTuning6, ChoperTuning7, ChoperTuning8, ChoperTuning9, ChoperTuning10,
           SportMotoTuning6, SportMotoTuning7, SportMotoTuning8, SportMotoTuning9,
           SportMotoTuning10, SiFiMotoTuning6, SiFiMotoTuning7, SiFiMotoTuning8, SiFiMotoTuning9,
           SiFiMotoTuning10, PoliceChoperTuning6, PoliceChoperTuning7, PoliceChoperTuning8,
           PoliceChoperTuning9, PoliceChoperTuning10, Dummy);

/// Types of helmets. `Nothing` stands for the plain helmet that every player has at first.
NAMED_ENUM(HelmetTypeId, Nothing, Speed_Marshmellow, Speed_Irokez, Power_Bunny, Power_Bandana,
           Profi_Horns, Profi_Wings, Energy_BigHrons, Energy_kitty, EBike_CowBoyHat, Ebike_Med_Head,
           Retro_Base, Retro_Kitty, Girly_Bow, Girly_DragonHorn, VIP_Ice, VIP_Crown, Triumph,
           Rival_Irokez, Rival_Horns);

// Nothing is 0 and the rivals' pieces are 1 to 3. FreeSlot4 to FreeSlot18 keep the numbers 4 to 18
// occupied, so SpeedLegsJeans is 19 and the last piece, RetroBootsHighPurple, is 71. Deleting one
// slot would move all pieces after it down by one. A piece's category does not follow from its
// number: 19, 20 and 21 are legs, top and boots, but 25, 26 and 27 are boots, top and legs.
NAMED_ENUM(ClothTypeID, Nothing, RivalTopBlackJacket, RivalLegsBlackJeans, RivalBotsBlackLongBoots,
           FreeSlot4, FreeSlot5, FreeSlot6, FreeSlot7, FreeSlot8, FreeSlot9, FreeSlot10, FreeSlot11,
           FreeSlot12, FreeSlot13, FreeSlot14, FreeSlot15, FreeSlot16, FreeSlot17, FreeSlot18,
           SpeedLegsJeans, SpeedTopX, SpeedBootsShortBlackRed, SpeedLegsBicycleKneeTrouses,
           SpeedTopCowgirl, SpeedBootsShortWhiteRed, SpeedBootsBlackLong, SpeedTopRedJacket,
           SpeedLegsRedJeans, PowerLegsCherlead, PowerTopCherLead, PowerBootsShortPurpleWhite,
           PowerLegsShortsPurple, PowerTopPurplePink, PowerBootsHighPurpleWhite, ProfiLegsString,
           ProfiTopMotoJaket, ProfiBootsCowRed, ProfiLegsMotoTrousers1, ProfiTopSkull,
           ProfiBootsMoto, EnergyLegsCapri, EnergyTopStripsHand, EnergyBootsShortPurplePink,
           EnergyBootsShortPurpleWhite, EnergyLegsLeggings, EnergyTopStripsBack,
           EBikeLegsShortsPantyhose, EBikeTopBikini, EBikeBootsCowboy, EBikeLegsShortsStrips,
           EBikeTopDeepBase, EBikeBootsShortOrange, GirlyLegsBalletSkirt, GirlyTopRings,
           GirlyBootsShortWiteRed, GirlyLegsShortsCowgirl, GirlyTopMetalChoker, GirlyBootsCowPink,
           VIPLegsJeansRed, VIPTopRedJacket, VIPBootsShortBlack, VIPLegsMotoTrouses1,
           VIPTopMototSuit1, VIPBootsHigh, UnknownJeansRipped, UnknownTopShoulder,
           RetroLegsAnimeSkirt, RetroTopAnime, RetroBootsAnime, RetroLegsRippedShorts,
           RetroTopChokerTexture, RetroBootsHighPurple);

// One list of numbers for bikes, clothes and helmets. Bikes have 2 to 28 and 39 to 41, with
// Free_slot1 to Free_slot10 between them as 29 to 38. Clothes have 42 to 97 and helmets 98 to 117.
// These numbers differ from the item's own id: Moto_SportMoto is 40 but MotoTypeId::SportMoto is
// 0, and Helmet_VIP_Ice is 117 but HelmetTypeId::VIP_Ice is 15. Never cast one type to the other.
// A new item goes after Helmet_VIP_Ice whatever its kind, so do not test for a kind by a range of
// numbers.
NAMED_ENUM(
    PackTypeId, Nothing, RivalClothPack, Moto_Cross, Moto_Maximus, Moto_Ranme, Moto_Ram, Moto_Cafe,
    Moto_Riper, Moto_Alien, Moto_Choper, Moto_Haricot, Moto_Razor, Moto_Panda, Moto_LastMoto,
    Moto_PoliceChoper, Moto_SiFiMoto, Moto_Robo, Moto_Agressor, Moto_Tamplier, Moto_Knight,
    Moto_FireChoper, Moto_Bull, Moto_Plower, Moto_LotusMoto, Moto_CustopmChoper, Moto_CyberCross,
    Moto_SakuraMoto, Moto_Ciervo, Moto_Rome, Free_slot1, Free_slot2, Free_slot3, Free_slot4,
    Free_slot5, Free_slot6, Free_slot7, Free_slot8, Free_slot9, Free_slot10, Moto_BoneCross,
    Moto_SportMoto, Moto_TutorialMoto, Cloth_Bots_EBikeBootsCowboy,
    Cloth_Bots_EBikeBootsShortOrange, Cloth_Legs_EBikeLegsShortsPantyhose,
    Cloth_Legs_EBikeLegsShortsStrips, Cloth_Top_EBikeTopBikini, Cloth_Top_EBikeTopDeepBase,
    Cloth_Bots_EnergyBootsShortPurplePink, Cloth_Bots_EnergyBootsShortPurpleWhite,
    Cloth_Legs_EnergyLegsCapri, Cloth_Legs_EnergyLegsLeggings, Cloth_Top_EnergyTopStripsBack,
    Cloth_Top_EnergyTopStripsHand, Cloth_Bots_GirlyBootsCowPink, Cloth_Bots_GirlyBootsShortWiteRed,
    Cloth_Legs_GirlyLegsBalletSkirt, Cloth_Legs_GirlyLegsShortsCowgirl,
    Cloth_Top_GirlyTopMetalChoker, Cloth_Top_GirlyTopRings, Cloth_Bots_PowerBootsHighPurpleWhite,
    Cloth_Bots_PowerBootsShortPurpleWhite, Cloth_Legs_PowerLegsShortsPurple,
    Cloth_Legs_PowerLegsCherlead, Cloth_Top_PowerTopCherLead, Cloth_Top_PowerTopPurplePink,
    Cloth_Bots_ProfiBootsCowRed, Cloth_Bots_ProfiBootsMoto, Cloth_Legs_ProfiLegsMotoTrousers1,
    Cloth_Legs_ProfiLegsString, Cloth_Top_ProfiTopMotoJaket, Cloth_Top_ProfiTopSkull,
    Cloth_Bots_RetroBootsAnime, Cloth_Bots_RetroBootsHighPurple, Cloth_Legs_RetroLegsAnimeSkirt,
    Cloth_Legs_RetroLegsRippedShorts, Cloth_Top_RetroTopAnime, Cloth_Top_RetroTopChokerTexture,
    Cloth_Bots_RivalBotsBlackLongBoots, Cloth_Legs_RivalLegsBlackJeans,
    Cloth_Top_RivalTopBlackJacket, Cloth_Bots_SpeedBootsShortBlackRed,
    Cloth_Bots_SpeedBootsShortWhiteRed, Cloth_Bots_SpeedBootsBlackLong,
    Cloth_Legs_SpeedLegsRedJeans, Cloth_Top_SpeedTopRedJacket,
    Cloth_Legs_SpeedLegsBicycleKneeTrouses, Cloth_Legs_SpeedLegsJeans, Cloth_Top_SpeedTopCowgirl,
    Cloth_Top_SpeedTopX, Cloth_Legs_UnknownJeansRipped, Cloth_Top_UnknownTopShoulder,
    Cloth_Bots_VIPBootsHigh, Cloth_Bots_VIPBootsShortBlack, Cloth_Legs_VIPLegsJeansRed,
    Cloth_Legs_VIPLegsMotoTrouses1, Cloth_Top_VIPTopMototSuit1, Cloth_Top_VIPTopRedJacket,
    Helmet_Nothing, Helmet_EBike_CowBoyHat, Helmet_Ebike_Med_Head, Helmet_Energy_BigHrons,
    Helmet_Energy_kitty, Helmet_Girly_Bow, Helmet_Girly_DragonHorn, Helmet_Power_Bandana,
    Helmet_Power_Bunny, Helmet_Profi_Horns, Helmet_Profi_Wings, Helmet_Retro_Base,
    Helmet_Retro_Kitty, Helmet_Rival_Horns, Helmet_Rival_Irokez, Helmet_Speed_Irokez,
    Helmet_Speed_Marshmellow, Helmet_Triumph, Helmet_VIP_Crown, Helmet_VIP_Ice);

}  // namespace game
