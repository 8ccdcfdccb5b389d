/*
 * Counts the fan coins of a match up from the balance before it to the one the player holds now.
 * Set comes first, since CoCountUp, ShowAll and the click on the button use the gain and the
 * outcome it stores. The outcome is kept as a pointer and has to outlive that use.
 */
#include "match/result/BattleResultFanCoins.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/ExceptionSfxType.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/result/BattleOutcome.h"
#include "match/result/PopupBattleResultFanCoin.h"
#include "ui/SoundManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::BattleResultFanCoins)

namespace vyr {

void BattleResultFanCoins::Set(const BattleOutcome& outcome) {
    _outcome = &outcome;
    _gained = outcome.RewardCount(GoodType::Property, int32_t(PropertyType::FanCoin));
    SetActive(MyPlayer()->IsOpenFanCoinContent(outcome.Battle.BattleType));
    Show(0);
}

void BattleResultFanCoins::Show(int32_t gained) {
    // The balance has the reward in it already: with 1,250 held and 50 gained, Show(0) gives 1,200
    // and Show(50) gives 1,250.
    int32_t before = MyPlayer()->Property->GetProperty(PropertyType::FanCoin) - _gained;
    totalLabel->SetText(FormatText("{0:n0}", before + gained));
    plusLabel->SetText(FormatText("+{0:n0}", gained));
}

Routine BattleResultFanCoins::CoCountUp() {
    constexpr float counting = 0.25f, all = 0.5f;
    if (_gained <= 0) co_return;
    SoundManager::PlaySfxSound(ExceptionSfxType::UiBattleResultGoldUp);
    TweenValue(GetObject(), 0, float(_gained), counting, [this](float gained) { Show(int32_t(gained)); });
    // The tween is not awaited. Waiting 0.5 s for a count of 0.25 s leaves the final number
    // standing for a moment.
    co_await Seconds(all);
}

void BattleResultFanCoins::Lock(bool isLocked) { fanButton->SetEnabled(!isLocked); }

void BattleResultFanCoins::ClickFanBtn() {
    PopupManager::Show<PopupBattleResultFanCoin>({&_outcome->Gains, _gained});
}

}  // namespace vyr
