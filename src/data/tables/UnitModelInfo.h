// How a unit looks: the parts and textures of its model, its hand, its own clips and its eyes.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/XElement.h"
#include "data/enums/UnitAniType.h"
#include "data/tables/EyeData.h"

namespace vyr {

class UnitModelInfo : public CommonInfo {
  public:
    using EyeData = vyr::EyeData;

    // What the eyes do during an animation.
    struct EyeWrapData {
        UnitAniType AniType{};
        float StartDelayMin = 0;  // seconds; each start draws a delay between the two
        float StartDelayMax = 0;
        bool IsLooping = false;
        int32_t InitEyeId = 0;  // shown at once
        std::vector<EyeData> EyeDatas;

        EyeWrapData() = default;
        explicit EyeWrapData(const XElement& e);
        explicit EyeWrapData(std::vector<EyeData> eyeDatas) : EyeDatas(std::move(eyeDatas)) {}
    };

    vyr::HandType HandType{};
    bool IsUseOnlyHairModel = false;  // the model has no other parts
    int32_t HairModel = 0;
    int32_t HairTex = 0;
    int32_t FaceTex = 0;
    int32_t DefaultEyeTex = 0;  // shown for eye id 0
    int32_t BodyTex = 0;
    int32_t ClothModel = 0;     // below 1: the common one
    int32_t OriginClothId = 0;  // its own costume, in place of the school's uniform
    int32_t BackNumber = 0;

    Text GetAniName(UnitAniType type) const;                // its own clip; none where the shared one plays
    static Text GetBasicAniName(UnitAniType type);          // the shared clip; none for a serve
    const EyeWrapData* GetEyeData(UnitAniType type) const;  // its own, else the common one, else none

    // For tools, which change the eyes of a model and write the whole table.
    Dict<UnitAniType, EyeWrapData>& GetTotalFaceDatas() { return _eyeDatas; }
    void AddTotalFaceDatas(UnitAniType type, std::vector<EyeData> eyeDatas);  // a KeyError when it has some
    void SetTotalFaceDatas(UnitAniType type, std::vector<EyeData> eyeDatas);
    XElement ToXElement(const XElement& parent) const;  // a new element below the parent

  protected:
    void SetData(const XElement& e) override;

  private:
    Dict<UnitAniType, std::string> _aniData;
    Dict<UnitAniType, EyeWrapData> _eyeDatas;
};

}  // namespace vyr
