/*
 * Lists the grades of a season with their rewards, marks the one the player has reached and
 * scrolls to it. ReadSteps picks the table for the kind of match, and AddSteps turns its grades
 * into Steps of one form, so that the rows need not know the table. Both the steps and
 * _currentMyRewardIndex must be ready before the list gets its count, because the callback that
 * fills a row reads them.
 */
#include "lobby/pvp/PopupPvPSeasonReward.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PlayerTitleStatInfo.h"
#include "data/tables/PvpGradeInfo.h"
#include "data/tables/QuestInfo.h"
#include "data/tables/RealPvpInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "lobby/pvp/SeasonEnd.h"
#include "net/web/RankMessages.h"
#include "ui/ResourceManager.h"
#include "ui/pieces/Countdown.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::PopupPvPSeasonReward)
COMPONENT(vyr::PopupPvPSeasonRewardObj)

namespace vyr {

namespace {

// The title of a mission that asks for such a rank. Those for one rank alone name it first (TypeValue 1).
int32_t FindTitle(int32_t firstRanking, int32_t lastRanking) {
    // A step that asks for no rank has no title either.
    if (lastRanking == 0) return 0;
    auto find = [&](auto isMeant) {
        for (const auto& [classId, quest] : InfoManager::QuestInfos()) {
            // A quest and its title share one class id, so the id has to be in both tables.
            bool isTitle = quest->Type == QuestInfo::QuestType::ExSeasonRealPvpRank &&
                           InfoManager::PlayerTitleStatInfos().Contains(classId);
            if (isTitle && isMeant(*quest)) return classId;
        }
        // 0 means that nothing fits, as it does in Step::TitleClassId.
        return 0;
    };
    int32_t title = 0;
    if (firstRanking == lastRanking)
        title = find([&](const QuestInfo& quest) {
            // A step from 1 to 1 takes a mission with TypeValue 1 and TypeValue2 1; one with
            // TypeValue 0 is passed over here, even if its TypeValue2 is the same.
            return quest.TypeValue != 0 && quest.TypeValue2 == lastRanking;
        });
    // Steps over several ranks come straight here, single ranks only if the first search found
    // nothing.
    return title != 0 ? title : find([&](const QuestInfo& quest) {
        // The first fit in table order wins. With missions up to 10 and up to 100 in that order, a
        // step that ends at 10 gets the first, and one that ends at 50 the second.
        return quest.TypeValue != 1 && quest.TypeValue2 >= lastRanking;
    });
}

// Gives the count of the first good that fits, or 0 if there is none, so a row can show or add up
// the result without a check.
int32_t CountOf(const std::vector<RewardGoodFixed>& goods, PropertyType type) {
    auto good = std::ranges::find_if(goods, [type](const RewardGoodFixed& one) {
        return one.Type == GoodType::Property && one.TypeValue == int32_t(type) && one.TypeValue2 == 0;
    });
    return good == goods.end() ? 0 : good->Count;
}

// Whatever is neither a daily match nor real time falls back to PvP. The result refers to the
// player's own data and is no copy.
const ClientRankContentBase& ContentOf(RankContentType type) {
    const ClientPlayerInstance& player = *MyPlayer();
    if (type == RankContentType::DailyMatch) return *player.DailyMatch;
    if (type == RankContentType::RealPvp) return *player.RealPvP;
    return *player.PvP;
}

std::string DivisionName(int32_t index) {
    switch (index) {
        case 1: return LanguageManager::GetText(LanguageKey::DailyMatchSecondDivision);
        case 2: return LanguageManager::GetText(LanguageKey::DailyMatchFirstDivision);
        case 3: return LanguageManager::GetText(LanguageKey::DailyMatchHighDivision);
        // Outside 1 to 3 the title gets an empty name.
        default: return "";
    }
}

}  // namespace

void PopupPvPSeasonReward::InitDetail() {
    stepList->dragPanel->Init<PopupPvPSeasonRewardObj>(nullptr, [this](int index, PopupPvPSeasonRewardObj& row) {
        // An index of -1 equals no row, so then none is marked.
        row.Set(_steps[size_t(index)], _rankContentType, index == _currentMyRewardIndex);
    });
    // Only the wording is set here, once; ShowDetail gives the countdown its end each time.
    remainTime->Write = [](TimeSpan left) {
        return left > TimeSpan()
                   ? LanguageManager::GetText(LanguageKey::SeasonPassLeftTime, TimeTexts::GetTimeString(left))
                   : LanguageManager::GetText(LanguageKey::End);
    };
}

std::string PopupPvPSeasonReward::Title() const {
    if (_rankContentType == RankContentType::DailyMatch)
        return LanguageManager::GetText(LanguageKey::DailyMatchSeasonRewardTitle,
                                        DivisionName(MyPlayer()->DailyMatch->SeasonIndex()));
    return LanguageManager::GetText(_rankContentType == RankContentType::RealPvp
                                        ? LanguageKey::RealPvPSeasonRewardTitle
                                        : LanguageKey::PvPSeasonRewardTitle);
}

void PopupPvPSeasonReward::ShowDetail() {
    titleLabel->SetText(Title());
    seasonRewardLabel->SetText(
        _rankContentType == RankContentType::RealPvp  // the tiers below it have none
            ? LanguageManager::GetText(LanguageKey::LeagueSeasonReward,
                                       LanguageManager::GetTypeText(LanguageType::RealPvpTierName2,
                                                                    InfoManager::RealPvpInfo().League.TierIndex))
            : LanguageManager::GetText(LanguageKey::PvpSeasonReward));
    timeRewardLabel->SetActive(_rankContentType == RankContentType::Pvp);
    remainTime->Start(SeasonEnd::Of(_rankContentType));
    ReadSteps();
    stepList->SetCount(int(_steps.size()), true);
    // At -1 there is no step to go to, and 0 is the first row, so the list stays where it is.
    if (_currentMyRewardIndex < 1) return;
    stepList->dragPanel->MoveToRefresh(_currentMyRewardIndex);
    stepList->dragPanel->ScrollView()->Restrict();
    stepList->dragPanel->ImmediateRefreshObjects();
}

void PopupPvPSeasonReward::ReadSteps() {
    // Both are reset because the popup can be shown again for another content, and AddSteps sets
    // the index only when a grade is reached.
    _steps.clear();
    _currentMyRewardIndex = -1;
    // For real time the league's grades are listed for everyone, but the player is looked up among
    // them only when his tier lies above FinalTier. In a daily match without a known division the
    // list stays empty.
    const RealPvpInfo& realTime = InfoManager::RealPvpInfo();
    if (_rankContentType == RankContentType::Pvp)
        AddSteps(InfoManager::PvpGradeInfo().Grades, true);
    else if (_rankContentType == RankContentType::RealPvp)
        AddSteps(realTime.League.Grades, MyPlayer()->RealPvP->SeasonIndex() > realTime.FinalTier->TierIndex);
    else if (const auto* division =
                 InfoManager::DailyMatchInfo().Divisions.Find(MyPlayer()->DailyMatch->SeasonIndex()))
        AddSteps(division->Grades, true);
}

// Expects _steps to be empty, since the index it finds counts from the first of these grades.
template <class Grade>
void PopupPvPSeasonReward::AddSteps(const std::vector<Grade>& grades, bool isRanked) {
    const ClientRankContentBase& content = ContentOf(_rankContentType);
    // Without an own entry in the ranking no step is marked.
    if (isRanked && content.MyRank && content.MyRank->Player) {
        const PlayerPvpTargetInstance& me = *content.MyRank->Player;
        // The result points into `grades` or is null. Its distance from the first grade is the
        // index, 2 for the third, and fits _steps too because these are added in the same order.
        const Grade* reached = DailyMatchInfo::FindGrade(grades, me.Point, me.Ranking);
        if (reached) _currentMyRewardIndex = int(reached - grades.data());
    }
    int32_t before = 0;  // the last rank of the grade above
    for (const Grade& grade : grades) {
        // A grade names only its last rank; the first follows from the grade above. NeedRanking 1,
        // 3 and 10 become 1 to 1, 2 to 3 and 4 to 10. A negative value counts as 0, no rank asked
        // for.
        Step step{.FirstRanking = before + 1,
                  .LastRanking = std::max(0, grade.NeedRanking),
                  .NeedPoint = grade.NeedPoint,
                  .Goods = grade.SeasonRewards};
        // Decided at compile time for each type of grade: a type without this field would not
        // compile otherwise. Titles are looked up only for grades that lack it.
        if constexpr (requires { grade.CoolTimeStackCount; })
            step.CoolTimeStackCount = grade.CoolTimeStackCount;
        else if (_rankContentType == RankContentType::RealPvp)
            step.TitleClassId = FindTitle(step.FirstRanking, step.LastRanking);
        _steps.push_back(step);
        // A grade without a rank sets this back to 0, so such grades have to stand after those
        // with one.
        before = step.LastRanking;
    }
}

// --- one step

void PopupPvPSeasonRewardObj::Set(const PopupPvPSeasonReward::Step& step, RankContentType content, bool isMy) {
    _ground->SetName(isMy ? "kit/row:on" : "kit/row");
    myObj->SetActive(isMy);
    SetRanking(step);
    auto show = [](Label& label, int32_t count) { label.SetText(FormatText("{0:n0}", count)); };
    // Rubies come as three property types but are shown as one number: 100 common, 50 free and
    // none paid give 150.
    show(*rubyLabel, CountOf(step.Goods, PropertyType::RubyCommon) + CountOf(step.Goods, PropertyType::RubyFree) +
                         CountOf(step.Goods, PropertyType::RubyPaid));
    bool isRealTime = content == RankContentType::RealPvp;
    coinSprite->SetName(isRealTime ? "realpvpcoin" : "pvppoint_icon");
    show(*coinLabel, CountOf(step.Goods, isRealTime ? PropertyType::RealPvpCoin : PropertyType::PvpCoin));
    coolTimeObj->SetActive(step.CoolTimeStackCount > 0);
    coolTimeLabel->SetText(FormatText("+{0:n0}", step.CoolTimeStackCount));
    // Null for an id that is not in the table; the picture is then switched off.
    const PlayerTitleStatInfo* title = InfoManager::PlayerTitleStatInfos().Find(step.TitleClassId);
    titleTexture->SetActive(title != nullptr);
    if (title)
        ResourceManager::SetPlayerTitleStatTexture(*titleTexture, title->ImgId, LanguageManager::Code());
    // This label sits inside titleTexture and is hidden along with it, so its text does not matter
    // when there is no title.
    titleNameLabel->SetText(LanguageManager::GetTypeText(LanguageType::QuestName, step.TitleClassId));
    // Comes last, when all texts are set and all parts are switched on or off.
    LayOutAgain(*GetObject());
}

void PopupPvPSeasonRewardObj::SetRanking(const PopupPvPSeasonReward::Step& step) {
    // At 0 the text below is still written but not seen.
    rankingLabel->SetActive(step.LastRanking > 0);
    // Ranks 4 to 10 read "4~10", while a step from 1 to 1 shows the single number.
    rankingLabel->SetText(
        step.FirstRanking == step.LastRanking
            ? LanguageManager::GetText(LanguageKey::RankingValue, step.LastRanking)
            : LanguageManager::GetText(LanguageKey::RankingValue,
                                       FormatText("{0:n0}~{1:n0}", step.FirstRanking, step.LastRanking)));
    // A grade that asks for 0 points is shown as asking for 1.
    pointLabel->SetText(LanguageManager::GetText(LanguageKey::MoreThanNeedPoint, std::max(step.NeedPoint, 1)));
}

}  // namespace vyr
