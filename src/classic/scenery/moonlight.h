// Turns the roads of the main game into night. A moon replaces the sun.
#pragma once
#include "classic/run/i_run_part.h"
#include "engine/render/atmosphere.h"
#include "engine/scene/scene.h"

namespace engine {
class Graphics;
}

namespace classic {

/// Changes a road's sky and light to those of the night. Lamps and skyline stay the same.
void ByMoonlight(engine::Atmosphere& air);

class Moonlight final : public engine::Component, public IRunPart {
 public:
  void Constructor(engine::Graphics& graphics) { _graphics = &graphics; }
  void Begin() override;

 private:
  engine::Graphics* _graphics = nullptr;
};

}  // namespace classic
