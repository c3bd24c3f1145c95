#include "road/road_layout.h"

#include <fmt/core.h>

#include <algorithm>

#include "engine/content/content_error.h"
#include "road/jump_ramp.h"
#include "road/lanes.h"
#include "road/slip_road.h"

namespace game {

using namespace engine;

namespace {

/// Least radius of a crest, m. On a sharper crest, wheels lift off the road at 130 m/s.
constexpr float LeastCrestRadius = 2000;
constexpr float BlendLength = 240;  // m in which one bend of the road changes into the next
constexpr float PathStep = 20;      // distance between points of the road's path on slopes, m

/// Returns a random number from 0 to 1. The same arguments always give the same number.
float Chance(int row, int item, int purpose) {
  uint32_t x =
      uint32_t(row) * 0x9E3779B1u ^ uint32_t(item) * 0x85EBCA77u ^ uint32_t(purpose) * 0xC2B2AE3Du;
  x = (x ^ (x >> 15)) * 0x2C1B3C6Du;
  x = (x ^ (x >> 12)) * 0x297A2D39u;
  return float((x ^ (x >> 15)) >> 8) / float(1 << 24);
}
/// Returns a random number from -1 to 1. The same arguments always give the same number.
float SignedChance(int row, int item, int purpose) {
  return Chance(row, item, purpose) * 2 - 1;
}

/// Throws if something in the road's plan has impossible numbers, such as a row of trees without a
/// distance between them.
void CheckThings(const RoadPlan& plan, const std::string& name) {
  const auto check = [&](const std::vector<SceneryRow>& rows, const std::string& where) {
    for (const SceneryRow& row : rows)
      if (row.Models.empty() || !(row.Every > 0))
        throw ContentError(fmt::format("{}: a row of {} wants models and a distance", name, where));
  };
  check(plan.Edges, "Edges");
  for (const RoadTheme& theme : plan.Themes) check(theme.Rows, theme.Name);
  for (const PickableLine& line : plan.Pickables)
    if (!(line.Every > 0)) throw ContentError(name + ": a line of Pickables wants a distance");
  for (const LooseLine& line : plan.Loose)
    if (!(line.Every > 0)) throw ContentError(name + ": a line of Loose wants a distance");
  for (const CarEnemyTrigger& trigger : plan.Triggers)
    if (trigger.Room < 1 || trigger.Length < 0)
      throw ContentError(
          fmt::format("{}: the box of Triggers at {} m wants room and a length", name, trigger.At));
  for (const SandDrift& drift : plan.Drifts)
    if (drift.Width < 0 || drift.Width > LaneWidth)
      throw ContentError(fmt::format("{}: sand of Drifts covers 0 to {} m of a lane, not {}", name,
                                     LaneWidth, drift.Width));
  for (const BarrierPlan& barrier : plan.Barriers)
    if (barrier.Lanes < 1 || barrier.Lanes > 2)
      throw ContentError(
          fmt::format("{}: a barrier closes 1 or 2 lanes, not {}", name, barrier.Lanes));
}

}  // namespace

RoadLayout::RoadLayout(const RoadPlan& plan, const std::string& name, bool isRing,
                       std::vector<Vector3> line)
    : _plan(plan), _isRing(isRing), _line(std::move(line)) {
  if (plan.Sections.empty()) throw ContentError(name + ": a road wants at least one section");
  // A ring road has no start gate, because riders would pass it in every lap. For the same reason,
  // it has no stretches where cars leave their lane or stop in it.
  for (const Landmark& mark : plan.Landmarks)
    if (!isRing || !mark.Model.starts_with("start_")) _landmarks.push_back(mark);
  for (const CarEnemyTrigger& trigger : plan.Triggers)
    if (!isRing || trigger.Parking == DirectionParking::Left ||
        trigger.Parking == DirectionParking::Right)
      _triggers.push_back(trigger);
  float end = 0, height = 0;
  for (size_t i = 0; i < plan.Sections.size(); ++i) {
    const RoadSection& section = plan.Sections[i];
    const auto refuse = [&](const std::string& why) {
      throw ContentError(fmt::format("{}: Sections[{}] {}", name, i, why));
    };
    if (!(section.Length > 0)) refuse("has no length");
    const auto theme = std::find_if(plan.Themes.begin(), plan.Themes.end(),
                                    [&](const RoadTheme& t) { return t.Name == section.Theme; });
    if (theme == plan.Themes.end()) refuse(fmt::format("has an unknown theme '{}'", section.Theme));
    // A section of the road may rise or fall by at most this much, m. Otherwise its slope would
    // begin and end so suddenly that wheels lift off the road. The height follows the curve 3t² -
    // 2t³.
    const float largestRise = section.Length * section.Length / (6 * LeastCrestRadius);
    if (const float rise = std::abs(section.Height - height); rise > largestRise)
      refuse(
          fmt::format("rises {} m; on {} m it may be {:.1f}", rise, section.Length, largestRise));
    height = section.Height;
    _ends.push_back(end += section.Length);
    _themes.push_back(size_t(theme - plan.Themes.begin()));
  }
  if (isRing) CheckRing(name);
  if (!_line.empty()) CheckLine(name);
  CheckThings(plan, name);
  for (const TrainPlan& train : plan.Trains) _railways.push_back(RailTrack::Of(*this, train));
  for (const BigTrainPlan& train : plan.BigTrains)
    _railways.push_back(RailTrack::In(*this, train.At, train.At + train.Length, RailTrack::Beside));
  const int steps = _plan.Drifts.empty() ? 0 : int(Round() / DriftStep) + 1;
  for (int step = 0; step <= steps; ++step) _paved.push_back(DriftsAt(step));
}

void RoadLayout::CheckRing(const std::string& name) const {
  const RoadSection& first = _plan.Sections.front();
  const RoadSection& last = _plan.Sections.back();
  if (last.Height != 0 || last.Bend != first.Bend || last.Theme != first.Theme)
    throw ContentError(name + ": a ring ends as high, as bent and in such country as it begins");
  if (std::fmod(Round(), RingStep) != 0 || Round() < 2 * Again)
    throw ContentError(fmt::format("{}: a ring is a multiple of {} m long, and at least {}; not {}",
                                   name, RingStep, 2 * Again, Round()));
}

void RoadLayout::CheckLine(const std::string& name) const {
  constexpr float Step = 10;  // m between two places where the height is tested
  const auto refuse = [&](const std::string& why) {
    throw ContentError(fmt::format("{}: HeightsFrom: {} {}", name, _plan.HeightsFrom, why));
  };
  if (_isRing) refuse("is for roads that end");
  if (std::ranges::any_of(_plan.Sections, [](const auto& section) { return section.Height != 0; }))
    refuse("says how high the road is, and so do its Sections");
  for (float z = Step; z < Length(); z += Step) {
    const float bend = Height(z - Step) - 2 * Height(z) + Height(z + Step);
    if (std::abs(bend) > Step * Step / LeastCrestRadius)
      refuse(fmt::format("is too sharp at {} m: wheels would lift there", z));
  }
}

/// Returns the height of a road that takes its heights from a model (see HeightsFrom in RoadPlan).
/// The road rises and falls smoothly from point to point of the model, and never goes higher or
/// lower than these points. The road is level before the first point and after the last one.
float RoadLayout::HeightOfLine(float distance) const {
  const auto after = std::ranges::upper_bound(_line, distance, {}, &Vector3::z);
  if (after == _line.begin()) return _line.front().y;
  if (after == _line.end()) return _line.back().y;
  const auto slopeAt = [&](auto point) {
    if (point == _line.begin() || point + 1 == _line.end()) return 0.f;
    const Vector3 toPoint = *point - *(point - 1), fromPoint = *(point + 1) - *point;
    if (toPoint.y * fromPoint.y <= 0) return 0.f;
    const float before = toPoint.y / toPoint.z, behind = fromPoint.y / fromPoint.z;
    // Limits the slope of the road at this point. Otherwise the road would rise or fall beyond the
    // next point.
    const float steepest = 3 * std::min(std::abs(before), std::abs(behind));
    return Clamp(Lerp(before, behind, toPoint.z / (toPoint.z + fromPoint.z)), -steepest, steepest);
  };
  const auto before = after - 1;
  const float length = after->z - before->z, t = (distance - before->z) / length;
  const float rise = after->y - before->y;
  const float first = slopeAt(before) * length, last = slopeAt(after) * length;
  return before->y +
         t * (first + t * (3 * rise - 2 * first - last + t * (first + last - 2 * rise)));
}

size_t RoadLayout::SectionAt(float distance) const {
  const auto found = std::upper_bound(_ends.begin(), _ends.end(), distance);
  return std::min(size_t(found - _ends.begin()), _ends.size() - 1);
}

float RoadLayout::Height(float distance) const {
  if (!_line.empty()) return HeightOfLine(distance);
  distance = InRound(distance);
  const size_t i = SectionAt(distance);
  const float from = i ? _plan.Sections[i - 1].Height : 0, start = i ? _ends[i - 1] : 0;
  return Lerp(from, _plan.Sections[i].Height,
              SmoothStep(0, 1, InverseLerp(start, _ends[i], distance)));
}

RoadLayout::Incline RoadLayout::InclineAt(float distance, bool looksBack) const {
  // Players look mostly at the part of the road between these two distances ahead, m.
  constexpr float Near = 10, Far = 50;
  const float side = looksBack ? -1.f : 1.f;
  const float near = Height(distance + side * Near);
  const float rise = side * (Height(distance + side * Far) - near) / (Far - Near);
  return {near - side * rise * Near, rise};
}

float RoadLayout::GroundHeight(float x, float distance) const {
  const float left = LanesLeft - Shoulder - x, right = x - LanesRight - Shoulder;
  const float outside = std::max(left, right);
  const RoadTheme& theme = Theme(distance);
  const Ground ground = left > 0 ? theme.Left : theme.Right;
  if (outside > 0 && ground == Ground::OpenSea) return SeaLevel;
  if (outside > QuayWidth && ground == Ground::Sea) return SeaLevel;
  if (outside > QuayWidth && ground == Ground::Streets) return 0;
  return Height(distance) * (1 - SmoothStep(0, 1, InverseLerp(30, 160, outside)));
}

float RoadLayout::LandHeight(float x, float distance) const {
  const bool isLeft = x < LanesLeft - Shoulder;
  const float edge = isLeft ? LanesLeft - Shoulder : LanesRight + Shoulder;
  const float outward = isLeft ? -1.f : 1.f, outside = (x - edge) * outward;
  if (outside <= 0) return Height(distance);
  size_t strip = 1;
  while (strip + 1 < std::size(Strips) && Strips[strip] < outside) ++strip;
  const float from = Strips[strip - 1], to = Strips[strip];
  return Lerp(GroundHeight(edge + outward * from, distance),
              GroundHeight(edge + outward * to, distance), InverseLerp(from, to, outside));
}

float RoadLayout::Bend(float distance) const {
  distance = InRound(distance);
  const size_t i = SectionAt(distance);
  const float own = _plan.Sections[i].Bend;
  const float start = i ? _ends[i - 1] : 0;
  // Changes the bend gradually from one section to the next. The change begins before the border
  // between the sections and ends after it.
  const auto mix = [&](size_t other, float border) {
    const float share = std::abs(distance - border) / BlendLength + 0.5f;
    return Lerp(_plan.Sections[other].Bend, own, SmoothStep(0, 1, share));
  };
  if (i && distance - start < BlendLength / 2) return mix(i - 1, start);
  if (i + 1 < _ends.size() && _ends[i] - distance < BlendLength / 2) return mix(i + 1, _ends[i]);
  return own;
}

const RoadTheme& RoadLayout::Theme(float distance) const {
  return _plan.Themes[_themes[SectionAt(InRound(distance))]];
}

bool RoadLayout::IsCovered(float distance) const {
  const RoadTheme& theme = Theme(distance);
  return theme.Left == Ground::None && theme.Right == Ground::None;
}

float RoadLayout::PastLamp(float distance, float past) const {
  float spacing = 30, first = 0;  // m; a road without lamps uses these places, too
  for (const SceneryRow& row : _plan.Edges) {
    const bool isLamp = row.X > 0 && std::ranges::count(row.Models, "lamp") > 0;
    if (!isLamp && std::ranges::count(row.Models, "garland") == 0) continue;
    spacing = row.Every;
    first = row.Shift;
  }
  const float nearest = first + past;
  return nearest + std::round((distance - nearest) / spacing) * spacing;
}

/// Finds the edge of the sand at one step along the road. A strip of sand is narrow at both ends,
/// and its edge varies at random.
RoadLayout::Paved RoadLayout::DriftsAt(int step) const {
  constexpr float TaperLength = 70;     // m from an end of a strip of sand to its full width
  constexpr float RandomWidth = 0.45f;  // largest random change of the width of the sand, m
  const float at = float(step) * DriftStep;
  Paved paved{LanesLeft - Shoulder, LanesRight + Shoulder};
  for (const SandDrift& drift : _plan.Drifts) {
    const float inside = std::min(at - drift.At, drift.At + drift.Length - at);
    if (inside <= 0) continue;
    const bool isLeft = drift.Side == RoadSide::Left;
    const float full = drift.Width + Shoulder + RandomWidth * SignedChance(int(drift.At), step, 6);
    const float width = full * SmoothStep(0, 1, InverseLerp(0, TaperLength, inside));
    if (isLeft)
      paved.left = std::max(paved.left, LanesLeft - Shoulder + width);
    else
      paved.right = std::min(paved.right, LanesRight + Shoulder - width);
  }
  return paved;
}

RoadLayout::Paved RoadLayout::PavedAt(float distance) const {
  const auto last = static_cast<float>(_paved.size() - 1);
  const float steps = Clamp(InRound(distance) / DriftStep, 0, last), before = std::floor(steps);
  const Paved a = _paved[size_t(before)], b = _paved[size_t(std::min(before + 1, last))];
  return {Lerp(a.left, b.left, steps - before), Lerp(a.right, b.right, steps - before)};
}

bool RoadLayout::ComesToTheSea() const {
  const auto isSea = [](Ground ground) {
    return ground == Ground::Sea || ground == Ground::OpenSea;
  };
  return std::ranges::any_of(_plan.Themes, [&](const RoadTheme& theme) {
    return isSea(theme.Left) || isSea(theme.Right);
  });
}

Pose RoadLayout::PoseAt(float x, float above, float distance, float turn) const {
  constexpr float Step = 2;  // the slope is measured this far before and past the object, m
  constexpr float TiltDistance = 12;  // objects farther from the road than this stand upright, m
  const bool isOnRoad =
      x > LanesLeft - Shoulder - TiltDistance && x < LanesRight + Shoulder + TiltDistance;
  const float rise = isOnRoad ? Height(distance + Step) - Height(distance - Step) : 0;
  return {{x, GroundHeight(x, distance) + above, distance},
          LookRotation({0, rise, 2 * Step}) * FromEuler(0, turn, 0)};
}

void RoadLayout::AddRow(const SceneryRow& row, int number, float from, float to, IsFree isFree,
                        std::vector<RoadThing>& things) const {
  for (int i = int(std::ceil((from - row.Shift) / row.Every));; ++i) {
    const float at = row.Shift + float(i) * row.Every;
    if (at >= to) return;
    if (at < from || Chance(number, i, 0) >= row.Chance) continue;
    // Goes on by one to three models with each object, so that equal towers rarely stand side by
    // side. `i` is below 0 before the start.
    const int models = int(row.Models.size());
    const int model = (2 * i + (Chance(number, i, 1) < 0.5f ? 0 : 1)) % models;
    const float z = at + row.Spread * SignedChance(number, i, 2);
    const float turn = row.Turn + row.TurnSpread * SignedChance(number, i, 3);
    const float x = row.X + row.Spread * SignedChance(number, i, 4);
    const std::string& name = row.Models[size_t(model < 0 ? model + models : model)];
    RoadThing thing{name.find('/') != std::string::npos ? name : "road/" + name,
                    PoseAt(x, row.Height, z, turn),
                    row.Size + row.SizeSpread * SignedChance(number, i, 5)};
    if (isFree(thing)) things.push_back(std::move(thing));
  }
}

/// True if an object would stand on a slip road, in a side street or where cars pull over.
bool RoadLayout::IsOnSlipRoad(const RoadThing& thing) const {
  // Objects must be at least this far from the middle of a side street, m.
  constexpr float RoomNearRoad = 9;
  constexpr float RoomAtHouses = 23;  // least distance from a street with houses to an object, m
  constexpr float HousesFrom = 20;    // x at which the houses of a side street begin, m
  const auto isInStreet = [&](const SideRoadPlan& street) {
    const float aside = std::abs(thing.pose.position.z - street.At);
    return aside < (thing.pose.position.x > HousesFrom ? RoomAtHouses : RoomNearRoad);
  };
  if (thing.pose.position.x > LanesRight && std::ranges::any_of(_plan.SideRoads, isInStreet))
    return true;
  const auto isInLayBy = [&](const LayBy& layBy) {
    constexpr float Way = 60;  // m that cars need to pull over, and to return to their lane
    return std::abs(thing.pose.position.z - layBy.At) < Way;
  };
  if (thing.IsCar() && std::ranges::any_of(_plan.LayBys, isInLayBy)) return true;
  const auto isInWay = [&](const CarEnemyTrigger& trigger) {
    constexpr float Room = 2.2f;   // m that stay free on both sides of the cars' path
    constexpr float HalfRail = 7;  // half the length of a crash barrier, with 1 m to spare, m
    const Vector3 place = thing.pose.position;
    if (trigger.Line() < LanesRight + Shoulder || place.z > trigger.At) return false;
    if (place.x < LanesRight) return false;  // objects over the lanes are high enough for cars
    return place.x > trigger.WayIn(place.z - HalfRail) - Room &&
           place.x < trigger.WayIn(place.z + HalfRail) + Room;
  };
  if (std::ranges::any_of(_triggers, isInWay)) return true;
  constexpr float Left = LanesRight + 1, Right = 14;  // x of the area that a slip road needs, m
  const Vector3 place = thing.pose.position;
  return place.x > Left && place.x < Right &&
         std::ranges::any_of(_plan.SlipRoads, [&](const SlipRoadPlan& slipRoad) {
           const float distance = (place.z - slipRoad.At) * (slipRoad.Joins ? 1.f : -1.f);
           return distance > 0 && distance < SlipRoad::Length;
         });
}

/// True if an object would stand on a railway. Far from the road the railway needs more room,
/// because the rocks there are large.
bool RoadLayout::IsOnRailway(const RoadThing& thing, const std::vector<RailTrack>& railways) {
  const Vector3 place = thing.pose.position;
  return place.x > LanesRight && std::ranges::any_of(railways, [&](const RailTrack& railway) {
           // Objects must be at least this far from the railway's middle line, m.
           constexpr float RoomNearRoad = 4;
           constexpr float RocksFrom = 30;    // x from which large rocks stand, m
           constexpr float RoomAtRocks = 35;  // `RoomNearRoad` for objects among large rocks, m
           const float aside = std::abs(place.x - railway.MiddleAt(place.z));
           return railway.IsNear(place.z) &&
                  aside < (place.x < RocksFrom ? RoomNearRoad : RoomAtRocks);
         });
}

bool RoadLayout::IsCleared(const RoadThing& thing) const {
  constexpr float ClearAroundBridge = 28;  // no scenery stands this close to a bridge, m
  for (const SlipRoadPlan& slipRoad : _plan.SlipRoads)
    if (std::abs(thing.pose.position.z - slipRoad.At) < ClearAroundBridge) return true;
  return std::ranges::any_of(_landmarks, [&](const Landmark& mark) {
    return std::abs(thing.pose.position.z - mark.At) < mark.Clear;
  });
}

bool RoadLayout::HidesStartSun(const RoadThing& thing) const {
  // Place of the duel's camera, measured from the start line, m. The camera sees what lies between
  // these two angles, measured from straight back to the left, degrees.
  constexpr float CameraX = 4, CameraZ = 1.4f, From = 22, To = 57;
  constexpr float Farthest = 500;  // things farther behind the start line than this are too low, m
  // Half the length along the road, and how far a thing reaches away from the road, m.
  struct Extent {
    float half, deep;
  };
  const Extent extent = thing.model.starts_with("road/quarter") ? Extent{32, 54}
                        : thing.model == "road/ridge"           ? Extent{120, 45}
                                                                : Extent{15, 15};
  const float half = extent.half * thing.size, deep = extent.deep * thing.size;
  const float aside = CameraX - thing.pose.position.x;
  const auto angle = [](float toTheLeft, float back) {
    return std::atan2(toTheLeft, back) * engine::RadiansToDegrees;
  };
  return std::ranges::any_of(_landmarks, [&](const Landmark& mark) {
    const float behind = mark.At + CameraZ - thing.pose.position.z;
    return mark.Model == "start_line" && aside > 0 && behind < Farthest &&
           angle(aside + deep, behind - half) > From && angle(aside, behind + half) < To;
  });
}

bool RoadLayout::IsBeforeStart(const RoadThing& thing) const {
  // No lamps or cars stand from `Before` metres before the start line to `Past` metres past it.
  constexpr float Before = 45, Past = 10;
  if (thing.model != "road/lamp" && !thing.IsCar()) return false;
  return std::ranges::any_of(_landmarks, [&](const Landmark& mark) {
    const float distance = thing.pose.position.z - mark.At;
    return mark.Model == "start_line" && distance > -Before && distance < Past;
  });
}

std::vector<RoadThing> RoadLayout::Things(float from, float to,
                                          const std::vector<RailTrack>& levelsOwn) const {
  std::vector<RoadThing> things;
  from = std::max(from, -Before);
  if (_isRing && to > Round()) {
    if (from < Round()) things = Things(from, Round());
    for (RoadThing& thing : Things(std::max(from - Round(), 0.f), to - Round())) {
      thing.pose.position.z += Round();
      things.push_back(std::move(thing));
    }
    return things;
  }
  to = std::min(to, Length());
  const auto isFree = [&](const RoadThing& thing) {
    return !IsOnSlipRoad(thing) && !IsOnRailway(thing, _railways) && !IsOnRailway(thing, levelsOwn);
  };
  for (size_t i = SectionAt(from); from < to; ++i) {
    const float end = std::min(to, _ends[i]);
    AddScenery(_themes[i], from, end, isFree, things);
    for (const auto* railways : {&_railways, &levelsOwn})
      for (const RailTrack& railway : *railways) railway.AddPieces(from, end, things);
    AddBuilt(from, end, things);
    from = end;
  }
  return things;
}

void RoadLayout::AddScenery(size_t themeNumber, float from, float to, IsFree isFree,
                            std::vector<RoadThing>& things) const {
  const RoadTheme& theme = _plan.Themes[themeNumber];
  const auto isFreeForEdge = [&](const RoadThing& thing) {
    return !IsBeforeStart(thing) && !(thing.IsCar() && IsCleared(thing)) && isFree(thing);
  };
  const auto isFreeForRow = [&](const RoadThing& thing) {
    return (!theme.HasEdges || !IsCleared(thing)) && !HidesStartSun(thing) && isFree(thing);
  };
  int number = 0;
  for (const SceneryRow& row : _plan.Edges) {
    ++number;
    if (theme.HasEdges) AddRow(row, number, from, to, isFreeForEdge, things);
  }
  number = 100 * (1 + int(themeNumber));
  for (const SceneryRow& row : theme.Rows) AddRow(row, ++number, from, to, isFreeForRow, things);
}

void RoadLayout::AddBuilt(float from, float to, std::vector<RoadThing>& things) const {
  const auto isHere = [&](float at) { return at >= from && at < to; };
  for (const SideRoadPlan& street : _plan.SideRoads) {
    if (!isHere(street.At)) continue;
    constexpr float FirstLamp = 13, LastLamp = 60;  // a side street has lamps between these x, m
    constexpr float LampSpacing = 22;               // m
    constexpr float MiddleToLamps = 5.2f;           // m from the middle of the street to its lamps
    things.push_back({"road/side_road", PoseAt(0, 0, street.At, 0)});
    for (float x = FirstLamp; x < LastLamp; x += LampSpacing)
      things.push_back({"road/lamp", PoseAt(x, 0, street.At + MiddleToLamps, -90)});
  }
  for (const SlipRoadPlan& slipRoad : _plan.SlipRoads) {
    if (!isHere(slipRoad.At)) continue;
    const bool joins = slipRoad.Joins;
    things.push_back({joins ? "road/overpass" : "road/overpass_exit",
                      PoseAt((LanesLeft + LanesRight) / 2, 0, slipRoad.At, 0)});
    things.push_back(
        {joins ? "road/slip_road_joins" : "road/slip_road", PoseAt(0, 0, slipRoad.At, 0)});
  }
  for (const Landmark& mark : _landmarks)
    if (isHere(mark.At) && mark.Speed == 0) things.push_back(ThingFor(mark));
}

RoadThing RoadLayout::ThingFor(const Landmark& mark) const {
  return {"road/" + mark.Model, PoseAt(mark.X, mark.Height, mark.At, mark.Turn), mark.Size};
}

namespace {

/// Calls `put(x, z)` for each object of a line.
void ForEachPlace(const RoadLine& line, float roadLength, FunctionRef<void(float x, float z)> put) {
  for (float start = line.At; start + line.Length <= roadLength; start += line.Again) {
    const int count = 1 + int(line.Length / line.Every);
    for (int i = 0; i < count; ++i) {
      const float distance = float(i) * line.Every;
      put(Lerp(line.X, line.EndX, InverseLerp(0, line.Length, distance)), start + distance);
    }
    if (line.Again <= 0 || start + line.Again > line.Until) break;
  }
}

}  // namespace

std::vector<PickablePlace> RoadLayout::Pickables() const {
  std::vector<PickablePlace> places;
  for (const PickableLine& line : _plan.Pickables)
    ForEachPlace(line, Round(), [&](float x, float z) {
      places.push_back({line.Type, {x, Height(z), z}});
    });
  // Repeats the first objects of a ring road past its end, because the player rides on there.
  for (size_t i = 0, once = places.size(); _isRing && i < once; ++i)
    if (const auto [type, place] = places[i]; place.z < Again)
      places.push_back({type, {place.x, place.y, place.z + Round()}});
  return places;
}

std::vector<NotAllowableZone> RoadLayout::ZonesWithoutCars() const {
  std::vector<NotAllowableZone> zones = _plan.NotAllowableZones;
  for (NotAllowableZone zone : _plan.NotAllowableZones) {
    if (!_isRing || zone.At >= Again) continue;
    zone.At += Round();
    zones.push_back(zone);
  }
  return zones;
}

std::vector<RoadLayout::Hole> RoadLayout::Holes(LineCount lines) const {
  std::vector<Hole> holes;
  if (lines != LineCount::FourAndTrafficLeft && lines != LineCount::FourAndTrafficRight)
    return holes;
  const RoadSide side = lines == LineCount::FourAndTrafficRight ? RoadSide::Left : RoadSide::Right;
  for (const RampPlan& ramp : _plan.Ramps) {
    const float edge = ramp.At + JumpRamp::Length;
    if (ramp.Gap > 0) holes.push_back({edge, edge + ramp.Gap, side});
  }
  return holes;
}

std::vector<LoosePlace> RoadLayout::LooseThings() const {
  std::vector<LoosePlace> places;
  for (const LooseLine& line : _plan.Loose)
    ForEachPlace(line, Round(), [&](float x, float z) { places.push_back({line.Model, x, z}); });
  for (size_t i = 0, once = places.size(); _isRing && i < once; ++i)
    if (const auto& [model, x, z] = places[i]; z < Again) places.push_back({model, x, z + Round()});
  return places;
}

std::vector<Ceiling> RoadLayout::Ceilings() const {
  // Height of each kind of ceiling above the road, m. A garland is a string of lamps.
  constexpr float TunnelHeight = 6.6f, BridgeHeight = 6.4f, SignHeight = 6.2f, GarlandHeight = 5.6f;
  constexpr float TunnelPiece = 24;   // length of one piece of a tunnel, m
  constexpr float HalfBridge = 5.2f;  // half the length of a bridge along the road, m
  constexpr float HalfSign = 0.8f;    // half the length of a sign or a garland along the road, m
  std::vector<Ceiling> ceilings;
  for (size_t i = 0; i < _ends.size(); ++i)
    for (float from = i ? _ends[i - 1] : 0; IsCovered(from) && from < _ends[i]; from += TunnelPiece)
      ceilings.push_back({from, std::min(from + TunnelPiece, _ends[i]), TunnelHeight});
  for (const SceneryRow& row : _plan.Edges)
    for (float at = row.Shift; row.Models.front() == "garland" && at < Round(); at += row.Every)
      ceilings.push_back({at - HalfSign, at + HalfSign, GarlandHeight});
  for (const SlipRoadPlan& slipRoad : _plan.SlipRoads)
    ceilings.push_back({slipRoad.At - HalfBridge, slipRoad.At + HalfBridge, BridgeHeight});
  for (const Landmark& mark : _landmarks) {
    if (mark.Model.starts_with("overpass"))
      ceilings.push_back({mark.At - HalfBridge, mark.At + HalfBridge, BridgeHeight});
    if (mark.Model.starts_with("sign_bridge"))
      ceilings.push_back({mark.At - HalfSign, mark.At + HalfSign, SignHeight});
  }
  for (size_t i = 0, once = ceilings.size(); _isRing && i < once; ++i)
    if (const Ceiling& first = ceilings[i]; first.to < Again)
      ceilings.push_back({first.from + Round(), first.to + Round(), first.height});
  return ceilings;
}

std::vector<Vector3> RoadLayout::PathPoints() const {
  std::vector<Vector3> points{{0, Height(0), 0}};
  const auto addPointsUpTo = [&](float end) {
    const float start = points.back().z, height = Height(end);
    if (height != points.back().y || !_line.empty()) {
      const int steps = std::max(2, int((end - start) / PathStep));
      for (int k = 1; k < steps; ++k) {
        const float z = Lerp(start, end, float(k) / float(steps));
        points.push_back({0, Height(z), z});
      }
    }
    points.push_back({0, height, end});
  };
  for (const float end : _ends) addPointsUpTo(end);
  for (size_t i = 0; points.back().z < Length(); ++i)
    addPointsUpTo(std::min(Round() + _ends[i], Length()));
  return points;
}

}  // namespace game
