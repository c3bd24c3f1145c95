/*
 * Fills the slots of a race's loading screen: the player's name appears at once, then a chain of
 * coroutines reveals the rivals in order. StartLoader resets the slots and starts Search, which
 * awaits SearchOne for one rival after another. The inherited flag _canLoad stays false until the
 * last reveal and a short pause are over.
 */
#include "classic/loading/race_loading_screen.h"

#include "classic/levels/found_rivals.h"
#include "classic/purse/player_stats.h"
#include "classic/rivals/rival_difficult.h"
#include "data/static_data_service.h"
#include "data/template_static_data.h"
#include "ui/kit/kit.h"

namespace classic {

void UILoadingScreenRace::Constructor(PlayedLevel& played,
                                      game::legacy::FirebaseParameters& parameters,
                                      CarStorage& cars, FoundRivals& rivals, PlayerStats& player,
                                      RivalDifficult& difficult,
                                      game::StaticDataService& staticData) {
  UILoadingScreen::Constructor(played, parameters, cars);
  _rivals = &rivals;
  _player = &player;
  _difficult = &difficult;
  _staticData = &staticData;
}

void UILoadingScreenRace::StartLoader() {
  UILoadingScreen::StartLoader();
  slots[0].name->text = _player->NickName();
  for (size_t i = 1; i < slots.size(); ++i) {
    slots[i].name->text.clear();
    slots[i].flag->alpha = slots[i].skill->alpha = 0;
  }
  // Cleared before Search starts, because Search sets it to true at its end.
  _canLoad = false;
  Search();
}

engine::Routine UILoadingScreenRace::Search() {
  // Slot 0 belongs to the player, so 4 slots show at most 3 rivals. There must be at least one
  // slot, or the unsigned subtraction wraps.
  const size_t count = std::min(_rivals->All().size(), slots.size() - 1);
  for (size_t i = 0; i < count; ++i) co_await SearchOne(i);
  co_await engine::RealSeconds(0.7);  // gives the player time to read the last name
  _canLoad = true;
}

engine::Routine UILoadingScreenRace::SearchOne(size_t number) {
  const Slot& slot = slots[number + 1];
  // With the default values, one rival takes from 3 * 0.12 = 0.36 s to 4 * 3 * 0.12 = 1.44 s.
  for (int rounds = engine::looks::Range(1, mostRounds + 1); rounds > 0; --rounds) {
    slot.name->Say("Finding");
    for (int dots = 0; dots < 3; ++dots) {
      co_await engine::RealSeconds(step);
      slot.name->text += ".";
    }
  }
  const RaceModeEnemy rival = _rivals->All()[number];
  slot.name->text = rival.Name;
  slot.flag->sprite =
      engine::Sprite::Named(_staticData->ForCountry(rival.Country).FlagAssetReference);
  slot.flag->alpha = 1;
  using enum RivalSkillForPlayer;
  const RivalSkillForPlayer skill = rival.GetRivalSkillForPlayer(_difficult->CyclesBalance());
  // The skill icon then keeps the alpha of 0 from StartLoader.
  if (skill == Nothing) co_return;
  slot.skill->sprite = skill == Down ? game::Icon::Falling : game::Icon::Rising;
  slot.skill->color = skill == StrongUP ? game::Danger : game::White;
  slot.skill->alpha = 1;
}

}  // namespace classic
