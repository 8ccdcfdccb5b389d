/*
 * Lists the class ids of one item type and lets the player pick one. Show rebuilds the ids and
 * their order, while Refresh only moves the selection; the cells read both back whenever they are
 * drawn. A click goes from the icon to its cell, which takes off the new mark, and on to the list,
 * which hands a usable id to the owner's callback and opens a popup for the rest. Init has to come
 * before Show, because it gives the list its cell callbacks.
 */
#include "lobby/profile/PopupPlayerProfileChangePlayerTitleItem.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/InterfaceMarks.h"
#include "data/load/InfoManager.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/routes/PopupItemGet.h"
#include "ui/ResourceManager.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/Badge.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupPlayerProfileChangePlayerTitleItem)
COMPONENT(vyr::PopupPlayerProfileChangePlayerTitleItemObj)

namespace vyr {

using TitleItemType = PlayerTitleItemInfo::ItemType;

// The answer depends on the current time, so it is asked again at each draw and click and not
// kept.
static bool CanUseTitleItem(int32_t classId) {
    return MyPlayer()->IsUseAbleMyTitleItem(classId, InfoManager::Now());
}

// ---- one of them ----

void PopupPlayerProfileChangePlayerTitleItemObj::Init(std::function<void(int32_t)> clickAction) {
    _clickAction = std::move(clickAction);
    _itemIcon = MakeIcon<CommonItemIcon>(itemIconObj, 0, 1.0f, [this] { return ClickIcon(); }, true);
}

void PopupPlayerProfileChangePlayerTitleItemObj::Set(TitleItemType type, int32_t classId, bool isSelected) {
    _type = type;
    _classId = classId;
    _itemIcon->Set(GoodType::PlayerTitleItem, classId, 0, 0);
    bool isChatBox = type == TitleItemType::ChatBox;
    if (isChatBox) _itemIcon->itemTexture->SetSize(174, 126);
    // Id 0 is the usual bubble and gets its picture here by hand; the usual frame shows noneSprite
    // instead.
    if (isChatBox && classId == 0) ResourceManager::SetPlayerTitleChatboxTexture(*_itemIcon->itemTexture, 0);
    dotsSprite->SetActive(isChatBox);
    noneSprite->SetActive(classId == 0 && !isChatBox);
    _itemIcon->SetGrey(!CanUseTitleItem(classId));
    lockSprite->SetActive(!CanUseTitleItem(classId));
    selectSprite->SetActive(isSelected);
    RefreshAlarm();
}

void PopupPlayerProfileChangePlayerTitleItemObj::RefreshAlarm() {
    bool isNew = _type == TitleItemType::Outline ? InterfaceMarks::IsNewTitleItemOutline(_classId)
                                                 : InterfaceMarks::IsNewTitleItemChatBox(_classId);
    Badge::On(*itemIconObj).ShowDot(isNew);
}

bool PopupPlayerProfileChangePlayerTitleItemObj::ClickIcon() {
    if (_type == TitleItemType::Outline)
        InterfaceMarks::RemoveNewTitleItemOutline(_classId);
    else
        InterfaceMarks::RemoveNewTitleItemChatBox(_classId);
    // Reads the marks again, so it has to follow the removal. The mark goes even if the item turns
    // out to be locked, as that is decided later, in ClickItem.
    RefreshAlarm();
    _clickAction(_classId);
    return true;
}

// ---- the list ----

void PopupPlayerProfileChangePlayerTitleItem::Init(std::function<void(int32_t)> chosen) {
    _chosen = std::move(chosen);
    list->dragPanel->Init<PopupPlayerProfileChangePlayerTitleItemObj>(
        [this](int, PopupPlayerProfileChangePlayerTitleItemObj& cell) {
            cell.Init(Bound(this, &PopupPlayerProfileChangePlayerTitleItem::ClickItem));
        },
        [this](int index, PopupPlayerProfileChangePlayerTitleItemObj& cell) {
            int32_t classId = _classIds[size_t(index)];
            cell.Set(_type, classId, classId == _selected);
        });
}

void PopupPlayerProfileChangePlayerTitleItem::Show(TitleItemType type, int32_t selected) {
    _type = type;
    _selected = selected;
    _classIds = {0};
    for (const auto& [classId, item] : InfoManager::PlayerTitleItemInfos()) {
        if (item->Type == type) _classIds.push_back(classId);
    }
    // Usable ids move to the front and both groups keep their order: with 0 and 12 usable, {0, 11,
    // 12, 13} becomes {0, 12, 11, 13}. The 0 stays first only while CanUseTitleItem accepts it.
    std::ranges::stable_partition(_classIds, CanUseTitleItem);
    list->SetCount(int(_classIds.size()), true);
}

// Leaves the ids and their order alone, so a row keeps its place when it is picked.
void PopupPlayerProfileChangePlayerTitleItem::Refresh(int32_t selected) {
    _selected = selected;
    list->dragPanel->ResetData(false);
}

// Of one that the player can't use it tells where it comes from.
void PopupPlayerProfileChangePlayerTitleItem::ClickItem(int32_t classId) {
    if (CanUseTitleItem(classId)) return _chosen(classId);
    PopupManager::ShowAddPopup<PopupItemGet>({.good = {GoodType::PlayerTitleItem, classId, 0, 1}});
}

}  // namespace vyr
