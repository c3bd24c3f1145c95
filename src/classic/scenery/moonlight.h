// The same roads by night: in the classic game the moon stands where the sun was.
#pragma once
#include "classic/run/i_run_part.h"
#include "engine/render/atmosphere.h"
#include "engine/scene/scene.h"

namespace engine {
class Graphics;
}

namespace classic {

/// A road keeps its lamps, clouds and skyline.
engine::Atmosphere ByMoonlight(engine::Atmosphere air);

class Moonlight final : public engine::Component, public IRunPart {
 public:
  void Constructor(engine::Graphics& graphics) { _graphics = &graphics; }
  void Begin() override;

 private:
  engine::Graphics* _graphics = nullptr;
};

}  // namespace classic
