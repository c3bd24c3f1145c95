// Tells the player after a run that a Cyber map or the whole campaign was finished.
#pragma once
#include "classic/menu/menu_news.h"

namespace classic {

class CyberManager;
class JobManager;

class PassedNews final : public engine::Component, public IMenuNews {
 public:
  void Constructor(CyberManager& cyber, JobManager& jobs) {
    _cyber = &cyber;
    _jobs = &jobs;
  }

  engine::Task<> Tell() override;

 private:
  bool ShowNews();

  CyberManager* _cyber = nullptr;
  JobManager* _jobs = nullptr;
};

}  // namespace classic
