// A text. Its size is known at once, with and without a display.
//
//   <timeLabel text="[b]00[/b]:00" fontSize="30" overflow="ResizeFreely" color="FFD000"/>
//
// The markup is described in draw/TextLayout.h. Texts are made of whole characters: to cut them, see
// core/common/Utf8.h.
#pragma once
#include <string>
#include <string_view>

#include "engine/draw/TextLayout.h"
#include "engine/widgets/Widget.h"

namespace engine {

// A tag is a dark ground as long as the text: for counts on small pictures.
ENUM(LabelEffect, int32_t, None, Shadow, Outline, Tag)
ENUM(TextAlignment, int32_t, Automatic, Left, Center, Right)  // Automatic: as the pivot

class Label : public Widget {
  public:
    const std::string& GetText() const { return _text; }
    void SetText(std::string_view text);

    int FontSize() const { return _style.FontSize; }
    void SetFontSize(int size);
    bool IsBold() const { return _style.IsBold; }
    void SetBold(bool isBold);
    TextOverflow Overflow() const { return _style.Overflow; }
    void SetOverflow(TextOverflow overflow);
    int MaxLines() const { return _style.MaxLines; }
    void SetMaxLines(int lines);  // 0: as many as there are
    void SetEllipsis(bool isUsed);
    void SetSpacing(float betweenLetters, float betweenLines);
    void SetMarkup(bool isUsed);
    void SetAlignment(TextAlignment alignment) { _alignment = alignment; }

    // A colour that follows the ground: dark where that is light. SetColor ends it.
    void SetInk(Color ink);

    LabelEffect Effect() const { return _effect; }
    Color EffectColor() const { return _effectColor; }
    void SetEffect(LabelEffect effect) { _effect = effect; }
    void SetEffect(LabelEffect effect, Color color, glm::vec2 distance = {1, 1});
    void SetEffectColor(Color color) { _effectColor = color; }
    void SetGradient(Color upper, Color lower);  // multiplied with the colour; white and white is none

    // With an overflow that resizes, this is the room that the text takes.
    glm::vec2 Size() const override;
    glm::vec2 PrintedSize() const;  // of the letters that are shown
    glm::vec2 WholeSize() const;    // of the text in its own lines, whatever room it has
    int LineCount() const { return static_cast<int>(Layout().Lines.size()); }
    // With its line breaks, without what was cut.
    std::string ShownText() const { return Layout().Shown(_text); }
    bool IsCut() const { return Layout().IsCut; }
    bool BreaksWord() const { return Layout().BreaksWord; }
    void MakePixelPerfect() override;  // as large as the text in its own lines

    void Draw(const Brush& brush) const override;
    std::string Caption() const override { return _text; }
    void OnCopy(const Component& original) override;

  protected:
    uint64_t DrawCall() const override { return 2; }  // all letters are one

  private:
    const TextLayout& Layout() const;
    void Changed() { _isLaidOut = false; }
    int AlignmentSide() const;

    std::string _text = Authored("text", "");
    TextStyle _style{.FontSize = Authored("fontSize", 20),
                     .IsBold = Authored("bold", false),
                     .Overflow = Authored("overflow", TextOverflow::ShrinkContent),
                     .MaxLines = Authored("maxLines", 0)};
    TextAlignment _alignment = Authored("alignment", TextAlignment::Automatic);
    LabelEffect _effect = Authored("effect", LabelEffect::None);
    Color _effectColor = AuthoredColor("effectColor", {0, 0, 0});
    glm::vec2 _effectDistance = Authored("effectDistance", glm::vec2(1));
    Color _upper, _lower;
    std::optional<Color> _ink;

    mutable TextLayout _layout;
    mutable glm::vec2 _layoutRoom{0.0f};  // the size that it was made for
    mutable bool _isLaidOut = false;
};

}  // namespace engine
