// The row of bikes in the garage. First comes one column for each club. Then follows the player's
// collection: bikes won by riding, three in each column, and the next bike to win. Last come bikes
// that the player can get early for watching videos. The player moves the row with arrows or a
// swipe. One column is in front, and one of its bikes is selected.
//
// Don't confuse the selected bike (ViewingMotoTypeID) with the bike that the player rides
// (GarageService::SelectedMoto). Cards mark the ridden bike as equipped.
//
// A single tap on a price buys nothing, because it may be an accident. The player must tap the
// bike's card first.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "garage/moto_card.h"

namespace game {

class ClubService;
class FeedbackService;
class GarageService;
class IAdsService;
class ISaveLoadService;
class InfoPopups;
class LabelButton;
class MotoProgressionLevelService;
class MotoSales;
class PersistenceProgressService;
class SoundEffectService;
class StaticDataService;
class UpgradeService;
class WalletService;

/// A column of bikes in the garage: a club, or a part of the player's collection.
struct ClubViewContainer {
  std::string Name, NameKey;  // `Name` is used if there is no translation for `NameKey`
  bool IsLegendary = false;   // true for the player's collection and for bikes that cost videos
  game::ClubTypeId ClubTypeId = game::ClubTypeId::Unknown;
  std::vector<MotoTypeId> Motos;
  engine::Color CardColor{};           // colour of the cards of a club
  std::optional<MotoTypeId> NextMoto;  // the next bike to win, if it is in this column
};
std::vector<ClubViewContainer> ClubsToView(const StaticDataService& staticData,
                                           const MotoProgressionLevelService& progression,
                                           const GarageService& garage, const MotoSales& sales);

class MotoClubsViewer : public engine::Component, public engine::ITouched {
 public:
  struct Column {
    ClubViewContainer club;
    engine::Ref<engine::Rectangle> place;
    std::vector<engine::Ref<MotoCard>> cards;
  };

  // --- set by the template
  std::vector<Column> columns;
  engine::Ref<engine::Rectangle> clubsContainer;  // holds all columns
  engine::Ref<LabelButton> goBackButton, legendaryButton, nextButton, prevButton;
  // A mark on `legendaryButton`, shown if the player has not looked at a won bike yet.
  engine::Ref<engine::SceneObject> legendaryButtonIndicator;
  float contentMoveSpeed = 1000;  // highest speed of the row, units/s

  void Constructor(PersistenceProgressService& progress, ISaveLoadService& saving,
                   GarageService& garage, ClubService& clubs, MotoSales& sales,
                   UpgradeService& upgrades, WalletService& wallet, IAdsService& ads,
                   FeedbackService& feedback, SoundEffectService& sounds, InfoPopups& popups);
  /// Shows the column of the bike that the player rides.
  void Init();

  engine::Event<> ViewingMotoChanged, ViewingClubChanged;
  /// Reported when the player has bought or won a bike in the garage.
  engine::Event<> MotoTaken;
  MotoTypeId ViewingMotoTypeID() const { return _viewing; }
  const ClubViewContainer& SelectedClubContainer() const { return columns[_selected].club; }

  void ChangeViewingMoto(MotoTypeId moto);
  /// True if a tap on the bike's price may buy the bike. The player or a lesson must have selected
  /// it before.
  bool MayBuy(MotoTypeId moto) const {
    return _onlyMoto == moto || (_isTouched && _viewing == moto);
  }

  // --- actions of the buttons
  void TouchMoto(MotoTypeId moto);
  void EquipMoto(MotoTypeId moto);
  void BuyMotoForMoney(MotoTypeId moto);
  void ShowAdForFreeMoto(MotoTypeId moto);
  void PrevClubButton() { MoveClubByDirection(-1); }
  void NextClubButton() { MoveClubByDirection(1); }
  void GoToEquippedMotoClub();
  void MoveToLegendary();
  void ShowClub(ClubTypeId club);
  /// Moves from the player's collection to the last open club. Does nothing if a club is in front.
  void LeaveCollection();
  void ViewRidden();
  /// Selects the first bike for coins that can be upgraded further than the player's bike.
  void ViewNextBetter();

  // --- for lessons, which can allow only one bike
  void EnableOnlyOneMotoToChoose(MotoTypeId moto);
  void DisableOnlyOneMotoToChoose();
  /// True if a tap on this bike has an effect: its column is in front, and no lesson forbids it.
  bool CanActionWithMoto(MotoTypeId moto) const;

  bool WantsDrag(engine::Vector2 way) override;
  void OnDrag(const engine::Touch& touch) override;
  void OnRelease(const engine::Touch&) override { _isSwiped = false; }
  void OnCancel() override { _isSwiped = false; }

 protected:
  void OnUpdate() override;

 private:
  void View(MotoTypeId moto, bool isTouched);
  void MoveClubByDirection(int direction);
  void MoveToClub(size_t index, float addedSpeed = 1);
  void Select(size_t index);
  void RefreshButtons();
  void HideFarColumns();
  void InformAboutOffer() const;
  void VideoWatched(MotoTypeId moto);
  std::optional<size_t> ColumnOf(MotoTypeId moto) const;
  std::optional<size_t> FirstLegendary() const;
  bool HaveNotShowedMoto() const;
  /// Returns the first column with a won bike that the player has not looked at yet.
  std::optional<size_t> ColumnWithNews() const;
  size_t LastOpenClub() const;
  /// True if `legendaryButton` says CLUBS and leads back to the clubs. Otherwise it says
  /// COLLECTION.
  bool LeadsToClubs() const;
  MotoTypeId FirstToView(const ClubViewContainer& club) const;
  static float LeftOf(const Column& column);
  float TargetX() const;

  PersistenceProgressService* _progress = nullptr;
  ISaveLoadService* _saving = nullptr;
  GarageService* _garage = nullptr;
  ClubService* _clubs = nullptr;
  MotoSales* _sales = nullptr;
  UpgradeService* _upgrades = nullptr;
  WalletService* _wallet = nullptr;
  IAdsService* _ads = nullptr;
  FeedbackService* _feedback = nullptr;
  SoundEffectService* _sounds = nullptr;
  InfoPopups* _popups = nullptr;

  MotoTypeId _viewing{};
  bool _isTouched = false;  // true if the player has tapped the selected bike
  size_t _selected = 0;
  std::optional<MotoTypeId> _onlyMoto;
  float _rowStartX = 0;  // x of the row of columns while the first column is selected, units
  float _pace = 0, _addedSpeed = 1;
  bool _isSwiped = false;
};

}  // namespace game
