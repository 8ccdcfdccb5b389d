/*
 * Shows the player's coins beside the stack that grows with time, and takes that stack.
 * PlayTimeCheck starts a routine that redraws once a second while there is a player with a season.
 * The coin total has a path of its own: it follows news of the purse and is also redrawn by
 * PlayTimeCheck. After a successful take the gains are shown and the check starts anew.
 */
#include "lobby/pvp/LobbySquadPvPCoolTimeReward.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/records/ClientRankContents.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/PvpGradeInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "net/packets/PvpPackets.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbySquadPvPCoolTimeReward)

namespace vyr {

void LobbySquadPvPCoolTimeReward::OnWake() {
    pvpCoinNameLabel->SetText(GameTexts::GetGoodName(GoodType::Property, int32_t(PropertyType::PvpCoin), 0));
    PlayerNews::Listen(this, {PlayerPart::Purse}, &LobbySquadPvPCoolTimeReward::RefreshPvPCoin);
}

void LobbySquadPvPCoolTimeReward::PlayTimeCheck() {
    RefreshPvPCoin();
    StartRoutine(_coPlayTimeCheck, CoPlayTimeCheck());
}

void LobbySquadPvPCoolTimeReward::RefreshPvPCoin() {
    if (MyPlayer())
        pvpCoinLabel->SetText(FormatText("{0:n0}", MyPlayer()->Property->GetProperty(PropertyType::PvpCoin)));
}

Routine LobbySquadPvPCoolTimeReward::CoPlayTimeCheck() {
    // Both are tested before each pass, so Refresh can read the player and the season without
    // tests of its own.
    while (MyPlayer() && MyPlayer()->PvP->Season()) {
        Refresh();
        co_await RealSeconds(1);
    }
}

void LobbySquadPvPCoolTimeReward::Refresh() {
    const PvpGradeInfo::CoolTimeRewardData& rule = *InfoManager::PvpGradeInfo().CoolTimeReward;
    int32_t points = MyPlayer()->PvP->Season()->PvpPoint;
    const PvpGradeInfo::Grade* grade = InfoManager::PvpGradeInfo().GetGrade(points, 0);
    // With a stack count of 2 for every 8 minutes this is 60 * 2 / 8 = 15 an hour. Points without
    // a grade give 0.
    int32_t perHour = grade ? 60 * grade->CoolTimeStackCount / rule.NeedMinutesForOneStack : 0;
    stackCountPlusLabel->SetText(FormatText("+{0}/h", perHour));

    PropertyInstance& purse = *MyPlayer()->Property;
    // This has to come before the reads below, which would otherwise show the stack as it was at
    // the last pass.
    purse.UpdatePvpCoolTimeDate(InfoManager::Now(), points);
    stackCountCurrentLabel->SetText(
        FormatText("{0:n0}[BCD0F2]/{1:n0}[-]", purse.PvpCoinStackCount, rule.MaxCount));
    // The lower bound of 1 keeps a MaxCount of 0 from becoming the divisor.
    stackProgress->SetValue(float(purse.PvpCoinStackCount) / float(std::max(rule.MaxCount, 1)));
    ShowGetBtn(purse.PvpCoinStackCount > 0);
    // One stack's time after the purse's date: with 10 minutes and a date of 12:00, 6 minutes are
    // left at 12:04. The label is inside remainTimeObj, so it shows only while the stack is empty.
    DateTime next = purse.PvpCoinCoolTimeDate.AddMinutes(rule.NeedMinutesForOneStack);
    remainTimeLabel->SetText(TimeTexts::GetTimeString(next - InfoManager::Now()));
}

void LobbySquadPvPCoolTimeReward::ShowGetBtn(bool isShown) {
    constexpr int32_t glow = 90135;
    getButton->SetActive(isShown);
    remainTimeObj->SetActive(!isShown);
    if (!isShown) return;
    // Refresh comes here every second, so the effect is made once and kept, and is played only
    // when it has stopped.
    if (!_getEffect) _getEffect = CommonEffect::Make(getButton->GetObject(), glow);
    if (!_getEffect->IsPlaying()) _getEffect->Play();
}

void LobbySquadPvPCoolTimeReward::ClickGetBtn() {
    RequestPvpTakeCoolTimeReward order;
    order.CurrentSeasonId = MyPlayer()->PvP->GetSeason()->SeasonId;
    Ask(this, order, [this](const Gains& gains) {
        FrontUiManager::ShowCommonReward(gains);
        PlayTimeCheck();
    });
}

}  // namespace vyr
