// What skills, coaches and room objects put on units in a match, for better or worse.
#pragma once
#include "core/common/CommonBases.h"
#include "data/tables/EyeData.h"
#include "data/tables/GrowableStat.h"

namespace vyr {

class BuffInfo : public CommonInfo {
  public:
    CLASS_ENUM(BuffState, int32_t, None, GoodBuff, BadBuff)
    // Additions to the ten stats, then percentages of them, in the order of StatType.
    CLASS_ENUM(BuffType, int32_t, None, StatAddPower, StatAddServe, StatAddReceive, StatAddToss, StatAddBlock,
               StatAddJump, StatAddAgi, StatAddInt, StatAddLuck, StatAddMental, StatPerPower, StatPerServe,
               StatPerReceive, StatPerToss, StatPerBlock, StatPerJump, StatPerAgi, StatPerInt, StatPerLuck,
               StatPerMental, OffenseFinalPer, DefenseFinalPer, Provoke)

    struct EffectData {
        BuffType Type = BuffType::None;
        GrowableStat Power;  // by the level of the buff
    };

    BuffState State = BuffState::None;
    int32_t GroupId = 0;  // a unit has one buff of a group
    Array<EffectData> EffectDatas;
    int32_t IconId = 0;
    int32_t UnitBoneEffectId = 0;  // on the unit's body while the buff lasts
    bool IsHideBattleHud = false;
    Array<EyeData> EyeDatas;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
