/*
 * Compares two schools by their wins, their average score per set and their latest matches. Show
 * draws what is held and asks for new records when the season or the day has changed since the
 * last answer. ResultRecords stores the answer with its season and day and draws again, while a
 * refusal either leaves the empty page or closes the popup.
 */
#include "lobby/onair/records/PopupOnAirMatchRecordRelative.h"

#include "client/Ask.h"
#include "client/rules/OnAirTimes.h"
#include "data/enums/WebPacketResult.h"
#include "lobby/onair/records/PopupOnAirMatchRecord.h"
#include "lobby/onair/records/PopupOnAirMatchRecordObj.h"
#include "lobby/onair/records/PopupOnAirMatchRecordRecentMatchObj.h"
#include "net/packets/OnAirPackets.h"
#include "net/web/OnAirMessages.h"

COMPONENT(vyr::PopupOnAirMatchRecordRelative)

namespace vyr {

void PopupOnAirMatchRecordRelative::Show() {
    On();
    const ResponseOnAirGetInfo& info = *OnAirTimes::CurrentOnAirInfo();
    bool isOfToday = _checkSeasonId == info.Season->SeasonId && _checkDayId == info.CurrentDayId;
    // Dropped before Refresh, so that the numbers of an earlier day are not seen while the new
    // ones are on their way.
    if (!isOfToday) _records = nullptr;
    Refresh();
    if (isOfToday) return;
    WebRequestOnAirGetSeasonMatchRecords order{info.Season->SeasonId, info.Games[0]->School_1,
                                               info.Games[0]->School_2};
    Ask(this, order, &PopupOnAirMatchRecordRelative::ResultRecords,
        &PopupOnAirMatchRecordRelative::RefusedRecords);
}

void PopupOnAirMatchRecordRelative::ResultRecords(const Records& answer) {
    const ResponseOnAirGetInfo& info = *OnAirTimes::CurrentOnAirInfo();
    _records = std::make_shared<Records>(answer);
    // Season and day are noted only with an answer. After a refusal they still differ from
    // today's, so the next Show asks again.
    _checkSeasonId = info.Season->SeasonId;
    _checkDayId = info.CurrentDayId;
    Refresh();
}

// Before the first match there are none.
void PopupOnAirMatchRecordRelative::RefusedRecords(int32_t error) {
    // The popup stays open with what Refresh drew from empty records.
    if (error == static_cast<int32_t>(WebPacketResult::OnAirGameNoRecord)) return;
    ShowRefusal(error);
    _manager->Close();
}

void PopupOnAirMatchRecordRelative::Refresh() {
    // Stands in for a side without a record, whose places for matches are then all turned off.
    OnAirGameSeasonMatchRecord none;
    const OnAirGameSeasonMatchRecord& a = _records && _records->Record_1 ? *_records->Record_1 : none;
    const OnAirGameSeasonMatchRecord& b = _records && _records->Record_2 ? *_records->Record_2 : none;
    auto average = [](const OnAirGameSeasonMatchRecord& record) {
        // 75 points in 3 sets give 25; without sets it is 0.
        return record.TotalSet > 0 ? float(record.TotalScore) / float(record.TotalSet) : 0;
    };
    rows[0].Set(a.CurrentSeasonWin, b.CurrentSeasonWin);
    rows[1].Set(a.LastSeasonWin, b.LastSeasonWin);
    rows[2].Set(average(a), average(b), false);
    ShowMatches(a, aMatches);
    ShowMatches(b, bMatches);
}

// The last one first.
void PopupOnAirMatchRecordRelative::ShowMatches(
    const OnAirGameSeasonMatchRecord& record, const Children<PopupOnAirMatchRecordRecentMatchObj>& rows) {
    // The newest is at the end of the list. Of seven matches the five places show indexes 6, 5, 4,
    // 3 and 2; of two they show 1 and 0, and the other three are turned off.
    size_t count = record.LatestMatchList.size();
    for (int i = 0; i < rows.Count(); i++) {
        size_t index = static_cast<size_t>(i);
        index < count ? rows[i].Show(record.LatestMatchList[count - 1 - index]) : rows[i].Off();
    }
}

}  // namespace vyr
