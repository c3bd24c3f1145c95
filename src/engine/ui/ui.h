// Includes everything that templates and components of the user interface need. Where to look:
//
//   rectangle.h      how to write a template: position, look and animation of elements
//   text.h letters.h texts and their style;      image.h sprite.h   images
//   shapes.h         plates, rings, dashes;      brush.h            drawing your own shapes
//   button.h         buttons, toggles, sliders;  scroll_list.h input_field.h
//   touch.h          receiving touches;          interface.h        all elements on the screen
//   button_focus.h   keyboard and gamepad in windows; works by itself
//   second_taps.h    protection from unwanted second taps; works by itself
//
// Finished elements in the style of the game are in ui/kit/kit.h. `tool_moments OUT.png kit` shows
// all of them. It can also show any template in motion.
#pragma once
#include "engine/animation/animation.h"
#include "engine/animation/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/interface.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/scroll_list.h"
#include "engine/ui/shapes.h"
#include "engine/ui/text.h"
