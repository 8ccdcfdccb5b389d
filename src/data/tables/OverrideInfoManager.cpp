/*
 * Hands the server's changes of unit rows to UnitInfo, or an empty set through InitForLogin.
 */
#include "data/tables/OverrideInfoManager.h"

#include "data/tables/InfoManager.h"
#include "data/tables/UnitInfo.h"

namespace vyr::OverrideInfoManager {

void InitForLogin() { UnitInfo::SetOverrideInfos({}); }

void SetOverrideInfos(const List<OverrideInfoUnit>& overrideInfos) {
    UnitInfo::SetOverrideInfos({overrideInfos.begin(), overrideInfos.end()});
    // Runs after the new set is in place, so that both calls work with it.
    UnitInfo::InitStatic(InfoManager::UnitInfos());
    InfoManager::RefreshRandomSkillInfo();
}

}  // namespace vyr::OverrideInfoManager
