// Tells, when the menu opens after a won run, what has been passed with it: a map of the neon city
// and its prize, or the whole campaign.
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
  bool Say();

  CyberManager* _cyber = nullptr;
  JobManager* _jobs = nullptr;
};

}  // namespace classic
