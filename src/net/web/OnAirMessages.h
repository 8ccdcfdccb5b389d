// Matches, records and line-ups of the broadcast league.
#pragma once
#include "core/common/SerializeData.h"
#include "data/records/OnAirInstances.h"
#include "match/rules/VyrBattleArgs.h"
#include "match/rules/VyrBattleNotice.h"
#include "net/WebPacketType.h"

namespace vyr {

struct WebRequestOnAirGetPlayData {
    static constexpr WebPacketType DataType = WebPacketType::OnAirGetPlayData;
    uint32_t CurrentSeasonId = 0;
    uint32_t GameId = 0;
    // One of the named fields, so whoever answers sees it too; it isn't just a switch on this
    // side.
    bool ForTest = false;
    NAMED_FIELDS(CurrentSeasonId, GameId, ForTest)
};
struct WebResponseOnAirGetPlayData {
    // The match travels as plain bytes, and only these are a named field. Whoever fills the
    // message has to encode the notices first.
    Array<uint8_t> Data;  // the notices of the match: GetNoticeList

    // Each call decodes Data again and nothing is stored here, so two calls do the work twice.
    List<std::shared_ptr<VyrBattleNotice>> GetNoticeList() const {
        return VyrBattleNotice::GetNoticeList(Data);
    }
    NAMED_FIELDS(Data)
};

struct WebRequestOnAirGetSeasonUnitRecords {
    static constexpr WebPacketType DataType = WebPacketType::OnAirGetSeasonUnitRecords;
    uint32_t SeasonId = 0;
    NAMED_FIELDS(SeasonId)
};
struct WebResponseOnAirGetSeasonUnitRecords {
    // One day for the whole list, not one for each record, so the records of a single answer all
    // count up to the same day.
    uint8_t CheckDayId = 0;  // the day of the league that they stand for
    List<std::shared_ptr<OnAirGameSeasonUnitRecord>> UnitRecords;
    NAMED_FIELDS(CheckDayId, UnitRecords)
};

struct WebRequestOnAirGetSeasonSchoolRecords {
    static constexpr WebPacketType DataType = WebPacketType::OnAirGetSeasonSchoolRecords;
    uint32_t SeasonId = 0;
    NAMED_FIELDS(SeasonId)
};
struct WebResponseOnAirGetSeasonSchoolRecords {
    uint8_t CheckDayId = 0;  // the day of the league that they stand for
    List<std::shared_ptr<OnAirGameSeasonSchoolRecord>> SchoolDataList;
    NAMED_FIELDS(CheckDayId, SchoolDataList)
};

// Two schools are named in one request and two records come back in one answer, so both sides of a
// pairing take a single exchange.
struct WebRequestOnAirGetSeasonMatchRecords {
    static constexpr WebPacketType DataType = WebPacketType::OnAirGetSeasonMatchRecords;
    uint32_t CurrentSeasonId = 0;
    int32_t School_1 = 0;
    int32_t School_2 = 0;
    NAMED_FIELDS(CurrentSeasonId, School_1, School_2)
};
struct WebResponseOnAirGetSeasonMatchRecords {
    // Both pointers start as null and are independent of each other, so check each one before use.
    std::shared_ptr<OnAirGameSeasonMatchRecord> Record_1;  // of each team against the other
    std::shared_ptr<OnAirGameSeasonMatchRecord> Record_2;
    NAMED_FIELDS(Record_1, Record_2)
};

struct WebRequestOnAirGetDayResult {
    static constexpr WebPacketType DataType = WebPacketType::OnAirGetDayResult;
    uint32_t SeasonId = 0;
    // A uint8_t, so a day above 255 would wrap around when it is assigned: 256 would ask for day
    // 0.
    uint8_t DayId = 0;
    NAMED_FIELDS(SeasonId, DayId)
};
struct WebResponseOnAirGetDayResult {
    Array<std::shared_ptr<OnAirGameResult>> GameResults;
    NAMED_FIELDS(GameResults)
};

// In spite of its name it has no day: the season and the game pick the match. A caller that knows
// only the day has to find the GameId first.
struct WebRequestOnAirGetDayMatchUnits {
    static constexpr WebPacketType DataType = WebPacketType::OnAirGetDayMatchUnits;
    uint32_t SeasonId = 0;
    uint32_t GameId = 0;
    NAMED_FIELDS(SeasonId, GameId)
};
// Units and coaches come in the argument types of the match rules, not in record types like those
// of the other answers here.
struct WebResponseOnAirGetDayMatchUnits {
    List<std::shared_ptr<VyrBattleUnitArg>> UnitList;
    List<std::shared_ptr<VyrBattleCoachArg>> CoachList;
    NAMED_FIELDS(UnitList, CoachList)
};

}  // namespace vyr
