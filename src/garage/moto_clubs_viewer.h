// The row of bikes in the garage: a column for each club, then the bikes that were won by riding,
// three to a column, with the next one at their end, and last those that could be had before that,
// for videos. One column is in front, and one bike of it is looked at; the player moves on with
// arrows or a swipe, and acts with the buttons of the cards.
//
// Three bikes are told apart: the one that is looked at (ViewingMotoTypeID), the one he rides,
// which cards mark as equipped (GarageService::SelectedMoto), and whatever a card shows.
//
// A finger that strays onto a price buys nothing: it first has to have touched that card.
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

/// What one column holds.
struct ClubViewContainer {
  std::string Name, NameKey;  // the name is for texts without that key
  bool IsLegendary = false;   // won by riding, not sold
  game::ClubTypeId ClubTypeId = game::ClubTypeId::Unknown;
  std::vector<MotoTypeId> Motos;
  engine::Color CardColor{};           // of a club
  std::optional<MotoTypeId> NextMoto;  // the last of Motos, if it is still to be won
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
  engine::Ref<engine::Rectangle> clubsContainer;  // the row itself
  engine::Ref<LabelButton> goBackButton, legendaryButton, nextButton, prevButton;
  engine::Ref<engine::SceneObject> legendaryButtonIndicator;  // won bikes wait to be seen
  float contentMoveSpeed = 1000;                              // units a second, when far

  void Constructor(PersistenceProgressService& progress, ISaveLoadService& saving,
                   GarageService& garage, ClubService& clubs, MotoSales& sales,
                   UpgradeService& upgrades, WalletService& wallet, IAdsService& ads,
                   FeedbackService& feedback, SoundEffectService& sounds, InfoPopups& popups);
  /// In front is the column of the bike that he rides.
  void Init();

  engine::Event<> ViewingMotoChanged, ViewingClubChanged;
  /// A bike was bought or won here.
  engine::Event<> MotoTaken;
  MotoTypeId ViewingMotoTypeID() const { return _viewing; }
  const ClubViewContainer& SelectedClubContainer() const { return columns[_selected].club; }

  void ChangeViewingMoto(MotoTypeId moto);
  /// The player himself has chosen it, or a lesson has for him: its price buys.
  bool IsMeant(MotoTypeId moto) const {
    return _onlyMoto == moto || (_isTouched && _viewing == moto);
  }

  // --- what buttons do
  void TouchMoto(MotoTypeId moto);
  void EquipMoto(MotoTypeId moto);
  void BuyMotoForMoney(MotoTypeId moto);
  void ShowAdForFreeMoto(MotoTypeId moto);
  void PrevClubButton() { MoveClubByDirection(-1); }
  void NextClubButton() { MoveClubByDirection(1); }
  void GoToEquippedMotoClub();
  void MoveToLegendary();
  void ShowClub(ClubTypeId club);
  /// To the last club that is open, if none is in front.
  void LeaveCollection();
  void ViewRidden();
  /// Views the next bike for sale that can become better than the one that the player rides.
  void ViewNextBetter();

  // --- a lesson lets only one bike be chosen
  void EnableOnlyOneMotoToChoose(MotoTypeId moto);
  void DisableOnlyOneMotoToChoose();
  bool CanActionWithMoto(MotoTypeId moto) const { return !_onlyMoto || _onlyMoto == moto; }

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
  /// The first with a won bike that was not seen yet.
  std::optional<size_t> ColumnWithNews() const;
  size_t LastOpenClub() const;
  /// The collection's button, for whoever is there and has seen it all.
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
  bool _isTouched = false;  // it, by the player
  size_t _selected = 0;
  std::optional<MotoTypeId> _onlyMoto;
  float _home = 0;  // where the row stands when its first column is in front
  float _pace = 0, _addedSpeed = 1;
  bool _isSwiped = false;
};

}  // namespace game
