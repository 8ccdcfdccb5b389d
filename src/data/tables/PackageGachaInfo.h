// The pages of packages with a draw. The class id is the package's.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

class PackageGachaInfo : public CommonInfo {
  public:
    struct UnitData {
        int32_t UnitClassId = 0;
        Vec2 Pos;  // on the page
    };

    int32_t ImgId = 0;
    int32_t SchoolId = 0;  // below 1: the page names none
    std::vector<UnitData> UnitDatas;

  protected:
    void SetData(const XElement& e) override {
        ImgId = GetInt(e, "ImgId");
        SchoolId = GetInt(e, "SchoolId");
        for (const XElement& unit : e.Elements("UnitData")) {
            UnitDatas.push_back({GetInt(unit, "UnitClassId"), GetVec2(unit, "Pos")});
        }
    }
};

}  // namespace vyr
