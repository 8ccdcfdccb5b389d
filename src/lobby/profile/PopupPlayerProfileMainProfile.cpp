/*
 * Draws the profile that the popup holds and offers controls by whose it is: changing face and
 * name for the player's own, visiting and blocking for others. Set fills everything from the
 * manager; later changes come in through bound callbacks that redraw only their own part. Blocking
 * waits twice, first for the chat login and then for the block itself, and each wait opens a
 * loading screen that its answer closes.
 */
#include "lobby/profile/PopupPlayerProfileMainProfile.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/InterfaceMarks.h"
#include "client/rules/ScreenStyles.h"
#include "client/rules/TextChecks.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/MyRoomInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "app/settings/PopupNickNameChange.h"
#include "lobby/chat/ChatManager.h"
#include "lobby/chat/PopupChat.h"
#include "lobby/myroom/visit/RoomVisits.h"
#include "lobby/profile/PopupPlayerProfile.h"
#include "lobby/profile/PopupPlayerProfileChange.h"
#include "lobby/shell/LobbyManager.h"
#include "net/chat/ChatRecords.h"
#include "net/web/MyRoomMessages.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonLeaderIcon.h"
#include "ui/pieces/Badge.h"
#include "ui/pieces/PickButton.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupPlayerProfileMainProfile)

namespace vyr {

void PopupPlayerProfileMainProfile::Init(PopupPlayerProfile& manager) {
    _manager = &manager;
    _leaderIcon = MakeIcon<CommonLeaderIcon>(leaderIconObj, 30, 1.5f);
    roomButton->Init(0, [this](int) { ClickRoomBtn(); });
}

void PopupPlayerProfileMainProfile::Set() {
    const ProfileInstance& profile = _manager->Profile();
    bool isMine = _manager->IsMyProfile();
    nameLabel->SetText(TextChecks::GetPlainName(profile.Name.OrEmpty()));
    teamLevelLabel->SetText(std::to_string(PlayerInstance::GetLevelFromTotalExp(profile.TotalExp)));
    RefreshLeaderUnitIcon(profile.LeaderUnitClassId, _manager->PlayerTitle().Outline);
    // The empty function leaves others' icons without an action, and gives both branches a type
    // that the lambda converts to.
    _leaderIcon->SetClickAction(isMine ? [this] { ClickChangeLeaderUnitBtn(); } : std::function<void()>());
    leaderChangeButton->SetActive(isMine);
    nameChangeButton->SetActive(isMine);
    otherObj->SetActive(!isMine && profile.PlayerId != 0);  // the computer's have no room, and say nothing
    // The button lies inside otherObj, so it shows only if both are active. A closed room doesn't
    // hide it but turns it grey, and ClickRoomBtn then answers with a toast.
    roomButton->SetActive(CanVisitRoom());
    roomButton->SetStyle(profile.IsMyRoomOpen ? "sky button" : "grey button");
    roomButton->Set(LanguageManager::GetText(LanguageKey::MyRoomVisitBtnLabel),
                    profile.IsMyRoomOpen ? "kit/icon home/F2DC" : "kit/icon lock/F33E");
    RefreshBanBtn();
    RefreshAlarm();
}

void PopupPlayerProfileMainProfile::RefreshLeaderUnitIcon(
    int32_t unitClassId, const std::shared_ptr<PlayerTitleItemInstance>& outline) {
    _leaderIcon->Shirt = TeamColors::ShirtOfLeader(_manager->Profile().PlayerId);
    _leaderIcon->Set(unitClassId, outline);
}

void PopupPlayerProfileMainProfile::RefreshNickName(const std::string& name) { nameLabel->SetText(name); }

void PopupPlayerProfileMainProfile::RefreshAlarm() {
    bool isNew = InterfaceMarks::IsExistNewTitleItemChatBox() || InterfaceMarks::IsExistNewTitleItemOutline();
    Badge::On(*leaderChangeButton->GetObject()).ShowDot(_manager->IsMyProfile() && isNew);
}

// ---- the player's own ----

void PopupPlayerProfileMainProfile::ClickChangeLeaderUnitBtn() {
    PopupManager::ShowAddPopup<PopupPlayerProfileChange>(
        {.changed = Bound(this, &PopupPlayerProfileMainProfile::RefreshLeaderUnitIcon),
         .closed = Bound(this, &PopupPlayerProfileMainProfile::RefreshAlarm)});
}

void PopupPlayerProfileMainProfile::ClickNameChangeBtn() {
    PopupManager::ShowAddPopup<PopupNickNameChange>(
        {.changed = Bound(this, &PopupPlayerProfileMainProfile::RefreshNickName)});
}

void PopupPlayerProfileMainProfile::ClickName() { ScreenStyles::CopyClipboard(nameLabel->GetText()); }

// ---- others: the chat ----

std::string PopupPlayerProfileMainProfile::UserId() const { return ChatUserOf(_manager->Profile().PlayerId); }

// The block list holds chat user ids, so the profile's player id is turned into one before it is
// compared.
bool PopupPlayerProfileMainProfile::IsBlocked() const {
    return std::ranges::count(MyPlayer()->ChatBlockUserIdList, UserId()) > 0;
}

void PopupPlayerProfileMainProfile::RefreshBanBtn() {
    banLabel->SetText(
        LanguageManager::GetText(IsBlocked() ? LanguageKey::ChatUnBlock : LanguageKey::ChatBlock));
    // The two texts can differ in length, so the content is laid out again after each change.
    LayOutAgain(*contentObj);
}

void PopupPlayerProfileMainProfile::ClickBanBtn() {
    FrontUiManager::ShowLoading();
    ChatManager::GetInstance()->LoginCheck([ask = Bound(this, &PopupPlayerProfileMainProfile::PlayerBlock)](
                                               bool isSuccess) {
        // Closed before the result is looked at, so a failed login doesn't leave the loading
        // screen up. PlayerBlock comes after it because it opens a loading screen of its own.
        FrontUiManager::CloseLoading();
        ask(isSuccess);
    });
}

void PopupPlayerProfileMainProfile::PlayerBlock(bool isSuccess) {
    if (!isSuccess) return;
    FrontUiManager::ShowLoading();
    // RefreshBanBtn asks IsBlocked again, so the label is right only if the block list has already
    // changed when this runs.
    auto end = [refresh = Bound(this, &PopupPlayerProfileMainProfile::RefreshBanBtn)] {
        FrontUiManager::CloseLoading();
        refresh();
    };
    // Each refusal closes the loading screen, but only a player who has left the game gets a
    // message; other states end silently.
    auto refused = [](int32_t status) {
        constexpr int32_t hasLeftTheGame = 3003;
        FrontUiManager::CloseLoading();
        if (status == hasLeftTheGame) FrontUiManager::ShowToast(LanguageKey::ChatLogEmptyPlayer);
    };
    // Asks for the opposite of the state at this moment, after the login, and not of the state
    // when the button was clicked.
    ChatManager::GetInstance()->SetBlock(UserId(), !IsBlocked(), end, refused);
}

// ---- others: their room ----

// Not from within that room.
bool PopupPlayerProfileMainProfile::CanVisitRoom() const {
    LobbyManager* lobby = LobbyManager::GetInstance();
    if (!MyRoomInfo::UseMyRoom || !lobby || !lobby->GetCurrentLobbyScene()) return false;
    if (!lobby->IsCurrent(SceneType::LobbyFriendRoom)) return true;
    const auto* arg = GetSceneArg<SceneLobbyFriendRoomArg>();
    const auto* room = arg ? arg->FriendRoomData.get() : nullptr;
    // In the room of player 5 the profile of player 5 gets no button, while that of player 8 does.
    // If the scene has no argument, room or owner to compare with, the visit is allowed.
    return !room || !room->TargetPlayer || room->TargetPlayer->Id != _manager->Profile().PlayerId;
}

void PopupPlayerProfileMainProfile::ClickRoomBtn() {
    const ProfileInstance& profile = _manager->Profile();
    if (!profile.IsMyRoomOpen) return FrontUiManager::ShowToast(LanguageKey::RoomNotOpenPlayerLock);
    RoomVisits::Find(profile.PlayerId, Bound(_manager.Get(), [this](RoomVisits::Room room) {
                         // The room is entered from the popup's close action, so that has to be
                         // set before Close is called. An open chat is shut first, ahead of the
                         // change of room.
                         _manager->SetCloseAction([room] {
                             auto* chat = PopupManager::GetPopup<PopupChat>();
                             if (chat && chat->IsShow()) chat->FinalClose();
                             RoomVisits::Enter(room);
                         });
                         _manager->Close();
                     }));
}

}  // namespace vyr
