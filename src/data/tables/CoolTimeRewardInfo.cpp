/*
 * Reads a timed reward and the model that shows it on the home screen. SetData reads the plain
 * fields, then MakeData picks the class and the child element by model type, and the new object
 * reads its own details through its virtual SetData. The model type must therefore be known before
 * the model is made.
 */
#include "data/tables/CoolTimeRewardInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

// The coach and the unit share one element, as they share one class. An empty name means that the
// type has no model data.
const char* CoolTimeRewardInfo::ModelData::GetElementName(CoolTimeRewardModelType type) {
    switch (type) {
        case CoolTimeRewardModelType::AutoTrainingCoach:
        case CoolTimeRewardModelType::Unit: return "UnitData";
        case CoolTimeRewardModelType::Furniture: return "FurnitureData";
        default: return "";
    }
}

std::unique_ptr<CoolTimeRewardInfo::ModelData> CoolTimeRewardInfo::ModelData::MakeData(
    const XElement& e, CoolTimeRewardModelType type) {
    std::string name = GetElementName(type);
    XElement element = name.empty() ? XElement() : e.Element(name.c_str());
    // Covers a type without model data as well as a missing element, so Data can be null and its
    // users must test it.
    if (!element) return nullptr;
    std::unique_ptr<ModelData> data;
    // Only the coach and the unit are left for the else branch. Both objects get the kind Unit, so
    // only ModelType tells them apart.
    if (type == CoolTimeRewardModelType::Furniture)
        data = std::make_unique<ModelFurnitureData>();
    else
        data = std::make_unique<ModelUnitData>();
    data->SetData(element);
    return data;
}

CoolTimeRewardInfo::ModelUnitData::MoveData::MoveData(const XElement& e)
    : Pos(GetVec3(e, "Pos")), Rotate(GetVec3(e, "Rotate")) {}

void CoolTimeRewardInfo::ModelUnitData::SetData(const XElement& e) {
    DefaultModelId = GetInt(e, "DefaultModelId");
    DefaultSchoolId = GetInt(e, "DefaultSchoolId");
    DefaultClothId = GetInt(e, "DefaultClothId");
    MoveDatas = ReadChildren<MoveData>(e, "MoveData");
}

void CoolTimeRewardInfo::ModelFurnitureData::SetData(const XElement& e) {
    FurnitureId = GetInt(e, "FurnitureId");
    Pos = GetVec3(e, "Pos");
    Rotate = GetVec3(e, "Rotate");
}

void CoolTimeRewardInfo::SetData(const XElement& e) {
    IsEnable = GetBool(e, "IsEnable");
    Reward = RewardGoodFixed(e);
    RewardMinutes = GetInt(e, "RewardMinutes");
    MaxRewardCoolCount = GetInt(e, "MaxRewardCoolCount");
    Name = GetString(e, "Name");
    ModelType = GetEnum<CoolTimeRewardModelType>(e, "ModelType");
    Data = ModelData::MakeData(e, ModelType);
    XElement inGame = e.Element("InGameInfo");
    // The values must stand in the order of the fields of InGameInfo.
    InGameData = {GetVec3(inGame, "ColliderPos"), GetVec3(inGame, "ColliderSize"), GetInt(inGame, "ImgId")};
}

}  // namespace vyr
