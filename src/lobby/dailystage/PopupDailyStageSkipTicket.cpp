/*
 * Shows what a win by ticket costs, with the stock before and after, and sends the order on OK.
 * ShowDetail and ClickOkBtn each read today's record for themselves, and both take the price from
 * GetNextTryPrice with 0 as the lower bound. The answer comes back to ResultDailyStageStart, which
 * passes the gains on to the result display.
 */
#include "lobby/dailystage/PopupDailyStageSkipTicket.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientDailyStageInstance.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/StageInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/dailystage/DailyStageToday.h"
#include "match/result/BattleResultManager.h"
#include "net/packets/DailyStagePackets.h"

COMPONENT(vyr::PopupDailyStageSkipTicket)

namespace vyr {

// With 5 tickets and a cost of 1, now reads 5 and after reads 4.
static void ShowCost(Label& now, Label& after, int32_t have, int32_t cost) {
    now.SetText(FormatText("{0:n0}", have));
    after.SetText(FormatText("{0:n0}", have - cost));
}

void PopupDailyStageSkipTicket::ShowDetail() {
    const DailyStageInstance& record = DailyStageToday();
    int32_t price = std::max(0, record.GetNextTryPrice());
    bool isFree = record.IsNextTryFree();
    textLabel->SetText(isFree ? LanguageManager::GetText(LanguageKey::DailyMatchSkipTicketPopupTextFree)
                              : LanguageManager::GetText(LanguageKey::DailyMatchSkipTicketPopupTextPaid, price));
    ShowCost(*ticketNowLabel, *ticketAfterLabel,
             MyPlayer()->GetGoodCount(GoodType::Property,
                                      static_cast<int32_t>(PropertyType::SkipTicketDailyStage), 0),
             1);
    ShowCost(*rubyNowLabel, *rubyAfterLabel, MyPlayer()->Ruby(), price);
    ShowCost(*challengeNowLabel, *challengeAfterLabel, record.GetLeftTryCount(), 1);
    challengeTextLabel->SetText(
        LanguageManager::GetText(isFree ? LanguageKey::FreeTryCount : LanguageKey::PaidTryCount));
    constexpr float Height = 744, Row = 123;
    rubyObj->SetActive(!isFree);
    // Without the ruby row the frame shrinks by the height of that row: 744 - 123 = 621.
    _frame->SetHeight(isFree ? Height - Row : Height);
    // Comes last, once the row and the height are settled.
    LayOutAgain(*GetObject());
}

void PopupDailyStageSkipTicket::ClickOkBtn() {
    const DailyStageInstance& record = DailyStageToday();
    RequestDailyStageStart order;
    order.Now = InfoManager::Now();
    // The order carries the count in one byte, so it is exact up to 255.
    order.CurrentTryCount = static_cast<uint8_t>(record.TryCount);
    order.JoinPrice = std::max(0, record.GetNextTryPrice());
    order.SelectedSchool = ClientDailyStageInstance::BattleSchoolId;
    order.UseSkipTicket = true;
    // Stored before the order goes out, from the record as it stands before the answer.
    ClientDailyStageInstance::SetBattleDivisionIndex(record.DivisionIndex);
    Ask(this, order, &PopupDailyStageSkipTicket::ResultDailyStageStart);
}

void PopupDailyStageSkipTicket::ResultDailyStageStart(const Gains& gains) {
    BattleResultManager::ShowDailyStageSkipResult(gains);
}

}  // namespace vyr
