// Draws a traffic car. Body and wheels are one renderer, and all cars of a kind are drawn together,
// so that a full road costs little.
#pragma once
#include <memory>

#include "engine/render/model.h"
#include "engine/render/scene_renderer.h"

namespace game {

// A WatchedRenderer knows whether it is in sight. Passed cars are removed once they are out of
// sight.
class CarRenderer : public engine::WatchedRenderer {
 public:
  struct Wheel {
    // Position of the wheel's hub relative to the car, while the car stands on level ground.
    engine::Vector3 hub{0, 0, 0};
    float radius = 0.3f;  // m
    bool isSteered = false;
  };

  /// The car's colours, and which of its lights are on.
  engine::Material material;

  bool isTaxi = false;  // true if the car shows a taxi sign

  // Written by the car each frame.
  float wheelTurn = 0;      // distance that the wheels have rolled, m
  float steerAngle = 0;     // degrees
  float dip = 0, lean = 0;  // degrees; `dip` tilts the body forward, `lean` to the right
  float aside = 0;          // how far to the right of its place the picture shows the car, m
  // How far the road presses each wheel up, m. Empty until physics moves the car.
  std::vector<float> wheelLifts;

  struct Look {
    std::shared_ptr<const engine::Model> model, simple;  // `simple` is for cars far away
  };
  /// Sets the models of the body and the wheels. Called by the template. All cars use the same
  /// wheel model in different sizes, so that all wheels are drawn together.
  void Show(Look car, Look wheels);
  /// Adds a taxi sign if the model has a place for it on the roof.
  void AddTaxiSign(std::shared_ptr<const engine::Model> sign);
  const std::vector<Wheel>& Wheels() const { return _wheels; }
  /// Returns the bounds of the undamaged body, relative to the car's origin.
  const engine::Bounds& BodyBounds() const;
  /// Returns the colour of this lamp when it is on.
  engine::Color LampColor(engine::PaintSlot slot) const;

  /// Dents the body at `at`. `blow` is the direction and depth of the dent, m. Both are relative to
  /// the car.
  void Dent(engine::Vector3 at, engine::Vector3 blow);
  /// Removes all dents.
  void Straighten();

  /// Sets how clearly the car is seen: 0 is hidden in the haze, 1 is fully visible.
  void SetClearness(float clearness);

  engine::Bounds WorldBounds() const override;
  void Gather(engine::Shot& shot) override;

 private:
  engine::Matrix4 SeenFromAfar(const engine::View& view);

  struct Part {
    const engine::Mesh* mesh;
    const engine::Mesh* simple;
    engine::Matrix4 place;  // where the part is on the car's body
    int wheel = -1;
    engine::Vector3 size = engine::One;
    bool isSign = false;
    engine::Vector3 push{0, 0, 0};  // how far a dent has moved the wheel, m
  };

  Look _car, _wheel;
  std::shared_ptr<const engine::Model> _sign;
  std::vector<Part> _parts;  // parts of the car; the body comes first
  std::vector<Wheel> _wheels;
  const engine::Mesh* _intact = nullptr;  // mesh of the undamaged body
  std::unique_ptr<engine::Mesh> _bent;    // mesh of the dented body; none if undamaged
  engine::Bounds _bounds;
};

}  // namespace game
