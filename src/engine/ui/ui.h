// All that a template or a component of the interface needs.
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
