#pragma once

#include "engine/controls/ClipWindow.h"
#include "engine/controls/Control.h"
#include "engine/drawing/NineSliceSprite.h"
#include "engine/input/TextInput.h"
#include "engine/text/Label.h"

#include <limits>
#include <string>

namespace engine {

class EditBox;

/// Told about an edit box. Not kept alive: it owns the box, or outlives it.
class EditBoxDelegate {
public:
    virtual ~EditBoxDelegate() = default;
    virtual void editBoxEditingDidBegin(EditBox*) {}
    virtual void editBoxEditingDidEnd(EditBox*) {}
    /// The player changed the text; `setText` doesn't count.
    virtual void editBoxTextChanged(EditBox*, const std::string& /*text*/) {}
    /// The keyboard's return key, after editing ended.
    virtual void editBoxReturn(EditBox*) {}
};

/// A line of text that the player can write. A tap opens the keyboard; the return key, or a touch elsewhere, closes it.
class EditBox : public Control, private TextInputTarget {
public:
    /// Asked before every page: pages hand their touches on to their buttons, but to no edit box.
    static constexpr int kTouchPriority = std::numeric_limits<int>::min();

    enum class InputFlag {
        Plain,
        Password,
        InitialCapsWord,
        Code,  ///< begins with no blank, such as often comes along when one is pasted
    };

    static EditBox* create(Size size, NineSliceSprite* background);
    bool init(Size size, NineSliceSprite* background);

    void setDelegate(EditBoxDelegate* delegate) { delegate_ = delegate; }

    void setText(const std::string& text);
    const std::string& getText() const { return text_; }
    void setPlaceHolder(const std::string& text);
    void setPlaceholderFontColor(Color color) { placeholder_->setColor(color); }
    /// In characters, however many bytes they take; 0 for no limit.
    void setMaxLength(int characters);
    void setInputFlag(InputFlag flag);

    /// At first Arial, as high as fits the box.
    void setFont(const std::string& font, float size);
    void setFontSize(float size) { setFont(label_->getFont(), size); }
    void setFontColor(Color color);

    /// What a tap does, for a box on the stage.
    void beginEditing();
    void endEditing();

    void onExit() override;

protected:
    void refreshState() override;

private:
    /// Sees every touch while the box is edited, and takes none.
    class TouchElsewhere : public TouchDelegate {
    public:
        explicit TouchElsewhere(EditBox& box) : box_(box) {}
        bool onTouchBegan(Touch& touch) override;
        Node* touchNode() override { return &box_; }
        bool coversPoint(Point) override { return false; }

    private:
        EditBox& box_;
    };

    void insertText(std::string_view text) override;
    void deleteBackward() override;
    void returnPressed() override;
    void focusLost() override;

    /// Whether any of it found room.
    bool append(std::string_view text);
    void changed();
    void refresh();

    EditBoxDelegate* delegate_ = nullptr;
    std::string text_;
    int maxLength_ = 0;
    InputFlag flag_ = InputFlag::Plain;
    bool editing_ = false;
    TouchElsewhere touchElsewhere_{*this};

    Ref<NineSliceSprite> background_;
    Ref<ClipWindow> window_;
    Ref<Label> label_, placeholder_;
    Ref<ColorLayer> caret_;
};

}  // namespace engine
