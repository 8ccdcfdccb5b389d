/*
 * Loads one season of the pass and derives from it the highest point total and the set of quest
 * ids behind IsContainQuestClassId.
 */
#include "data/tables/VyrPassInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void VyrPassInfo::SetData(const XElement& e) {
    SeasonDay = GetInt(e, "SeasonDay");
    StepPoint = GetInt(e, "StepPoint");
    MaxExtraPoint = GetInt(e, "MaxExtraPoint");
    GoldPerExtraPoint = GetInt(e, "GoldPerExtraPoint");
    BuyPoint = GetInt(e, "BuyPoint");
    FreeSteps = ReadChildren<RewardGoodFixed>(e, "FreeStep");
    PaidSteps = ReadChildren<RewardGoodFixed>(e, "PaidStep");
    DailyQuests = GetIntArray(e, "DailyQuests");
    SeasonQuests = GetIntArray(e, "SeasonQuests");
    // The first step needs no points: 10 steps of 100 with 500 extra give 500 + 100 * 9 = 1400.
    MaxPoint = MaxExtraPoint + StepPoint * (static_cast<int32_t>(FreeSteps.size()) - 1);
    for (const Array<int32_t>& quests : {DailyQuests, SeasonQuests}) {
        if (quests.IsNull()) ThrowNull("a list of the pass's quests");
        for (int32_t quest : quests) _allQuestClassIds.Add(quest);
    }
}

}  // namespace vyr
