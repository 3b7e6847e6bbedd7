#pragma once

#include "UserData/RZItemUserData.h"
#include "engine/drawing/Sprite.h"
#include "engine/text/Label.h"

#include <string>

/// One of the forge's five slots for gems: how many gems of its colour the player has left, while he sets them into a
/// card. A touch on it is the forge's matter.
class RZGemSprite : public engine::Sprite {
public:
    /// For the frame around a slot that is touched; the forge shows and hides it.
    static constexpr int kHighlightTag = 10;

    /// `slotIndex` goes from 0 to 4.
    static RZGemSprite* create(int slotIndex);

    /// Shows how far the card has come: its own gem of this colour.
    void setGemValue(RZItemUserData* gem);
    /// The card's gem; null before there is a card.
    RZItemUserData* getGemData() const { return gem_.get(); }
    /// Puts more into the card's gem, to be confirmed later. Gives how many, which is 0 without a card.
    int changeGemValue(int amount);
    /// How many gems are being set in all five slots: there is an end to that.
    void setMaxselected(int count);
    /// Another gem can be set here.
    bool getIsEnable() const { return gem_ && hasRoom(); }

    /// A label of the forge's, which says what the card's gem is worth.
    void setLabelValue(engine::Label* label) { valueLabel_ = label; }
    engine::Label* getLabelValue() const { return valueLabel_.get(); }

    // --- The gems that the player has.
    int getResIDC() const { return resIDC_; }
    const std::string& getItemGuid() const { return stock()->guid; }
    const std::string& getIconName() const { return stock()->resName; }
    /// Counts the gems that were ever set here, from 100.
    int getIdCount() const { return idCount_; }
    /// Tells each of them apart.
    std::string getGuidWithIndex(int index) const { return getItemGuid() + "-" + std::to_string(index); }
    std::string getGuidWithIndex() const { return getGuidWithIndex(idCount_); }

private:
    RZItemUserData* stock() const;
    bool hasRoom() const;
    /// The sign stands before what is about to be set.
    void refresh(const std::string& sign);

    int resIDC_ = 0;
    int idCount_ = 100;
    int selectedCount_ = 0;
    engine::Ref<RZItemUserData> gem_;
    engine::Ref<engine::Label> countLabel_, valueLabel_;
    engine::Ref<engine::Sprite> shade_;
};
