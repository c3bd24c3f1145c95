/*
 * Draws a winding road whose dashes light up with the loading progress, and places signs along it.
 * PointAt is the one source of the road's shape: Paint builds its bands and dashes from it, and
 * Stand puts signs on the same curve. Set chooses the signs from the played level, and it sets the
 * map's level before it places any sign, because PointAt depends on it.
 */
#include "classic/loading/road_map.h"

#include "classic/heist/heist_manager.h"
#include "classic/levels/job_manager.h"
#include "classic/widgets/neon.h"

namespace classic {

using engine::Brush, engine::Color, engine::Vector2;

namespace {
// Distance from the screen's edges to the start and the finish, units.
constexpr float Margin = 130;
}  // namespace

/// Returns a point on the road. All levels share one long road: each level starts where the one
/// before it ends.
Vector2 RoadMap::PointAt(float share) const {
  // The bends depend on level + share, so the end of level 3 and the start of level 4 both use 4
  // and have the same height. The sines keep the height between 70 - 47 = 23 and 70 + 47 = 117.
  const float place = static_cast<float>(level) + share;
  const float bends = 30 * std::sin(5.1f * place + 0.6f) + 17 * std::sin(12.7f * place);
  return {std::lerp(Margin, Width() - Margin, share), 70 + bends};
}

void RoadMap::Paint(Brush& brush) const {
  const auto frame = brush.frame;
  // PointAt measures from this corner. The caller's frame is put back at the end.
  brush.frame.origin = frame.ToScreen(LocalBox().Low());
  // Length of the road between the screen's edge and the start, as a share of the level's length.
  const float before = Margin / (Width() - 2 * Margin);
  // The share runs past 0 and 1 so that the band reaches both edges of the screen. At a width of
  // 1040, `before` is 130 / 780 = 1/6, and the lerp in PointAt then gives x = 130 - 130 = 0.
  const auto strip = [&](float low, float high, const engine::Tones& tones) {
    constexpr int Steps = 56;
    std::vector<Vector2> corners;
    const auto add = [&](int step, float aside) {
      const float share = std::lerp(-before, 1 + before, static_cast<float>(step) / Steps);
      corners.push_back(PointAt(share) + Vector2{0, aside});
    };
    // One side runs forwards and the other backwards, so that the corners go round the outline
    // without crossing it.
    for (int i = 0; i <= Steps; ++i) add(i, low);
    for (int i = Steps; i >= 0; --i) add(i, high);
    brush.Band(corners, tones);
  };
  constexpr float HalfWidth = 20;
  // Painted from the bottom up: a wide glow, the dark road over it, then the two bright edge
  // lines.
  strip(-HalfWidth - 14, HalfWidth + 14, Neon.WithAlpha(0.16f));
  strip(-HalfWidth, HalfWidth, Color::Hex(0x10153A));
  for (const float side : {-HalfWidth, HalfWidth}) strip(side - 2.5f, side + 2.5f, Neon);

  constexpr int Dashes = 40;
  constexpr float Length = 0.6f / Dashes;
  // Eight more dashes on each side continue the line beyond the start and the finish. They never
  // light up before the start. At a fill of 0.5, dashes 0 to 19 are lit, since 20 / 40 is not
  // below 0.5.
  for (int i = -8; i < Dashes + 8; ++i) {
    const float at = static_cast<float>(i) / Dashes;
    const bool isLit = at >= 0 && at < fill;
    const Vector2 half{0, isLit ? 7.f : 3.f}, from = PointAt(at), to = PointAt(at + Length);
    brush.Polygon({from - half, to - half, to + half, from + half},
                  isLit ? game::Accent : Color::Hex(0xE9E6DD, 0.5f));
  }
  brush.frame = frame;
}

void LoadingStartFinishSetter::Stand(engine::Rectangle& sign, float share) const {
  sign.object.SetActive(true);
  sign.place.position = map->PointAt(share);
}

void LoadingStartFinishSetter::Display(size_t number, int level, float share,
                                       game::PlateKind kind) const {
  game::Plate& plate = *plates.at(number);
  Stand(plate, share);
  plate.SetKind(kind);
  plate.figure->text = level > 0 ? std::to_string(level) : "";
}

void LoadingStartFinishSetter::Set() {
  using enum game::PlateKind;
  const int level = _played->CurrentJob.number;
  const bool isCampaign = _played->manager == _jobs;
  // Levels count from 0: of 10 levels, number 8 leads on to another one and number 9 does not.
  const bool leadsOn = isCampaign && level + 1 < _jobs->TotalLevels();
  map->level = level;
  // Hides all signs first, so that none stays from an earlier call.
  for (const auto& plate : plates) plate->object.SetActive(false);
  for (const auto& tick : ticks) tick->object.SetActive(false);
  for (const auto& sign : {gate, siren}) sign->object.SetActive(false);
  float police = 0.5f;  // position of the police, from 0 (start) to 1 (finish)
  // A heist always uses the road of level 0 and spreads its stages evenly. With 4 stages the
  // plates stand at 0, 0.25, 0.5 and 0.75. In stage 1, counted from 0, the police stand at 1.5 *
  // 0.25 = 0.375, halfway to the next plate.
  if (_played->IsHeist()) {
    const int stages = std::min(_heist->TotalStage(), static_cast<int>(plates.size()));
    const float stage = 1.f / static_cast<float>(stages);
    map->level = 0;
    for (int i = 0; i < stages; ++i) {
      const auto number = static_cast<size_t>(i);
      Display(number, i + 1, static_cast<float>(i) * stage,
              i == _heist->CurrentStage ? You : Night);
      const bool isPassed = i < _heist->CurrentStage;
      ticks[number]->object.SetActive(isPassed);
      if (isPassed) plates[number]->figure->text.clear();
    }
    police = (static_cast<float>(_heist->CurrentStage) + 0.5f) * stage;
  } else {
    // Plates count from 1, so level 4 shows 5 here and 6 at the finish. A 0 leaves the plate empty
    // in modes without numbers.
    Display(0, _played->manager && _played->manager->HasNumbers() ? level + 1 : 0, 0, You);
    if (leadsOn) Display(1, level + 2, 1, Night);
  }
  // Must come after the plates are filled. A finished heist stage has no figure either, but its
  // tick already takes up the plate.
  you->object.SetActive(plates.front()->figure->text.empty() && !ticks.front()->object.IsActive());
  // The finish sign stands only where no plate of a next level does, and endless runs have none.
  if (!leadsOn && !_played->IsEndless()) Stand(*gate, 1);
  if (_played->CurrentJob.HasPolice()) Stand(*siren, police);
  animator.Play("Open");
}

}  // namespace classic
