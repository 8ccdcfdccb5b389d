/*
 * Copies the server's overrides into the unit table first, then runs the unit set-up and the
 * random skill refresh, so that both start from the new set.
 */
#include "data/load/OverrideInfoManager.h"

#include "data/load/InfoManager.h"
#include "data/tables/UnitInfo.h"

namespace vyr::OverrideInfoManager {

void InitForLogin() { UnitInfo::SetOverrideInfos({}); }

void SetOverrideInfos(const List<std::shared_ptr<OverrideInfoUnit>>& overrideInfos) {
    std::vector<OverrideInfoUnit> infos;
    for (const auto& info : overrideInfos) {
        if (info) infos.push_back(*info);
    }
    UnitInfo::SetOverrideInfos(infos);
    UnitInfo::InitStatic(InfoManager::UnitInfos());
    InfoManager::RefreshRandomSkillInfo();
}

}  // namespace vyr::OverrideInfoManager
