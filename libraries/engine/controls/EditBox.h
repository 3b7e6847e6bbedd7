#pragma once

#include "engine/controls/ClipWindow.h"
#include "engine/controls/Control.h"
#include "engine/drawing/NineSliceSprite.h"
#include "engine/input/TextInput.h"
#include "engine/text/Label.h"

#include <string>

namespace engine {

class EditBox;

/// Receives the events of an edit box. The box doesn't keep its delegate alive, so the delegate must own the box or
/// outlive it.
class EditBoxDelegate {
public:
    virtual ~EditBoxDelegate() = default;
    virtual void editBoxEditingDidBegin(EditBox*) {}
    virtual void editBoxEditingDidEnd(EditBox*) {}
    /// The player changed the text; `setText` doesn't count.
    virtual void editBoxTextChanged(EditBox*, const std::string& /*text*/) {}
    /// The player has pressed the keyboard's return key, which has ended the editing.
    virtual void editBoxReturn(EditBox*) {}
};

/// A line of text that the player can write. A tap opens the keyboard; the return key, or a touch elsewhere, closes it.
class EditBox : public Control, private TextInputTarget {
public:
    enum class InputFlag {
        Plain,
        Password,
        InitialCapsWord,
        Code,  ///< drops leading blanks, which pasted codes often have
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

    /// Sets the font. The default is Arial, and its size is 0.6 times the height of the box.
    void setFont(const std::string& font, float size);
    void setFontSize(float size) { setFont(label_->getFont(), size); }
    void setFontColor(Color color);

    /// Starts the editing, as a tap on the box does. Does nothing if the box isn't in the running scene, or is
    /// disabled.
    void beginEditing();
    void endEditing();

    void onExit() override;

protected:
    void refreshState() override;

private:
    void insertText(std::string_view text) override;
    void deleteBackward() override;
    void returnPressed() override;
    void focusLost() override;
    bool isUnder(const Touch& touch) const override { return isTouchInside(touch); }

    /// Appends the text, as far as the maximum length allows. Returns false if nothing was appended.
    bool append(std::string_view text);
    void changed();
    void refresh();

    EditBoxDelegate* delegate_ = nullptr;
    std::string text_;
    int maxLength_ = 0;
    InputFlag flag_ = InputFlag::Plain;
    bool editing_ = false;

    Ref<NineSliceSprite> background_;
    Ref<ClipWindow> window_;
    Ref<Label> label_, placeholder_;
    Ref<ColorLayer> caret_;
};

}  // namespace engine
