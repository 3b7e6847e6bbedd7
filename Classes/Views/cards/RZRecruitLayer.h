#pragma once

#include "Component/RowList.h"
#include "Views/framework/RZBaseScene.h"

/// The pools from which new cards are drawn, one below the other.
class RZRecruitLayer : public RZBaseScene {
public:
    bool init() override;
    void build() override;

private:
    void addPools(const Layout& page);
    void fillPool(const Layout& row, int index) const;
    void addHost(const Layout& page);
    void addBalance(const Layout& page);
    /// The lesson about the first card is under way.
    bool isTaught() const;

    engine::Ref<RowList> pools_;
    bool hasDrawn_ = false;
};
