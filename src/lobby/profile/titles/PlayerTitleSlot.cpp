/*
 * Draws a title as a ribbon and runs the slots that hold one. Both Set overloads go through
 * ShowTitle, which clears the signs of an empty slot, and then turn on the one that fits. Init
 * comes before the Set that takes a level, as that one compares with _needLevel, and SetSelected
 * comes after Set, as it looks at _classId.
 */
#include "lobby/profile/titles/PlayerTitleSlot.h"

#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PlayerTitleStatInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::PlayerTitleRibbon)
COMPONENT(vyr::PlayerTitleSlot)

namespace vyr {

std::string TitleBonusText(StatType type, float bonus) {
    // A Luck bonus of 250 is shown as 2.5, while 250 of a stat outside these two stays 250.
    bool isInHundredths = type == StatType::Luck || type == StatType::Mental;
    return FormatText("{0:0.##}", isInHundredths ? bonus / 100 : bonus);
}

void PlayerTitleRibbon::Set(int32_t classId) {
    // An unknown class gets picture 0. Its name is still asked for, under the quest texts, because
    // titles and quests share their class ids.
    const PlayerTitleStatInfo* info = InfoManager::PlayerTitleStatInfos().Find(classId);
    ResourceManager::SetPlayerTitleStatTexture(*titleTexture, info ? info->ImgId : 0,
                                               LanguageManager::Code());
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::QuestName, classId));
}

void PlayerTitleRibbon::SetGrey(bool isGrey) {
    // Both cases write a colour, so a ribbon that is used again loses its grey.
    Color color = isGrey ? Color::Hex(0x808080) : Color();
    titleTexture->SetColor(color);
    nameLabel->SetColor(color);
}

std::vector<int32_t> PlayerTitleSlot::TitlesOf(const PlayerTitleInstance& title) {
    // The position in the result is the slot index, and the slot id in requests is that index plus
    // one.
    return {title.Title1, title.Title2, title.Title3, title.Title4, title.Title5};
}

void PlayerTitleSlot::OnWake() {
    // Added once and reading the members at the time of the tap, so Init may run again without a
    // second handler. A tap before Init does nothing.
    _touches->Clicked.Add([this](TouchBox&) {
        if (_clickAction) _clickAction(_index);
    });
}

void PlayerTitleSlot::Init(int index, int32_t needLevel, std::function<void(int)> clickAction) {
    _index = index;
    _needLevel = needLevel;
    _clickAction = std::move(clickAction);
    lockLabel->SetText(LanguageManager::GetText(LanguageKey::TeamLevelOpen, needLevel));
}

void PlayerTitleSlot::ShowTitle(int32_t classId) {
    _classId = classId;
    // All three go off first, or a slot filled again would keep its old lock or empty sign.
    for (Object* part : {lockObj.Get(), emptyMyObj.Get(), emptyFriendObj.Get()}) part->Off();
    ribbon->SetActive(classId != 0);
    if (classId != 0) ribbon->Set(classId);
    _ground->SetName(classId != 0 ? "kit/row" : "kit/slot");
}

void PlayerTitleSlot::Set(int32_t classId, int32_t level) {
    ShowTitle(classId);
    if (classId != 0) return;
    // With a needed level of 10, level 9 is locked and level 10 is open. A slot that holds a title
    // has returned above and is not locked at any level.
    bool isLocked = level < _needLevel;
    lockObj->SetActive(isLocked);
    emptyMyObj->SetActive(!isLocked);
    if (isLocked) _ground->SetName("kit/row:off");
}

void PlayerTitleSlot::Set(int32_t classId) {
    ShowTitle(classId);
    emptyFriendObj->SetActive(classId == 0);
}

// The lock is kept nowhere but in lockObj, so the answer is that of the last Set.
bool PlayerTitleSlot::IsLocked() const { return lockObj->IsActiveSelf(); }

void PlayerTitleSlot::SetSelected(bool isSelected) {
    selectObj->SetActive(isSelected);
    unEquipObj->SetActive(isSelected && _classId != 0);
}

}  // namespace vyr
