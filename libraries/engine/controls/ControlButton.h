#pragma once

#include "engine/controls/Control.h"
#include "engine/drawing/NineSliceSprite.h"
#include "engine/text/Label.h"

#include <array>
#include <optional>
#include <string>

namespace engine {

/// A button: a title on a background that stretches to the button's size. Each state may have a background and a title
/// colour of its own. What a state doesn't have is taken from the normal state.
class ControlButton : public Control {
public:
    /// The title and the background, or both, may be null.
    static ControlButton* create(Label* title = nullptr, NineSliceSprite* background = nullptr);
    bool init(Label* title, NineSliceSprite* background);
    void setContentSize(Size size) override;

    /// Only for a button that was created with a title.
    void setTitle(const std::string& text);
    Label* getTitleLabel() const { return title_.get(); }
    void setTitleColorForState(Color color, ControlState state);
    void setBackgroundForState(NineSliceSprite* background, ControlState state);
    NineSliceSprite* getBackgroundForState(ControlState state) const;

    /// Sets whether the button grows a little while it is pressed. It does by default.
    void setZoomOnTouchDown(bool zooms) { zoomsOnTouchDown_ = zooms; }

    void visit(DrawList& list, const Transform& parent) override;

protected:
    void refreshState() override;

private:
    struct Look {
        std::optional<Color> titleColor;
        Ref<NineSliceSprite> background;
    };

    Look& look(ControlState state) { return looks_[static_cast<std::size_t>(state)]; }
    const Look& look(ControlState state) const { return looks_[static_cast<std::size_t>(state)]; }

    std::array<Look, 3> looks_;  ///< indexed by ControlState
    Ref<Label> title_;
    bool zoomsOnTouchDown_ = true;
};

}  // namespace engine
