/*
 * Finds the quest's category in the loaded tables, as the record holds only ClassId.
 */
#include "data/records/QuestInstance.h"

#include "data/load/InfoManager.h"
#include "data/tables/QuestInfo.h"

namespace vyr {

bool QuestInstance::IsClanQuest() const {
    return InfoManager::QuestInfos().At(ClassId)->Category == QuestInfo::QuestCategory::ClanQuest;
}

}  // namespace vyr
