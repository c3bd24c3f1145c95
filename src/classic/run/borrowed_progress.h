// The live game's progress as the classic game sees it: it may be read, and changed in memory for a
// run. Of all that only the player's switches for sound, music and vibration are kept, which both
// games share.
#pragma once
#include "save/save_load_service.h"

namespace classic {

class BorrowedProgress final : public game::ISaveLoadService {
 public:
  explicit BorrowedProgress(game::SaveLoadService& live) : _live(live) {}

  void SaveProgress() override { _live.SaveSettings(); }
  std::unique_ptr<game::PlayerData> LoadProgress() override { return _live.LoadProgress(); }
  void ResetProgress() override {}

 private:
  game::SaveLoadService& _live;
};

}  // namespace classic
