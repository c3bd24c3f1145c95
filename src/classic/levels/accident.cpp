#include "classic/levels/accident.h"

namespace classic {

void Accident::Convert() {
  if (ID >= 0) return;
  ID = -ID;
  Type = LevelType::Bonus;
}

}  // namespace classic
