/*
 * Lists the grades of the player's division, each with its ranking range, points and season
 * reward, and marks the one he reaches now. InitDetail sets how a row is filled, and ShowDetail
 * finds the player's grade before it sets the row count, because the rows compare themselves with
 * that index. The view then moves to the marked row, and a countdown runs to the next season.
 */
#include "lobby/dailymatch/PopupDailyMatchSeasonReward.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "client/rules/RewardDisplay.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/RankInstances.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "net/web/RankMessages.h"
#include "ui/pieces/Countdown.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::PopupDailyMatchSeasonReward)
COMPONENT(vyr::PopupDailyMatchSeasonRewardObj)

namespace vyr {

// Looks the division up at each call, so the rows follow the player's present one. The index must
// be in the table, which ShowDetail checks before it fills the list.
static const std::vector<DailyMatchInfo::Grade>& GradesOfPlayer() {
    return InfoManager::DailyMatchInfo().Divisions.At(MyPlayer()->DailyMatch->SeasonIndex()).Grades;
}

static std::string DivisionName(int32_t index) {
    // The index rises with the division: 1 is the second, 2 the first, 3 the high one. A further
    // division needs its own case, or the title gets an empty name.
    switch (index) {
        case 1: return LanguageManager::GetText(LanguageKey::DailyMatchSecondDivision);
        case 2: return LanguageManager::GetText(LanguageKey::DailyMatchFirstDivision);
        case 3: return LanguageManager::GetText(LanguageKey::DailyMatchHighDivision);
        default: return "";
    }
}

void PopupDailyMatchSeasonReward::InitDetail() {
    remainTimeLabel->Write = [](TimeSpan left) {
        return LanguageManager::GetText(LanguageKey::SeasonPassLeftTime, TimeTexts::GetTimeString(left));
    };
    gradeList->dragPanel->Init<PopupDailyMatchSeasonRewardObj>(
        nullptr, [this](int i, PopupDailyMatchSeasonRewardObj& row) {
            const auto& grades = GradesOfPlayer();
            auto index = static_cast<size_t>(i);
            // A grade holds only the last ranking it covers, so it starts one after the grade
            // before it. With NeedRanking 1, 10 and 50, the rows start at 1, 2 and 11.
            row.Set(i == 0 ? 1 : grades[index - 1].NeedRanking + 1, grades[index]);
            row.SetMyReward(i == _currentMyRewardIndex);
        });
}

void PopupDailyMatchSeasonReward::ShowDetail() {
    const ClientRankContentDailyMatchInstance& daily = *MyPlayer()->DailyMatch;
    // The code below reads through the season and looks up the division, so both must exist before
    // it goes on.
    if (!daily.GetSeason() || !InfoManager::DailyMatchInfo().Divisions.Contains(daily.SeasonIndex()))
        return Hide();
    const auto& grades = GradesOfPlayer();
    // Cleared at each showing, or a player without a rank would keep the mark from the last time.
    _currentMyRewardIndex = -1;
    if (daily.MyRank && daily.MyRank->Player) {
        const PlayerPvpTargetInstance& me = *daily.MyRank->Player;
        const auto* grade = DailyMatchInfo::FindGrade(grades, me.Point, me.Ranking);
        // The subtraction needs a pointer into this same vector: the third grade gives row 2.
        if (grade) _currentMyRewardIndex = static_cast<int>(grade - grades.data());
    }
    titleLabel->SetText(
        LanguageManager::GetText(LanguageKey::DailyMatchSeasonRewardTitle, DivisionName(daily.SeasonIndex())));
    gradeList->SetCount(static_cast<int>(grades.size()), true);
    // Row 0 is at the top anyway and -1 means no grade, so neither needs a move.
    if (_currentMyRewardIndex > 0) {
        QzDragPanel& panel = *gradeList->dragPanel;
        panel.MoveToRefresh(_currentMyRewardIndex);
        // For one of the last grades the move can go past the end of the list. Restrict brings the
        // view back, and the rows have to be refreshed once more.
        panel.ScrollView()->Restrict();
        panel.MoveToRefresh(glm::vec3(0));  // what has come into view again
    }
    // The season lasts until the next one starts: in season 7 the countdown runs to the start of
    // season 8.
    remainTimeLabel->Start(
        SeasonBasicInstance::GetSeasonStartTime(RankContentType::DailyMatch, daily.GetSeason()->SeasonId + 1),
        [this] {
            remainTimeLabel->GetComponent<Label>()->SetText(LanguageManager::GetText(LanguageKey::End));
        });
}

// ---- a grade ----

void PopupDailyMatchSeasonRewardObj::Set(int32_t startRanking, const DailyMatchInfo::Grade& grade) {
    // A grade with NeedRanking 0 or less shows only its points; the ranking text is still written,
    // but hidden.
    bool hasRanking = grade.NeedRanking > 0;
    rankingLabel->SetActive(hasRanking);
    // From 4 to 4 gives "4", from 4 to 10 gives "4~10".
    std::string ranking = grade.NeedRanking == startRanking
                              ? FormatText("{0:n0}", startRanking)
                              : FormatText("{0:n0}~{1:n0}", startRanking, grade.NeedRanking);
    rankingLabel->SetText(LanguageManager::GetText(LanguageKey::RankingValue, ranking));
    pointLabel->SetText(LanguageManager::GetText(LanguageKey::MoreThanNeedPoint, grade.NeedPoint));
    LayOutAgain(*textObj);

    // Sums several property types into one number: 100 common, 50 free and no paid rubies show as
    // 150.
    auto countOf = [&](std::initializer_list<PropertyType> types) {
        int32_t count = 0;
        for (PropertyType type : types)
            count += RewardDisplay::GetRewardValue(grade.SeasonRewards, GoodType::Property,
                                                   static_cast<int32_t>(type));
        return FormatText("{0:n0}", count);
    };
    rubyCountLabel->SetText(
        countOf({PropertyType::RubyCommon, PropertyType::RubyFree, PropertyType::RubyPaid}));
    pvpCoinCountLabel->SetText(countOf({PropertyType::PvpCoin}));
}

void PopupDailyMatchSeasonRewardObj::SetMyReward(bool isMy) {
    // Both states are written out in full, since a row can be filled again for another grade.
    _ground->SetName(isMy ? "kit/paper:on" : "kit/paper");
    decorationSprite->SetColor(isMy ? Color::Hex(0xF2D478) : Color::Hex(0xC7CBEC));
    meSprite->SetActive(isMy);
}

}  // namespace vyr
