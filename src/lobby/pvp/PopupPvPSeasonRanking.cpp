/*
 * Fills a scrolling list with the ranking of a season, and a separate row with the player's own
 * place in it. ShowDetail looks up the content for the battle type that SetDetail has stored, and
 * the title, the own row and the list all read from it. The list grows as it is scrolled: filling
 * its last row asks for the next part, and the count is set again if more has come.
 */
#include "lobby/pvp/PopupPvPSeasonRanking.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "client/rules/ContentRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/RealPvpInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "ui/pieces/RowList.h"
#include "ui/pieces/ListScrollBar.h"

COMPONENT(vyr::PopupPvPSeasonRankingObj)
COMPONENT(vyr::PopupPvPSeasonRanking)

namespace vyr {

void PopupPvPSeasonRanking::InitDetail() {
    rankingList->dragPanel->Init<PopupPvPSeasonRankingObj>(
        nullptr, [this](int index, PopupPvPSeasonRankingObj& row) { SetRow(index, row); });
    rankingList->emptyLabel->SetText(LanguageManager::GetText(LanguageKey::EmptyRanking));
    scrollHandle->Init(*rankingList->dragPanel);
}

void PopupPvPSeasonRanking::ShowDetail() {
    _content = MyPlayer()->ClientRankContentList.At(_battleType);
    titleLabel->SetText(Title());
    ShowMine();
    ShowCount(true);
}

// Who plays his first season is in a league of beginners.
std::string PopupPvPSeasonRanking::Title() const {
    auto season = std::dynamic_pointer_cast<SeasonPvpInstance>(_content->GetSeason());
    if (!season) return LanguageManager::GetText(LanguageKey::RealTimePvpRankingTitle);
    // DivisionIndex of a normal league counts from here, so 1'000'004 is shown as 5; that of a
    // beginners' league counts from 0, so 4 is shown as 5.
    constexpr int32_t firstNormal = 1'000'000;
    return season->IsNoviceLeague()
               ? LanguageManager::GetText(LanguageKey::PvPRankingTitleBeginner, season->DivisionIndex + 1)
               : LanguageManager::GetText(LanguageKey::PvPRankingTitleNormal,
                                          season->DivisionIndex - firstNormal + 1);
}

// In real time only the highest league has points; below it there are tiers.
void PopupPvPSeasonRanking::ShowMine() {
    myRankingObj->Set(RankedPlayerObj::Me(_battleType), _content->Type());
    int32_t tier = _content->SeasonIndex();
    // Set has already written the points. They stay for stored squads and above the final tier; up
    // to and including that tier, SetPoint puts the tier's icon and name in their place.
    if (_battleType != BattleType::RealPvp || tier > InfoManager::RealPvpInfo().FinalTier->TierIndex) return;
    myRankingObj->SetPoint(ContentRules::GetRealPvpTierIconName(tier) + "_s",
                           LanguageManager::GetTypeText(LanguageType::RealPvpTierName2, tier));
}

void PopupPvPSeasonRanking::ShowCount(bool isFirst) {
    rankingList->SetCount(int(_content->RankingList.size()), isFirst);
}

void PopupPvPSeasonRanking::SetRow(int index, PopupPvPSeasonRankingObj& row) {
    row.Set(*_content->RankingList[index], _content->Type());
    // With 50 players loaded, only the row with index 49 gets past this.
    if (index + 1 < int(_content->RankingList.size())) return;
    auto show = [this](bool hasMore) {
        // The popup may have been closed by the time the answer comes.
        if (hasMore && IsShow()) ShowCount(false);
    };
    _content->FetchNextRanking(_content->GetSeason()->SeasonId, Bound(this, show));
}

}  // namespace vyr
