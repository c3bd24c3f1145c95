#include "classic/levels/accident.h"

namespace classic {

Accident::Accident() {
  PoliceCount = 0;
}
Accident::Accident(const game::ScriptableAccident& like) : ScriptableAccident(like) {}

// A level consists of many lists. They are copied and destroyed here, not in each file that has a
// level.
Accident::Accident(const Accident&) = default;
Accident::Accident(Accident&&) noexcept = default;
Accident& Accident::operator=(const Accident& other) {
  return *this = Accident(other);
}
Accident& Accident::operator=(Accident&&) noexcept = default;
Accident::~Accident() = default;

}  // namespace classic
