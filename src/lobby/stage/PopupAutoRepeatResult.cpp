/*
 * Sums up a run of repeated matches: the player's level and experience, the count of wins and
 * losses, and the rewards as icons in a scrolling grid. The figures come from the player's
 * StageAutoRepeat record, which must still hold the run when SetDetail reads it. The popup only
 * shows them and calls back when it closes.
 */
#include "lobby/stage/PopupAutoRepeatResult.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientStageAutoRepeatInstance.h"
#include "client/rules/RewardDisplay.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/ScrollView.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::PopupAutoRepeatResult)

namespace vyr {

void PopupAutoRepeatResult::SetDetail(const Values& values) {
    _values = values;
    std::vector<RewardGoodFixed> rewards = MyPlayer()->StageAutoRepeat->GetRewardList();
    // Experience is shown as one sum beside the player, so it is added up before those entries
    // leave the list.
    int32_t plusExp = 0;
    for (const RewardGoodFixed& reward : rewards)
        plusExp += RewardDisplay::IsPlayerExp(reward) ? reward.Count : 0;
    std::erase_if(rewards, RewardDisplay::IsPlayerExp);
    ShowPlayer(plusExp);
    getRewardLabel->SetText(LanguageManager::GetText(LanguageKey::AutoRepeatGetRewardText) + CountText());

    noRewardLabel->SetActive(rewards.empty());
    // Icons are made once and reused: after a list of 8 rewards, one of 3 switches the other 5
    // off.
    while (_icons.size() < rewards.size())
        _icons.push_back(MakeIcon<CommonItemIcon>(rewardGrid->GetObject(), 20, 0.5f, nullptr, true));
    for (size_t i = 0; i < _icons.size(); i++) {
        _icons[i]->SetActive(i < rewards.size());
        if (i < rewards.size()) _icons[i]->Set(rewards[i]);
    }
    rewardGrid->Reposition();
    scrollView->Stop();
    scrollView->ResetPosition();
}

void PopupAutoRepeatResult::ShowPlayer(int32_t plusExp) {
    const ExpTableInfo& table = *InfoManager::ExpTableInfos().At(ConstantInfo::Player.ExpTableId);
    int32_t current = table.GetCurrentStepExp(MyPlayer()->TotalExp),
            needed = table.GetStepNeedExp(MyPlayer()->Level());
    playerNameLabel->SetText(MyPlayer()->Name.OrEmpty());
    playerLevelLabel->SetText(FormatText("Lv.{0}", MyPlayer()->Level()));
    // When no more experience is needed the last level is reached; the same test keeps the line
    // below from dividing by zero.
    playerExpProgressLabel->SetText(needed > 0 ? FormatText("{0:n0}/{1:n0}", current, needed) : "MAX");
    playerExpProgress->SetValue(needed > 0 ? float(current) / float(needed) : 1);  // full at the last level
    playerPlusExpLabel->SetText(FormatText("+{0:n0} EXP", plusExp));
}

std::string PopupAutoRepeatResult::CountText() const {
    const ClientStageAutoRepeatInstance& run = *MyPlayer()->StageAutoRepeat;
    int32_t won = run.WinCount, lost = run.LoseCount;
    // The first number is the matches played. With 0 wins and 4 losses the text gets 4 and 4; with
    // 3 wins and 1 loss the last line gives it 4, 3 and 1.
    if (won < 1) return LanguageManager::GetText(LanguageKey::AutoRepeatCountType3, won + lost, lost);
    if (lost < 1) return LanguageManager::GetText(LanguageKey::AutoRepeatCountType2, won + lost, won);
    return LanguageManager::GetText(LanguageKey::AutoRepeatCountType1, won + lost, won, lost);
}

void PopupAutoRepeatResult::CloseDetail() {
    // Emptied before the call, so that it runs once even if closing is asked for again from
    // within.
    if (auto closed = std::exchange(_values.closed, nullptr)) closed();
}

}  // namespace vyr
