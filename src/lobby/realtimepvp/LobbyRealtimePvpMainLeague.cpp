/*
 * Fills the league page with the season countdown, the player's own place and points, and a
 * ranking list that grows when its last row is drawn. OnWake gives the list its row callback, and
 * Show sets the count from the rankings held in MyPlayer()->RealPvP. Both labels and rows read
 * that shared record, so nothing is kept here.
 */
#include "lobby/realtimepvp/LobbyRealtimePvpMainLeague.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "lobby/pvp/SeasonEnd.h"
#include "net/web/RankMessages.h"
#include "ui/pieces/Countdown.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::LobbyRealtimePvpMainLeagueRankingObj)
COMPONENT(vyr::LobbyRealtimePvpMainLeague)

namespace vyr {

void LobbyRealtimePvpMainLeague::OnWake() {
    rankingList->emptyLabel->SetText(LanguageManager::GetText(LanguageKey::EmptyRanking));
    rankingList->dragPanel->Init<LobbyRealtimePvpMainLeagueRankingObj>(
        nullptr,
        [this](int index, LobbyRealtimePvpMainLeagueRankingObj& obj) { SetRankingObj(index, obj); });
}

void LobbyRealtimePvpMainLeague::Show() {
    On();
    SeasonEnd::ShowTime(*remainTime, RankContentType::RealPvp);
    const auto& rank = MyPlayer()->RealPvP->MyRank;
    // The record can exist without a player in it, so both are checked before either label reads
    // through them. Otherwise both show a dash.
    bool isRanked = rank && rank->Player;
    myRankingLabel->SetText(isRanked ? LanguageManager::GetText(LanguageKey::RankingValue,
                                                                FormatText("{0:n0}", rank->Player->Ranking))
                                     : "-");
    myPointLabel->SetText(isRanked ? FormatText("{0:n0}", rank->Player->Point) : "-");
    rankingList->SetCount(int(MyPlayer()->RealPvP->RankingList.size()), true);
}

void LobbyRealtimePvpMainLeague::SetRankingObj(int index, LobbyRealtimePvpMainLeagueRankingObj& obj) {
    ClientRankContentBase& content = *MyPlayer()->RealPvP;
    obj.Set(*content.RankingList[index], RankContentType::RealPvp);
    // With 20 rankings loaded, rows 0 to 18 return here and row 19 goes on to fetch the next part.
    if (index + 1 < int(content.RankingList.size())) return;
    auto show = [this](bool hasMore) {
        // Without more rankings the count stays as it is, so the last row is not set again from
        // here.
        if (hasMore) rankingList->SetCount(int(MyPlayer()->RealPvP->RankingList.size()), false);
    };
    content.FetchNextRanking(content.GetSeason()->SeasonId, Bound(this, show));
}

}  // namespace vyr
