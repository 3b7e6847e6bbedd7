#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A letter in the player's mail. It contains a gift, a text, or the report of a fight against another player.
struct NoticeUnit : RZUnitResponse {
    std::string guid;
    std::int32_t noticetype = 0;  // the tab of the mail page that shows the letter, 1 to 3
    bool isTip = false;           // the text comes from the tip table
    std::int32_t tipId = 0;       // only for a tip: row of the tip table
    std::string tipsParam;        // only for a tip: the texts for its placeholders, separated by ";"
    std::string noteContent;      // only when it isn't a tip: the text
    std::int16_t itemType = 0;    // the gift: 1: a card, 2: an item; above 2: no gift, the letter is a battle report
    std::int32_t itemCfgID = 0;   // row of the card or item table
    std::int32_t itemCount = 0;
    bool isRead = false;
    bool isLifetime = false;    // whether the letter expires
    std::int32_t lifetime = 0;  // only with isLifetime: seconds left
    // whether the player can avenge the fight that the letter reports; only then the fields below are sent
    bool isAvenge = false;
    std::string avengeId;             // id of the fight, for the PVPAvengeRequest
    std::string targetName;           // the opponent's name
    std::int32_t avengeResourId = 0;  // the opponent's picture: row of the card table
    std::int32_t avengeLevel = 0;     // the opponent's level

    void fields(FieldReader& in) {
        in(guid, noticetype, isTip);
        if (isTip) {
            in(tipId, tipsParam);
        } else {
            in(noteContent);
        }
        in(itemType, itemCfgID, itemCount, isRead, isLifetime);
        if (isLifetime) in(lifetime);
        in(isAvenge);
        if (isAvenge) in(avengeId, targetName, avengeResourId, avengeLevel);
    }
};

}  // namespace RZ
