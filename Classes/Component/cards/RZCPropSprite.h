#pragma once

#include "engine/drawing/Sprite.h"

#include <string>
#include <vector>

class RZCardUserData;

/// What a row of the panel below tells of a card.
enum CardPropertyEnum {
    kCardPropertyHP = 10,
    kCardPropertyAttack = 11,
    kCardPropertyDefense = 12,
    kCardPropertyIntelligence = 13,
    kCardPropertyAgile = 14,
    kCardPropertyCombatPower = 15,
    kCardPropertyCost = 16,  ///< 0 isn't shown: the hero is beyond price
    kCardPropertyLevel = 20,
    kCardPropertyExp = 21,  ///< a bar
};

/// A row of the panel below. Its title is the frame of an icon, "propico_hp.png", or a text.
struct RZCardPropertyRecord {
    /// `total` includes the change, which is shown apart.
    RZCardPropertyRecord(std::string titleOrIcon, int total, int change, CardPropertyEnum what)
        : RZCardPropertyRecord(std::move(titleOrIcon), total, change, 0, what) {}
    RZCardPropertyRecord(std::string titleOrIcon, int total, int change, int max, CardPropertyEnum what)
        : title(std::move(titleOrIcon)), value(total - change), kind(what), delta(change), maxValue(max) {}
    friend bool operator==(const RZCardPropertyRecord&, const RZCardPropertyRecord&) = default;

    std::string title;
    int value;
    CardPropertyEnum kind;
    int delta;
    int maxValue;  ///< 0 for none
};

/// What the player calls the attribute of an icon; empty for any other frame.
std::string getAttributeName(const std::string& iconFrame);

/// The values of a card, a row for each, the first on top:
///
///     auto* panel = RZCPropSprite::createWithData("prop5_border.png",
///                                                 {{"propico_hp.png", card->HP, card->addHP, kCardPropertyHP},
///                                                  {"propico_gj.png", card->attack, 0, kCardPropertyAttack}});
///     panel->updateDatas({{"propico_hp.png", card->HP, 0, kCardPropertyHP}});
class RZCPropSprite : public engine::Node {
public:
    using Records = std::vector<RZCardPropertyRecord>;
    /// Life, strength, defence, intelligence and agility; with the last increase of each, if asked for.
    static Records attributesOf(const RZCardUserData& card, bool showsIncrease = false);

    /// As large as the frame, times the scale.
    static RZCPropSprite* createWithData(const std::string& frame, const Records& records,
                                         engine::Point scale = {1, 1});
    /// The frame stretched to a size.
    static RZCPropSprite* createWithData(const std::string& frame, engine::Size size, const Records& records,
                                         engine::Point scale = {1, 1});

    /// New values for rows that it has. Their changes stand in brackets.
    void updateDatas(const Records& records);
    void updateData(const RZCardPropertyRecord& record);

private:
    template <class Background>
    static RZCPropSprite* createOn(Background* background, const Records& records, engine::Point scale);

    Records shown_;
};
