// Holds the tree. Whoever asks for it before the start has loaded it gets an error that says so.
#pragma once
#include "save/i_persistence_progress_service.h"

namespace core {

class PersistenceProgressService final : public IPersistenceProgressService {
 public:
  PersistenceProgressService();
  ~PersistenceProgressService() override;

  bool IsLoaded() const override { return _player != nullptr; }
  PlayerData& Player() override;
  ads_analytics::AnalyticsData& Analytics() override;
  void SetPlayer(std::unique_ptr<PlayerData> player) override;
  void SetAnalytics(std::unique_ptr<ads_analytics::AnalyticsData> analytics) override;

 private:
  std::unique_ptr<PlayerData> _player;
  std::unique_ptr<ads_analytics::AnalyticsData> _analytics;
};

}  // namespace core
