// Effects that sit on bones of a unit, started together.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

class UnitBoneEffectInfo : public CommonInfo {
  public:
    struct UnitBoneEffectData {
        int32_t EffectId = 0;
        std::string Bone;       // the pelvis when the model has no such bone
        bool UseLocal = false;  // turn and offset follow the bone's own axes
        Vec3 Rotation;          // degrees
        Vec3 Offset;
    };
    std::vector<UnitBoneEffectData> BoneEffectDatas;

  protected:
    void SetData(const XElement& e) override {
        for (const XElement& effect : e.Elements("BoneEffect")) {
            BoneEffectDatas.push_back({GetInt(effect, "EffectId"), GetString(effect, "Bone"),
                                       GetBool(effect, "UseLocal"), GetVector3(effect, "Rotation"),
                                       GetVector3(effect, "Offset")});
        }
    }
};

}  // namespace vyr
