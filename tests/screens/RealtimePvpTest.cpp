// The lobby of matches in real time, by touches, against the local server.
#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "client/records/ClientRankContents.h"
#include "data/load/InfoManager.h"
#include "data/records/GachaInstances.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/RealPvpInfo.h"
#include "engine/Scene.h"
#include "lobby/shell/LobbyManager.h"
#include "server/league/Contests.h"
#include "server/league/TimeBoxes.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {
namespace {

// Walks through the lobby's real-time match screen by touch and compares labels and popups with
// the records the client holds of the player. The fixture gets to the lobby; each test then opens
// the screen, taps objects by their path and runs frames until a condition holds. A test that
// needs a special start changes the server's account before opening, or the client's own records
// between two visits.
const std::string Main = "LobbyRealtimePvpManager/rootObj/realtimePvpMain/";
const std::string Boxes = Main + "timeBoxes/timeBoxGrid/timeBoxPattern";

class RealtimePvpScreen : public GameTest {
  protected:
    RealtimePvpScreen() { GoToLobby(); }

    static ClientPlayerInstance& Player() { return *GameManager::MyPlayer(); }
    PlayerAccount& Account() { return *server->Accounts().Get(GameManager::MyPlayerId(), InfoManager::Now()); }
    static int32_t Coins() { return Player().Property->GetProperty(PropertyType::RealPvpCoin); }
    // The label groups its digits with commas, so they are dropped before comparing: "1,250"
    // becomes "1250", as std::to_string writes it.
    static std::string ShownCoins() {
        std::string text = TextOf(Main + "realPvpCoinLabel");
        std::erase(text, ',');
        return text;
    }
    // The help popup isn't there at each visit, so it is closed only if shown; the frames before
    // and after let it come and go.
    void Open() {
        LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyRealtimePvp);
        Until([] { return IsCurrent(SceneType::LobbyRealtimePvp); });
        Frames(300);
        if (IsShown("PopupHelp/closeButton")) Tap("PopupHelp/closeButton");
        Frames(300);
    }
    void TapSoon(const std::string& path) {
        Until([&] { return CanTap(path); });
        Tap(path);
    }
};

TEST_F(RealtimePvpScreen, ABoxOpensWithTimeOrForRubies) {
    Open();
    int32_t coins = Coins();
    TapSoon(Boxes + "0");  // it has been open for long
    Frames(200);
    EXPECT_TRUE(IsShown("PopupTimeBox/freeOpenButton"));
    Tap("PopupTimeBox/freeOpenButton");
    TapSoon("PopupTimeBoxReward/skipButton");
    Frames(100);
    EXPECT_EQ(ShownCoins(), std::to_string(coins));  // they are still to fly there
    Tap("PopupTimeBoxReward/okButton");
    // Coins() is read anew each time, so the wait ends only when label and record agree.
    Until([&] { return ShownCoins() == std::to_string(Coins()); });
    EXPECT_GT(Coins(), coins);
    // The grid counts from 0 and the slots from 1: pattern "0" is slot 1. Class 0 means the slot
    // holds no box any more.
    EXPECT_EQ(Player().TimeBoxSlotList.At(1)->BoxClassId, 0);

    int32_t rubies = Player().Ruby();
    TapSoon(Boxes + "1");
    Frames(200);
    Tap("PopupTimeBox/rubyOpenButton");
    TapSoon("PopupMessage/okButton");
    TapSoon("PopupTimeBoxReward/skipButton");
    EXPECT_LT(Player().Ruby(), rubies);
}

TEST_F(RealtimePvpScreen, APlaceForBoxesIsBought) {
    Open();
    // Slot 5 lies behind pattern "4". Its price comes from the table, so the check stays right
    // when the price changes.
    int32_t rubies = Player().Ruby(), price = InfoManager::RealPvpInfo().TimeBoxSlots.At(5).OpenValue;
    TapSoon(Boxes + "4");
    TapSoon("PopupMessage/okButton");
    Until([&] { return Player().TimeBoxSlotList.Contains(5); });
    EXPECT_EQ(Player().Ruby(), rubies - price);
}

TEST_F(RealtimePvpScreen, APlaceForBoxesOpensOnceItsTierIsReached) {
    // Both places are taken from the server's account before the screen opens; at season index 3
    // only place 3 may come back.
    for (uint8_t slot : {3, 4}) Account().Contests->Boxes.Remove(slot);
    Open();
    Until([] { return Player().TimeBoxSlotList.Contains(3); });
    Until([] { return !FrontUiManager::IsScreenLocked(); });
    EXPECT_EQ(Player().RealPvP->SeasonIndex(), 3);
    EXPECT_FALSE(Player().TimeBoxSlotList.Contains(4));  // that of the next tier
}

TEST_F(RealtimePvpScreen, TheLastWinOfATierIsShownOnce) {
    Open();
    LobbyManager::GetInstance()->ClickBackBtn();
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    // As a match leaves it.
    SeasonRealPvpInstance& season = *Player().RealPvP->Season();
    int32_t before = season.TierIndex;
    // One point below the top of the old tier: with a MaxPoint of 100 this is 99.
    auto last = int16_t(InfoManager::RealPvpInfo().GetTierData(season.TierIndex).MaxPoint - 1);
    Player().RealPvP->SetLastCheckTier(season.TierIndex, last);
    season.TierIndex++;
    season.TierPoint = 0;
    // A copy, so the box in the list stays as it is until UpdateTimeBoxSlot gets the new one.
    auto box = std::make_shared<TimeBoxSlotInstance>(*Player().TimeBoxSlotList.At(4));
    box->SetNewBox(1);
    Player().UpdateTimeBoxSlot(box);
    Player().SetNewTimeBoxSlot(box);
    Open();
    Until([] { return !Player().NewTimeBoxSlot && !FrontUiManager::IsScreenLocked(); });
    // Index 0 means no tier is left to show, so the next visit has nothing to repeat.
    EXPECT_EQ(Player().RealPvP->LastCheckTierIndex, 0);
    EXPECT_EQ(Player().RealPvP->SeasonIndex(), before + 1);
    TapSoon(Main + "rankingButton");
    Until([] { return IsShown("PopupPvPSeasonRanking"); });
}

}  // namespace
}  // namespace vyr
