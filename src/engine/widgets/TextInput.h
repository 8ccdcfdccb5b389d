// A line, or several, to type into. A click selects it; Enter submits.
#pragma once
#include <string>

#include "engine/Event.h"
#include "engine/input/TextEdit.h"
#include "engine/widgets/Widget.h"

namespace engine {

class TouchBox;
struct TextLayout;

class TextInput : public Widget {
  public:
    // Runs after SetValue brought a different text and after keys changed it, but not when OnCopy
    // replaces it.
    Event<> Changed;
    // Runs when the field is already deselected.
    Event<> Submitted;

    // Refers to the text being edited, so a caller that wants to keep the present value copies it.
    const std::string& Value() const { return _edit.Text(); }
    void SetValue(std::string_view value);
    const std::string& DefaultText() const { return _defaultText; }  // shown as long as the value is empty
    // Draw also hides this text as soon as the field is selected, even if nothing has been typed.
    void SetDefaultText(std::string text) { _defaultText = std::move(text); }
    // Sets the rule for the edit and runs no event, as do the two setters below.
    void SetLimit(int characters) { _edit.Limit = characters; }
    void SetSecret(bool isSecret) { _edit.IsSecret = isSecret; }
    void SetMultiLine(bool isMultiLine) { _edit.IsMultiLine = isMultiLine; }
    int FontSize() const { return _fontSize; }
    // Also decides about line breaks: a field 60 high breaks its text at size 20, but not at 21.
    void SetFontSize(int size) { _fontSize = size; }

    bool IsSelected() const;  // the keys go to it
    static bool IsAnySelected();
    void Select();
    void Deselect();

    void OnWake() override;
    void OnDisable() override;
    void OnStep() override;
    void Draw(const Brush& brush) const override;
    // Gives stars for a secret field, so the caption does not reveal the value.
    std::string Caption() const override { return ShownOf(Value()); }
    void OnCopy(const Component& original) override;

  private:
    std::string ShownOf(std::string_view text) const;
    bool HasLines() const;
    Rect Room() const;  // of its letters
    TextLayout LayOut(std::string_view shown) const;
    std::vector<TextEdit::Line> FindLines() const;
    void ReadKeys();
    bool IsTouchedElsewhere() const;

    Beside<TouchBox> NAMED(_touches);
    TextEdit _edit;
    std::string _defaultText = Authored("defaultText", "");
    int _fontSize = Authored("fontSize", 20);
};

}  // namespace engine
