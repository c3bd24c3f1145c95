// Shows a traffic car: body and wheels in one piece, so that a road full of cars costs little. All
// cars of a kind are drawn together.
#pragma once
#include <memory>

#include "engine/render/model.h"
#include "engine/render/scene_renderer.h"

namespace game {

class CarRenderer : public engine::WatchedRenderer {  // out of the picture it leaves the road
 public:
  struct Wheel {
    engine::Vector3 hub{0, 0, 0};  // as the model stands on level ground, from the car's origin
    float radius = 0.3f;           // m
    bool isSteered = false;
  };

  /// The evening along roofs and bonnets, of cars far ahead too.
  static constexpr float EdgeLight = 0.9f;

  /// How this one is painted and which of its lights are on.
  engine::Material material;

  bool isTaxi = false;  // shows the sign

  // What moves; written by the car.
  float wheelTurn = 0;            // m rolled
  float steerAngle = 0;           // degrees
  float dip = 0, lean = 0;        // degrees: the body on its springs, nose down and to the right
  std::vector<float> wheelLifts;  // m by which each wheel is pressed in; none: none is

  struct Look {
    std::shared_ptr<const engine::Model> model, simple;  // the second from afar
  };
  /// Set by the template. All kinds of cars roll on the same wheels, made to fit: so they are drawn
  /// together.
  void Show(Look car, Look wheels);
  /// On the roof, if this model has a place for one.
  void AddTaxiSign(std::shared_ptr<const engine::Model> sign);
  const std::vector<Wheel>& Wheels() const { return _wheels; }
  /// Of the body, as it stands.
  const engine::Bounds& BodyBounds() const;
  /// The colour that a lamp of this model has when it is lit.
  engine::Color LampColor(engine::PaintSlot slot) const;

  /// A blow bends the body there, seen from the car: `blow` says which way and how many m deep.
  void Dent(engine::Vector3 at, engine::Vector3 blow);
  /// As good as new.
  void Straighten();

  /// 0: lost in the haze, 1: as it is.
  void SetClearness(float clearness);

  engine::Bounds WorldBounds() const override;
  void Gather(engine::Shot& shot) override;

 private:
  engine::Matrix4 SeenFromAfar(const engine::View& view);

  struct Part {
    const engine::Mesh* mesh;
    const engine::Mesh* simple;
    engine::Matrix4 place;  // of the body
    int wheel = -1;
    engine::Vector3 size = engine::One;
    bool isSign = false;
    engine::Vector3 push{0, 0, 0};  // m by which a blow has moved a wheel
  };

  Look _car, _wheel;
  std::shared_ptr<const engine::Model> _sign;
  std::vector<Part> _parts;  // the body first
  std::vector<Wheel> _wheels;
  const engine::Mesh* _intact = nullptr;  // the body
  std::unique_ptr<engine::Mesh> _bent;    // the body, as long as it is no more what it was
  engine::Bounds _bounds;
};

}  // namespace game
