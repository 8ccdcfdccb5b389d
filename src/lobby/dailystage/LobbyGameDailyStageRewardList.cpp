/*
 * Shows what each win in the daily stage brings and leads the player from the start button into
 * the battle. Show builds the rows from the rewards of the chosen school, so that school must be
 * set before. The start button opens the ready popup, which is given two ways on: GameStart, which
 * settles the price, and the skip ticket. StartDailyStage sends the request, and the battle begins
 * only when its result arrives.
 */
#include "lobby/dailystage/LobbyGameDailyStageRewardList.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientDailyStageInstance.h"
#include "client/rules/BattleForm.h"
#include "client/rules/ContentRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/dailystage/DailyStageToday.h"
#include "lobby/dailystage/LobbyGameDailyStageManager.h"
#include "lobby/dailystage/PopupDailyStageReady.h"
#include "lobby/dailystage/PopupDailyStageSkipTicket.h"
#include "net/packets/DailyStagePackets.h"
#include "ui/Supply.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/StepTrack.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/BattlePort.h"

COMPONENT(vyr::LobbyGameDailyStageRewardList)
COMPONENT(vyr::LobbyGameDailyStageRewardListObj)

namespace vyr {

void LobbyGameDailyStageRewardList::Init(LobbyGameDailyStageManager* manager) {
    _manager = manager;
    const DailyStageInstance& record = DailyStageToday();
    LanguageKey reason = LanguageKey::None;
    // A negative price means that no further try is to be had, 0 that the next one costs nothing,
    // and 1 or more is the price in rubies.
    if (record.GetNextTryPrice() < 0) reason = LanguageKey::DailyStageNoChance;
    // Comes second so that it overrides the line above: a player who has won everything isn't told
    // that he has no chance left.
    if (record.IsAllWon()) reason = LanguageKey::DailyStageTakeAllReward;
    cannotTryLabel->SetText(reason == LanguageKey::None ? "" : LanguageManager::GetText(reason));
}

// The good that stands for a step is the first that its win brings.
void LobbyGameDailyStageRewardList::Show() {
    constexpr float SlideWay = 1920;
    On();
    const DailyStageInstance& record = DailyStageToday();
    // Null if the table has nothing for this school and division; the list then has no rows.
    const auto* rewards = ContentRules::GetSchoolRewards(
        InfoManager::DailyStageInfo(), ClientDailyStageInstance::BattleSchoolId, record.DivisionIndex);
    int count = rewards ? static_cast<int>(rewards->size()) : 0;
    _objList.Show(*rewardPattern, count, [&](int i, LobbyGameDailyStageRewardListObj& obj) {
        const auto& goods = (*rewards)[static_cast<size_t>(i)].Rewards;
        // WinStep counts the wins and so is also the index of the next step: after two wins, rows
        // 0 and 1 are done and row 2 is next. A step without goods shows a default reward.
        obj.Set(goods.empty() ? RewardGoodFixed() : goods.front(), i < record.WinStep, i == record.WinStep);
    });
    LayOutAgain(*rewardRow);
    steps->Set(count, record.WinStep);

    // Show can come again while the list is still sliding. The old tween has to go first, or it
    // would pull against the new start at 1920.
    Tween::CancelAll(rewardListObj);
    glm::vec3 place = rewardListObj->LocalPosition();
    rewardListObj->SetLocalPosition({SlideWay, place.y, place.z});
    TweenX(rewardListObj, 0, 0.25f).Ease(EaseType::easeOutCirc);
}

void LobbyGameDailyStageRewardListObj::Set(const RewardGoodFixed& reward, bool isDone, bool isNext) {
    bgSprite->SetName(isDone ? "kit/row:off" : isNext ? "kit/row:on" : "kit/row");
    imgSprite->SetName("reward_img_" + EnumName(reward.Type));
    imgSprite->SetGrey(isDone);
    checkSprite->SetActive(isDone);
    // The picture depends only on the type of the good, so for a property the name has to tell
    // which one it is. Other goods are named by their type alone.
    nameLabel->SetText(reward.Type == GoodType::Property ? GameTexts::GetGoodName(reward)
                                                         : GameTexts::GetGoodTypeName(reward.Type));
    countLabel->SetText(FormatText("x {0:n0}", reward.Count));
}

// ---- the next match ----

void LobbyGameDailyStageRewardList::ClickStartBtn() {
    const DailyStageInstance& record = DailyStageToday();
    // Tested before the price, as in Init, so that the finished day gives its own message.
    if (record.IsAllWon()) return FrontUiManager::ShowToast(LanguageKey::DailyStageAllClear);
    if (record.GetNextTryPrice() < 0) return FrontUiManager::ShowToast(LanguageKey::DailyStageMaxTry);
    // Nothing is paid or sent yet; the popup only receives the two callbacks.
    PopupManager::Show<PopupDailyStageReady>(
        {.overall = _manager->SelectSchoolOveralls(),
         .start = Bound(this, &LobbyGameDailyStageRewardList::GameStart),
         .useSkipTicket = Bound(this, &LobbyGameDailyStageRewardList::ClickUseSkipTicket)});
}

void LobbyGameDailyStageRewardList::GameStart() {
    int32_t price = DailyStageToday().GetNextTryPrice();
    // A free try starts without a question. A negative price would pass here as well, so
    // ClickStartBtn turns it away before the popup opens.
    if (price < 1) return StartDailyStage();
    // Checked before the question, so the player confirms only a price that he can pay.
    if (!Supply::HasProperty(PropertyType::RubyCommon, price)) return;
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::DailyStageOverTryConfirm),
                                    Bound(this, &LobbyGameDailyStageRewardList::StartDailyStage), nullptr);
}

void LobbyGameDailyStageRewardList::ClickUseSkipTicket() {
    constexpr int32_t Ticket = static_cast<int32_t>(PropertyType::SkipTicketDailyStage);
    const DailyStageInstance& record = DailyStageToday();
    // The ticket needs at least one win in the day's record, and this is checked before the
    // player's stock of tickets.
    if (record.WinStep == 0) return FrontUiManager::ShowToast(LanguageKey::DailyStageLockSkipTicket);
    if (MyPlayer()->GetGoodCount(GoodType::Property, Ticket, 0) < 1)
        return FrontUiManager::ShowToast(LanguageKey::LackDailyMatchSkipTicket);
    int32_t price = record.GetNextTryPrice();
    // The ticket doesn't replace the price of the try: at a price of 30 the player needs both a
    // ticket and 30 rubies to get to the popup. Below 1 the ruby check is skipped.
    if (price < 1 || Supply::HasProperty(PropertyType::RubyCommon, price))
        PopupManager::ShowAddPopup<PopupDailyStageSkipTicket>();
}

void LobbyGameDailyStageRewardList::StartDailyStage() {
    const DailyStageInstance& record = DailyStageToday();
    RequestDailyStageStart order;
    // Read once and used for the battle date too, so the two can't fall on different days when
    // midnight passes in between.
    order.Now = InfoManager::Now();
    // The packet holds one byte for this, so the count has to stay below 256.
    order.CurrentTryCount = static_cast<uint8_t>(record.TryCount);
    order.JoinPrice = record.GetNextTryPrice();
    order.SelectedSchool = ClientDailyStageInstance::BattleSchoolId;
    // Division and date are stored before the answer comes, because ResultDailyStageStart passes
    // on nothing but the battle type. If the request fails, ErrorBattleStart is called and the
    // stored values stay until they are next set.
    ClientDailyStageInstance::SetBattleDivisionIndex(record.DivisionIndex);
    ClientDailyStageInstance::SetBattleDate(order.Now);
    Ask(this, order, &LobbyGameDailyStageRewardList::ResultDailyStageStart, &BattleForm::ErrorBattleStart);
}

void LobbyGameDailyStageRewardList::ResultDailyStageStart() {
    BattleStartPort::Get().StartBattle({.BattleType = BattleType::DailyStage});
}

}  // namespace vyr
