/*
 * Edits the leader, the outline and the chat box as three separate choices and sends orders only
 * for those that differ from what the player has. SetDetail copies the present state into the
 * choices, and taps change these copies and redraw the icon and the texts. OK runs ChangeLeader
 * and ChangeItem as a chain in which each step starts the next. While the popup is shown, a
 * routine looks every second for choices that have expired.
 */
#include "lobby/profile/PopupPlayerProfileChange.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/InterfaceMarks.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PlayerTitleInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/profile/LeaderUnitList.h"
#include "lobby/profile/PopupPlayerProfileChangePlayerTitleItem.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/PlayerTitlePackets.h"
#include "ui/icon/CommonLeaderIcon.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::PopupPlayerProfileChange)

namespace vyr {

// The first tab; those of the items stand in the order of their kinds.
constexpr int CharacterTab = 0;

// Null means either that the player has no title record or that nothing of this kind is worn. Any
// type but Outline is read as the chat box.
static std::shared_ptr<PlayerTitleItemInstance> WornItem(PlayerTitleItemInfo::ItemType type) {
    const auto& title = MyPlayer()->PlayerTitle;
    if (!title) return nullptr;
    return type == PlayerTitleItemInfo::ItemType::Outline ? title->Outline : title->ChatBox;
}
// 0 stands for no item, in the choices and in the orders too.
static int32_t WornClassId(PlayerTitleItemInfo::ItemType type) {
    std::shared_ptr<PlayerTitleItemInstance> item = WornItem(type);
    return item ? item->ClassId : 0;
}

// ---- opening and closing ----

void PopupPlayerProfileChange::InitDetail() {
    _leaderIcon = MakeIcon<CommonLeaderIcon>(leaderIconObj, 20, 1.5f);
    auto text = [](LanguageKey key) { return LanguageManager::GetText(key); };
    std::vector<std::string> names = {text(LanguageKey::PlayerProfileChangeTabCharacter)};
    // Without titles the character tab is the only one, which RefreshTabAlarm recognises by the
    // count of 1.
    if (PlayerTitleInfo::UsePlayerTitle) {
        names.push_back(text(LanguageKey::PlayerProfileChangeTabOutline));
        names.push_back(text(LanguageKey::PlayerProfileChangeTabChatBox));
    }
    tabs->SetTabs(names, {"kit/glyph account/F004", "kit/glyph crop-square/F1A0", "kit/glyph message-text/F369"});
    tabs->Chosen.Add(this, &PopupPlayerProfileChange::UpdateTabType);
    changeCharacter->Init(Bound(this, &PopupPlayerProfileChange::RefreshCharacter), false);
    changeItem->Init(Bound(this, &PopupPlayerProfileChange::RefreshItem));
}

void PopupPlayerProfileChange::SetDetail(const Values& values) {
    _values = values;
    // The three choices are set before the refreshes, which read them; RefreshLeaderIcon
    // dereferences _selectUnit without a test.
    _selectUnit = &LeaderUnitList::Leader();
    _selectOutline = WornClassId(ItemType::Outline);
    _selectChatBox = WornClassId(ItemType::ChatBox);
    RefreshLeaderIcon();
    RefreshTabAlarm();
    UpdateTabType(CharacterTab);
}

void PopupPlayerProfileChange::ShowDetail() { StartRoutine(_remainTime, CoRemainTimeCheck()); }

void PopupPlayerProfileChange::CloseDetail() {
    // The routine loops without end, so it has to be stopped here.
    _remainTime.Stop();
    InterfaceMarks::SaveNewTitleItemList();
    PlayerNews::Note(PlayerPart::Titles);  // for the marks of what was new
    if (_values.closed) _values.closed();
}

// What has expired is taken off, whatever else was chosen here and not confirmed.
void PopupPlayerProfileChange::AfterCloseDetail() {
    bool hasOutline = MyPlayer()->IsUseAbleTitleOutline(), hasChatBox = MyPlayer()->IsUseAbleTitleChatBox();
    if (hasOutline && hasChatBox) return;
    // Both choices are set back to what is worn, or to 0 where that can't be used. If only the
    // outline has expired, its 0 differs from the worn ClassId and an order goes out, while the
    // chat box matches and is skipped. A leader chosen but not confirmed is not sent.
    _selectOutline = hasOutline ? WornClassId(ItemType::Outline) : 0;
    _selectChatBox = hasChatBox ? WornClassId(ItemType::ChatBox) : 0;
    ChangeItem(ItemType::Outline, [this] { ChangeItem(ItemType::ChatBox, [this] { EndChange(); }); });
}

// ---- what it shows ----

void PopupPlayerProfileChange::UpdateTabType(int tab) {
    tabs->Select(tab);
    changeCharacter->SetActive(tab == CharacterTab);
    changeItem->SetActive(tab != CharacterTab);
    if (tab == CharacterTab)
        changeCharacter->Show(_selectUnit);
    else
        changeItem->Show(ItemType(tab), Chosen(ItemType(tab)));
    RefreshNameLabel();
}

void PopupPlayerProfileChange::RefreshTabAlarm() {
    // The tabs for the items do not exist then, so there is nothing to put a badge on.
    if (tabs->Count() == 1) return;
    tabs->SetBadge(int(ItemType::Outline), InterfaceMarks::IsExistNewTitleItemOutline());
    tabs->SetBadge(int(ItemType::ChatBox), InterfaceMarks::IsExistNewTitleItemChatBox());
}

void PopupPlayerProfileChange::RefreshLeaderIcon() {
    _leaderIcon->Shirt = TeamColors::MyShirt(_selectUnit->ClassId);
    // Shows the chosen outline, not the worn one, so the icon is a preview of what OK would bring.
    _leaderIcon->Set(_selectUnit->ClassId, _selectOutline);
    characterNameLabel->SetText(LanguageManager::GetTypeText(LanguageType::UnitName, _selectUnit->ClassId));
}

void PopupPlayerProfileChange::RefreshNameLabel() {
    int tab = tabs->Selected();
    int32_t classId = tab == CharacterTab ? 0 : Chosen(ItemType(tab));
    const PlayerTitleItemInfo* info = InfoManager::PlayerTitleItemInfos().Find(classId);
    if (!info) return nameLabel->SetText("");
    std::string text = LanguageManager::GetTypeText(LanguageType::PlayerTitleItemName, classId);
    const auto* item = MyPlayer()->PlayerTitleItemList.Find(classId);
    // The time left needs the player's own copy of the item, so one that is not owned shows its
    // name alone.
    if (info->Expire != PlayerTitleItemInfo::ExpireType::Permanent && item)
        text += FormatText("\n{0} : {1}", LanguageManager::GetText(LanguageKey::LeftTimeText),
                           TimeTexts::GetRemainTimeString((*item)->ExpireDate - InfoManager::Now()));
    nameLabel->SetText(text);
}

void PopupPlayerProfileChange::RefreshCharacter(const UnitInfo* unit) {
    // Null comes from a tap on a unit that is not owned. Returning before Select keeps the frame
    // on the earlier choice, unlike in PopupMainCharacterChange.
    if (!unit) return;
    _selectUnit = unit;
    changeCharacter->Select(unit);
    RefreshLeaderIcon();
}

void PopupPlayerProfileChange::RefreshItem(int32_t classId) {
    // Chosen gives a reference, so this writes the choice that belongs to the open tab. The
    // callback comes from changeItem, which is active only on the tabs for items.
    Chosen(ItemType(tabs->Selected())) = classId;
    changeItem->Refresh(classId);
    RefreshLeaderIcon();
    RefreshNameLabel();
    RefreshTabAlarm();
}

// ---- what expires meanwhile ----

Routine PopupPlayerProfileChange::CoRemainTimeCheck() {
    while (true) {
        // The first check runs as soon as the popup is shown, the next ones a second apart.
        RemainTimeCheck();
        co_await Seconds(1);
    }
}

void PopupPlayerProfileChange::RemainTimeCheck() {
    bool hasExpired = false;
    // Both choices are tested whichever tab is open, because the outline also shows in the leader
    // icon.
    for (int32_t* chosen : {&_selectOutline, &_selectChatBox}) {
        if (MyPlayer()->IsUseAbleMyTitleItem(*chosen, InfoManager::Now())) continue;
        *chosen = 0;
        hasExpired = true;
    }
    int tab = tabs->Selected();
    // An expired choice needs the icon and the whole page shown anew, on the same tab. Otherwise
    // only an open item page is refreshed, which keeps its time left counting down.
    if (hasExpired) {
        RefreshLeaderIcon();
        UpdateTabType(tab);
    } else if (tab != CharacterTab) {
        changeItem->Refresh(Chosen(ItemType(tab)));
        RefreshNameLabel();
    }
}

// ---- confirming: one after the other, what has changed ----

void PopupPlayerProfileChange::ClickOkBtn() {
    // Each step gets the rest of the chain as its next and passes it on to Ask with its order, so
    // the orders are not all sent at once.
    ChangeLeader([this] {
        ChangeItem(ItemType::Outline, [this] { ChangeItem(ItemType::ChatBox, [this] { EndChange(); }); });
    });
}

void PopupPlayerProfileChange::ChangeLeader(std::function<void()> next) {
    // An unchanged choice calls next directly. If nothing was changed, the chain runs straight
    // through to EndChange and closes without an order.
    if (_selectUnit->ClassId == MyPlayer()->LeaderUnitClassId) return next();
    RequestPlayerSetLeaderUnit order;
    order.LeaderUnitClassId = _selectUnit->ClassId;
    Ask(this, order, std::move(next));
}

void PopupPlayerProfileChange::ChangeItem(ItemType type, std::function<void()> next) {
    if (Chosen(type) == WornClassId(type)) return next();
    RequestPlayerTitleItemChange order;
    order.ItemType = type;
    // A ClassId of 0 goes out when the worn item is to be taken off.
    order.ClassId = Chosen(type);
    Ask(this, order, std::move(next));
}

void PopupPlayerProfileChange::EndChange() {
    // Reports from the player's record instead of the choices, so the caller gets the leader and
    // outline held there.
    if (_values.changed) _values.changed(MyPlayer()->LeaderUnitClassId, WornItem(ItemType::Outline));
    Close();
}

}  // namespace vyr
