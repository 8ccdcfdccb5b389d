/*
 * Shows results on two tabs: the seasons come from the profile that the popup holds, the star
 * progress from the data of the player who is signed in. SetDetail therefore hides the tabs on
 * somebody else's profile and starts with the seasons, so that the player's own stars don't appear
 * under another name. The progress rows live in two vectors that the lists read by index, so the
 * vectors are filled before the lists get their counts.
 */
#include "lobby/profile/PopupPlayerProfileRecord.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <set>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StageOrder.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ActInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/RealPvpInfo.h"
#include "data/tables/SchoolCollectionInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "ui/pieces/RowList.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::PopupPlayerProfileRecord)
COMPONENT(vyr::PopupPlayerProfileRecordPlayerObj)
COMPONENT(vyr::PopupPlayerProfileRecordSeasonObj)

namespace vyr {

constexpr const char* NoRecord = "-";

// ---- a season ----

static std::string PointText(int32_t point) { return LanguageManager::GetText(LanguageKey::PointValue, point); }
static std::string RankingText(int32_t ranking) {
    return LanguageManager::GetText(LanguageKey::RankingValue, FormatText("{0:n0}", ranking));
}

void PopupPlayerProfileRecordSeasonObj::Init(LanguageKey caption) {
    captionLabel->SetText(LanguageManager::GetText(caption));
}

void PopupPlayerProfileRecordSeasonObj::Show(const std::string& point, const std::string& ranking) {
    pointLabel->SetText(point);
    rankingLabel->SetText(ranking);
}

// Without a place in that season, both values become dashes.
void PopupPlayerProfileRecordSeasonObj::Set(const QzRankPlayer* place) {
    place ? Show(PointText(place->Point), RankingText(place->Ranking)) : Show(NoRecord, NoRecord);
}

// Only the league above the last tier has a ranking.
void PopupPlayerProfileRecordSeasonObj::Set(int32_t tierIndex, int32_t point, int32_t ranking) {
    // Tier 0 stands for no result: the captions take the place of the tier icon and name, and both
    // values are dashes.
    captionsObj->SetActive(tierIndex == 0);
    tierObj->SetActive(tierIndex != 0);
    if (tierIndex == 0) return Show(NoRecord, NoRecord);
    // With a final tier of 20, tier 20 still gets its numbered icon and a dash for the ranking; 21
    // gets the top icon and a real ranking.
    bool isLeague = tierIndex > InfoManager::RealPvpInfo().FinalTier->TierIndex;
    tierSprite->SetName(isLeague ? "tier_icon_top" : FormatText("tier_icon_{0}", tierIndex));
    tierLabel->SetText(LanguageManager::GetTypeText(LanguageType::RealPvpTierName2, tierIndex));
    Show(PointText(point), isLeague ? RankingText(ranking) : NoRecord);
}

// ---- stars ----

void PopupPlayerProfileRecordPlayerObj::Set(const std::string& name, int32_t current, int32_t most) {
    // With nothing to reach the part is 0, which avoids a division by zero.
    float part = most > 0 ? float(current) / float(most) : 0;
    nameLabel->SetText(name);
    progressBar->SetValue(part);
    // By default nearbyint rounds halves to the even number: 1 of 8 is 12.5 and shows 12%, 3 of 8
    // is 37.5 and shows 38%.
    progressLabel->SetText(
        FormatText("{0}% ({1:n0}/{2:n0})", int32_t(std::nearbyint(part * 100)), current, most));
}

// ---- the tab ----

void PopupPlayerProfileRecord::InitDetail() {
    tabs->SetTabs({LanguageManager::GetText(LanguageKey::PlayerProfileRecordTabSeason),
                   LanguageManager::GetText(LanguageKey::PlayerProfileRecordTabPlayer)});
    tabs->Chosen.Add(this, &PopupPlayerProfileRecord::UpdateTabType);
    // Index 0 is the current season and 1 the one before; ShowSeasons fills them in the same
    // order.
    for (auto* seasons : {&pvpSeasons, &realPvpSeasons}) {
        (*seasons)[0].Init(LanguageKey::CurrentSeason);
        (*seasons)[1].Init(LanguageKey::PrevSeason);
    }
    auto init = [](RowList& list, std::vector<Progress>& all) {
        // The rows need no setup of their own, hence the nullptr. The callback refers to the
        // member vector and not to a copy, so ShowPlayer can replace the content without another
        // Init.
        list.dragPanel->Init<PopupPlayerProfileRecordPlayerObj>(
            nullptr, [&all](int index, PopupPlayerProfileRecordPlayerObj& row) {
                const Progress& one = all[size_t(index)];
                row.Set(one.Name, one.Stars, one.MostStars);
            });
    };
    init(*storyList, _story);
    init(*collectionList, _collection);
}

void PopupPlayerProfileRecord::SetDetail() {
    tabs->SetActive(Manager().IsMyProfile());
    UpdateTabType(0);
}

// Runs for a chosen tab and also from SetDetail. Each run reads the data of its tab again, so
// progress is counted anew whenever that tab is opened.
void PopupPlayerProfileRecord::UpdateTabType(int tab) {
    constexpr int seasons = 0;
    tabs->Select(tab);
    recordSeason->SetActive(tab == seasons);
    recordPlayer->SetActive(tab != seasons);
    tab == seasons ? ShowSeasons() : ShowPlayer();
}

void PopupPlayerProfileRecord::ShowSeasons() {
    const ProfileInstance& profile = Manager().Profile();
    pvpSeasons[0].Set(profile.CurrentSeason.get());
    pvpSeasons[1].Set(profile.ExSeason.get());
    realPvpSeasons[0].Set(profile.CurrentRealTierIndex, profile.CurrentRealPoint, profile.CurrentRealRanking);
    realPvpSeasons[1].Set(profile.ExRealTierIndex, profile.ExRealPoint, profile.ExRealRanking);
}

void PopupPlayerProfileRecord::ShowPlayer() {
    _story = StoryProgress();
    _collection = CollectionProgress();
    storyList->SetCount(int(_story.size()), true);
    collectionList->SetCount(int(_collection.size()), true);
}

std::vector<PopupPlayerProfileRecord::Progress> PopupPlayerProfileRecord::StoryProgress() {
    // Several acts can share a season and difficulty. The set keeps one of each pair and sorts by
    // season, then difficulty: acts of seasons 2, 1 and 1 with one difficulty give two rows,
    // season 1 first.
    std::set<std::pair<int32_t, Difficulty>> seasons;
    for (const auto& [classId, act] : InfoManager::ActInfos())
        seasons.emplace(act->GetSeasonId(), act->GetDifficulty());
    std::vector<Progress> all;
    for (const auto& [season, difficulty] : seasons) {
        std::string name = EnumName(difficulty);
        // Changes the enum's own name, so the difficulty appears in capitals and untranslated
        // within the translated text.
        std::ranges::transform(name, name.begin(), [](char letter) { return char(std::toupper(letter)); });
        all.push_back({LanguageManager::GetText(LanguageKey::SeasonDifficulty, season, name),
                       StageOrder::GetMyStarCount(season, difficulty),
                       StageOrder::GetTotalStarCount(season, difficulty)});
    }
    return all;
}

std::vector<PopupPlayerProfileRecord::Progress> PopupPlayerProfileRecord::CollectionProgress() {
    constexpr auto schoolRank = SchoolCollectionInfo::CollectType::SchoolRank;
    std::vector<Progress> all;
    for (const auto& [classId, info] : InfoManager::SchoolCollectionInfos()) {
        int32_t most = info->GetMaxStar(schoolRank);
        // Schools without any stars to reach get no row, so an empty 0/0 bar doesn't appear.
        if (most == 0 || !info->CollectDatas.Contains(schoolRank)) continue;
        // The entry for all schools together isn't a school, so its name comes from a text key and
        // not from the school names.
        all.push_back({classId == SchoolCollectionInfo::AllSchoolClassId
                           ? LanguageManager::GetText(LanguageKey::AllSchool)
                           : LanguageManager::GetTypeText(LanguageType::SchoolName, classId),
                       info->GetMyCollectionStar(MyPlayer()->UnitList.Values(), MyPlayer()->CoachList.Values(),
                                                 schoolRank),
                       most});
    }
    return all;
}

}  // namespace vyr
