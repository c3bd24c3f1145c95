// Includes all headers that a component or a template needs.
#pragma once
#include "engine/async/event.h"
#include "engine/async/routine.h"
#include "engine/async/task.h"
#include "engine/async/wait.h"
#include "engine/container/container.h"
#include "engine/math.h"
#include "engine/scene/component.h"
#include "engine/scene/ref.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/time.h"
#include "engine/scene/transform.h"
#include "engine/scene/world.h"
