/*
 * Fills the popup that stands before a match, drawn from today's record and from the values that
 * the caller hands over. SetDetail works out which of the two schools is the player's; the other
 * goes to ShowEnemy, his own to ShowRewards. The step to play is WinStep, which counts from 0 and
 * serves as the index into both the stages and the rewards. The start and ticket buttons do
 * nothing themselves but call the functions in _values.
 */
#include "lobby/dailystage/PopupDailyStageReady.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientDailyStageInstance.h"
#include "client/rules/ContentRules.h"
#include "client/rules/RewardDisplay.h"
#include "client/rules/SquadRules.h"
#include "client/rules/StatLimits.h"
#include "client/rules/UnitStats.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "lobby/dailystage/DailyStageToday.h"
#include "lobby/stage/MatchTeams.h"
#include "ui/ResourceManager.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/icon/RewardPreview.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::PopupDailyStageReady)

namespace vyr {

void PopupDailyStageReady::InitDetail() {
    constexpr float RewardScale = 0.55f;
    ResourceManager::SetExternalTexture(*bgTexture, "StagePopupImg/stagepopupimg_1");
    for (CommonItemIcon& icon : rewardIcons) icon.Init(15, RewardScale, nullptr, false);
}

void PopupDailyStageReady::SetDetail(const Values& values) {
    // Has to come before ShowEnemy, which sets the rivals against the power kept in here.
    _values = values;
    const DailyStageInstance& record = DailyStageToday();
    levelLabel->SetText(
        LanguageManager::GetTypeText(LanguageType::DailyStageDivisionName, record.DivisionIndex));
    // WinStep counts the wins so far: after 2 wins the label names step 3.
    stepLabel->SetText(
        FormatText("{0} {1}", LanguageManager::GetText(LanguageKey::RewardStep), record.WinStep + 1));
    const auto& today =
        DailyStageInstance::GetCurrentMatchSchoolData(InfoManager::Now(), MyPlayer()->Level());
    // Anything but School_1 counts as School_2, so BattleSchoolId has to hold one of today's two
    // schools before the popup is filled.
    bool isFirst = today.School_1 == ClientDailyStageInstance::BattleSchoolId;
    ShowEnemy(isFirst ? today.School_2 : today.School_1);
    ShowRewards(isFirst ? today.School_1 : today.School_2);
    ShowTries();
    // With 0 wins the lock shows; from the first win on the button does.
    skipTicketButton->SetActive(record.WinStep > 0);
    skipTicketLockObj->SetActive(record.WinStep == 0);
    skipTicketCountLabel->SetText(LanguageManager::GetText(
        LanguageKey::SkipTicketCurrentCount,
        MyPlayer()->GetGoodCount(GoodType::Property, static_cast<int32_t>(PropertyType::SkipTicketDailyStage),
                                 0)));
}

void PopupDailyStageReady::ShowEnemy(int32_t schoolId) {
    const auto& schools = InfoManager::DailyStageInfo().Schools;
    const DailyStageInfo::SchoolData* school = schools.Find(schoolId);
    const DailyStageInfo::SchoolData* own = schools.Find(ClientDailyStageInstance::BattleSchoolId);
    // The count comes from the player's own school, not from the rivals', and is 0 if that school
    // has no entry.
    teams->ShowSchool(schoolId, own ? std::ssize(own->UnitGroups) : 0);
    const auto* division = InfoManager::DailyStageInfo().FindDivision(DailyStageToday().DivisionIndex);
    // Has to stand before the lookup below: once the stages are won, there is no next one to read.
    // The power labels aren't set then either.
    if (!school || !division || DailyStageToday().IsAllWon()) return;
    const auto& stage = division->StageDatas[static_cast<size_t>(DailyStageToday().WinStep)];
    constexpr int Players = 6;
    for (int i = 0; i < Players && i < std::ssize(school->UnitGroups); i++) {
        // at throws if the stage lists fewer units than the loop asks for: one for each group of
        // the school, up to 6.
        const DailyStageInfo::StageUnit& unit = stage.StageUnits.at(static_cast<size_t>(i));
        UnitGrowth growth;
        growth.Tier = static_cast<uint8_t>(unit.UnitTier);
        growth.Rank = static_cast<uint8_t>(unit.UnitRank);
        growth.Level = unit.UnitLevel;
        teams->AddRival(
            InfoManager::UnitInfos().Find(DailyStageInstance::GetDailyStageEnemyUnit(stage, *school, i)), growth);
    }
    // Follows the loop, so that Attack and Defence are asked for after the rivals have been added.
    SquadRules::ShowPower(*teams->squadAtkLabel, LanguageKey::LastUseDeckAtk, false, _values.overall.Atk,
                          teams->Attack());
    SquadRules::ShowPower(*teams->squadDefLabel, LanguageKey::LastUseDeckDef, true, _values.overall.Def,
                          teams->Defence());
}

void PopupDailyStageReady::ShowRewards(int32_t schoolId) {
    const DailyStageInstance& record = DailyStageToday();
    const auto* wins =
        ContentRules::GetSchoolRewards(InfoManager::DailyStageInfo(), schoolId, record.DivisionIndex);
    std::vector<RewardGoodFixed> goods;
    // WinStep 2 takes the third entry. Without rewards for the school, or past the last of them,
    // goods goes on empty.
    if (wins && record.WinStep < std::ssize(*wins)) {
        for (const RewardGoodFixed& reward : (*wins)[static_cast<size_t>(record.WinStep)].Rewards)
            RewardDisplay::AddToPreview(goods, reward);
    }
    ShowRewardPreview(rewardIcons, RewardDisplay::FinishPreview(goods));
}

void PopupDailyStageReady::ShowTries() {
    const DailyStageInstance& record = DailyStageToday();
    const auto& rule = InfoManager::DailyStageInfo().BasicRule;
    int32_t next = record.GetNextTryPrice();
    // A negative price means that there is no further try, which ends the day just as winning the
    // last step does.
    bool isFree = record.IsNextTryFree(), isOver = record.IsAllWon() || next < 0;
    startButton->SetActive(!isOver);
    price->SetActive(!isFree);
    // The lower bound keeps the negative mark out of the label.
    price->Set(PropertyType::RubyCommon, std::max(0, next));
    // Comes after the price has been switched and filled, as both can change the room that the
    // button's content takes.
    LayOutAgain(*startButton->GetObject());
    std::string caption = LanguageManager::GetText(isFree ? LanguageKey::RemainFreeTryCount
                                                          : LanguageKey::RemainPaidTryCount);
    tryCountTextLabel->SetText(isOver ? "" : caption);
    // The tries left stand against the limit of their own kind: with 2 of 3 free tries left it
    // reads 2 / 3. Once the free ones are gone, the number of ruby prices is the limit.
    tryCountLabel->SetText(
        isOver ? LanguageManager::GetText(LanguageKey::ChallengeComplete)
               : FormatText("{0} / {1}", record.GetLeftTryCount(),
                            isFree ? rule.MaxDailyTryCount : rule.ExtraJoinRubyPrices.Count()));
}

void PopupDailyStageReady::ClickStartBtn() {
    // The caller may leave it empty, and calling an empty std::function throws.
    if (_values.start) _values.start();
}
void PopupDailyStageReady::ClickSkipTicketBtn() {
    if (_values.useSkipTicket) _values.useSkipTicket();
}

}  // namespace vyr
