#include "templates/rider.h"

#include <fmt/format.h>

#include <array>

#include "content/game_factory.h"
#include "effects/fall_sound.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/content/content_catalogue.h"
#include "engine/render/mesh_renderer.h"
#include "riders/cloth_bones_collection.h"
#include "riders/combined_skin_viewer.h"
#include "riders/damage_effect_view.h"
#include "riders/ik_state_optimizer.h"
#include "riders/item_shop_personage.h"
#include "riders/jacket.h"
#include "riders/look_at_camera.h"
#include "riders/loose_cloth.h"
#include "riders/personage_control.h"
#include "riders/personage_ik_visualizer.h"
#include "riders/ragdoll.h"

namespace templates {

using namespace engine;
using namespace game;

namespace {

std::shared_ptr<const Model> LoadModel(SceneObject& object, const char* address) {
  return object.world.Services()->Get<ModelLibrary>().Get(address);
}

// --- bones and bodies

std::array<Ref<SceneObject>, BoneCount> DrawBones(SceneObject& body) {
  // Takes the skeleton from the jacket. Any garment would do, because all have the same skeleton.
  const auto model = LoadModel(body, "rider/jacket");
  std::array<Ref<SceneObject>, BoneCount> bones;
  for (int bone = 0; bone < BoneCount; ++bone) {
    const ModelPart* part = model->Find(BoneNames[bone]);
    if (!part) throw ContentError(fmt::format("rider/jacket has no bone '{}'", BoneNames[bone]));
    SceneObject& above = BoneParents[bone] < 0 ? body : *bones[BoneParents[bone]];
    SceneObject& object = above.Child(BoneNames[bone]);
    object.transform.SetLocalPose(part->pose);
    bones[bone] = object;
  }
  return bones;
}

/// Where the limbs of a thrown rider point, as seen from the chest. They point to the sides,
/// because the camera looks from behind.
struct Limbs {
  Vector3 upperArm, forearm, thigh, shin;
};
struct Spread {
  Limbs left, right;
  Vector3 hip;   // direction from the hips up the spine
  Vector3 head;  // direction from the neck to the top of the head
};

constexpr Spread Spreads[] = {
    // Pose: one arm reaches ahead, one knee is drawn in, the other leg trails behind.
    {{{-1, 0.2f, 0}, {-0.5f, 0.9f, 0.1f}, {-0.7f, -0.65f, 0.4f}, {-0.1f, -1, -0.3f}},
     {{0.9f, -0.45f, 0}, {0.6f, -0.6f, 0.5f}, {0.15f, -1, 0.1f}, {0.4f, -0.8f, -0.5f}},
     {0.3f, 1, 0.2f},
     {0.3f, 1, -0.3f}},
    // Pose: the back is arched, one heel is thrown up.
    {{{-1, 0, -0.1f}, {-0.6f, 0.8f, 0.1f}, {-0.1f, -1, 0.2f}, {-0.9f, -0.4f, -0.4f}},
     {{0.8f, 0.6f, 0.1f}, {0.8f, 0.6f, 0.3f}, {0.6f, -0.8f, 0.2f}, {0.2f, -0.9f, -0.4f}},
     {-0.3f, 1, 0.3f},
     {0.4f, 1, -0.3f}},
    // Pose: the rider runs in the air.
    {{{-0.7f, -0.6f, 0.4f}, {-1, 0.3f, 0.4f}, {-0.1f, -1, -0.3f}, {-0.6f, -0.4f, -0.7f}},
     {{0.9f, 0.4f, 0}, {0.3f, 1, 0.1f}, {0.8f, -0.45f, 0.5f}, {0.2f, -1, 0}},
     {0.25f, 1, -0.2f},
     {0.2f, 1, -0.3f}},
    // Pose: the body is half curled up, one arm reaches for the road.
    {{{-0.9f, 0.4f, 0.1f}, {-0.4f, 0.9f, 0.2f}, {-0.65f, -0.5f, 0.6f}, {-0.1f, -1, -0.2f}},
     {{1, -0.3f, 0}, {0.7f, -0.7f, 0.4f}, {0.3f, -0.9f, 0.3f}, {0.8f, -0.5f, -0.5f}},
     {0.3f, 1, -0.4f},
     {-0.2f, 1, -0.2f}},
    // Pose: one arm reaches for the road, the other is flung back, one knee is bent.
    {{{-0.8f, 0.6f, 0}, {-0.3f, 1, 0.2f}, {-0.3f, -1, 0}, {-0.2f, -0.9f, -0.4f}},
     {{0.9f, -0.4f, -0.2f}, {0.9f, 0.2f, 0.4f}, {0.7f, -0.7f, 0.3f}, {0.1f, -1, -0.2f}},
     {-0.35f, 1, 0.1f},
     {0, 1, -0.3f}}};

/// Returns the directions of the spine or the head in all poses, also in the mirrored poses.
std::vector<Vector3> SpreadsOf(Vector3 Spread::*part) {
  std::vector<Vector3> ways;
  for (const Spread& spread : Spreads)
    ways.insert(ways.end(), {spread.*part, spread.*part * Vector3(-1, 1, 1)});
  return ways;
}

/// Returns where a limb points in each pose, and in the mirror image of each pose.
std::vector<Vector3> SpreadsOf(Vector3 Limbs::*limb, int side) {
  std::vector<Vector3> ways;
  for (const Spread& spread : Spreads) {
    const Vector3 left = spread.left.*limb, right = spread.right.*limb;
    const Vector3 own = side == 0 ? left : right, other = side == 0 ? right : left;
    ways.insert(ways.end(), {own, other * Vector3(-1, 1, 1)});
  }
  return ways;
}

/// A part of a thrown rider's body and the joint that holds it. In metres and kilograms.
struct BodyPart {
  Bone bone;
  int above;   // index of the part to which this one is attached
  Bone joint;  // the bone at the joint between these two parts
  Bone end;    // bone at the far end of a limb; equal to `bone` for hips, chest and head
  float mass;
  float radius;                  // for limbs and the head, m; 0 if the part is a box
  Vector3 size;                  // size of the box, m
  std::vector<Vector3> spreads;  // direction in each pose of a fall; empty for the chest
  JointSettings settings;
};

std::vector<BodyPart> BodyParts() {
  constexpr Vector3 None{0, 0, 0};
  // Middle of all directions in which the chest can point. It leans forward, because the chest
  // bends farther forward than back.
  const Vector3 chestMiddle = FromEuler(9, 0, 0) * Up;
  const auto cone = [](Vector3 limb, Vector3 middle, float angle, float twist) {
    return JointSettings::Cone(Zero, limb, middle, angle, twist);
  };
  // Elbows and knees stay a little bent. With straight limbs, the flying rider would look like a
  // star.
  const auto hinge = [](float least, float most) {
    return JointSettings::Hinge(Zero, Right, least, most);
  };
  std::vector<BodyPart> parts{
      {Hips, -1, Hips, Hips, 8, 0, {0.30f, 0.20f, 0.22f}, SpreadsOf(&Spread::hip), {}},
      {Chest, 0, Waist, Chest, 28.8f, 0, {0.36f, 0.32f, 0.22f}, {}, cone(Up, chestMiddle, 30, 25)},
      {Head, 1, Neck, Head, 7.2f, 0.135f, None, SpreadsOf(&Spread::head), cone(Up, Up, 40, 90)}};
  for (int side = 0; side < 2; ++side) {
    const float x = side == 0 ? -1.f : 1.f;
    const auto bone = [side](Bone left) { return Bone(left + side); };
    const int arm = static_cast<int>(parts.size()), leg = arm + 2;
    parts.push_back({bone(UpperArmLeft), 1, bone(UpperArmLeft), bone(ForearmLeft), 2.4f, 0.05f,
                     None, SpreadsOf(&Limbs::upperArm, side),
                     cone(-Up, {0.60f * x, -0.25f, 0.76f}, 95, 80)});
    parts.push_back({bone(ForearmLeft), arm, bone(ForearmLeft), bone(HandLeft), 2, 0.045f, None,
                     SpreadsOf(&Limbs::forearm, side), hinge(15, 140)});
    parts.push_back({bone(ThighLeft), 0, bone(ThighLeft), bone(ShinLeft), 8.8f, 0.075f, None,
                     SpreadsOf(&Limbs::thigh, side),
                     cone(-Up, {0.25f * x, -0.60f, 0.75f}, 85, 55)});
    parts.push_back({bone(ShinLeft), leg, bone(ShinLeft), bone(FootLeft), 4.8f, 0.058f, None,
                     SpreadsOf(&Limbs::shin, side), hinge(15, 145)});
  }
  return parts;
}

// Size of riders in the game, as a share of their size in the model files.
constexpr float RiderScale = 0.93f;

Ref<Collider> DrawFlesh(SceneObject& bone, const BodyPart& part, Vector3 way) {
  if (part.radius == 0) {
    auto& box = bone.Add<BoxCollider>();
    box.size = part.size / RiderScale;
    return Ref<Collider>(box);
  }
  if (part.end == part.bone) {
    auto& ball = bone.Add<SphereCollider>();
    ball.radius = part.radius / RiderScale;
    return Ref<Collider>(ball);
  }
  SceneObject& flesh = bone.Child("Flesh");
  flesh.transform.SetLocalPose({way * 0.5f, FromToRotation(Up, way)});
  auto& limb = flesh.Add<CapsuleCollider>();
  limb.radius = part.radius / RiderScale;
  limb.height = Length(way) + limb.radius;
  return Ref<Collider>(limb);
}

void DrawRagdoll(Ragdoll& ragdoll, const std::array<Ref<SceneObject>, BoneCount>& bones) {
  for (const BodyPart& part : BodyParts()) {
    SceneObject& object = *bones[part.bone];
    const Vector3 way = part.end == part.bone ? Up : bones[part.end]->transform.LocalPosition();
    auto& body = object.Add<RigidBody>();
    body.SetEnabled(false);
    body.mass = part.mass;
    body.angularDrag = 0.6f;
    body.maxAngularVelocity = ragdoll.settings.mostSpin;
    body.isFast = part.radius == 0;
    object.Add<RagdollSkin>().ragdoll = ragdoll;
    const Ref<Collider> collider = DrawFlesh(object, part, way);
    collider->SetEnabled(false);
    RagdollBone bone{body,         collider,     part.above, bones[part.joint], Normalized(way),
                     part.spreads, part.settings};
    if (part.end != part.bone && part.settings.kind == JointSettings::Kind::Cone)
      bone.settings.axis = bone.along;  // along the limb, which does not hang exactly straight down
    ragdoll.ragDollBones.push_back(bone);
  }
  ragdoll.pushedBones = {ragdoll.ragDollBones.front().body};
}

// --- clothes and helmets

/// A set of clothes. The names of its model files end with `ending`.
struct Outfit {
  const char *set, *ending;
};
constexpr Outfit Outfits[] = {
    {"Speed", ""}, {"Profi", "_profi"}, {"Retro", "_retro"}, {"VIP", "_vip"}, {"Rival", "_rival"}};

std::shared_ptr<Material> NewMaterial() {
  auto material = std::make_shared<Material>();
  material->rim = Material::RoundRim;
  return material;
}

std::string_view ItemName(const SceneObject& item) {
  return std::string_view(item.name).substr(item.name.find('/') + 1);
}

void DrawGarment(SceneObject& item, const std::string& address) {
  auto& library = item.world.Services()->Get<ModelLibrary>();
  const auto model = library.Get(address), simple = library.GetFar(address);
  const auto material = NewMaterial();
  for (const ModelPart& part : model->parts) {
    if (!part.mesh || part.skin < 0) continue;
    SceneObject& object = item.Child(part.name);
    auto& mesh = object.Add<SkinnedRenderer>();
    mesh.mesh = part.mesh;
    const ModelPart* far = simple ? simple->Find(part.name) : nullptr;
    if (far) mesh.simple = far->mesh;
    mesh.material = material;
    mesh.shade = Shade::CastOnly;
    const Skin& skin = model->skins[part.skin];
    mesh.fromMesh = skin.fromMesh;
    auto& bones = object.Add<ClothBonesCollection>();
    bones.mesh = mesh;
    for (const int bone : skin.bones) bones.BonesNames.push_back(model->parts[bone].name);
  }
}

std::string InItsCut(const SceneObject& item, const char* garment) {
  for (const Outfit& outfit : Outfits)
    if (ItemName(item).starts_with(outfit.set)) return std::string(garment) + outfit.ending;
  throw ContentError("nobody has sewn '" + item.name + "'");
}

void DrawTop(SceneObject& item) {
  DrawGarment(item, InItsCut(item, "rider/jacket"));
  DrawGarment(item, "rider/gloves");
}
void DrawLegs(SceneObject& item) {
  DrawGarment(item, InItsCut(item, "rider/trousers"));
}
void DrawBoots(SceneObject& item) {
  DrawGarment(item, InItsCut(item, "rider/boots"));
}
/// Draws a digit in both places of the two-digit number on the rider's back: left and right.
/// CombinedSkinViewer hides the digit in the wrong place.
void DrawDigit(SceneObject& item) {
  DrawGarment(item, "rider/number_" + std::string(ItemName(item)));
}

struct HelmetLook {
  const char* name;
  const char* piece;  // model on top of the helmet's shell; null for a plain helmet
  bool haveHairs = false;
};
constexpr HelmetLook Helmets[] = {
    {"Nothing", nullptr},
    {"Speed_Marshmellow", "rider/helmet_flowers", true},
    {"Power_Bandana", "rider/helmet_bandana", true},
    {"Retro_Base", "rider/helmet_goggles", true},
    {"VIP_Ice", "rider/helmet_ice"},
    {"Triumph", "rider/helmet_wings"},
    {"Rival_Irokez", "rider/helmet_crest"},
    {"Rival_Horns", "rider/helmet_horns"},
};

/// Adds a part of a model. `origin` is the point of the model that is placed at the position of
/// `object`.
void DrawPiece(SceneObject& object, const ModelPart& part,
               const std::shared_ptr<Material>& material, Vector3 origin = Zero) {
  SceneObject& piece = object.Child(part.name);
  piece.transform.SetLocalPosition(-origin);
  auto& mesh = piece.Add<MeshRenderer>();
  mesh.mesh = part.mesh;
  mesh.material = material;
  mesh.shade = Shade::CastOnly;
}

/// Builds a helmet. Its origin is the middle of the head.
void DrawHelmet(SceneObject& item) {
  auto& library = item.world.Services()->Get<ModelLibrary>();
  const auto model = library.Get("rider/helmet"), simple = library.GetFar("rider/helmet");
  const Vector3 head = model->Place(*model->Find("Head"))[3];
  const auto material = NewMaterial();
  DrawPiece(item, *model->Find("Helmet"), material, head);
  if (simple) item.GetInChildren<MeshRenderer>()->simple = simple->Find("Helmet")->mesh;
  for (const HelmetLook& look : Helmets) {
    if (look.name != ItemName(item)) continue;
    item.Add<HelmetItem>().HaveHairs = look.haveHairs;
    if (!look.piece) continue;
    const auto piece = library.Get(look.piece);
    DrawPiece(item, *piece->Find("Body"), material, head);
  }
}

/// Adds something that the rider can hold in a fight. It is hidden at first.
SceneObject& DrawProp(SceneObject& place, const char* address) {
  const auto model = LoadModel(place, address);
  SceneObject& prop = place.Child(address);
  DrawPiece(prop, *model->Find("Body"), NewMaterial());
  prop.SetActive(false);
  return prop;
}

FightHandProps DrawProps(SceneObject& hand) {
  return {DrawProp(hand, "rider/glove_box"), DrawProp(hand, "rider/bat")};
}

/// Adds an invisible chain of loose joints, for example to move a scarf. `place` is measured from
/// the bone, in metres.
LooseCloth& HangChain(SceneObject& bone, const char* name, int count, float length, Vector3 place) {
  SceneObject& chain = bone.Child(name);
  chain.transform.SetLocalPosition(place / RiderScale);
  auto& cloth = chain.Add<LooseCloth>();
  cloth.pieceLength = length;
  SceneObject* above = &chain;
  for (int i = 0; i < count; ++i) {
    SceneObject& piece = above->Child("Piece");
    if (i > 0) piece.transform.SetLocalPosition(-Up * (length / RiderScale));
    cloth.pieces.push_back(piece);
    above = &piece;
  }
  return cloth;
}
LooseCloth& DrawChain(SceneObject& bone, const char* address, int count, float length,
                      Vector3 place) {
  const auto model = LoadModel(bone, address);
  const auto material = NewMaterial();
  LooseCloth& cloth = HangChain(bone, address, count, length, place);
  for (const auto& piece : cloth.pieces) DrawPiece(*piece, *model->Find("Body"), material);
  return cloth;
}

LooseCloth& DrawHair(const std::array<Ref<SceneObject>, BoneCount>& bones) {
  auto& hair = DrawChain(*bones[Head], "rider/tuft", 4, 0.07f, {0, 0, -0.18f});
  hair.back = bones[Chest]->Child("Back");
  hair.back->transform.SetLocalPosition(Vector3(0, 0.03f, 0) / RiderScale);
  hair.object.SetActive(false);
  return hair;
}

/// Builds the mesh of a scarf: a knot, from which two tails hang, a long and a short one. Each tail
/// has three corners at each joint, and a notch at its end. A fold along the middle catches the
/// light. Both sides are equally bright, because light shines through cloth.
std::shared_ptr<const Mesh> ScarfMesh(int pieces, float length) {
  constexpr float KnotRadius = 0.032f;  // m
  constexpr float FoldDepth = 0.35f;    // depth of the fold, as a share of half the width
  constexpr float Notch = 0.6f;         // depth of the notch, as a share of a piece's length
  const Color bright = PlayerLook.color, deep = Lerp(bright, Color::Hex(0x0A5A32), 0.55f);
  struct Tail {
    int pieces;
    float knotHalf, endHalf;  // half the width at the knot and at the end, m
    float aside;              // how far the end is from the middle of the scarf, m
    Color left, right;
  };
  const Tail tails[] = {{pieces, 0.018f, 0.05f, 0.02f, bright, Lerp(bright, deep, 0.5f)},
                        {pieces - 2, 0.015f, 0.042f, -0.085f, deep, Lerp(bright, deep, 0.5f)}};
  std::vector<Vertex> corners;
  std::vector<VertexBones> bones;
  std::vector<uint32_t> indices;
  const auto add = [&](Vector3 place, Vector3 normal, Color color, int bone) {
    corners.push_back(Vertex::Make(place / RiderScale, Normalized(normal), color, Surface::Matt));
    bones.push_back({{static_cast<uint8_t>(std::clamp(bone, 0, pieces - 1))}, {255}});
  };
  for (const Tail& tail : tails)
    for (const float side : {-1.f, 1.f})
      for (int row = 0; row <= tail.pieces; ++row) {
        const float share = static_cast<float>(row) / static_cast<float>(tail.pieces);
        const float half = Lerp(tail.knotHalf, tail.endHalf, std::sqrt(share));
        const auto first = static_cast<uint32_t>(corners.size());
        for (const float x : {side, 0.f, -side}) {
          const float notch = row == tail.pieces && x == 0 ? Notch : 0;
          add({tail.aside * share + x * half, -length * (static_cast<float>(row) - notch),
               (std::abs(x) - 1) * FoldDepth * half},
              {x * FoldDepth, 0, -1}, Lerp(tail.left, tail.right, (x + 1) / 2), row);
        }
        if (row == tail.pieces) continue;
        for (const uint32_t corner : {0, 1, 4, 0, 4, 3, 1, 2, 5, 1, 5, 4})
          indices.push_back(first + corner);
      }
  const auto knot = static_cast<uint32_t>(corners.size());
  for (const Vector3 way : {Up, Right, Forward, -Right, -Forward, -Up})
    add(way * KnotRadius, way - 2.f * Forward, deep, 0);
  for (uint32_t k = 0; k < 4; ++k) {
    const uint32_t here = knot + 1 + k, next = knot + 1 + (k + 1) % 4;
    for (const uint32_t corner : {knot, here, next, knot + 5, next, here})
      indices.push_back(corner);
  }
  return std::make_shared<Mesh>(std::move(corners), std::move(indices), std::move(bones));
}

/// Adds the scarf, which is tied at the left of the neck. It flies to the side, because right
/// behind the rider it would cover the number on the back.
LooseCloth& DrawScarf(SceneObject& chest) {
  constexpr int Pieces = 7;
  constexpr float PieceLength = 0.065f;  // m
  auto& scarf = HangChain(chest, "Scarf", Pieces, PieceLength, {-0.08f, 0.13f, -0.13f});
  scarf.eddy = {-100, 85, 0};
  scarf.gusts = 0.2f;
  scarf.wave = 0.5f;
  auto& strip = scarf.object.Add<SkinnedRenderer>();
  strip.mesh = ScarfMesh(Pieces, PieceLength);
  strip.material = NewMaterial();
  strip.shade = Shade::CastOnly;
  for (int i = 0; i < Pieces; ++i) {
    strip.bones.push_back(scarf.pieces[i]);
    const Vector3 joint = Up * (PieceLength * static_cast<float>(i) / RiderScale);
    strip.fromMesh.push_back(ToMatrix({.position = joint}));
  }
  scarf.object.SetActive(false);
  return scarf;
}

DamageEffectView& DrawDamageEffect(SceneObject& neck) {
  SceneObject& effect = neck.Child("DamageEffect");
  SceneObject& ring = effect.Child("Stars");
  auto& view = effect.Add<DamageEffectView>();
  auto& motion = effect.Add<Animator>();
  DrawPiece(ring, *LoadModel(ring, "rider/stars")->Find("Body"), NewMaterial());
  view.bigDamageStars = DrawProp(ring, "rider/stars_big");
  motion.State("Turning")
      .When("Stop", 0)
      .To(ring, {.turn = {0, 360, 0}}, 1.6f, Ease::Linear)
      .Loop();
  motion.State("Stopping")
      .When("Stop")
      .To(ring, {.scale = 0.05f}, 0.25f)
      .At(0.25f)
      .Call(view, &DamageEffectView::Deactivate);
  view.animator = motion;
  effect.SetActive(false);
  return view;
}

SceneObject& DrawAngryEffect(SceneObject& neck) {
  SceneObject& effect = neck.Child("AngryEffect");
  effect.transform.SetLocalPosition({0, 0.52f, 0});
  effect.Add<LookAtCamera>();
  SceneObject& mark = DrawProp(effect, "rider/anger");
  mark.SetActive(true);
  auto& motion = effect.Add<Animator>();
  motion.State("Swell")
      .To(mark, {.scale = 1.25f}, 0.12f)
      .At(0.12f)
      .To(mark, {.scale = 1}, 0.2f)
      .Loop();
  motion.State("Swell").When("Calm", 0);
  effect.SetActive(false);
  return effect;
}

}  // namespace

void DrawRider(SceneObject& rider) {
  // A crash throws only this object off the bike, so all visible parts are in it.
  SceneObject& body = rider.Child("Body");
  const auto bones = DrawBones(body);

  auto& control = rider.Add<PersonageControl>();
  auto& visualizer = body.Add<PersonageIKVisualizer>();
  auto& ragdoll = body.Add<Ragdoll>();
  auto& optimizer = rider.Add<IKStateOptimizer>();
  auto& skin = body.Add<CombinedSkinViewer>();
  visualizer.bones = bones;
  DrawRagdoll(ragdoll, bones);
  optimizer.visualizer = visualizer;
  skin.bonesRoot = bones[Hips];
  skin.clothField = body.Child("Clothes");
  skin.helmetField = bones[Head];
  auto& fall = bones[Hips]->Add<game::FallSound>();
  fall.ragdoll = ragdoll;
  fall.source = bones[Hips]->Add<engine::AudioSource>();
  fall.source->reach = 10;
  control.PersonageIK = visualizer;
  control.Ragdoll = ragdoll;
  control.IKStateOptimizer = optimizer;
  auto& jacket = rider.Add<Jacket>();
  jacket.personage = control;
  auto& hair = DrawHair(bones);
  skin.hair = hair.object;
  auto& scarf = DrawScarf(*bones[Chest]);
  skin.scarf = scarf.object;
  jacket.cloth = {DrawChain(*bones[Waist], "rider/strap", 2, 0.055f, {-0.135f, -0.10f, -0.05f}),
                  DrawChain(*bones[Waist], "rider/strap", 2, 0.055f, {0.135f, -0.10f, -0.05f})};
  jacket.hair = hair;
  jacket.scarf = scarf;
  control.Jacket = jacket;
  control.DamageEffect = DrawDamageEffect(*bones[Neck]);
  control.AngryEffect = DrawAngryEffect(*bones[Neck]);
  control.LeftHandFightProps = DrawProps(*bones[HandLeft]);
  control.RightHandFightProps = DrawProps(*bones[HandRight]);
}

namespace {

/// How each limb is turned, in degrees. Positive x bends it back, y turns it right, and z swings it
/// outward on the right side of the body.
struct StandingPose {
  Vector3 chest{0, 0, 0}, head{0, 0, 0};
  Vector3 upperLeft{0, 0, 0}, upperRight{0, 0, 0}, foreLeft{0, 0, 0}, foreRight{0, 0, 0};
};

void DrawPoses(Animator& motion, game::ItemShopPersonage& view,
               const std::array<Ref<SceneObject>, BoneCount>& bones) {
  // Hands rest on the hips. Arms that hang down would end behind the row of buttons.
  constexpr Vector3 UpperLeft{16, 0, -34}, ForeLeft{-40, 0, 104};
  constexpr Vector3 UpperRight{22, 0, 42}, ForeRight{-30, 0, -92};
  const StandingPose poses[game::ItemShopPersonage::Poses] = {
      // Pose: the rider looks at the player.
      {{1, 14, -4}, {4, -10, 4}, UpperLeft, UpperRight, ForeLeft, ForeRight},
      // Pose: the rider looks to the side.
      {{0, -8, 0}, {6, -22, 0}, UpperLeft, UpperRight, ForeLeft, ForeRight},
      // Pose: the rider looks at the right glove.
      {{2, 6, 0}, {16, 12, 0}, UpperLeft, {-38, 0, 14}, ForeLeft, {-78, 0, -18}},
      // Pose: the rider stands straight.
      {{-2, 0, 0}, {-4, 0, 0}, UpperLeft, UpperRight, ForeLeft, ForeRight},
      // Pose: the right hand makes a fist.
      {{-2, 4, 0}, {-6, 8, 0}, UpperLeft, {-70, 0, 20}, ForeLeft, {-96, 0, 0}}};
  for (int i = 0; i < game::ItemShopPersonage::Poses; ++i) {
    // `ChangeTime`: seconds for the change to a new pose. `PoseTime`: seconds until the next pose
    // begins.
    constexpr float ChangeTime = 0.55f, PoseTime = 2.6f;
    const StandingPose& pose = poses[i];
    const std::string name = "Pose" + std::to_string(i);
    auto& clip = motion.State(name).When("AnimID", static_cast<float>(i));
    const auto turn = [&](Bone bone, Vector3 way) {
      clip.To(*bones[bone], {.turn = way}, ChangeTime, Ease::InOut);
    };
    turn(Chest, pose.chest);
    turn(Head, pose.head);
    turn(UpperArmLeft, pose.upperLeft);
    turn(UpperArmRight, pose.upperRight);
    turn(ForearmLeft, pose.foreLeft);
    turn(ForearmRight, pose.foreRight);
    // The rider breathes: the chest rises and sinks.
    clip.At(ChangeTime)
        .To(*bones[Chest], {.turn = pose.chest + Vector3{1.6f, 0, 0}}, 1, Ease::InOut);
    clip.At(ChangeTime + 1).To(*bones[Chest], {.turn = pose.chest}, 1, Ease::InOut);
    clip.At(PoseTime).Call(view, &game::ItemShopPersonage::ChangeAnimationID).Then(name);
  }
}

/// Lets the rider stand on the right leg, with the left one relaxed.
void StandAtEase(const std::array<Ref<SceneObject>, BoneCount>& bones) {
  const std::pair<Bone, Vector3> turns[] = {{Hips, {0, 0, 5}},
                                            {Waist, {0, 0, -5}},
                                            {ThighRight, {0, 0, -6}},
                                            {ThighLeft, {-14, -10, -10}},
                                            {ShinLeft, {16, 0, 0}}};
  for (const auto& [bone, turn] : turns)
    bones[bone]->transform.SetLocalRotation(FromEuler(turn.x, turn.y, turn.z));
  // Without the wind of a ride, the head rests lower between the shoulders.
  bones[Head]->transform.SetLocalPosition(bones[Head]->transform.LocalPosition() - Up * 0.035f);
}

}  // namespace

void DrawStandingRider(SceneObject& figure) {
  SceneObject& body = figure.Child("Body");
  body.transform.SetLocalScale(One * RiderScale);
  const auto bones = DrawBones(body);
  auto& view = figure.Add<game::ItemShopPersonage>();
  auto& skin = body.Add<CombinedSkinViewer>();
  skin.bonesRoot = bones[Hips];
  skin.clothField = body.Child("Clothes");
  skin.helmetField = bones[Head];
  auto& hair = DrawHair(bones);
  skin.hair = hair.object;
  // Hides the scarf, because it would hang down stiffly without wind.
  SceneObject& away = body.Child("PutAway");
  away.SetActive(false);
  skin.scarf = DrawScarf(away).object;
  view.skin = skin;
  StandAtEase(bones);
  auto& motion = body.Add<Animator>();
  DrawPoses(motion, view, bones);
  view.animator = motion;
}

void AddRiders(ContentCatalogue& catalogue) {
  catalogue.Add("Personage/CombinedSkin", DrawRider);
  for (const char* top : {"SpeedTopRedJacket", "ProfiTopMotoJaket", "RetroTopAnime",
                          "VIPTopMototSuit1", "RivalTopBlackJacket"})
    catalogue.Add(std::string("Cloth/") + top, DrawTop);
  for (const char* legs : {"SpeedLegsRedJeans", "ProfiLegsMotoTrousers1", "RetroLegsRippedShorts",
                           "VIPLegsMotoTrouses1", "RivalLegsBlackJeans"})
    catalogue.Add(std::string("Cloth/") + legs, DrawLegs);
  for (const char* boots : {"SpeedBootsBlackLong", "ProfiBootsMoto", "RetroBootsHighPurple",
                            "VIPBootsHigh", "RivalBotsBlackLongBoots"})
    catalogue.Add(std::string("Cloth/") + boots, DrawBoots);
  for (int digit = 0; digit < 10; ++digit)
    catalogue.Add("Number/" + std::to_string(digit), DrawDigit);
  for (const HelmetLook& helmet : Helmets)
    catalogue.Add(std::string("Helmet/") + helmet.name, DrawHelmet);
}

}  // namespace templates
