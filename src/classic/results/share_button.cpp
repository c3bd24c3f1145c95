#include "classic/results/share_button.h"

#include "classic/endless/endless.h"
#include "classic/heist/heist_manager.h"
#include "classic/levels/played_level.h"
#include "engine/async/wait.h"
#include "engine/device/facts.h"
#include "engine/device/window.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "ui/info_popup_window.h"

namespace classic {

std::filesystem::path ShareButton::Picture() {
  return engine::PicturesFolder() / "Corvanta 3D.png";
}

void ShareButton::ShareResult(const std::string& shareMessage) {
  if (!world.Services()->Has<engine::Window>()) return;
  world.Services()->Get<engine::Window>().KeepNextPicture(Picture());
  std::error_code noMatter;
  // Deletes the old picture, so that Tell() can see whether the new one was saved.
  std::filesystem::remove(Picture(), noMatter);
  engine::CopyText(shareMessage);
  if (notice) _telling = Tell();
}

/// Shows the notice after the picture was taken, so that the notice is not in it.
engine::Routine ShareButton::Tell() {
  const auto& window = world.Services()->Get<engine::Window>();
  co_await engine::Until([&window] { return !window.KeepsNextPicture(); });
  std::error_code noMatter;
  if (std::filesystem::exists(Picture(), noMatter))
    notice->Say("Copied! The picture is in {0}", Picture().parent_path().filename().string());
  else
    notice->Say("Text copied, but the picture couldn't be saved");
}

std::string WinShareButton::MessageFor(const PlayedLevel& played) {
  switch (played.GameType) {
    case GameType::Race:
      return "Another race won in Corvanta. Come race me";
    case GameType::RaceKnockout:
      return "Knockout in Corvanta is so hard";
    case GameType::Cyber:
      return "Corvanta Cyber mode looks amazing!";
    case GameType::Heist:
      return "Heist in Corvanta is so hard";
    default:
      return "Just passed level " + std::to_string(played.CurrentJob.number + 1) +
             " in Corvanta 3D";
  }
}

/// False after the very first ride, which is no level. Also false after a stage of a heist, unless
/// it was the last one. After the last stage, CurrentStage is already 0 again.
bool WinShareButton::CanShow() const {
  return _played->manager && (!_played->IsHeist() || _heist->CurrentStage == 0);
}

void WinShareButton::OnEnabled() {
  ShareButton::OnEnabled();
  if (!CanShow()) object.SetActive(false);
}

void WinShareButton::Act() {
  ShareResult(MessageFor(*_played));
}

std::string EndlessWindowShareButton::MessageFor(int rank) {
  return "My place in Endless mode: " + std::to_string(rank);
}

/// Shares the player's place on the board. Without a connection, there may be none yet.
void EndlessWindowShareButton::Act() {
  const int rank = _endless->Rows().Player.Rank;
  if (rank == 0) return _popups->Show(game::InfoType::NoInternetConnection);
  ShareResult(MessageFor(rank));
}

}  // namespace classic
