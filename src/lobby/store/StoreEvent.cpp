/*
 * Finds the event that applies to a list of store rows and presents its bonus and its remaining
 * time. The functions keep no state; the countdown belongs to the caller.
 */
#include "lobby/store/StoreEvent.h"

#include "client/rules/StoreRules.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/LanguageManager.h"
#include "ui/pieces/Countdown.h"

namespace vyr {

StoreEvent::Schedule StoreEvent::Find(const std::vector<const StoreInfo*>& stores) {
    for (const StoreInfo* store : stores) {
        if (Schedule event = StoreRules::GetStoreEventSchedule(*store)) return event;
    }
    return nullptr;
}

std::string StoreEvent::GetMark(const StoreEventScheduleInstance& event) {
    // EventValue1 is the extra in percent: 100 gives (100 + 100) * 0.01, shown as "x2 UP".
    return FormatText("x{0:0.#} UP", float(event.EventValue1 + 100) * 0.01f);
}

void StoreEvent::ShowTime(Countdown& time, const Schedule& event, std::function<void()> ended) {
    time.SetActive(event != nullptr);
    // Stops before the test for null, so a countdown used earlier doesn't run on for an event that
    // is gone.
    time.Stop();
    if (!event) return;
    time.Write = [](TimeSpan left) {
        return LanguageManager::GetText(LanguageKey::StoreEventRemainTime,
                                        TimeTexts::GetRemainTimeString(left, 1));
    };
    time.Start(event->EndDate, std::move(ended));
}

}  // namespace vyr
