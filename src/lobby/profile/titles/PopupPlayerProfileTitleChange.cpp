/*
 * Lets the player choose a slot, put a title in it or take it off, and open titles whose quests
 * are done. Slots and list are drawn from MyPlayer(); a tap sends a request through Ask, and its
 * result method draws them again. The list cells index _infoList, so that vector and the row count
 * have to change together, as RefreshObjList does. Slots count from 0 in this class, but slot ids
 * in Values and in requests count from 1.
 */
#include "lobby/profile/titles/PopupPlayerProfileTitleChange.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/QuestInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PlayerTitleInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/ParticleEffect.h"
#include "core/client/QzEffectClip.h"
#include "lobby/profile/titles/PlayerTitleSlot.h"
#include "lobby/profile/titles/PopupPlayerProfileTitleInfo.h"
#include "lobby/profile/titles/PopupPlayerProfileTitleTotalStat.h"
#include "net/packets/PlayerTitlePackets.h"
#include "net/packets/QuestPackets.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/RowList.h"
#include "ui/pieces/TabRow.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupPlayerProfileTitleChange)
COMPONENT(vyr::PopupPlayerProfileTitleChangeListObj)

namespace vyr {

// ---- a title of the list ----

void PopupPlayerProfileTitleChangeListObj::OnWake() {
    // The action is called without a check, so Set has to come before the first tap.
    _touches->Clicked.Add([this](TouchBox&) { _clickAction(_classId); });
}

void PopupPlayerProfileTitleChangeListObj::Set(int32_t classId, std::function<void(int32_t)> clickAction) {
    _classId = classId;
    _clickAction = std::move(clickAction);
    PlayerTitleStatState state = MyPlayer()->GetPlayerTitleStatState(classId);
    // CanOpen is not open yet: such a title is grey like a closed one, but keeps the normal ground
    // and gets the canOpenObj sign.
    bool isOpen = state == PlayerTitleStatState::CanEquip || state == PlayerTitleStatState::Equipped;
    ribbon->Set(classId);
    ribbon->SetGrey(!isOpen);
    _ground->SetName(state == PlayerTitleStatState::Close ? "kit/row:off" : "kit/row");
    canOpenObj->SetActive(state == PlayerTitleStatState::CanOpen);
    // A cell can be filled again for another title, and a glow left from the earlier one must not
    // show on it. For this reason PlayOpenEffect has to come after Set.
    if (_openEffect) _openEffect->Hide();
}

float PopupPlayerProfileTitleChangeListObj::PlayOpenEffect() {
    constexpr int32_t openEffectId = 90377;
    // Made at the first glow and kept, so later ones play the same effect again.
    if (!_openEffect) {
        _openEffect = CommonEffect::Make(GetObject(), openEffectId);
        _openEffect->GetObject()->AddComponent<QzEffectClip>();  // at the edge of the list
    }
    _openEffect->Play();
    // Gives 0 when there is no effect to ask for its length, and the caller then waits just its
    // own extra time.
    return _openEffect->Effect() ? _openEffect->Effect()->Duration : 0;
}

// ---- opening and closing ----

void PopupPlayerProfileTitleChange::InitDetail() {
    // Tab 0 is All, and the others follow the order of the enum. UpdateTabType casts the tab
    // number straight to PlayerTitleStatType, so None must be 0 and the other members must run on
    // from 1 without gaps.
    std::vector<std::string> names = {LanguageManager::GetText(LanguageKey::All)};
    for (PlayerTitleStatType type : EnumMembers<PlayerTitleStatType>()) {
        if (type != PlayerTitleStatType::None)
            names.push_back(LanguageManager::TryParseGetText("PlayerTitleStatType" + EnumName(type)));
    }
    tabs->SetTabs(names);
    tabs->Chosen.Add(this, &PopupPlayerProfileTitleChange::UpdateTabType);
    titleList->dragPanel->Init<PopupPlayerProfileTitleChangeListObj>(
        nullptr, [this](int index, PopupPlayerProfileTitleChangeListObj& cell) {
            cell.Set(_infoList[size_t(index)]->ClassId,
                     Bound(this, &PopupPlayerProfileTitleChange::ClickListObj));
        });
}

void PopupPlayerProfileTitleChange::SetDetail(const Values& values) {
    _values = values;
    // The slots have to exist before SelectSlot can mark one, since it walks over those that
    // RefreshEquipTitle has shown.
    RefreshEquipTitle();
    // Turns the slot id into an index: 3 becomes 2, and both 1 and 0 become 0. Without the max, 0
    // would become -1 and no slot would be chosen.
    SelectSlot(std::max(values.slotId, uint8_t{1}) - 1);
    UpdateTabType(0);
}

void PopupPlayerProfileTitleChange::CloseDetail() {
    if (_values.closed) _values.closed();
}

// ---- what it shows ----

void PopupPlayerProfileTitleChange::UpdateTabType(int tab) {
    tabs->Select(tab);
    _currentType = static_cast<PlayerTitleStatType>(tab);
    RefreshObjList(true);
}

// Opened ones first, then those that can be opened, then those that the player works on.
static int TitleStatOrder(const PlayerTitleStatInfo* info) {
    const auto* quest = MyPlayer()->TitleQuestList.Find(info->ClassId);
    // A title without a quest record goes last. The default below takes any state but Finish and
    // Playing, so a new quest state would be sorted among the opened titles.
    if (!quest) return 3;
    switch ((*quest)->State) {
        case QuestState::Finish: return 1;
        case QuestState::Playing: return 2;
        default: return 0;
    }
}

void PopupPlayerProfileTitleChange::RefreshObjList(bool isResetPos) {
    _infoList.clear();
    for (const auto& [classId, info] : InfoManager::PlayerTitleStatInfos()) {
        bool isOfType = _currentType == PlayerTitleStatType::None || info->Type == _currentType;
        // None stands for the All tab and lets each type pass. Slot id 0 means that the title is
        // in no slot; those on show are left out here, as the slots already show them.
        if (isOfType && MyPlayer()->GetTitleSlotId(classId) == 0) _infoList.push_back(info);
    }
    allOpenButton->SetActive(std::ranges::any_of(_infoList, [](const PlayerTitleStatInfo* info) {
        return MyPlayer()->GetPlayerTitleStatState(info->ClassId) == PlayerTitleStatState::CanOpen;
    }));
    // Stable, so titles of the same rank keep the order of the table. Ranks 2, 0, 1, 0 become 0,
    // 0, 1, 2, with the two zeros in their old order.
    std::ranges::stable_sort(_infoList, {}, TitleStatOrder);
    titleList->SetCount(int(_infoList.size()), isResetPos);
}

void PopupPlayerProfileTitleChange::RefreshEquipTitle() {
    const auto& title = MyPlayer()->PlayerTitle;
    // Without a saved record a default one is used, so that the slots are still drawn.
    std::vector<int32_t> titles = PlayerTitleSlot::TitlesOf(title ? *title : PlayerTitleInstance());
    const auto& levels = InfoManager::PlayerTitleInfo().TitleSlotOpenLevel;
    // The shorter list decides, so neither is read past its end. TitlesOf gives five titles: with
    // 3 levels there are 3 slots, with 6 levels there are 5.
    _slots.Show(*slotPattern, int(std::min(levels.size(), titles.size())), [&](int i, PlayerTitleSlot& slot) {
        slot.Init(i, levels[size_t(i)], Bound(this, &PopupPlayerProfileTitleChange::ClickEquipObj));
        slot.Set(titles[size_t(i)], MyPlayer()->Level());
        // Marks the chosen slot again after a redraw, and has to follow Set, which may have
        // changed the title in it.
        slot.SetSelected(i == _selectSlot);
    });
}

// ---- putting on and taking off ----

void PopupPlayerProfileTitleChange::ClickEquipObj(int index) {
    if (_slots[index].IsLocked()) return;
    // The first tap on another slot just chooses it. A tap on the chosen one takes its title off
    // by sending class 0, so index 2 with a title sends slot id 3 and class 0; if it is empty,
    // nothing is sent.
    if (index != _selectSlot) return SelectSlot(index);
    if (_slots[index].ClassId() != 0) RequestTitleChange(static_cast<uint8_t>(index + 1), 0);
}

void PopupPlayerProfileTitleChange::SelectSlot(int index) {
    _selectSlot = index;
    for (int i = 0; i < _slots.Count(); i++) _slots[i].SetSelected(i == index);
}

void PopupPlayerProfileTitleChange::ClickListObj(int32_t classId) {
    // A title that can be opened is opened by the tap itself, without the info popup. At relies on
    // the state CanOpen implying that the quest is in the list.
    if (MyPlayer()->GetPlayerTitleStatState(classId) == PlayerTitleStatState::CanOpen)
        return RequestOpen({MyPlayer()->TitleQuestList.At(classId)->Id});
    PopupManager::ShowAddPopup<PopupPlayerProfileTitleInfo>(
        {.slotId = static_cast<uint8_t>(_selectSlot + 1),
         .classId = classId,
         .isMine = true,
         .equip = Bound(this, &PopupPlayerProfileTitleChange::RequestTitleChange)});
}

void PopupPlayerProfileTitleChange::RequestTitleChange(uint8_t slotId, int32_t classId) {
    RequestPlayerTitleChange order;
    order.SlotId = slotId;
    order.ClassId = classId;
    Ask(this, order, &PopupPlayerProfileTitleChange::ResultPlayerTitleChange);
}

void PopupPlayerProfileTitleChange::ResultPlayerTitleChange() {
    // A title put on leaves the list, and one taken off returns to it, so both parts are redrawn.
    // They read MyPlayer(), which must hold the change by now.
    RefreshEquipTitle();
    RefreshObjList(false);
    if (_values.equipped) _values.equipped();
}

void PopupPlayerProfileTitleChange::ClickTotalStatBtn() {
    PopupManager::ShowAddPopup<PopupPlayerProfileTitleTotalStat>();
}

// ---- opening titles ----

// Of every kind, whichever the list shows.
void PopupPlayerProfileTitleChange::ClickAllOpenBtn() {
    std::vector<uint64_t> questIds;
    // Walks the whole table and not _infoList, which holds just the titles of the chosen tab.
    for (const auto& [classId, info] : InfoManager::PlayerTitleStatInfos()) {
        if (MyPlayer()->GetPlayerTitleStatState(classId) == PlayerTitleStatState::CanOpen)
            questIds.push_back(MyPlayer()->TitleQuestList.At(classId)->Id);
    }
    if (!questIds.empty()) RequestOpen(std::move(questIds));
}

void PopupPlayerProfileTitleChange::RequestOpen(std::vector<uint64_t> questIds) {
    RequestQuestReward order;
    // The list must not be empty, as front() needs an element. Ids 7, 8 and 9 go out as QuestId 7
    // with 8 and 9 as extras; a single id leaves the extras unset.
    order.QuestId = questIds.front();
    if (questIds.size() > 1) order.ExtraQuestIds.Make().assign(questIds.begin() + 1, questIds.end());
    Ask(this, order, &PopupPlayerProfileTitleChange::ResultTitleQuestReward);
}

// They go to their new places when the glow is over.
void PopupPlayerProfileTitleChange::ResultTitleQuestReward(const ResponseQuestReward& answer) {
    constexpr float afterGlow = 0.25f;
    // The wait follows the glow of the main quest alone. A glow of 1.5 seconds gives 1.75, and a
    // title without a visible cell gives 0.25. The extra titles glow at the same time and do not
    // lengthen it.
    float delay = afterGlow + (answer.Quest ? PlayOpened(answer.Quest->ClassId) : 0);
    for (const auto& quest : answer.ExtraQuests) PlayOpened(quest->ClassId);
    StartRoutine(CoDelayRefresh(delay));
}

float PopupPlayerProfileTitleChange::PlayOpened(int32_t classId) {
    for (auto* cell : titleList->dragPanel->GetAll<PopupPlayerProfileTitleChangeListObj>()) {
        // A cell out of use may still carry the class id of an earlier title, so inactive ones are
        // passed over.
        if (!cell->IsActive() || cell->ClassId() != classId) continue;
        // Set redraws the cell in its new state at once, while the order of the list waits for
        // CoDelayRefresh.
        cell->Set(classId, Bound(this, &PopupPlayerProfileTitleChange::ClickListObj));
        return cell->PlayOpenEffect();
    }
    return 0;
}

Routine PopupPlayerProfileTitleChange::CoDelayRefresh(float delay) {
    // Lives in the routine until it ends, so it is held through the wait and the refresh after it.
    ScreenLock lock;
    co_await Seconds(delay);
    RefreshObjList(false);
}

}  // namespace vyr
