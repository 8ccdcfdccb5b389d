/*
 * Fills the scrolling column of shortcuts on the home screen and leads from each to its screen,
 * popup or page. Init sets locks and alarm marks, after which ArrowCheck follows the scrolling.
 * The clan's lock goes by the level alone and is refreshed when that changes. The fan club also
 * needs its content to be open, and stays locked until IsShowUnlockEffectCheck has played its
 * effect and stored that in a local flag.
 */
#include "lobby/home/LobbyHomeBtns.h"

#include <algorithm>

#include "app/GameManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/TimeTexts.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/FanCoinInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/home/ContentUnlock.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyHomeBtns)

namespace vyr {

constexpr int32_t UnlockEffect = 90330;

static int32_t FanClubLevel() { return InfoManager::FanCoinInfo().NeedPlayerLevel; }
static bool IsFanClubOpen() {
    const std::shared_ptr<ContentsOpenInstance>& open = MyPlayer()->ContentOpen;
    // Without opening data the fan club counts as closed, and its button is hidden.
    return open && open->IsOpenContent(SystemContent::FanCoin);
}
static bool IsFanClubShown() { return GameManager::GetLocalBool(PlayerPrefKey::UnlockFanClub, false); }

void LobbyHomeBtns::Init() {
    fanClubBtn->SetActive(IsFanClubOpen());
    fanClubBtnLockLabel->SetText(
        LanguageManager::GetText(LanguageKey::OpenContentLevelSimple, FanClubLevel()));
    // The second condition keeps the lock on for a player who has the level but has not yet seen
    // the effect.
    ShowFanClubLock(MyPlayer()->Level() < FanClubLevel() || !IsFanClubShown());
    clanBtnLockLabel->SetText(LanguageManager::GetText(LanguageKey::OpenContentLevelSimple,
                                                       ConstantInfo::Clan.ClanNeedPlayerLevel));
    // Only reports later changes of the level, hence the direct call after it for the present
    // state.
    PlayerNews::Listen(this, {PlayerPart::Level}, &LobbyHomeBtns::RefreshClanLock);
    RefreshClanLock();
    // The fan club's button may have been hidden above, so the column is laid out anew before it
    // returns to its start.
    LayOutAgain(*scrollView->GetObject());
    scrollView->ResetPosition();
    NewAlarmManager& alarms = NewAlarmManager::GetInstance();
    alarms.Watch(AlarmType::Attendance, *dailyBtn);
    alarms.Watch(AlarmType::Notice, *noticeBtn);
    alarms.Watch(AlarmType::Friend, *friendBtn);
    MyPlayer()->RequestFriendGetRequest([](bool) {});  // for its mark
    alarms.Watch(AlarmType::SquadTeamMaker, *teamMakeBtn);
    alarms.Watch(AlarmType::GoodsMake, *goodMakeBtn);
    alarms.Watch(AlarmType::LobbyClan, *clanBtn);
    ArrowCheck();
}

void LobbyHomeBtns::ArrowCheck() {
    constexpr float Hidden = 10;  // units beyond an edge that make it worth an arrow
    Rect window = scrollView->GetPanel()->Area(), content = scrollView->Content();
    // With the window's top at 100, content up to 110 shows no arrow and content up to 111 does.
    // This keeps the arrows from flickering over tiny offsets.
    arrowUpSprite->SetActive(content.Top() > window.Top() + Hidden);
    arrowDownSprite->SetActive(content.y < window.y - Hidden);
}

// By as much as is seen, but no further than to the end.
void LobbyHomeBtns::ScrollOn(float way) {
    Rect window = scrollView->GetPanel()->Area(), content = scrollView->Content();
    // What is hidden below the window and above it. A negative value means that nothing is hidden
    // there, and is taken as 0 in the clamp.
    float up = window.y - content.y, down = content.Top() - window.Top();
    glm::vec3 place = scrollView->GetObject()->LocalPosition();
    // A positive way lifts the content and so reveals what is lower. In a window 400 high, 0.5
    // asks for 200; if only 120 is hidden below, it moves by 120.
    place.y += std::clamp(way * window.height, -std::max(down, 0.0f), std::max(up, 0.0f));
    scrollView->SpringTo(place);
}
void LobbyHomeBtns::ClickArrowUp() { ScrollOn(-0.5f); }
void LobbyHomeBtns::ClickArrowDown() { ScrollOn(0.5f); }

void LobbyHomeBtns::RefreshClanLock() {
    bool isLocked = MyPlayer() && MyPlayer()->Level() < ConstantInfo::Clan.ClanNeedPlayerLevel;
    clanBtnSprite->SetGrey(isLocked);
    clanLockObj->SetActive(isLocked);
}

// ---- the fan club ----

void LobbyHomeBtns::ShowFanClubLock(bool isLocked) {
    fanClubBtnSprite->SetGrey(isLocked);
    fanClubLockObj->SetActive(isLocked);
}

// Plays the fan club's opening once, if it is open, the level suffices and the flag is not yet
// set.
void LobbyHomeBtns::IsShowUnlockEffectCheck() {
    if (!IsFanClubOpen() || MyPlayer()->Level() < FanClubLevel() || IsFanClubShown()) return;
    // Set before the effect runs, so an interrupted one does not come again.
    GameManager::SetLocalValue(PlayerPrefKey::UnlockFanClub, true);
    // Asks for a whole window's height, which ScrollOn cuts to what is left below.
    ScrollOn(1);  // it is one of the last
    StartRoutine(_coUnlock, CoPlayUnlock(UnlockEffect, fanClubBtnSprite->GetObject(),
                                         [this] { ShowFanClubLock(false); }));
}

// ---- where the buttons lead ----

static void Open(SceneType scene, ISceneArg arg = {}) {
    LobbyManager::GetInstance()->ChangeLobbyScene(scene, std::move(arg));
}

// The needed level itself is enough: for a level of 10, a player at 9 gets the toast and one at 10
// goes on.
static void OpenFrom(int32_t level, SceneType scene) {
    if (MyPlayer()->Level() < level)
        return FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::LockContent, level));
    Open(scene);
}

void LobbyHomeBtns::ClickDailyBtn() { PopupManager::Show(PopupType::LobbyHomeAttendance); }

void LobbyHomeBtns::ClickNoticeBtn() {
    // An empty list gives a toast in place of an empty popup.
    if (GameManager::NoticeList().empty())
        return FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::NoticeEmpty));
    PopupManager::Show(PopupType::Notice);
}

void LobbyHomeBtns::ClickSocialBtn() { GameManager::GotoCommunityUrl(); }

void LobbyHomeBtns::ClickFriendBtn() { Open(SceneType::LobbyFriend); }

void LobbyHomeBtns::ClickCharacterBookBtn() {
    Open(SceneType::LobbyCharacterInven,
         SceneLobbyCharacterInvenArg{CharacterInvenType::Unit, CharacterInvenMode::Book});
}

void LobbyHomeBtns::ClickTeamMakerBtn() { Open(SceneType::LobbySquadBook); }

void LobbyHomeBtns::ClickGoodMakeBtn() {
    // One running schedule is enough. With an empty list any_of is false, so the toast appears.
    bool isRunning = std::ranges::any_of(MyPlayer()->GoodMakeScheduleList, [](const auto& schedule) {
        return TimeTexts::IsRunning(*schedule);
    });
    if (isRunning) return Open(SceneType::LobbyGoodMake);
    FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::GoodMakeScheduleEmpty));
}

// Tests only the level; whether the content is open at all was settled in Init, which hides the
// button otherwise.
void LobbyHomeBtns::ClickFanClubBtn() { OpenFrom(FanClubLevel(), SceneType::LobbyCharacterFanClub); }
void LobbyHomeBtns::ClickClanBtn() { OpenFrom(ConstantInfo::Clan.ClanNeedPlayerLevel, SceneType::LobbyClan); }

}  // namespace vyr
