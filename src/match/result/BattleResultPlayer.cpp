/*
 * Counts the experience and gold of a match up from what the player had before it. Set reads both
 * gains from the outcome and shows them at zero, so it has to come before the two routines. Each
 * routine plays its sound, tweens one number and returns at once if nothing was gained; their
 * order is up to the caller.
 */
#include "match/result/BattleResultPlayer.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/ExceptionSfxType.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "match/result/BattleOutcome.h"
#include "match/result/ExpGain.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"

COMPONENT(vyr::BattleResultPlayer)

namespace vyr {

constexpr float CountSeconds = 0.25f, AllSeconds = 0.5f;

// The player has everything already.
void BattleResultPlayer::Set(const BattleOutcome& outcome) {
    _gainedGold = outcome.RewardCount(GoodType::Property, int32_t(PropertyType::Gold));
    _gainedExp = outcome.RewardCount(GoodType::PlayerValue, int32_t(PlayerValueType::AddExp));
    // A total of 5,300 with 300 gained gives 5,000 before the match. The max keeps it from going
    // below zero when the gain is larger than the total.
    _expBefore = std::max(0, MyPlayer()->TotalExp - _gainedExp);
    ShowExp(0);
    ShowGold(0);
}


void BattleResultPlayer::ShowExp(float gained) {
    const ExpTableInfo& table = *InfoManager::ExpTableInfos().At(ConstantInfo::Player.ExpTableId);
    float total = float(_expBefore) + gained;
    // Level and bar are worked out from the running total, so a gain that crosses a level changes
    // the label in the middle of the count.
    playerLevelLabel->SetText(std::to_string(table.GetLevel(int32_t(total))));
    playerExpProgressBar->SetValue(ExpGain::PartOfLevel(table, total));
    playerExpPlusLabel->SetText(FormatText("+{0:n0}", int32_t(gained)));
}

void BattleResultPlayer::ShowGold(int32_t gained) {
    // The balance is read anew at each step: 10,000 held and 400 gained start at 9,600 and end at
    // 10,000.
    goldLabel->SetText(FormatText("{0:n0}", MyPlayer()->Gold() - _gainedGold + gained));
    goldPlusLabel->SetText(FormatText("+{0:n0}", gained));
}

Routine BattleResultPlayer::CoCountExp() {
    if (_gainedExp <= 0) co_return;
    SoundManager::PlaySfxSound(ExceptionSfxType::UiBattleResultExpUp);
    TweenValue(GetObject(), 0, float(_gainedExp), CountSeconds, [this](float gained) { ShowExp(gained); });
    co_await Seconds(AllSeconds);
}

Routine BattleResultPlayer::CoCountGold() {
    if (_gainedGold <= 0) co_return;
    SoundManager::PlaySfxSound(ExceptionSfxType::UiBattleResultGoldUp);
    TweenValue(GetObject(), 0, float(_gainedGold), CountSeconds,
               [this](float gained) { ShowGold(int32_t(gained)); });
    co_await Seconds(AllSeconds);
}

void BattleResultPlayer::PlayBonusEffect() {
    CommonEffect::PlayAt(_goldBonusEffect, goldPlusLabel->GetObject(), UIEffect::UIResultPlayBonus);
}

}  // namespace vyr
