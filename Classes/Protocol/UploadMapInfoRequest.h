#pragma once

#include "Protocol/FixedMGPointData.h"
#include "Protocol/UploadPointData.h"

namespace RZ {

/// Sends the roads of the adventure map to the server. The game reads them from the file of the map.
struct UploadMapInfoRequest {
    static constexpr std::int32_t code = 11305;
    List16<UploadPointData> points;
    List16<FixedMGPointData> monsterPoints;

    void fields(FieldWriter& out) const { out(points, monsterPoints); }
};

}  // namespace RZ
