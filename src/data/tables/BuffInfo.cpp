/*
 * Reads one buff row and turns its EffectData and EyeData children into arrays in document order.
 */
#include "data/tables/BuffInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void BuffInfo::SetData(const XElement& e) {
    State = GetEnum<BuffState>(e, "State");
    GroupId = GetInt(e, "GroupId");
    // Assigning a new array first drops earlier entries, so reading again replaces the effects
    // rather than adding to them.
    EffectDatas = Array<EffectData>(Present);
    for (XElement effect : e.Elements("EffectData")) {
        BuffType type = GetEnum<BuffType>(effect, "Type");
        EffectDatas.push_back({type, GrowableStat::Parse(effect, "Power")});
    }
    IconId = GetInt(e, "IconId");
    UnitBoneEffectId = GetInt(e, "UnitBoneEffectId");
    IsHideBattleHud = GetBool(e, "IsHideBattleHud");
    EyeDatas = Array<EyeData>(Present);
    for (XElement eye : e.Elements("EyeData")) EyeDatas.emplace_back(eye);
}

}  // namespace vyr
