// The shop before a run, where the player can choose one booster. The first use of each booster is
// free. After that, it costs gems or tickets. Players who cannot pay can watch a video instead.
//
// The shop only offers boosters that can help on this level. It stays closed if the campaign has
// opened none of them yet, after a restart, and if the player has switched it off.
#pragma once

#include "classic/boosters/booster_manager.h"
#include "classic/run/i_run_part.h"
#include "ui/window_base.h"

namespace game {
class GameFactory;
class IAdsService;
class InfoPopups;
}  // namespace game

namespace game::legacy {
class UISound;
}
namespace classic {

class PlayedLevel;

class BoosterShop final : public game::WindowBase {
 public:
  struct Card {
    engine::Ref<engine::Button> button;
    engine::Ref<engine::Rectangle> frame, gem, ticket;
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Text> price;  // shows the price, or the level that opens the booster
    BoosterType type = BoosterType::Nothing;
  };
  // --- set by the template
  std::vector<Card> cards;  // the first card stands for no booster
  engine::Ref<engine::Text> boosterName, boosterInfo;
  engine::Ref<engine::Button> startButton, freeButton, awayButton;
  engine::Ref<engine::Text> startText;

  void Constructor(BoosterManager& boosters, PlayerStats& stats, Archive& archive,
                   game::IAdsService& ads, game::InfoPopups& popups, game::legacy::UISound& sound);

  /// True if the player has not switched the shop off.
  static bool CanShow(const Archive& archive);
  static void SetCanShow(Archive& archive, bool canShow);

 protected:
  void Initialize() override;

 private:
  const BoosterInfo* Info(BoosterType type) const;
  bool CanPay(const BoosterInfo& info) const;
  void Touch(size_t card);
  void Describe(const BoosterInfo* info);
  void SelectBooster(size_t card);
  void ShowPrice(const Card& card);
  void StartButton();
  void FreeBooster();
  void DontShowAgain();

  BoosterManager* _boosters = nullptr;
  PlayerStats* _stats = nullptr;
  Archive* _archive = nullptr;
  game::IAdsService* _ads = nullptr;
  game::InfoPopups* _popups = nullptr;
  game::legacy::UISound* _sound = nullptr;
  size_t _selected = 0;
};

/// Opens the shop while the bikes wait at the start.
class BoosterShopOpener final : public engine::Component, public IRunPart {
 public:
  static constexpr const char* Address = "Classic/BoosterShop";

  void Constructor(BoosterManager& boosters, const PlayedLevel& played, Archive& archive,
                   game::GameFactory& factory);

  engine::Task<> BeforeStart() override;

 private:
  const PlayedLevel* _played = nullptr;
  BoosterManager* _boosters = nullptr;
  Archive* _archive = nullptr;
  game::GameFactory* _factory = nullptr;
};

}  // namespace classic
