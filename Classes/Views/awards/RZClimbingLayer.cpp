/*
 * Opens a bare `RZBaseLayer` with the common sprites and adds no content.
 */
#include "Views/awards/Openers.h"
#include "Views/framework/RZBaseLayer.h"

LoadingData* LoadingClimbingData::create() {
    return LoadingData::create(
        {.name = "LoadingClimbingData", .units = {spriteSheet("ui-common")}, .view = makeScreen<RZBaseLayer>()});
}
