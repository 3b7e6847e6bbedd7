#pragma once

#include "engine/controls/Control.h"
#include "engine/drawing/NineSliceSprite.h"
#include "engine/text/Label.h"

#include <array>
#include <optional>
#include <string>

namespace engine {

/// A button: a title on a background that stretches to the button's size. Each state may have a title, a colour, a
/// label and a background of its own. What a state doesn't have is taken from the normal state.
class ControlButton : public Control {
public:
    static ControlButton* create();
    static ControlButton* create(const std::string& title, const std::string& font, float fontSize);
    static ControlButton* create(NineSliceSprite* background);
    static ControlButton* create(Label* label, NineSliceSprite* background);
    bool init() override;
    /// The label or the background, or both, may be null.
    bool init(Label* label, NineSliceSprite* background);

    void setTitleForState(const std::string& title, ControlState state);
    std::string getTitleForState(ControlState state) const;
    void setTitleColorForState(Color color, ControlState state);
    Color getTitleColorForState(ControlState state) const;
    void setTitleLabelForState(Label* label, ControlState state);
    Label* getTitleLabelForState(ControlState state) const;
    void setBackgroundForState(NineSliceSprite* background, ControlState state);
    NineSliceSprite* getBackgroundForState(ControlState state) const;
    /// The label and the background that show now.
    Label* getTitleLabel() const { return getTitleLabelForState(getState()); }
    NineSliceSprite* getBackground() const { return getBackgroundForState(getState()); }

    /// With a width or height of 0, the button is as large as its background's picture, or larger if its title and the
    /// margins around it need that.
    void setPreferredSize(Size size);
    Size getPreferredSize() const { return preferredSize_; }
    void setContentSize(Size size) override { setPreferredSize(size); }
    /// The point of the title, as a fraction of its size, that stands in the middle of the button.
    void setLabelAnchorPoint(Point anchor);

    /// Sets whether the button grows a little while it is pressed. It does by default.
    void setZoomOnTouchDown(bool zooms) { zoomsOnTouchDown_ = zooms; }

    void visit(DrawList& list, const Transform& parent) override;

protected:
    void refreshState() override;

private:
    struct Look {
        std::optional<std::string> title;
        std::optional<Color> titleColor;
        Ref<Label> label;
        Ref<NineSliceSprite> background;
        Color backgroundColor;
    };

    const Look& look(ControlState state) const;
    Look& look(ControlState state) { return const_cast<Look&>(std::as_const(*this).look(state)); }
    /// Returns the state's own Look if `part` is set there, otherwise the Look of the normal state.
    template <class Part>
    const Look& lookWith(Part Look::*part, ControlState state) const {
        return look(state).*part ? look(state) : look(ControlState::Normal);
    }
    /// Replaces the label or the background of one state. The old node stays a child of the button while another state
    /// still uses it.
    template <class Part>
    void exchangePart(Ref<Part> Look::*part, ControlState state, Part* node, int z);
    Size fittingSize() const;
    void arrange();

    std::array<Look, 3> looks_;
    Size preferredSize_;
    Point labelAnchor_{0.5f, 0.5f};
    bool zoomsOnTouchDown_ = true;
};

}  // namespace engine
