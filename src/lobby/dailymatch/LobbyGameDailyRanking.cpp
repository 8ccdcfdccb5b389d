/*
 * Fills the ranking screen of the daily match: the two schools of the day, the player's own row
 * and the list of ranked players. Init sets up the rows and the timeline and must come before
 * Show, which redraws the screen at each opening. The list arrives by callback and grows when its
 * last row is filled. The own row comes from the rank already held or, without one, from the
 * player's squad.
 */
#include "lobby/dailymatch/LobbyGameDailyRanking.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "client/rules/SquadRules.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/records/RankInstances.h"
#include "data/records/SeasonInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UiTimelineInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/world/Timeline.h"
#include "lobby/dailymatch/LobbyGameDailyReward.h"
#include "lobby/pvp/PopupPvPSeasonReward.h"
#include "net/web/RankMessages.h"
#include "ui/ResourceManager.h"
#include "ui/pieces/Countdown.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::LobbyGameDailyRanking)
COMPONENT(vyr::LobbyGameDailyRankingObj)

namespace vyr {

static ClientRankContentDailyMatchInstance& Daily() { return *MyPlayer()->DailyMatch; }

void LobbyGameDailyRanking::Init() {
    rankingList->dragPanel->Init<LobbyGameDailyRankingObj>(
        nullptr, [this](int index, LobbyGameDailyRankingObj& row) { SetObj(index, row); });
    _timeline = UiTimelineDirector::MakeCustomDirector(UiTimelineInfo::CustomType::DailyRanking, GetObject());
}

void LobbyGameDailyRanking::Show() {
    On();
    ShowSchools();
    dailyReward->Refresh();
    Daily().RefreshRankingListCheck(Daily().GetSeason()->SeasonId,
                                    Bound(this, &LobbyGameDailyRanking::RankingRefresh));
    RefreshMyRanking();
    // Without a timeline the screen simply stands still; otherwise it is wound back so that it
    // plays from the start at each opening.
    if (!_timeline) return;
    _timeline->SetTime(0);
    _timeline->Play();
}

void LobbyGameDailyRanking::ShowSchools() {
    const int32_t ids[] = {Daily().SchoolId1, Daily().SchoolId2};
    for (int i = 0; i < 2; i++) {
        // An id missing from the table gives image 0 instead of a null access.
        const SchoolInfo* school = InfoManager::SchoolInfos().Find(ids[i]);
        ResourceManager::SetSchoolIconTexture(schoolTextures[i], school ? school->ImgId : 0);
        schoolLabels[i].SetText(LanguageManager::GetTypeText(LanguageType::SchoolBattleName, ids[i]));
        selectSprites[i].SetActive(ids[i] == Daily().SelectSchoolId);
    }
}

// ---- the others ----

void LobbyGameDailyRanking::RankingRefresh(bool) {
    // The count follows the list that is held, whichever way the request went.
    rankingList->SetCount(static_cast<int>(Daily().RankingList.size()), true);
}

// The last row asks for those that follow.
void LobbyGameDailyRanking::SetObj(int index, LobbyGameDailyRankingObj& row) {
    const auto& players = Daily().RankingList;
    // Guards against a row index beyond the list that is held now.
    if (static_cast<size_t>(index) >= players.size()) return;
    row.Set(*players.Items()[static_cast<size_t>(index)], RankContentType::DailyMatch);
    // With 50 players the row of index 49 asks for more, and ShowMore raises the count if that
    // worked.
    if (static_cast<size_t>(index) + 1 == players.size())
        Daily().FetchNextRanking(Daily().GetSeason()->SeasonId,
                                 Bound(this, &LobbyGameDailyRanking::ShowMore));
}

void LobbyGameDailyRanking::ShowMore(bool isSuccess) {
    if (isSuccess) rankingList->SetCount(static_cast<int>(Daily().RankingList.size()), false);
}

// ---- the player ----

void LobbyGameDailyRanking::RefreshMyRanking() {
    // Three ways, in this order: the rank that is held, the squad that exists, or a check for a
    // default squad that answers through the callback.
    if (Daily().MyRank && Daily().MyRank->Player)
        return myRankObj->Set(*Daily().MyRank->Player, RankContentType::DailyMatch);
    if (MyPlayer()->IsExistDeck(DeckType::DailyMatch)) return ShowWithoutRank(true);
    MyPlayer()->DefaultDeckCheck({.BattleType = BattleType::DailyMatch, .DeckType = DeckType::DailyMatch},
                                 Bound(this, &LobbyGameDailyRanking::ShowWithoutRank));
}

// Then the strongest unit of the squad stands for the player; without any he has no face.
void LobbyGameDailyRanking::ShowWithoutRank(bool hasSquad) {
    // Find gives a pointer to the stored handle, hence the two stars below. A false hasSquad or a
    // missing deck leaves the own row untouched.
    const auto* deck = MyPlayer()->DeckList.Find(DeckType::DailyMatch);
    if (!hasSquad || !deck) return;
    PlayerPvpTargetInstance me = RankedPlayerObj::Me(BattleType::DailyMatch);
    auto best = SquadRules::GetBestUnit(**deck, MyPlayer()->TitleStatAdds);
    me.LeaderUnitClassId = best ? best->ClassId() : 0;
    myRankObj->Set(me, RankContentType::DailyMatch);
}

void LobbyGameDailyRanking::ClickRewardBtn() {
    PopupManager::Show<PopupPvPSeasonReward>(RankContentType::DailyMatch);
}

}  // namespace vyr
