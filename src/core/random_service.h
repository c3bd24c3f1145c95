// Numbers by chance, and numbers that never come twice.
#pragma once
#include <cstdint>

namespace game {

class IRandomService {
 public:
  virtual ~IRandomService() = default;
  /// Positive, and larger than all before it.
  virtual int64_t GenerateId() = 0;
  /// Both ends are possible.
  virtual float Range(float min, float max) = 0;
  /// Without the upper end.
  virtual int Range(int min, int max) = 0;
};

class RandomService final : public IRandomService {
 public:
  int64_t GenerateId() override;
  float Range(float min, float max) override;
  int Range(int min, int max) override;

 private:
  int64_t _lastId = 0;
};

}  // namespace game
