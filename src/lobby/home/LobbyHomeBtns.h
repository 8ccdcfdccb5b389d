// The column of shortcuts at the left of the home screen. It scrolls, and arrows tell where there is more.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class ScrollView;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

// Init comes first; after it the arrows look after themselves, while the owner has to ask for the
// fan club's effect.
class LobbyHomeBtns : public Component {
  public:
    void Init();
    // The fan club has opened since the player was here last: shows it.
    void IsShowUnlockEffectCheck();
    // Lets a caller wait until the fan club's effect is over before it shows something else.
    bool IsShowUnlockEffectPlaying() const { return _coUnlock.IsRunning(); }

    // Checked at each step, as the content also moves by dragging and springing, without a click
    // on an arrow.
    void OnStep() override { ArrowCheck(); }

  private:
    void ArrowCheck();
    // way is a share of the window's height: positive towards the lower buttons, negative towards
    // the upper ones.
    void ScrollOn(float way);
    void ClickArrowUp();
    void ClickArrowDown();
    void ShowFanClubLock(bool isLocked);
    // Also called by PlayerNews when the level changes.
    void RefreshClanLock();

    void ClickDailyBtn();
    void ClickNoticeBtn();
    void ClickSocialBtn();
    void ClickFriendBtn();
    void ClickCharacterBookBtn();
    void ClickTeamMakerBtn();
    void ClickGoodMakeBtn();
    void ClickFanClubBtn();
    void ClickClanBtn();

    // Runs from the start of the effect until half a second after the lock has gone.
    RoutineHandle _coUnlock;

    Child<ScrollView> NAMED(scrollView);
    Click NAMED(dailyBtn, &LobbyHomeBtns::ClickDailyBtn, Inside(scrollView));
    Click NAMED(noticeBtn, &LobbyHomeBtns::ClickNoticeBtn, Inside(scrollView));
    Click NAMED(socialBtn, &LobbyHomeBtns::ClickSocialBtn, Inside(scrollView));
    Click NAMED(friendBtn, &LobbyHomeBtns::ClickFriendBtn, Inside(scrollView));
    Click NAMED(characterBookBtn, &LobbyHomeBtns::ClickCharacterBookBtn, Inside(scrollView));
    Click NAMED(teamMakeBtn, &LobbyHomeBtns::ClickTeamMakerBtn, Inside(scrollView));
    Click NAMED(goodMakeBtn, &LobbyHomeBtns::ClickGoodMakeBtn, Inside(scrollView));
    Click NAMED(fanClubBtn, &LobbyHomeBtns::ClickFanClubBtn, Inside(scrollView));
    // Turns grey with the lock, and is the place where the effect plays.
    Child<Sprite> NAMED(fanClubBtnSprite, Inside(fanClubBtn));
    Child<Widget> NAMED(fanClubLockObj, Inside(fanClubBtn));
    Child<Label> NAMED(fanClubBtnLockLabel, Inside(fanClubLockObj));
    Click NAMED(clanBtn, &LobbyHomeBtns::ClickClanBtn, Inside(scrollView));
    Child<Sprite> NAMED(clanBtnSprite, Inside(clanBtn));
    Child<Widget> NAMED(clanLockObj, Inside(clanBtn));
    Child<Label> NAMED(clanBtnLockLabel, Inside(clanLockObj));
    // The arrows are not inside scrollView, so they keep their places while the buttons move.
    Click NAMED(arrowUpSprite, &LobbyHomeBtns::ClickArrowUp);
    Click NAMED(arrowDownSprite, &LobbyHomeBtns::ClickArrowDown);
};

}  // namespace vyr
