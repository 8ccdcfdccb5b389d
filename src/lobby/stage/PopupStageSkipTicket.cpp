/*
 * Lets the player choose a number of skips, shows what would be left of his tickets and his
 * stamina or tries, and asks the server for them. SetDetail limits the choice, and ClickOkBtn
 * notes experience and the looked-for good before it sends the order. The answer joins the gains
 * to that note and closes the popup, and only after closing does finished hear of it. A popup
 * closed without an answer has no _result, so finished is not called.
 */
#include "lobby/stage/PopupStageSkipTicket.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/PropertyInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "net/packets/DayDungeonPackets.h"
#include "net/packets/StagePackets.h"
#include "ui/Supply.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/CountChooser.h"

COMPONENT(vyr::PopupStageSkipTicket)

namespace vyr {

static int32_t Tickets() { return MyPlayer()->Property->GetProperty(PropertyType::SkipTicket); }

// The sign of the second number picks its colour: 30 to 20 is blue, 0 to -1 is red, and exactly 0
// still counts as enough.
static std::string BeforeAfter(int32_t now, int32_t after) {
    return FormatText(after < 0 ? "{0:n0} → [FF9A9A]{1:n0}[-]" : "{0:n0} → [5FC0FF]{1:n0}[-]", now, after);
}

void PopupStageSkipTicket::InitDetail() { countChooser->Changed.Add(this, &PopupStageSkipTicket::ShowCost); }

// Stamina depends on the time, so it is asked for anew at each call instead of being kept.
int32_t PopupStageSkipTicket::Means() const {
    return _values.entrance.IsDayDungeon() ? _values.entrance.LeftTryCount()
                                           : MyPlayer()->GetStamina(InfoManager::Now());
}

int32_t PopupStageSkipTicket::CostOfOne() const {
    return _values.entrance.IsDayDungeon() ? 1 : _values.entrance.Stage->Stamina;
}

void PopupStageSkipTicket::SetDetail(const Values& values) {
    constexpr int32_t MostAtOnce = 50;
    _values = values;
    _result.reset();
    int32_t most = std::min(Tickets(), MostAtOnce);
    // With 80 tickets, 120 stamina and a stage that costs 10, the limit goes from 80 to 50 to 12.
    // A stage that costs nothing must skip this step, which would divide by zero.
    if (CostOfOne() > 0) most = std::min(most, Means() / CostOfOne());
    // The limit stays at 1 even if nothing can be paid; a count of 1 without tickets then shows 0
    // → -1.
    countChooser->Set(1, std::max(1, most));
    bool isDayDungeon = values.entrance.IsDayDungeon();
    staminaSprite->SetName(isDayDungeon ? "kit/icon dumbbell/F1E6" : "stamina");
    costCaptionLabel->SetText(
        LanguageManager::GetText(isDayDungeon ? LanguageKey::DayDungeonTryCount : LanguageKey::Stamina));
    ShowCost();
}

void PopupStageSkipTicket::ShowCost() {
    int32_t count = countChooser->Count();
    ticketLabel->SetText(BeforeAfter(Tickets(), Tickets() - count));
    costLabel->SetText(BeforeAfter(Means(), Means() - count * CostOfOne()));
}

void PopupStageSkipTicket::ClickOkBtn() {
    const StageEntrance& entrance = _values.entrance;
    const RewardGoodFixed& target = _values.targetGood;
    int32_t count = std::max(1, countChooser->Count());
    // The result popup reads one list of goods per match from the player, so lists of an earlier
    // skip must be gone before the order is sent.
    MyPlayer()->ClearRewardArrayList();
    // Has to be noted before the answer comes: the result popup takes prevExp from the player's
    // new experience to find what was gained.
    _before = {
        .prevExp = MyPlayer()->TotalExp,
        .prevTargetGoodCount = MyPlayer()->GetGoodCount(target.Type, target.TypeValue, target.TypeValue2)};
    if (!entrance.IsDayDungeon()) {
        // With too little stamina nothing is sent and this popup stays open.
        if (!Supply::HasStamina(count * CostOfOne())) return;
        RequestStageSkipTicket order;
        order.StageClassId = entrance.Stage->ClassId;
        order.UseTicketCount = static_cast<int16_t>(count);
        order.ActEventScheduleId = entrance.ActEventId;
        order.EventStageScheduleId = entrance.EventStageId;
        return Ask(this, order, &PopupStageSkipTicket::ResultSkipTicket,
                   &PopupStageSkipTicket::ErrorSkipTicket);
    }
    // As the chooser's limit does not fall below 1, a dungeon without tries can get this far and
    // is stopped here.
    if (entrance.LeftTryCount() < 1)
        return FrontUiManager::ShowCommonPopup("",
                                               LanguageManager::GetText(LanguageKey::DayDungeonTryCountZero));
    RequestDayDungeonSkipTicket order;
    order.DungeonId = entrance.DayDungeonId;
    order.StageClassId = entrance.Stage->ClassId;
    order.UseSkipTicket = static_cast<uint8_t>(count);
    Ask(this, order, &PopupStageSkipTicket::ResultSkipTicket, &PopupStageSkipTicket::ErrorSkipTicket);
}

void PopupStageSkipTicket::ResultSkipTicket(const Gains& gains) {
    // Filling _result marks the skip as done, and it must come before Close, since
    // AfterCloseDetail looks at it.
    _result = _before;
    _result->rewards = gains.Goods;
    Close();
}

void PopupStageSkipTicket::ErrorSkipTicket(ResultCode code) {
    if (code != ResultCode::DayDungeonNotEnterDay) return ShowRefusal(code);
    // The action is set before the check is started, so that it is in place whenever the check
    // needs it.
    MyPlayer()->SetResetDayDungeonEnterErrorAction(Bound(this, &PopupStageSkipTicket::Close));
    MyPlayer()->ResetDayDungeonStepCheck();
}

void PopupStageSkipTicket::AfterCloseDetail() {
    // Both are moved out before the call. The callback can then open this popup again and fill
    // _values without harm to what is running, and no result is told twice.
    std::optional<Result> result = std::exchange(_result, std::nullopt);
    auto finished = std::exchange(_values.finished, nullptr);
    if (result && finished) finished(*result);
}

}  // namespace vyr
