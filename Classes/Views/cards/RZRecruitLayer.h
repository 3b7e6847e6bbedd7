#pragma once

#include "Component/RowList.h"
#include "Protocol/DrawCardRequest.h"
#include "UserData/RZDrawoffUserData.h"
#include "Views/framework/RZBaseScene.h"

/// The list of pools from which new cards are drawn. Drawn cards appear in a portal (RZPortalLayer).
class RZRecruitLayer : public RZBaseScene {
public:
    bool init() override;
    void build() override;

private:
    void addPools(const Layout& page);
    int lessonRow() const;
    void fillPool(const Layout& row, const engine::Ref<RZDrawoffUserData>& pool) const;
    void addLessonArrow(const Layout& page, float rowHeight);
    void addGreeter(const Layout& page);
    void addBalance(const Layout& page);
    void drawFromPool(const RZ::DrawCardRequest& request);
    /// Whether the lesson about the first card is under way.
    bool isLessonActive() const;

    engine::Ref<RowList> pools_;
    RZ::Records<RZDrawoffUserData> listed_;  ///< the pools in the list's order
    bool isLessonDone_ = false;
};
