#pragma once

// Includes all actions.
#include "engine/actions/Calls.h"
#include "engine/actions/Composed.h"
#include "engine/actions/Eases.h"
#include "engine/actions/Fades.h"
#include "engine/actions/MeshAction.h"
#include "engine/actions/Moves.h"
#include "engine/actions/Shapes.h"
