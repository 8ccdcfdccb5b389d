/*
 * Places a small note by fixed distances from the right and top edges of its panel, then rewrites
 * its texts once a second for as long as there is a player. The placing happens once in
 * ShowDetail, and whatever changes later is the work of the routine it starts.
 */
#include "lobby/stage/PopupStaminaUpdate.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/PropertyInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "ui/popup/PopupBlind.h"

COMPONENT(vyr::PopupStaminaUpdate)

namespace vyr {

// It stands below the stamina in the bar, and what lies behind stays bright.
void PopupStaminaUpdate::ShowDetail() {
    constexpr float FromRight = 396, FromTop = 195;
    GetObject()->SetLocalPosition({0, 0, 0});
    Rect screen = GetComponent<Panel>()->Area();
    GetObject()->SetLocalPosition({screen.Right() - FromRight, screen.Top() - FromTop, 0});
    if (Blind()) Blind()->SetBlindColor({1, 1, 1, 1.0f / 255});
    StartRoutine(CoShowTimes());
}

Routine PopupStaminaUpdate::CoShowTimes() {
    while (MyPlayer()) {
        // Stamina above the maximum gives a negative number here and counts as full.
        int32_t missing = MyPlayer()->GetMaxStamina() - MyPlayer()->Stamina();
        maxLabel->SetActive(missing <= 0);
        nextLabel->SetActive(missing > 0);
        fullLabel->SetActive(missing > 0);
        // Points are counted from StaminaDate, one per StaminaRegenSec. With 300 seconds a point
        // and 4 missing, the bar is full 1200 seconds after that date. A moment already past shows
        // as zero, not as a negative time.
        auto timeUntil = [](int32_t points) {
            DateTime time = MyPlayer()->Property->StaminaDate.AddSeconds(
                double(points) * ConstantInfo::Player.StaminaRegenSec);
            return TimeTexts::GetTimeString(std::max(time - InfoManager::Now(), TimeSpan()));
        };
        nextLabel->SetText(LanguageManager::GetText(LanguageKey::OnePlusStaminaRemainTime, timeUntil(1)));
        fullLabel->SetText(
            LanguageManager::GetText(LanguageKey::MaxPlusStaminaRemainTime, timeUntil(missing)));
        // The player can be gone after the wait, so the loop asks again before it reads anything.
        co_await RealSeconds(1);
    }
}

}  // namespace vyr
