/*
 * Adds up the records of all units of each school and compares the two sums row by row. Show
 * builds both totals anew from the unit records that BattleReplayManager holds, so nothing is kept
 * between calls and nothing is asked for here. Without those records every row compares 0 with 0.
 */
#include "lobby/onair/records/PopupOnAirMatchRecordTotal.h"

#include <map>

#include "lobby/onair/records/PopupOnAirMatchRecordObj.h"
#include "match/play/BattleReplayManager.h"
#include "net/web/OnAirMessages.h"

COMPONENT(vyr::PopupOnAirMatchRecordTotal)

namespace vyr {

namespace {

using DataType = BattleRecordDataType;

// Not those of one match: they would wrap around.
class SchoolTotal {
  public:
    explicit SchoolTotal(int32_t school) {
        const WebResponseOnAirGetSeasonUnitRecords* records = BattleReplayManager::Now().OnAirUnitRecords();
        if (!records) return;
        for (const auto& unit : records->UnitRecords) {
            if (unit->School != school || !unit->Record) continue;
            // Only these types are added up, and any other reads as 0. A row for a new type needs
            // it in this list as well.
            for (DataType type : {DataType::TryAttack, DataType::TryReceive, DataType::TryToss,
                                  DataType::ScoreBlock, DataType::ScoreAttack, DataType::ScoreService,
                                  DataType::Receive, DataType::AssistToss})
                _counts[type] += unit->Record->GetCount(type);
        }
    }
    int32_t operator[](DataType type) const {
        // A lookup with the map's own brackets would insert missing types, which a const method
        // cannot do.
        auto found = _counts.find(type);
        return found == _counts.end() ? 0 : found->second;
    }
    float Rate(DataType done, DataType tried) const {
        // The rate of the sums, not the mean of the units' rates: 1 of 2 and 2 of 8 make 3 of 10,
        // so 0.3 and not 0.375.
        return (*this)[tried] > 0 ? float((*this)[done]) / float((*this)[tried]) : 0;
    }

  private:
    std::map<DataType, int32_t> _counts;
};

}  // namespace

void PopupOnAirMatchRecordTotal::Show(int32_t school1, int32_t school2) {
    On();
    SchoolTotal a(school1), b(school2);
    auto count = [&](int row, DataType type) { rows[row].Set(a[type], b[type]); };
    auto rate = [&](int row, DataType done, DataType tried) {
        rows[row].Set(a.Rate(done, tried), b.Rate(done, tried), true);
    };
    // The row numbers are places in the scene, so the order here must fit the captions there. It
    // is also the order of OnAirUnitCategory.
    count(0, DataType::ScoreAttack);
    rate(1, DataType::ScoreAttack, DataType::TryAttack);
    count(2, DataType::ScoreService);
    count(3, DataType::ScoreBlock);
    rate(4, DataType::Receive, DataType::TryReceive);
    rate(5, DataType::AssistToss, DataType::TryToss);
}

}  // namespace vyr
