#pragma once

#include "engine/drawing/Sprite.h"

#include <string>
#include <vector>

class RZCardUserData;

/// The value of a card that a row of RZCPropSprite shows.
enum CardPropertyEnum {
    kCardPropertyHP = 10,
    kCardPropertyAttack = 11,
    kCardPropertyDefense = 12,
    kCardPropertyIntelligence = 13,
    kCardPropertyAgile = 14,
    kCardPropertyCombatPower = 15,
    kCardPropertyCost = 16,  ///< the value 0 isn't shown: the hero's own card has no cost
    kCardPropertyLevel = 20,
    kCardPropertyExp = 21,  ///< shown as a bar
};

/// A row of RZCPropSprite. Its title is a text, or the frame of an icon such as "propico_hp.png".
struct RZCardPropertyRecord {
    /// `total` includes `change`, which the row shows separately.
    RZCardPropertyRecord(std::string titleOrIcon, int total, int change, CardPropertyEnum property)
        : RZCardPropertyRecord(std::move(titleOrIcon), total, change, 0, property) {}
    RZCardPropertyRecord(std::string titleOrIcon, int total, int change, int max, CardPropertyEnum property)
        : title(std::move(titleOrIcon)), value(total - change), kind(property), delta(change), maxValue(max) {}
    friend bool operator==(const RZCardPropertyRecord&, const RZCardPropertyRecord&) = default;

    std::string title;
    int value;
    CardPropertyEnum kind;
    int delta;
    int maxValue;  ///< 0 when the value has no maximum
};

/// The displayed name of the attribute that has this icon; empty for any other frame.
std::string getAttributeName(const std::string& iconFrame);

/// A panel with the values of a card. Each value has a row, and the first record is the top row.
///
///     auto* panel = RZCPropSprite::createWithData("prop5_border.png",
///                                                 {{"propico_hp.png", card->HP, card->addHP, kCardPropertyHP},
///                                                  {"propico_gj.png", card->attack, 0, kCardPropertyAttack}});
///     panel->updateDatas({{"propico_hp.png", card->HP, 0, kCardPropertyHP}});
class RZCPropSprite : public engine::Node {
public:
    using Records = std::vector<RZCardPropertyRecord>;
    /// Life, strength, defence, intelligence and agility of a card. With `showsIncrease`, each row also shows the last
    /// increase.
    static Records attributesOf(const RZCardUserData& card, bool showsIncrease = false);

    /// The panel has the size of the frame, multiplied by `scale`.
    static RZCPropSprite* createWithData(const std::string& frame, const Records& records,
                                         engine::Point scale = {1, 1});
    /// The frame is stretched to `size`.
    static RZCPropSprite* createWithData(const std::string& frame, engine::Size size, const Records& records,
                                         engine::Point scale = {1, 1});

    /// Shows new values in existing rows, with their changes in brackets. Records without a row are ignored.
    void updateDatas(const Records& records);
    void updateData(const RZCardPropertyRecord& record);

private:
    template <class Background>
    static RZCPropSprite* createOn(Background* background, const Records& records, engine::Point scale);

    Records shown_;
};
