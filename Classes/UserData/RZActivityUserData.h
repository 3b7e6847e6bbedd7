/*
 * Describes a timed activity almost entirely through its table row; only the status belongs to the
 * record itself.
 */
#pragma once

#include "Data/AwardTables.h"
#include "UserData/RZBaseUserData.h"

#include <string>

/// A timed activity.
class RZActivityUserData : public RowUserData<RZActivityUserData, RZActivityInfoData> {
public:
    // Not bound to a server name, so another `init` doesn't reset it.
    int status = 0;  // 0: closed; 1: running

    std::string getTitle() const { return getCfgdata()->getActivityName(); }
    std::string getDescription() const { return getCfgdata()->getDescription(); }
    int getType() const { return getCfgdata()->getActivityType(); }
    /// The picture that advertises the event.
    std::string getIconName() const;
    /// In the form "09:30".
    std::string getBeginTime() const;
    std::string getEndTime() const;

    // The lowest order comes first. With `sortInVector`, activities of equal order keep their
    // places.
    static bool sortOrder(const RZActivityUserData* a, const RZActivityUserData* b) {
        return a->getCfgdata()->getWarOrder() < b->getCfgdata()->getWarOrder();
    }
};
