/*
 * Lists the blocked players and unblocks one at a press. CheckSteps logs in to the chat and
 * refreshes the list first; the rows then read their players by index from ChatBlockUserList. A
 * press goes from the row through ReleaseLock to SetBlock, whose success draws the list again.
 */
#include "lobby/chat/PopupChatLockManager.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TextChecks.h"
#include "data/enums/LanguageKey.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/chat/ChatManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonLeaderIcon.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::PopupChatLockManager)
COMPONENT(vyr::PopupChatLockManagerObj)

namespace vyr {

// The list comes with the login to the chat.
void PopupChatLockManager::CheckSteps(std::function<void(bool isReady)> end) {
    // If the login fails, the list is not asked for and end gets false.
    ChatManager::GetInstance()->LoginCheck(
        [end](bool isLoggedIn) { isLoggedIn ? MyPlayer()->RefreshUserBlockList(end) : end(false); });
}

void PopupChatLockManager::InitDetail() {
    playerList->dragPanel->Init<PopupChatLockManagerObj>(
        [this](int, PopupChatLockManagerObj& row) {
            row.Init(Bound(this, &PopupChatLockManager::ReleaseLock));
        },
        [](int index, PopupChatLockManagerObj& row) {
            row.Set(*MyPlayer()->ChatBlockUserList[static_cast<size_t>(index)]);
        });
}

void PopupChatLockManager::ShowList(bool refreshPosition) {
    // Rows index the list directly, so the count has to be set again whenever the list changes.
    playerList->SetCount(static_cast<int>(MyPlayer()->ChatBlockUserList.size()), refreshPosition);
}

void PopupChatLockManager::ReleaseLock(uint32_t id) {
    // SetBlock removes the player before it calls this back, so ShowList already counts one less.
    // The scroll position is kept.
    ChatManager::GetInstance()->SetBlock(
        ChatUserOf(id), false, Bound(this, [this] { ShowList(false); }),
        [](int32_t) { FrontUiManager::ShowToast(LanguageKey::CheckNetwork); });
}

// ---- a player ----

void PopupChatLockManagerObj::Init(std::function<void(uint32_t id)> releaseAction) {
    _releaseAction = std::move(releaseAction);
    // Has to run before Set, which uses the icon without a test.
    _leaderIcon = MakeIcon<CommonLeaderIcon>(leaderIconObj, 10, 0.4f);
}

void PopupChatLockManagerObj::Set(const PlayerSimpleInstance& player) {
    // Kept for the press, which has to name the player shown at that time.
    _id = player.Id;
    _leaderIcon->Set(player.LeaderUnitClassId, 0);
    nameLabel->SetText(TextChecks::GetPlainName(player.Name.OrEmpty()));
    levelLabel->SetText(std::to_string(PlayerInstance::GetLevelFromTotalExp(player.TotalExp)));
}

void PopupChatLockManagerObj::ClickReleaseBtn() { _releaseAction(_id); }

}  // namespace vyr
