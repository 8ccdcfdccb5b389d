/*
 * Offers substitutions during a match and opens their popup. MemberChangeAbleCheck works out
 * whether they are possible at all and keeps that in _canChange, which later calls of Show obey.
 * The counts given to SetMyChangeUnitCount feed the label, the limit in ClickMemberChange and the
 * popup. Init has to come first, because the other steps ask the manager.
 */
#include "match/hud/BattleMemberChange.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "engine/Bound.h"
#include "engine/widgets/Label.h"
#include "match/hud/PopupBattleMemberChange.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::BattleMemberChange)

namespace vyr {

static int32_t TotalCount() {
    return ConstantInfo::Battle.MaxChangeUnitCount + ConstantInfo::Battle.MaxChangeLiberoUnitCount;
}

void BattleMemberChange::Init(BattleManager& manager) {
    _manager = &manager;
    SetMyChangeUnitCount(0, 0);
    Hide();
}

void BattleMemberChange::SetMyChangeUnitCount(int32_t changeUnitCount, int32_t changeLiberoCount) {
    _changeUnitCount = changeUnitCount;
    _changeLiberoCount = changeLiberoCount;
    const auto& limits = ConstantInfo::Battle;  // those of the libero hardly ever end
    // Shows what is left, not what is used: 2 changes out of 6 give "4/6".
    countLabel->SetText(FormatText("{0}/{1}", limits.MaxChangeUnitCount - changeUnitCount,
                                   int32_t(limits.MaxChangeUnitCount)));
}

void BattleMemberChange::MemberChangeAbleCheck(bool isFullAuto) {
    const StageInfo* stage = _manager->Stage();
    bool hasBench = !stage || !stage->IsForFew();
    _canChange = MyPlayer()->IsEndTutorial() && !isFullAuto && hasBench;
    // Show only ever switches on, so a button that is no longer allowed has to go off first.
    Hide();
    Show();
}

void BattleMemberChange::Show() {
    const BattleEntry& entry = BattleEntry::Now();
    // Watching is asked only in matches between friends; replays are ruled out for every type.
    bool isWatching = entry.BattleType == BattleType::FriendPvp && _manager->IsMeWatching();
    if (_canChange && !isWatching && !entry.IsReplayMode) On();
}

void BattleMemberChange::ClickMemberChange() {
    // A lock ignores the touch silently, while the cases below tell the player why nothing opens.
    if (_manager->IsChangingLock) return;
    // Both kinds count together, so the popup still opens when one kind is used up and the other
    // is not.
    if (_changeUnitCount + _changeLiberoCount >= TotalCount())
        return FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::MemberChangeCountOver));
    if (_manager->IsChangingOrder())
        return FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::IsMemeberChange));
    if (_manager->IsRotating())
        return FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::BattleUnitChangeDuringRotate));
    // A match of this device stands still meanwhile, the others go on.
    _manager->SetPause(!BattleEntry::Now().IsOnlineMode);
    PopupManager::Show<PopupBattleMemberChange>(
        {.match = _manager,
         .changeUnitCount = _changeUnitCount,
         .changeLiberoCount = _changeLiberoCount,
         .closed = Bound(_manager.Get(), std::function([match = _manager] { match->SetPause(false); }))});
}

}  // namespace vyr
