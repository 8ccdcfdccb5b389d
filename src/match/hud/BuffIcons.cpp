/*
 * Fills a row of pictures with the icons of a unit's buffs and switches off those left over.
 */
#include "match/hud/BuffIcons.h"

#include "data/load/InfoManager.h"
#include "data/tables/BuffInfo.h"
#include "engine/widgets/Picture.h"
#include "match/court/BattleUnitBuffManager.h"
#include "ui/ResourceManager.h"

namespace vyr {

int ShowBuffIcons(const Children<Picture>& pictures, const BattleUnitBuffManager& buffs) {
    int count = 0;
    for (const auto& [id, buff] : buffs.Buffs) {
        const BuffInfo* info = InfoManager::BuffInfos().Find(buff.BuffClassId);
        // Skipped buffs don't raise the count, so the icons stand without gaps. Once the row is
        // full, the remaining buffs are passed over.
        if (!info || info->IconId == 0 || count == pictures.Count()) continue;
        pictures[count].On();
        ResourceManager::SetBuffIconTexture(pictures[count++], info->IconId);
    }
    for (int i = count; i < pictures.Count(); i++) pictures[i].Off();
    return count;
}

}  // namespace vyr
