// The live game's progress as the classic game sees it: it may be read, and changed in memory for a
// run, but nothing of that is ever kept.
#pragma once
#include "save/save_load_service.h"

namespace classic {

class ReadOnlySave final : public game::ISaveLoadService {
 public:
  explicit ReadOnlySave(game::SaveLoadService& live) : _live(live) {}

  void SaveProgress() override {}
  std::unique_ptr<game::PlayerData> LoadProgress() override { return _live.LoadProgress(); }
  void ResetProgress() override {}

 private:
  game::SaveLoadService& _live;
};

}  // namespace classic
