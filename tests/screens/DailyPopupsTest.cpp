// The mail box and the attendance popup, against the local server.
#include "Game.h"
#include "app/NoticeBoard.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "core/common/Files.h"
#include "data/enums/MoveSceneType.h"
#include "data/load/InfoManager.h"
#include "data/records/EventInstances.h"
#include "data/records/MailInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/AttendanceInfo.h"
#include "data/tables/AttendanceRewardInfo.h"
#include "data/tables/ChoiceGoodInfo.h"
#include "data/tables/StackItemInfo.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "lobby/daily/PopupLobbyHomeAttendance.h"
#include "lobby/gacha/show/GachaShowManager.h"
#include "lobby/gacha/show/GachaShowTotalResult.h"
#include "lobby/mail/PopupLobbyHomeMail.h"
#include "lobby/notice/PopupNotice.h"
#include "lobby/notice/PopupNoticeBanner.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/ShowPorts.h"

namespace vyr {
namespace {

// Drives the mail box, the attendance calendar and the notice popups through taps, with a local
// server answering in the same process. A test puts matching state into the server's account and
// the client's player, opens a popup, waits for what must appear and then compares both sides.
// Whatever is set up on one side only will differ from what the other side knows. The constructor
// logs in and sets the attendance step to 0 on both sides, so the day's reward can be taken.
// Helpers that tap also wait for the popups to settle, and the tests rely on that order.
class DailyPopups : public GameTest {
  protected:
    DailyPopups() {
        GoToLobby();
        Account()->Attendance->RewardStep = GameManager::MyPlayer()->Attendance->RewardStep = 0;
    }
    // Looks the account up anew at each call, by the player's id and the present time. What is
    // changed through it is the server's state; the client's copy has to be changed separately.
    std::shared_ptr<PlayerAccount> Account() {
        return server->Accounts().Get(GameManager::MyPlayerId(), InfoManager::Now());
    }
    static int32_t Rubies() { return GameManager::MyPlayer()->Property->GetProperty(PropertyType::RubyFree); }
    // Shows the popup and lets 300 frames pass. It suits popups that open without a message or a
    // reward on top; tests that expect one call PopupManager::Show themselves and wait for that
    // instead.
    void Open(PopupType type) {
        PopupManager::Show(type);
        Frames(300);  // it has opened
    }
    // Waits for the reward popup instead of assuming it, since it comes only after the server has
    // answered. The 300 frames let it open before the tap, and the last 60 let the popup beneath
    // take touches, so a caller may tap there at once.
    void CloseReward() {
        Until([] { return IsShown("PopupReward/okButton"); });
        Frames(300);
        Tap("PopupReward/okButton");
        Until([] { return !IsShown("PopupReward"); });
        Frames(60);  // what lies below takes touches again
    }

    // A new mail, whose button the player taps.
    void TakeMail(const RewardGoodFixed& good) {
        // The server makes the mail and thereby its id. The client gets a copy under the same id,
        // so the request it sends names a mail that the server knows. The expiry is set before the
        // copy is made, so both sides agree on it.
        auto mail = Account()->AddMail(LogActionType::AttendanceTakeReward, good, InfoManager::Now());
        mail->ExpireDate = InfoManager::Now().AddHours(1);
        GameManager::MyPlayer()->MailList.Set(mail->Id, std::make_shared<MailInstance>(*mail));
        // The mail must be in the client's list before the box opens. The tap goes to row 0, so
        // this helper counts on the new mail being listed first.
        Open(PopupType::LobbyHomeMail);
        Tap("PopupLobbyHomeMail/mailList/dragPanel/PopupLobbyHomeMailObj0/takeButton");
    }
    // Says yes to it, and skips the show. The box is there again then.
    void SeeDraw() {
        Until([] { return IsShown("PopupMessage/okButton"); });
        Frames(300);
        // Counted before the yes, since that tap sends the request. By the time the show can be
        // touched the list must be one shorter, and no reward may be left in the queue for an
        // ordinary reward popup.
        size_t mails = GameManager::MyPlayer()->MailList.size();
        Tap("PopupMessage/okButton");
        Until([] { return GachaShowPort::Get().IsShow(); });
        GachaShowManager& show = *GachaShowManager::GetInstance();
        Until([&] { return show.touchText->IsActive(); });
        EXPECT_EQ(GameManager::MyPlayer()->GetRewardArrayCount(), 0);
        EXPECT_EQ(GameManager::MyPlayer()->MailList.size(), mails - 1);
        // One tap on skip need not reach the end, so it is tapped every 10 frames until the total
        // result is there.
        while (!show.totalResult->IsShow()) {
            Tap(*show.skipButton);
            Frames(10);
        }
        // The result is shown some time before it may be closed, so the close button is tapped
        // only once CanClose says yes.
        Until([&] { return show.totalResult->CanClose(); }, 0.05f);
        Tap(*show.totalResult->closeBtnObj);
        Until([] { return !GachaShowPort::Get().IsShow(); });
        EXPECT_TRUE(PopupManager::IsShowPopup(PopupType::LobbyHomeMail));
        PopupManager::CloseTop();
        Frames(100);
    }
};

// Takes a single mail first and the remaining ones with one tap, then checks list, log and rubies.
// The log starts empty here: after the first mail it counts 1, and after the other mails - 1 it
// holds exactly as many as the box did at the start.
TEST_F(DailyPopups, MailIsTakenFromTheBoxAndStandsInTheLog) {
    size_t mails = GameManager::MyPlayer()->MailList.size();
    // One mail is taken alone and at least one more must be left for the button that takes all,
    // hence two or more. ASSERT stops the test here, as the later taps would find nothing.
    ASSERT_GT(mails, 1u);
    int32_t rubies = Rubies();
    Open(PopupType::LobbyHomeMail);
    EXPECT_EQ(TextOf("PopupLobbyHomeMail/countLabel"), std::to_string(mails) + "/100");
    Tap("PopupLobbyHomeMail/mailList/dragPanel/PopupLobbyHomeMailObj0/takeButton");
    CloseReward();
    EXPECT_EQ(GameManager::MyPlayer()->MailList.size(), mails - 1);
    // Only the free rubies are counted, so the first mail has to bring some of those.
    EXPECT_GT(Rubies(), rubies);

    Tap("PopupLobbyHomeMail/logButton");
    Until([] { return IsShown("PopupLobbyHomeMail/mailButton"); });
    EXPECT_EQ(TextOf("PopupLobbyHomeMail/countLabel"), "1/100");
    Tap("PopupLobbyHomeMail/mailButton");
    Tap("PopupLobbyHomeMail/takeAllButton");
    CloseReward();
    EXPECT_EQ(TextOf("PopupLobbyHomeMail/countLabel"), "0/100");
    EXPECT_EQ(GameManager::MyPlayer()->MailLogList.size(), mails);
}

// Expiry happens while the box is open, without a tap or a new opening. The log is visited once
// beforehand and left again, so the mail has to move into a log that has already been shown.
TEST_F(DailyPopups, AMailThatBecomesTooOldLeavesTheOpenBoxForTheLog) {
    Open(PopupType::LobbyHomeMail);
    Tap("PopupLobbyHomeMail/logButton");
    Until([] { return IsShown("PopupLobbyHomeMail/mailButton"); });
    Tap("PopupLobbyHomeMail/mailButton");
    // A copy of the shared pointer, not of the mail. It keeps the mail alive after the list has
    // dropped it, and lets the test check below that the very same object stands in the log.
    auto mail = GameManager::MyPlayer()->MailList.begin()->second;
    size_t mails = GameManager::MyPlayer()->MailList.size();
    mail->ExpireDate = InfoManager::Now();
    Until([&] { return GameManager::MyPlayer()->MailList.size() == mails - 1; });
    // The list shrinks first; the label gets two more frames to follow.
    Frames(2);
    EXPECT_EQ(TextOf("PopupLobbyHomeMail/countLabel"), std::to_string(mails - 1) + "/100");
    EXPECT_EQ(GameManager::MyPlayer()->MailLogList.front(), mail);
    // A RewardDate that was never set tells a mail that expired from one that was taken.
    EXPECT_EQ(mail->RewardDate, DateTime());
}

TEST_F(DailyPopups, ARefusedMailStaysAndCanBeTakenLater) {
    size_t mails = GameManager::MyPlayer()->MailList.size();
    Open(PopupType::LobbyHomeMail);
    // Only the next packet of this kind is refused. The second tap on the same button therefore
    // reaches the server as usual and brings the reward.
    server->RefuseNext(PacketType::MailGetReward, ResultCode::StateError);
    Tap("PopupLobbyHomeMail/mailList/dragPanel/PopupLobbyHomeMailObj0/takeButton");
    Until([] { return IsShown("PopupMessage/okButton"); });
    Frames(300);
    Tap("PopupMessage/okButton");
    Frames(300);
    EXPECT_EQ(GameManager::MyPlayer()->MailList.size(), mails);
    Tap("PopupLobbyHomeMail/mailList/dragPanel/PopupLobbyHomeMailObj0/takeButton");
    CloseReward();
    EXPECT_EQ(GameManager::MyPlayer()->MailList.size(), mails - 1);
}

// Twice: who was drawn before is a duplicate then, and the list of drawn goods begins anew.
TEST_F(DailyPopups, WhatACouponInTheMailBringsIsShownAsADraw) {
    for (int i = 0; i < 2; i++) {
        // The same coupon is mailed in both rounds. SeeDraw closes the box at its end, so the
        // second round opens it afresh.
        TakeMail({GoodType::GachaCoupon, 1, 0, 3});
        SeeDraw();
    }
}

TEST_F(DailyPopups, TakingAllTellsWhyNothingComes) {
    // The full stack must be the only thing to take. With other mails in the list, taking all
    // would bring something and there would be no reason to tell.
    GameManager::MyPlayer()->MailList.Clear();
    constexpr int32_t potion = 102;
    auto held = GameManager::MyPlayer()->StackItemList.At(potion);
    // Fills the stack to the limit that the item's own record gives, so that even one more doesn't
    // fit. Only the client's stack is filled.
    held->Set(potion, InfoManager::StackItemInfos().At(potion)->MaxStack);
    TakeMail({GoodType::StackItem, potion, 0, 1});
    std::string reason = TextOf("FrontUiManager/toast/ground/textLabel");
    // The first toast must be gone before the second tap. Otherwise the checks below would read
    // the old text and pass without a new toast. LongFrame shortens that wait.
    Until([] { return !IsShown("FrontUiManager/toast/ground"); }, LongFrame);
    Tap("PopupLobbyHomeMail/takeAllButton");
    // Stops here if there is no toast, since the comparison of its text would then tell nothing.
    ASSERT_TRUE(IsShown("FrontUiManager/toast/ground"));
    EXPECT_EQ(TextOf("FrontUiManager/toast/ground/textLabel"), reason);
}

// And is somebody new, as long as there is one.
TEST_F(DailyPopups, WhoIsChosenInTheMailComesLikeADraw) {
    constexpr int32_t selector = 1;
    const auto& goods = InfoManager::ChoiceGoodInfos().At(selector)->Goods;
    // Finds the client's record of a unit by the class id that the good carries. The result is
    // used without a null check, so the record must exist even for units that aren't owned.
    auto unitOf = [](const RewardGoodFixed& good) {
        return GameManager::MyPlayer()->GetUnitByClassId(good.TypeValue);
    };
    const size_t chosen = 5;  // further than is seen at first
    for (size_t i = 0; i <= chosen; i++) {
        // Ownership is set on both sides: the client picks the card by its own records, while the
        // server decides by its account. GetOrAddUnit makes the account's record where there is
        // none.
        unitOf(goods[i])->SetBorned(i < chosen);
        Account()->GetOrAddUnit(goods[i].TypeValue).SetBorned(i < chosen);
    }
    TakeMail({GoodType::ChoiceGood, selector, 0, 1});
    Until([] { return IsShown("PopupMailRewardChoice/selectButton"); });
    Frames(60);
    // Being tappable proves that the card has been scrolled into view; existing would not be
    // enough.
    EXPECT_TRUE(CanTap("PopupMailRewardChoice/scrollView/objGrid/cardPattern" + std::to_string(chosen) +
                       "/cardButton"));
    Tap("PopupMailRewardChoice/selectButton");
    SeeDraw();
    EXPECT_TRUE(unitOf(goods[chosen])->IsBorned());
}

// No button of the calendar is tapped: opening it takes the day, and closing the reward ends its
// turn. The callback writes to a local variable, so it must not be called after the test has
// returned.
TEST_F(DailyPopups, TheDayIsTakenByItselfAndTheChainGoesOn) {
    bool isFinished = false;
    EXPECT_TRUE(PopupLobbyHomeAttendance::IsAnythingWaiting());
    PopupManager::Show<PopupLobbyHomeAttendance>({.finished = [&] { isFinished = true; }});
    CloseReward();
    EXPECT_TRUE(isFinished);
    EXPECT_FALSE(PopupLobbyHomeAttendance::IsAnythingWaiting());
    EXPECT_EQ(Account()->Attendance->RewardStep, 1);
}

// It is taken in the same popup, which whatever comes next would replace.
TEST_F(DailyPopups, TheChainWaitsForTheRewardOfAStreak) {
    Account()->Attendance->ContinueReward = GameManager::MyPlayer()->Attendance->ContinueReward = 1;
    bool isFinished = false;
    PopupManager::Show<PopupLobbyHomeAttendance>({.finished = [&] { isFinished = true; }});
    CloseReward();
    // The day has been taken, but the reward of the streak still waits, so the callback may not
    // have come yet. It comes once that reward has been taken by a tap on the icon and the popup
    // has been closed.
    EXPECT_FALSE(isFinished);
    Object* icon = Scenes::FindObject("PopupLobbyHomeAttendance/dailyObj/streakIconObj");
    Tap(*icon->GetComponentInChildren<TouchBox>());
    CloseReward();
    EXPECT_EQ(Account()->Attendance->ContinueReward, 0);
    Tap("PopupLobbyHomeAttendance/closeButton");
    Until([&] { return isFinished; });
}

// The popup is kept; what it knew yesterday is not.
TEST_F(DailyPopups, TheNextDayIsTakenToo) {
    PopupManager::Show<PopupLobbyHomeAttendance>();
    CloseReward();
    Tap("PopupLobbyHomeAttendance/closeButton");
    Until([] { return !PopupManager::IsShowPopup(); });
    // The server's progress is raised first and the client gets the resulting value, so both stand
    // on the same new day. RewardStep is left alone and lags behind by one, which makes a reward
    // due again.
    GameManager::MyPlayer()->Attendance->Progress = ++Account()->Attendance->Progress;
    PopupManager::Show<PopupLobbyHomeAttendance>();
    CloseReward();
    EXPECT_EQ(Account()->Attendance->RewardStep, 2);
    EXPECT_FALSE(PopupLobbyHomeAttendance::IsAnythingWaiting());
}

// A null record must show as an empty calendar, with a streak of 0 out of 3, that can still be
// closed. The record is removed only after the constructor, which writes to it.
TEST_F(DailyPopups, TheCalendarOpensWithoutItsRecord) {
    GameManager::MyPlayer()->Attendance = nullptr;  // the server refused it at the login
    Open(PopupType::LobbyHomeAttendance);
    EXPECT_EQ(TextOf("PopupLobbyHomeAttendance/dailyObj/streakProgressLabel"), "0/3");
    Tap("PopupLobbyHomeAttendance/closeButton");
    Until([] { return !IsShown("PopupLobbyHomeAttendance"); });
}

TEST_F(DailyPopups, AnEventHasABoardOfItsOwnWithALargeLastDay) {
    const std::string board = "PopupLobbyHomeAttendance/dailyObj/board/";
    PopupManager::Show<PopupLobbyHomeAttendance>();
    CloseReward();
    // Goes to the event, back, and to the event again, so that each board also has to hide what
    // the other has shown. The loop ends on tab 1, which leaves the event's board open for the
    // check mark below.
    for (int tab : {1, 0, 1}) {
        Tap("PopupLobbyHomeAttendance/dailyObj/boardTabs/tabPattern" + std::to_string(tab));
        Frames(10);
        EXPECT_EQ(IsShown(board + "eventObj/finalDay/countLabel"), tab == 1);
        EXPECT_EQ(IsShown(board + "scrollView/dayGrid/dayPattern0/dayLabel"), tab == 0);
    }
    EXPECT_TRUE(IsShown(board + "eventObj/eventScrollView/eventGrid/eventDayPattern0/checkSprite"));
}

// Amounts of one kind are added up across answers: 1400 and 1200 make 2600. The 5 that went to the
// mail stay an entry of their own, though they are gold too. The entries keep the order in which
// they first came.
TEST(Gains, OfSeveralAnswersAreSummedUpUnlessTheyWentToTheMail) {
    auto gold = [](int32_t count, bool isMail) {
        return RewardGoodShowData{{GoodType::Property, static_cast<int32_t>(PropertyType::Gold), 0, count},
                                  isMail};
    };
    Gains gains;
    gains.AddGoods({gold(1400, false), gold(5, true)});
    gains.AddGoods({gold(1200, false)});
    ASSERT_EQ(gains.Goods.size(), 2u);
    EXPECT_EQ(gains.Goods[0].Reward.Count, 2600);
    EXPECT_EQ(gains.Goods[1].Reward.Count, 5);
}

TEST_F(DailyPopups, OnlyAFinishedBoardIsStamped) {
    const std::string stamp =
        "PopupLobbyHomeAttendance/dailyObj/board/allCompletePanel/allCompleteStampSprite";
    AttendanceInstance& mine = *GameManager::MyPlayer()->Attendance;
    size_t days = InfoManager::AttendanceRewardInfos().At(mine.ClassId)->RewardSteps.size();
    // Full, one short, full again: the middle round proves that the popup takes the stamp away
    // again, the last that it brings it back.
    for (size_t taken : {days, days - 1, days}) {
        // With Progress equal to RewardStep no day is due, so no reward popup gets in the way and
        // Open is enough. The cast needs a board of at most 255 days.
        mine.Progress = mine.RewardStep = static_cast<uint8_t>(taken);
        Open(PopupType::LobbyHomeAttendance);
        EXPECT_EQ(IsShown(stamp), taken == days) << taken;
        Tap("PopupLobbyHomeAttendance/closeButton");
        Until([] { return !PopupManager::IsShowPopup(); });
    }
}

// The screen must not stay locked.
TEST_F(DailyPopups, ARefusedDayEndsItsTurn) {
    bool isFinished = false;
    // Set up before the popup is shown, because opening it already sends the request.
    server->RefuseNext(PacketType::AttendanceTakeReward, ResultCode::StateError);
    PopupManager::Show<PopupLobbyHomeAttendance>({.finished = [&] { isFinished = true; }});
    Until([] { return IsShown("PopupMessage/okButton"); });
    Frames(300);
    Tap("PopupMessage/okButton");
    // Both have to hold: the chain was told to go on, and the close button takes touches again
    // although the day wasn't granted.
    Until([&] { return isFinished && CanTap("PopupLobbyHomeAttendance/closeButton"); });
    Tap("PopupLobbyHomeAttendance/closeButton");
    Until([] { return !PopupManager::IsShowPopup(); });
}

TEST_F(DailyPopups, PlayingTimeIsRewardedInOrder) {
    const auto& steps = InfoManager::AttendanceInfo().TimeRewards;
    // Moves the login back on both sides, so that the given number of minutes seems to have been
    // played. Client and server have to agree on what is due.
    auto play = [&](int32_t minutes) {
        DateTime begin = InfoManager::Now().AddMinutes(-minutes);
        GameManager::MyPlayer()->DailyProperty->LoginDate = Account()->Player->DailyProperty->LoginDate =
            begin;
    };
    PopupManager::Show<PopupLobbyHomeAttendance>();
    CloseReward();
    // One minute more than the second step needs makes the first two due together. One tap takes
    // both, so PlayingReward becomes 2, and the button goes because the third step isn't reached.
    play(steps[1].NeedMinutes + 1);
    Tap("PopupLobbyHomeAttendance/tabs/tabPattern1");
    Until([] { return IsShown("PopupLobbyHomeAttendance/timeRewards/takeAllButton"); });
    Tap("PopupLobbyHomeAttendance/timeRewards/takeAllButton");
    CloseReward();
    EXPECT_EQ(GameManager::MyPlayer()->DailyProperty->PlayingReward, 2);
    EXPECT_FALSE(IsShown("PopupLobbyHomeAttendance/timeRewards/takeAllButton"));
}

// ---- notices ----

TEST_F(DailyPopups, ANoticeShowsItsTextAndPictureAndIsSeenThen) {
    EXPECT_TRUE(PopupNotice::HasNew());
    Open(PopupType::Notice);
    EXPECT_EQ(TextOf("PopupNotice/detailObj/detailTitleLabel"),
              TextOf("PopupNotice/noticeList/dragPanel/PopupNoticeObj0/titleLabel"));
    Until([] { return IsShown("PopupNotice/detailObj/scrollView/bodyObj/picture"); });
    EXPECT_NE(TextOf("PopupNotice/detailObj/scrollView/bodyObj/textPattern0"), "");

    // The download was cut, and the server has another address by now.
    for (const auto& file : std::filesystem::directory_iterator(GameManager::PatchPath() + "Notice")) {
        std::string text = ReadTextFile(file).value();
        if (size_t at = text.find("http://127.0.0.1:"); at != std::string::npos)
            WriteFile(file, BytesOf(text.replace(at, 22, "http://127.0.0.1:1")));
        else
            std::filesystem::remove(file);
    }
    PopupManager::CloseTop();
    Open(PopupType::Notice);
    // The picture has to come again although its stored copy is gone and the stored address leads
    // to port 1.
    Until([] { return IsShown("PopupNotice/detailObj/scrollView/bodyObj/picture"); });
    Tap("PopupNotice/noticeList/dragPanel/PopupNoticeObj1/button");
    Until([] { return IsShown("PopupNotice/detailObj/scrollView/bodyObj/picture"); });
    // Two notices have been opened, yet something new is left until the other tab has been visited
    // as well.
    EXPECT_TRUE(PopupNotice::HasNew());
    Tap("PopupNotice/tabs/tabPattern0");
    EXPECT_FALSE(PopupNotice::HasNew());
}

TEST_F(DailyPopups, ANoticeWithoutItsTextSaysSoAndTheOthersCanBeRead) {
    std::vector<std::shared_ptr<NoticeInstance>> notices = {NoticeBoard::NoticeList().front()};
    // A copy, so that the notice that can be read stays as it is. The raised Priority puts the
    // lost one on top: it is opened first, and the readable one is found in row 1.
    auto lost = std::make_shared<NoticeInstance>(*notices.front());
    lost->Id = 9999;  // the server knows none of that number
    lost->Priority++;
    lost->ContentType = NoticeInstance::NoticeContentType::XmlText;
    notices.push_back(lost);
    NoticeBoard::SetNotice(notices);
    // Not through Open, since a message about the missing text is expected on top of the popup. It
    // is waited for and answered first.
    PopupManager::Show(PopupType::Notice);
    Until([] { return IsShown("PopupMessage/okButton"); });
    Frames(300);
    Tap("PopupMessage/okButton");
    Frames(100);
    EXPECT_FALSE(IsShown("PopupNotice/detailObj/scrollView/bodyObj/textPattern0"));
    Tap("PopupNotice/noticeList/dragPanel/PopupNoticeObj1/button");
    Until([] { return IsShown("PopupNotice/detailObj/scrollView/bodyObj/textPattern0"); });
}

TEST_F(DailyPopups, BannersComeOneAfterTheOtherAndCanBeHiddenForToday) {
    // Copied from the first banner, but with an id of its own, as hiding for today has to tell the
    // two apart. Its picture can't be loaded.
    auto second = std::make_shared<NoticeInstance>(*NoticeBoard::PopupBannerList().front());
    second->Id++;
    second->ImageUri = "https://127.0.0.1:1/gone.png";  // nobody answers there
    NoticeBoard::SetNotice({NoticeBoard::PopupBannerList().front(), second});
    bool isFinished = false;
    PopupManager::Show<PopupNoticeBanner>({.finished = [&] { isFinished = true; }});
    Until([] { return IsShown("PopupNoticeBanner/picture"); });
    Frames(300);
    Tap("PopupNoticeBanner/hideButton");
    Tap("PopupNoticeBanner/closeButton");
    Frames(400);
    // Closing the first banner brings the second, which shows no picture but still has its turn
    // and its close button.
    EXPECT_FALSE(isFinished);
    EXPECT_FALSE(IsShown("PopupNoticeBanner/picture"));
    Tap("PopupNoticeBanner/closeButton");
    Until([&] { return isFinished; });
    // Hide was tapped for the first banner only and must not carry over to the second. A failed
    // download may not leave a file either, or it would pass for the picture next time.
    EXPECT_TRUE(PopupNoticeBanner::IsAnythingToShow());  // the second one again
    EXPECT_FALSE(NoticeFiles("NoticeBanner").Has("gone"));
}

// The name becomes part of a path on disk, so the ending is cut off and what could lead out of the
// folder gives no name. Without its ending "...png" is "..", the parent folder; a backslash
// separates folders on Windows, and %2e is a dot written in another way.
TEST(NoticeFiles, AreNamedAfterTheLastPartOfTheirAddress) {
    const std::pair<const char*, const char*> names[] = {
        {"https://a.b/c/summer.png", "summer"},
        {"https://a.b/c/summer", "summer"},
        {"https://a.b/c/..", ""},
        {"https://a.b/c/...png", ""},
        {"https://a.b/c\\d.png", ""},
        {"https://a.b/%2e%2e", ""},
    };
    for (auto [address, name] : names) EXPECT_EQ(NoticeFiles::NameOf(address), name) << address;
}

// One that leads to the home screen only closes there, and the next one comes.
TEST_F(DailyPopups, ABannerOfTheHomeScreenOnlyClosesThere) {
    auto banner = std::make_shared<NoticeInstance>(*NoticeBoard::PopupBannerList().front());
    // With the link emptied, QuickType decides where the banner leads. The second is copied after
    // both changes, so it leads to the home screen too.
    banner->LinkUrl = {};
    banner->QuickType = static_cast<int16_t>(MoveSceneType::HomeStamina);
    auto second = std::make_shared<NoticeInstance>(*banner);
    second->Id = banner->Id + 1;
    NoticeBoard::SetNotice({banner, second});
    bool isFinished = false;
    const LobbyScene* home = LobbyManager::GetInstance()->GetCurrentLobbyScene();
    PopupManager::Show<PopupNoticeBanner>({.finished = [&] { isFinished = true; }});
    for (int i = 0; i < 2; i++) {
        // Checked at the start of both rounds: after the first tap one banner is still to come, so
        // the callback must wait for the second.
        EXPECT_FALSE(isFinished);
        Until([] { return IsShown("PopupNoticeBanner/picture"); });
        Frames(300);
        Tap("PopupNoticeBanner/bannerButton");
        Frames(60);
    }
    Until([&] { return isFinished; });
    EXPECT_EQ(LobbyManager::GetInstance()->GetCurrentLobbyScene(), home);
}

}  // namespace
}  // namespace vyr
