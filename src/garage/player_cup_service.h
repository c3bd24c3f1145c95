// The trophies on the player's racer card (not the cups in his wallet). Not saved here.
#pragma once

namespace game {

class IPersistenceProgressService;

class IPlayerCupService {
 public:
  virtual ~IPlayerCupService() = default;
  virtual int CupIncreaseStep() const = 0;
  virtual int CupReduceStep() const = 0;
  /// Before the last race counted: the card counts up from there.
  virtual int OldValue() const = 0;
  virtual void RegisterWin() = 0;
  virtual void RegisterLose() = 0;
};

class PlayerCupService final : public IPlayerCupService {
 public:
  explicit PlayerCupService(IPersistenceProgressService& progress) : _progress(progress) {}

  int CupIncreaseStep() const override { return 10; }
  int CupReduceStep() const override { return 5; }
  int OldValue() const override { return _oldValue; }
  void RegisterWin() override { Change(CupIncreaseStep()); }
  void RegisterLose() override { Change(-CupReduceStep()); }

 private:
  void Change(int step);

  IPersistenceProgressService& _progress;
  int _oldValue = 0;
};

}  // namespace game
