"""Saves everything of assets/models/road, near and far."""

import sys
from pathlib import Path

sys.path.insert(0, str(Path(__file__).parent))

import bridges
import buildings
import furniture
import hazards
import land
import plants
import posters
import race
import sights
from kit import detail

FOLDER = Path(__file__).parents[2] / "assets/models/road"
MODELS = {
    "lamp": furniture.lamp,
    "rail": furniture.rail,
    "slim_post": furniture.slim_post,
    "barrier": furniture.barrier,
    "works_barrier": furniture.works_barrier,
    "works_arrow_left": lambda: furniture.works_arrow(-1),
    "works_arrow_right": lambda: furniture.works_arrow(1),
    "cone": furniture.cone,
    "bus_stop": furniture.bus_stop,
    "taxi_sign": furniture.taxi_sign,
    "finish_gate": race.finish_gate,
    "crowd": race.crowd,
    "start_gate": race.start_gate,
    "start_line": race.start_line,
    "lane_mark": race.lane_mark,
    "lane_end": race.lane_end,
    "sign_bridge": lambda: bridges.sign_bridge(("AIRPORT", "EXIT 14"), ("HARBOUR · CORVANTA", "2 KM")),
    "sign_bridge_coast": lambda: bridges.sign_bridge(("GULLBREAK", "EXIT 9"), ("LANTERNMOUTH", "SALTSTAIR  4 KM")),
    "sign_bridge_city": lambda: bridges.sign_bridge(("NINEGATE", "EXIT 3"), ("CINDER QUAY", "HIGH RIBBON  1 KM")),
    "sign_bridge_desert": lambda: bridges.sign_bridge(("REDPAN", "EXIT 27"), ("OXIDE FLATS", "GLASSDUNE  8 KM")),
    "overpass": bridges.overpass,
    "overpass_exit": lambda: bridges.overpass(exits=True),
    "slip_road": bridges.slip_road,
    "slip_road_joins": lambda: bridges.slip_road(joins=True),
    "tunnel_mouth": bridges.tunnel_mouth,
    "tunnel": bridges.tunnel,
    "pier": bridges.pier,
    "garland": bridges.garland,
    "light_gate_rose": lambda: bridges.light_gate("#FF4AA8", "#8A5AFF"),
    "light_gate_ice": lambda: bridges.light_gate("#4AD0FF", "#5A6AFF"),
    "palm_a": lambda: plants.palm(10.5, 1.4, 1),
    "palm_b": lambda: plants.palm(12.5, -1.2, 2),
    "palm_c": lambda: plants.palm(14.8, 1.0, 3),
    "cactus": plants.cactus,
    "bush": plants.bush,
    "tower_stair": buildings.stair_tower,
    "tower_slant": buildings.slant_tower,
    "tower_crown": buildings.crown_tower,
    "tower_slab": buildings.slab_tower,
    "town_block": buildings.town_block,
    "poster_trams": posters.night_trams,
    "poster_tea": posters.gullbreak_tea,
    "poster_tyres": posters.oxide_tyres,
    "neon_ninegate": lambda: buildings.neon("NINEGATE", "#FF5AA0"),
    "neon_quay": lambda: buildings.neon("QUAY", "#5AC8FF"),
    "ridge": land.ridge,
    "headland": land.headland,
    "mesa": land.mesa,
    "spires": land.spires,
    "rock": land.rock,
    "rock_arch": land.rock_arch,
    "gate_post": hazards.gate_post,
    "gate_beam": hazards.gate_beam,
    "gate_signal_open": lambda: hazards.gate_signal(True),
    "gate_signal_shut": lambda: hazards.gate_signal(False),
    "gate_arm": hazards.gate_arm,
    "gate_weight": hazards.gate_weight,
    "gate_mark_open": lambda: hazards.gate_mark(True),
    "gate_mark_shut": lambda: hazards.gate_mark(False),
    "boost_arrow": hazards.boost_arrow,
    "boost_signal": hazards.boost_signal,
    "warns_of_gate": hazards.warns_of_gate,
    "warns_of_train": hazards.warns_of_train,
    "warns_of_stones": hazards.warns_of_stones,
    "warns_of_side_road": hazards.warns_of_side_road,
    "warns_of_stop": hazards.warns_of_stop,
    "warns_of_ferry": hazards.warns_of_ferry,
    "warns_of_left_stop": hazards.warns_of_left_stop,
    "train_engine": hazards.train_engine,
    "train_hopper": hazards.train_hopper,
    "train_boxes": hazards.train_boxes,
    "express_engine": hazards.express_engine,
    "express_coach": hazards.express_coach,
    "track": lambda: hazards.track(False),
    "track_in_road": lambda: hazards.track(True),
    "crossing_signal": hazards.crossing_signal,
    "side_road": hazards.side_road,
    "boulder": hazards.boulder,
    "crate": hazards.crate,
    "trailer": hazards.trailer,
    "jump_ramp": hazards.jump_ramp,
    "barrel": hazards.barrel,
    "lantern": hazards.lantern,
    "lantern_post": hazards.lantern_post,
    "ship": land.ship,
    "sailboat": land.sailboat,
    "ferry": land.ferry,
    "ferris_wheel": buildings.ferris_wheel,
    "pump": buildings.pump,
    "pavilion": buildings.pavilion,
    "whale": sights.whale,
    "balloon_red": lambda: sights.balloon("#E0503C", "#FFC97A"),
    "balloon_blue": lambda: sights.balloon("#3C7CC8", "#F4E4C8"),
    "balloon_gold": lambda: sights.balloon("#F0A030", "#8A3A78"),
    "airship": sights.airship,
    "building_site": sights.building_site,
    "site_lift": sights.site_lift,
    "fire_station": sights.fire_station,
    "fire_station_door": sights.fire_station_door,
}

wanted = sys.argv[sys.argv.index("--") + 1 :] or MODELS
for name in wanted:
    for ending in detail.files():
        MODELS[name]().save(FOLDER / f"{name}{ending}.glb")
