// Tells others how it went: a picture of the screen, and words to go with it. There is no other
// program to hand them to, so the picture is kept, the words are copied, and the player learns
// where to find both.
#pragma once
#include <filesystem>
#include <string>

#include "engine/async/routine.h"
#include "ui/button_actions.h"

namespace engine {
class Text;
}

namespace classic {

class Endless;
class HeistManager;
class PlayedLevel;

class ShareButton : public game::ButtonAction {
 public:
  static std::filesystem::path Picture();

  engine::Ref<engine::Text> notice;  // set by the template

 protected:
  void ShareResult(const std::string& shareMessage);

 private:
  engine::Routine Tell();

  engine::Routine _telling;
};

/// After a won run.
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
  /// Half a heist is nothing to tell.
  bool CanShow() const;

  PlayedLevel* _played = nullptr;
  HeistManager* _heist = nullptr;
};

/// On the endless board: which place is the player's.
class EndlessWindowShareButton final : public ShareButton {
 public:
  void Constructor(Endless& endless) { _endless = &endless; }
  void Act() override;

  static std::string MessageFor(int rank);

 private:
  Endless* _endless = nullptr;
};

}  // namespace classic
