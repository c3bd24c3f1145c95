// All that a template or a component of the interface needs. Where to look:
//
//   rectangle.h      how a template is written; places, looks, motions
//   text.h letters.h what is written, and how;   image.h sprite.h   pictures
//   shapes.h         plates, rings, dashes;      brush.h            to draw something of your own
//   button.h         buttons, toggles, sliders;  scroll_list.h input_field.h
//   touch.h          to listen to a finger;      interface.h        who is touched, what is drawn
//   button_focus.h   keyboard and gamepad in windows: there is nothing to do for them
//   second_taps.h    what a tap has brought under the finger takes no tap for a moment
//
// Finished building blocks in the game's style are in ui/kit/kit.h. `tool_moments OUT.png kit`
// shows them all, and any template in motion.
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
