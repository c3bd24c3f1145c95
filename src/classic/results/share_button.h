// A button to share a result. It saves a picture of the screen, copies a text, and tells the player
// where to find both.
#pragma once
#include <filesystem>
#include <string>

#include "engine/async/routine.h"
#include "ui/button_actions.h"

namespace engine {
class Text;
}

namespace game {
class InfoPopups;
}

namespace classic {

class Endless;
class HeistManager;
class PlayedLevel;

class ShareButton : public game::ButtonAction {
 public:
  static std::filesystem::path Picture();

  engine::Ref<engine::Text> notice;  // says where to find the picture; set by the template

 protected:
  void ShareResult(const std::string& shareMessage);

 private:
  engine::Routine Tell();

  engine::Routine _telling;
};

/// Shares a won run.
class WinShareButton final : public ShareButton {
 public:
  void Constructor(PlayedLevel& played, HeistManager& heist) {
    _played = &played;
    _heist = &heist;
  }
  void Act() override;

  static std::string MessageFor(const PlayedLevel& played);

 protected:
  void OnEnabled() override;

 private:
  /// True unless the player has won only a part of a heist.
  bool CanShow() const;

  PlayedLevel* _played = nullptr;
  HeistManager* _heist = nullptr;
};

/// Shares the player's place on the endless board.
class EndlessWindowShareButton final : public ShareButton {
 public:
  void Constructor(Endless& endless, game::InfoPopups& popups) {
    _endless = &endless;
    _popups = &popups;
  }
  void Act() override;

  static std::string MessageFor(int rank);

 private:
  Endless* _endless = nullptr;
  game::InfoPopups* _popups = nullptr;
};

}  // namespace classic
