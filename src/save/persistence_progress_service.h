// Holds the tree. Whoever asks for it before the start has loaded it gets an error that says so.
#pragma once
#include "save/i_persistence_progress_service.h"

namespace game {

class PersistenceProgressService final : public IPersistenceProgressService {
 public:
  PersistenceProgressService();
  ~PersistenceProgressService() override;

  bool IsLoaded() const override { return _player != nullptr; }
  PlayerData& Player() override;
  AnalyticsData& Analytics() override;
  void SetPlayer(std::unique_ptr<PlayerData> player) override;
  void SetAnalytics(std::unique_ptr<AnalyticsData> analytics) override;

 private:
  std::unique_ptr<PlayerData> _player;
  std::unique_ptr<AnalyticsData> _analytics;
};

}  // namespace game
