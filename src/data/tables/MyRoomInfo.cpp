/*
 * Loads the rules of the personal room from one MyRoom element, and tells which school has the
 * bonus at a given time and when the next turn starts. The nested types read their own elements,
 * and the MyRoomInfo constructor gathers them into lists, or into dictionaries keyed by unit type
 * or room id. The school turn is worked out from the time passed in, so no state has to be kept or
 * advanced.
 */
#include "data/tables/MyRoomInfo.h"

#include "core/common/CommonExtension.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

void MyRoomInfo::FirstRewardData::SetData(const XElement& e) {
    Goods = ReadChildren<RewardGoodFixed>(e, "Good");
}

void MyRoomInfo::HelpRewardData::SetData(const XElement& e) {
    Rewards = ReadChildren<RewardGoodFixed>(e, "Reward");
    SupportFactor = GetFloat(e, "SupportFactor");
}

MyRoomInfo::ObjectBonusSchoolData::ObjectBonusSchoolData(const XElement& e)
    : BasicDate(GetDateTime(e, "BasicDate")),
      RotationDay(GetInt(e, "RotationDays")),
      SchoolIds(GetIntArray(e, "SchoolIds")) {}

int32_t MyRoomInfo::ObjectBonusSchoolData::GetRotation(DateTime now) const {
    // With turns of 7 days, day 20 after BasicDate falls in turn 2, counted from 0. A period of 0
    // would divide by zero, so it stands for no rotation and stays at turn 0.
    return RotationDay == 0 ? 0 : (now - BasicDate).Days() / RotationDay;
}

int32_t MyRoomInfo::ObjectBonusSchoolData::GetCurrentSchoolId(DateTime now) const {
    int32_t count = SchoolIds.Count();
    // This also keeps the remainder below from dividing by zero.
    if (count == 0) return 0;
    int32_t index = GetRotation(now) % count;
    // The remainder keeps the sign of a turn before BasicDate: with 3 schools, turn -1 gives index
    // -1, which becomes 2, the last school.
    return SchoolIds[index < 0 ? index + count : index];
}

DateTime MyRoomInfo::ObjectBonusSchoolData::GetNextChangeDateTime(DateTime now) const {
    // During turn 2 of 7 days this gives BasicDate plus 21 days. The cast makes the product 64
    // bits wide.
    return BasicDate + TimeSpan(static_cast<int64_t>(RotationDay) * (GetRotation(now) + 1), 0, 0, 0);
}

// The reward is read from the attributes of the step's own element, not from a child.
MyRoomInfo::BeautyRewardStep::BeautyRewardStep(const XElement& e)
    : NeedBestBeauty(GetInt(e, "NeedBestBeauty")), Reward(e) {}

MyRoomInfo::UnitRoomCoinFactor::UnitRoomCoinFactor(const XElement& e)
    : UnitType(GetEnum<vyr::UnitType>(e, "UnitType")),
      LevelFactor(GetFloat(e, "LevelFactor")),
      RankFactor(GetFloat(e, "RankFactor")),
      TierFactor(GetFloat(e, "TierFactor")) {}

MyRoomInfo::UnitObjectOperateFactor::UnitObjectOperateFactor(const XElement& e)
    : UnitRoomCoinFactor(e), GoodFactor(GetFloat(e, "GoodFactor")) {}

MyRoomInfo::RoomOpenCondition::RoomOpenCondition(const XElement& e)
    : Type(GetEnum<OpenCondition>(e, "Type")),
      TypeValue1(GetInt(e, "TypeValue1")),
      TypeValue2(GetInt(e, "TypeValue2")),
      TypeValue3(GetInt(e, "TypeValue3")) {}

MyRoomInfo::RoomData::RoomData(const XElement& e)
    : RoomId(GetByte(e, "RoomId")),
      MakeCoinPerHour(GetInt(e, "MakeCoinPerHour")),
      OpenConditions(ReadChildren<RoomOpenCondition>(e, "OpenCondition")),
      OpenPriceType(GetEnum<PropertyType>(e, "OpenPriceType")),
      OpenPriceValue(GetInt(e, "OpenPriceValue")),
      ReadyForOpenHours(GetInt(e, "ReadyForOpenHours")),
      OpenHours(GetInt(e, "OpenHours")),
      FinishPreparePriceForOneMinute(GetInt(e, "FinishPreparePriceForOneMinute")),
      MaxBeautyPoint(GetInt(e, "MaxBeautyPoint")),
      BaseFloorClassId(GetInt(e, "BaseFloorClassId")),
      BaseWallClassId(GetInt(e, "BaseWallClassId")),
      TabOrder(GetInt(e, "TabOrder")),
      DeployOrder(GetInt(e, "DeployOrder")),
      ImgId(GetInt(e, "ImgId")),
      Pos(GetVec2(e, "Pos")) {
    for (XElement limit : e.Elements("InstallLimit")) {
        _installLimitCounts.Add(GetEnum<MyRoomObjectInfo::ObjectType>(limit, "ObjectType"),
                                GetInt(limit, "LimitCount"));
    }
}

int32_t MyRoomInfo::RoomData::GetInstallLimitCount(MyRoomObjectInfo::ObjectType objectType) const {
    // A type without an InstallLimit element has no entry, so the lookup must cope with a missing
    // key.
    return CommonExtension::SafeGet(_installLimitCounts, objectType);
}

MyRoomInfo::MyRoomInfo(const XElement& category) {
    // The members then keep their defaults: numbers are 0, the two reward pointers are null and
    // the dictionaries are present but empty.
    if (!category) return;
    XElement e = category.Element("MyRoom");
    NeedPlayerLevel = GetInt(e, "NeedPlayerLevel");
    MaxUnitInOneRoom = GetInt(e, "MaxUnitInOneRoom");
    BeautyPointCoinFactor = GetDouble(e, "BeautyPointCoinFactor");
    UseHealthForOneHour = GetInt(e, "UseHealthForOneHour");
    MaxSaveCoins = GetInt(e, "MaxSaveCoins");
    MaxLeaseDate = GetByte(e, "MaxLeaseDate");
    MaxLikeTryCnt = GetByte(e, "MaxLikeTryCnt");
    MaxHelpTryCnt = GetByte(e, "MaxHelpTryCnt");
    LikeRewardGroup = GetInt(e, "LikeRewardGroup");
    BaseBackgroundClassId = GetInt(e, "BaseBackgroundClassId");
    FirstReward = CommonExtension::GetXElementData<FirstRewardData>(e, "FirstReward");
    HelpReward = CommonExtension::GetXElementData<HelpRewardData>(e, "HelpReward");
    ObjectBonusSchool = ObjectBonusSchoolData(e.Element("ObjectBonusSchool"));
    BeautyRewardSteps = ReadChildren<BeautyRewardStep>(e, "BeautyRewardStep");
    // One key serves all four dictionaries, because UnitObjectOperateFactor inherits UnitType from
    // UnitRoomCoinFactor.
    auto byType = &UnitRoomCoinFactor::UnitType;
    UnitRoomCoinFactors = ReadChildren<UnitRoomCoinFactor>(e, "UnitRoomCoinFactor", byType);
    CoachRoomCoinFactors = ReadChildren<UnitRoomCoinFactor>(e, "CoachRoomCoinFactor", byType);
    UnitObjectOperateFactors = ReadChildren<UnitObjectOperateFactor>(e, "UnitObjectOperateFactor", byType);
    CoachObjectOperateFactors = ReadChildren<UnitObjectOperateFactor>(e, "CoachObjectOperateFactor", byType);
    RoomDatas = ReadChildren<RoomData>(e, "RoomData", &RoomData::RoomId);
}

}  // namespace vyr
