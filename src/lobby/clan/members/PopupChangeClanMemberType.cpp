/*
 * Lets the player pick a new role for a clan member and sends it after a confirmation. SetDetail
 * fills _types with the roles on offer and makes the tabs in the same order, so a tab's index is
 * also an index into _types. A click changes _selectMemberType only, while _targetMemberType stays
 * the role the member had on opening; comparing the two tells whether there is anything to send.
 * After a success the new role is written into MyPlayer's member list without fetching it again.
 */
#include "lobby/clan/members/PopupChangeClanMemberType.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/ClanRules.h"
#include "client/rules/TextChecks.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/records/GameTexts.h"
#include "data/tables/ClanInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "net/web/ClanMessages.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::PopupChangeClanMemberType)

namespace vyr {

namespace {

// A role that is missing from the table counts as unlimited, just like one whose entry is 0.
int32_t LimitOf(ClanMember type) {  // 0: none
    const uint8_t* limit = InfoManager::ClanInfo().MemberTypeLimitCounts.Find(type);
    return limit ? *limit : 0;
}

int32_t CountOf(ClanMember type) {
    return static_cast<int32_t>(std::ranges::count_if(
        MyPlayer()->ClanMemberList, [=](const auto& member) { return member.second->MemberType == type; }));
}

std::string CaptionOf(ClanMember type) {
    std::string name = GameTexts::GetClanMemberTypeName(type);
    int32_t limit = LimitOf(type);
    // With a limit of 5 and 3 holders the name is followed by (3/5).
    return limit == 0 ? name : FormatText("{0} ({1}/{2})", name, CountOf(type), limit);
}

}  // namespace

void PopupChangeClanMemberType::InitDetail() {
    types->Chosen.Add(this, &PopupChangeClanMemberType::ClickClanMemberType);
}

void PopupChangeClanMemberType::SetDetail(const Values& values) {
    _playerId = values.playerId;
    _targetMemberType = _selectMemberType = MyPlayer()->GetClanMember(_playerId)->MemberType;
    _types.clear();
    auto mine = static_cast<int32_t>(MyPlayer()->PlayerClanMemberMine->MemberType.Get());
    // Goes from the highest role down: if the player's own had the value 4 and Normal the value 1,
    // the list would be 3, 2, 1. For a player who is Normal himself it stays empty.
    for (int32_t type = mine - 1; type >= static_cast<int32_t>(ClanMember::Normal); type--)
        _types.push_back(static_cast<ClanMember>(type));
    std::vector<std::string> captions;
    for (ClanMember type : _types) captions.push_back(CaptionOf(type));
    types->SetTabs(captions, std::vector<std::string>(captions.size(), PickButton::Dot));
    types->Select(static_cast<int>(std::ranges::find(_types, _selectMemberType) - _types.begin()));
}

void PopupChangeClanMemberType::ClickClanMemberType(int index) {
    ClanMember type = _types[static_cast<size_t>(index)];
    int32_t limit = LimitOf(type);
    // The member's present role is exempt, as he already fills one of its places: at 5/5 he can
    // still be put back to it.
    if (limit != 0 && type != _targetMemberType && CountOf(type) >= limit) {
        FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::LimitCountMemeberType, limit));
        // _selectMemberType hasn't changed yet, so this moves the tabs back to the last choice
        // that was accepted.
        index = static_cast<int>(std::ranges::find(_types, _selectMemberType) - _types.begin());
        return types->Select(index);
    }
    _selectMemberType = type;
}

void PopupChangeClanMemberType::ClickOkBtn() {
    auto member = MyPlayer()->GetClanMember(_playerId);
    if (!member || _selectMemberType == _targetMemberType) return Close();
    FrontUiManager::ShowCommonPopup(
        "",
        LanguageManager::GetText(LanguageKey::ClanMemberTypeChangeConfirmText,
                                 TextChecks::GetPlainName(member->PlayerName.OrEmpty()),
                                 GameTexts::GetClanMemberTypeName(_targetMemberType),
                                 GameTexts::GetClanMemberTypeName(_selectMemberType)),
        Bound(this, &PopupChangeClanMemberType::SendChange), nullptr);
}

void PopupChangeClanMemberType::SendChange() {
    // Time passes while the confirmation is open, so the clan is checked again before its id is
    // read.
    if (!MyPlayer()->PlayerClan) return Close();
    WebRequestClanMemberChangeType order;
    order.ClanId = MyPlayer()->PlayerClan->ClanId;
    order.TargetId = _playerId;
    order.MemberType = _selectMemberType;
    Ask(this, order, &PopupChangeClanMemberType::ResultChange, &PopupChangeClanMemberType::ErrorChange);
}

void PopupChangeClanMemberType::ResultChange() {
    if (auto member = MyPlayer()->GetClanMember(_playerId)) {
        // The change is made to a copy that UpdateClanMember receives, so the instance in the list
        // isn't altered in place.
        auto changed = std::make_shared<ClanMemberInstance>(*member);
        changed->MemberType = _selectMemberType;
        MyPlayer()->UpdateClanMember(changed);
    }
    Close();
}

// Others may have changed the roles meanwhile.
void PopupChangeClanMemberType::ErrorChange(int32_t error) {
    if (error < 0) return ShowRefusal(error);
    // Errors that ClanRules handles itself end here, with no toast and no Close from this popup.
    if (ClanRules::IsForceClanWebErrorProcessing(error)) return;
    FrontUiManager::ShowToast(ClanRules::GetClanWebErrorText(error));
    MyPlayer()->RefreshPlayerClanMemberList(nullptr, true);
    Close();
}

}  // namespace vyr
