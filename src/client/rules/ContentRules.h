// Small rules about single contents: titles, tickets, tiers, records of a match, colours of quests.
#pragma once
#include <string>
#include <vector>

#include "data/records/VyrBattleUnitRecord.h"
#include "data/tables/DailyStageInfo.h"
#include "data/tables/QuestCategoryInfo.h"
#include "data/tables/StackItemInfo.h"
#include "engine/draw/Color.h"

namespace vyr {

class ContentRules {
  public:
    static bool IsExistOpenAblePlayerTitle();
    static int32_t GetResetTicketId(StackItemInfo::StackItemType type);  // 0: none
    static std::string GetRealPvpTierIconName(int32_t tierIndex);
    static Color GetQuestCategoryBgColor(QuestCategoryInfo::CategoryType category);

    // None when the school or the division is missing.
    static const std::vector<DailyStageInfo::WinRewardData>* GetSchoolRewards(const DailyStageInfo& info,
                                                                              int32_t schoolId,
                                                                              int32_t divisionIndex);

    // The best of a match: points by attack, receives, points by serve and by block, faults.
    static std::vector<uint16_t> GetBestRecordList(const std::vector<const VyrBattleUnitRecord*>& records);
    static std::string GetRecordTypeName(VyrBattleUnitRecord::DataType type);

    // ---- nobody uses these so far ----

    static bool IsExistOpenAblePlayerTitleCurrentType(int32_t type);
    static int32_t GetBattleUnitRecord(const VyrBattleUnitRecord& record,
                                       VyrBattleUnitRecord::DataType type) {
        return record.GetCount(type);
    }
};

}  // namespace vyr
