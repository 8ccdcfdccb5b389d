/*
 * Loads the objects of the personal room: their size and looks, the prices of their level-ups, and
 * the nested data for a battle buff and for rewards tied to a cool time. SetData reads the row and
 * leaves the child elements to the nested types. MaxLevel comes from the last level-up and
 * GetLevelUpData searches the same list from the front, so the LevelUp elements must stand in
 * rising order of NextLevel.
 */
#include "data/tables/MyRoomObjectInfo.h"

#include "core/common/CommonExtension.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

MyRoomObjectInfo::LevelUpData::LevelUpData(const XElement& e)
    : NextLevel(GetByte(e, "NextLevel")),
      PriceType1(GetEnum<PropertyType>(e, "PriceType1")),
      PriceCount1(GetInt(e, "PriceCount1")),
      PriceType2(GetEnum<PropertyType>(e, "PriceType2")),
      PriceCount2(GetInt(e, "PriceCount2")),
      NeedMinutes(GetInt(e, "NeedMinutes")) {}

void MyRoomObjectInfo::BattleBuffData::SetData(const XElement& e) {
    BuffClassId = GetInt(e, "BuffClassId");
    Power = GrowableStat::Parse(e, "Power");
    ImgId = GetInt(e, "ImgId");
}

int32_t MyRoomObjectInfo::BattleBuffData::GetBattleBuffLevel(int32_t objectLevel) const {
    // Power may grow by fractions while a buff level is whole, so a value of 2.6 becomes level 3.
    return RoundToInt(Power.GetValue(objectLevel));
}

void MyRoomObjectInfo::CoolTimeRewardData::SetData(const XElement& e) {
    CoolTimeMinutes = GetInt(e, "CoolTimeMinutes");
    UseHealthForOneReward = GetInt(e, "UseHealthForOneReward");
    UseMyRoomCoinForOneReward = GetInt(e, "UseMyRoomCoinForOneReward");
    MaxSaveCount = GetInt(e, "MaxSaveCount");
    GoodUnitClassIds = GetIntArray(e, "GoodUnitClassIds", true);
    GoodCoachClassIds = GetIntArray(e, "GoodCoachClassIds", true);
    UseSchoolBonus = GetBool(e, "UseSchoolBonus");
    LevelBonusCountPercent = GetFloat(e, "LevelBonusCountPercent");
    Rewards = ReadChildren<RewardGoodFixed>(e, "Reward");
    RewardImgId = GetInt(e, "RewardImgId");

    XElement place = e.Element("OperatorSetData");
    // The values follow the field order of OperatorSetData, so a change of that order must be
    // repeated here. The animation names start empty and are added below.
    OperatorSetData = {GetInt(place, "PosX"),
                       GetInt(place, "PosY"),
                       GetBool(place, "IsTopDir"),
                       GetBool(place, "IsLeftDir"),
                       GetFloat(place, "Lift"),
                       GetString(place, "WaitAniName"),
                       {}};
    for (const std::string& name : GetStringArray(place, "AniName"))
        OperatorSetData.AniNames.emplace_back(Trim(name));
}

void MyRoomObjectInfo::SetData(const XElement& e) {
    BeautyPoint = GetInt(e, "BeautyPoint");
    LevelUps = ReadChildren<LevelUpData>(e, "LevelUp");
    Type = GetEnum<ObjectType>(e, "Type");
    Width = GetInt(e, "Width");
    Length = GetInt(e, "Length");
    UseStack = GetBool(e, "UseStack");
    SellPropertyType = GetEnum<PropertyType>(e, "SellPropertyType");
    SellPropertyCount = GetInt(e, "SellPropertyCount");
    BattleBuff = CommonExtension::GetXElementData<BattleBuffData>(e, "BattleBuff");
    CoolTimeReward = CommonExtension::GetXElementData<CoolTimeRewardData>(e, "CoolTimeReward");
    // Needs LevelUps to be read already. Steps to 2, 3 and 5 give 5, and an object without steps
    // stays at level 1.
    MaxLevel = LevelUps.empty() ? 1 : LevelUps.back().NextLevel;
    ImgId = GetInt(e, "ImgId");
    ColliderAngle = GetFloat(e, "ColliderAngle");
    HeightLength = GetInt(e, "HeightLength");
    HeightBase = GetInt(e, "HeightBase");
    HeightLimit = GetInt(e, "HeightLimit");
    FocusPos = GetVec2(e, "FocusPos");
    ColliderPos = GetVec2(e, "ColliderPos");
    ColliderSize = GetVec2(e, "ColliderSize");
    IsUseFlipImg = GetBool(e, "IsUseFlipImg");
    ThemaId = GetInt(e, "ThemaId");
    for (XElement seat : e.Elements("Seat")) Seats.push_back(GetVec2(seat, "Pos"));
}

const MyRoomObjectInfo::LevelUpData* MyRoomObjectInfo::GetLevelUpData(int32_t nextLevel) const {
    if (nextLevel > MaxLevel) return nullptr;
    // Takes the first step that reaches the level, not only an exact match: with steps to 2, 3 and
    // 5, asking for 4 gives the step to 5.
    auto found = std::find_if(LevelUps.begin(), LevelUps.end(),
                              [nextLevel](const LevelUpData& data) { return data.NextLevel >= nextLevel; });
    // Without level-ups MaxLevel is 1, so a request for level 1 passes the first check and ends
    // here with null.
    return found == LevelUps.end() ? nullptr : &*found;
}

}  // namespace vyr
