/*
 * Looks up the event that runs now and packs its translated name, end time and banner path into a
 * HubEvent, once for story events and once for stage events. Both lookups give nullopt when the
 * player has no such schedule at this moment, so a caller tests the optional before it reads a
 * field. The banner comes from a separate search through the whole schedule list, not from the
 * schedule that gave the name and the end.
 */
#include "lobby/game/HubEvent.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/ActEventInfo.h"
#include "data/tables/EventStageInfo.h"
#include "data/tables/LanguageManager.h"

namespace vyr {

// Of several that run, the last one with a banner shows it.
template <class Schedule, class Rows>
static std::string FindBanner(const Dict<uint32_t, std::shared_ptr<Schedule>>& schedules,
                              int32_t Schedule::*classId, const Rows& rows) {
    std::string banner;
    for (const auto& [id, schedule] : schedules) {
        const auto* row = rows.Find((*schedule).*classId);
        // A row without a banner id is passed over, so it can't wipe out a banner found before it.
        if (!row || row->LobbyBannerId == 0 || !TimeTexts::IsRunning(*schedule)) continue;
        banner = "LobbyGameActEventBtn/lobbygameacteventbutton_" + std::to_string(row->LobbyBannerId);
        // Rows with this flag have one picture per language: banner id 12 and a code named EN give
        // "lobbygameacteventbutton_12_en".
        if (row->UseButtonTranslation) banner += "_" + ToLower(EnumName(LanguageManager::Code()));
    }
    return banner;
}

std::optional<HubEvent> HubEvent::WithStory() {
    auto event = MyPlayer()->GetActEventSchedule(InfoManager::Now());
    if (!event) return std::nullopt;
    return HubEvent{LanguageManager::GetTypeText(LanguageType::ActEventName, event->ActEventClassId),
                    event->EndDate,
                    FindBanner(MyPlayer()->ActEventScheduleList, &ActEventScheduleInstance::ActEventClassId,
                               InfoManager::ActEventInfo())};
}

std::optional<HubEvent> HubEvent::OfStages() {
    auto event = MyPlayer()->GetEventStageSchedule(InfoManager::Now());
    if (!event) return std::nullopt;
    return HubEvent{
        LanguageManager::GetTypeText(LanguageType::EventStageName, event->EventStageClassId), event->EndDate,
        FindBanner(MyPlayer()->EventStageScheduleList, &EventStageScheduleInstance::EventStageClassId,
                   InfoManager::EventStageInfos())};
}

}  // namespace vyr
