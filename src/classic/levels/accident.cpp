#include "classic/levels/accident.h"

namespace classic {

Accident::Accident() {
  PoliceCount = 0;
}
Accident::Accident(const game::ScriptableAccident& like) : ScriptableAccident(like) {}

// Copying and destroying a level takes a lot of code, because a level has many lists. This code is
// compiled only here, not in each file that uses levels.
Accident::Accident(const Accident&) = default;
Accident::Accident(Accident&&) noexcept = default;
Accident& Accident::operator=(const Accident& other) {
  return *this = Accident(other);
}
Accident& Accident::operator=(Accident&&) noexcept = default;
Accident::~Accident() = default;

}  // namespace classic
