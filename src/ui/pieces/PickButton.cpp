/*
 * Keeps the style and the chosen and locked states, and draws the look from them in SetSelected,
 * which SetLocked and SetStyle call again with the state as it was. A click on the touch box goes
 * through the virtual ClickSelf to the callback from Init.
 */
#include "ui/pieces/PickButton.h"

#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Styles.h"

COMPONENT(vyr::PickButton)

namespace vyr {

constexpr const char* DotOn = "radio_on";

void PickButton::OnWake() { _touches->Clicked.Add(this, &PickButton::ClickSelf); }

void PickButton::Init(int index, std::function<void(int)> clicked) {
    _index = index;
    _clicked = std::move(clicked);
}

void PickButton::ClickSelf() {
    if (_clicked) _clicked(_index);
}

void PickButton::Set(std::string_view caption, const std::string& picture) {
    captionLabel->SetText(caption);
    captionLabel->SetActive(!caption.empty());
    // Dot given here shows unlit; SetSelected has to follow to light it.
    pictureSprite->SetName(picture);
    pictureSprite->SetActive(!picture.empty());
    LayOutAgain(*GetObject());
}

void PickButton::SetSelected(bool isSelected) {
    _isSelected = isSelected;
    if (pictureSprite->Name() == Dot || pictureSprite->Name() == DotOn)
        pictureSprite->SetName(isSelected ? DotOn : Dot);
    // Chosen goes before locked: a locked "button" is looked up as "button off", but as "button
    // chosen" while it is selected.
    std::optional<Style> style = FindStyle(_style + (isSelected ? " chosen" : _isLocked ? " off" : ""));
    // Without such a style the ground and caption keep their look, though a dot has changed
    // already.
    if (!style) return;
    if (Sprite* ground = GetComponent<Sprite>()) ground->SetName(style->Ground);
    captionLabel->SetEffect(LabelEffect::None);  // that of its other state
    int fontSize = captionLabel->FontSize();  // the layout's
    Dress(*captionLabel, *style);
    captionLabel->SetFontSize(fontSize);
}

void PickButton::SetLocked(bool isLocked) {
    _isLocked = isLocked;
    SetSelected(_isSelected);
}

void PickButton::SetStyle(std::string style) {
    _style = std::move(style);
    SetSelected(_isSelected);
}

void PickButton::SetUsable(bool isUsable) { _touches->SetEnabled(isUsable); }

}  // namespace vyr
