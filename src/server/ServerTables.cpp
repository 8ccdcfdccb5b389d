/*
 * Goes through the server's own documents by running the readers that the server uses and dropping
 * what they return. Each reader is handed to the caller's check together with the path of its
 * file, so check decides how it is run and what a failure means.
 */
#include "server/ServerTables.h"

#include "server/NoticeDesk.h"
#include "server/Overrides.h"
#include "server/Schedules.h"
#include "server/clan/Neighbours.h"
#include "server/shop/Offer.h"

namespace vyr {

namespace {

// Get makes a record of every row at any time, so this date decides only which period is worked
// out.
const DateTime now(2026, 1, 1);  // whatever runs then

// Reads one kind after the other, in the order of the list. A kind that is new in Schedules.h has
// to be added to the call below too, or its rows are not read here.
template <class... Kinds>
void ReadSchedules() {
    Schedules schedules;
    (schedules.Get<Kinds>(now), ...);
}

void ReadNotices() {
    NoticeDesk desk;
    desk.CheckPictures();
    // The texts are looked up for each language separately, for the notices that are listed in it.
    for (auto language : EnumMembers<LanguageCode>()) {
        for (const auto& notice : desk.List(now, language, "")) desk.FindText(notice->Id, now, language, "");
    }
}

}  // namespace

void ReadServerTables(void (*check)(const std::string& file, const std::function<void()>& read)) {
    const std::string folder = InfoManager::Environment().StreamingAssetsPath + "/Server/",
                      tables = folder + "Xml/serverdata_";
    check(folder + "Notices/notices.xml", ReadNotices);
    check(tables + "chat.xml", [] { Neighbours::ReadLines("chat", "Line"); });
    check(tables + "clan.xml", [] {
        Neighbours::ReadLines("clan", "Greeting");
        Neighbours::ReadLines("clan", "Memo");
    });
    check(tables + "offer.xml", [] { Offer::ReadAll(); });
    check(tables + "override.xml", [] { Overrides(); });
    check(tables + "schedule.xml",
          ReadSchedules<ActEventScheduleInstance, AttendanceEventScheduleInstance,
                        AttendanceTimeRewardScheduleInstance, BundlePackageScheduleInstance,
                        DropEventScheduleInstance, EventStageScheduleInstance, GachaScheduleInstance,
                        GoodsMakeScheduleInstance, MiniGachaGameScheduleInstance, PackageScheduleInstance,
                        QuestMissionEventScheduleInstance, RealPvpHotTimeScheduleInstance,
                        StoreEventScheduleInstance, TitleImageScheduleInstance>);
}

}  // namespace vyr
