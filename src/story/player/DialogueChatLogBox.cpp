/*
 * Lays out one entry of the story's log: the face at the outer edge, the name next to it and below
 * that a bubble as large as its text. Set chooses the side and fills everything, while AddText
 * lengthens the text; both end in SetChat, which measures the bubble anew and updates the height
 * by which entries are stacked.
 */
#include "story/player/DialogueChatLogBox.h"

#include <algorithm>

#include "data/load/InfoManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::DialogueChatLogBox)

namespace vyr {

constexpr float reach = 621;  // from the middle to each side
constexpr float iconSize = 108, iconGap = 24;

void DialogueChatLogBox::Set(const DialogueTextInfo::Name& name, const std::string& text, bool isLeft) {
    constexpr int32_t lastPlayer = 990;
    _nameId = name.Id;
    _isLeft = isLeft;
    float side = isLeft ? -1.0f : 1.0f;
    // Half an icon in from the edge: x is -567 on the left and 567 on the right.
    iconObj->SetLocalPosition({side * (reach - iconSize / 2), -iconSize / 2, 0});
    iconObj->SetActive(InfoManager::IsLoaded<UnitInfo>());  // not yet during the first download
    if (iconObj->IsActiveSelf()) ResourceManager::SetUnitIconTexture(*iconTexture, name.IconId);
    if (name.IconId > lastPlayer) iconBgSprite->SetColor(Color::Grey(123 / 255.0f));
    nameLabel->SetPivot(isLeft ? Pivot::TopLeft : Pivot::TopRight);
    nameLabel->GetObject()->SetLocalPosition({side * (reach - iconSize - iconGap), 0, 0});
    nameLabel->SetText(name.Text);
    SetChat(text);
}

void DialogueChatLogBox::AddText(const std::string& text) { SetChat(chatLabel->GetText() + "\n" + text); }

// As wide as its text, up to where lines break.
void DialogueChatLogBox::SetChat(const std::string& text) {
    constexpr float widest = 900, nameHeight = 42, marginX = 33, marginY = 18;
    // Needed on every call: an earlier, longer text may have fixed the width at 900, and then
    // Width would no longer tell how wide the text itself is.
    chatLabel->SetOverflow(TextOverflow::ResizeFreely);
    chatLabel->SetText(text);
    if (chatLabel->Width() > widest) {
        chatLabel->SetOverflow(TextOverflow::ResizeHeight);
        chatLabel->SetWidth(widest);
    }
    glm::vec2 size = chatLabel->Size() + 2.0f * glm::vec2(marginX, marginY);
    // Always the left edge of the bubble. One 366 wide begins at -489 on the left, and at 489 -
    // 366 = 123 on the right.
    float edge = reach - iconSize - iconGap, left = _isLeft ? -edge : edge - size.x;
    chatBgSprite->SetSize(size.x, size.y);
    chatBgSprite->GetObject()->SetLocalPosition({left, -nameHeight, 0});
    chatLabel->GetObject()->SetLocalPosition({left + marginX, -nameHeight - marginY, 0});
    // Never less than the icon, or the next entry would run into the face: 42 + 60 = 102 becomes
    // 108.
    _height = std::max(nameHeight + size.y, iconSize);
}

}  // namespace vyr
