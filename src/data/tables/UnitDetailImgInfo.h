// How the screens place the large pictures of units.
#pragma once
#include "core/common/XmlDataExtension.h"
#include "data/enums/UnitDetailImgType.h"

namespace vyr {

class UnitDetailImgInfo {
  public:
    struct UnitDetailImgData {
        UnitDetailImgType Type{};  // the screen
        float Scale = 0;           // of the picture's own size
        Vec2 Offset;
    };

    explicit UnitDetailImgInfo(const XElement& category) {
        for (const XElement& e : category.Elements("UnitDetailImgData")) {
            ImgDataList.GetOrAdd(GetInt(e, "ImgId"))
                .push_back({GetEnum<UnitDetailImgType>(e, "UnitDetailImgType"), GetFloat(e, "Scale"),
                            GetVec2(e, "Offset")});
        }
    }

    Dict<int32_t, std::vector<UnitDetailImgData>> ImgDataList;  // by the id of the picture
};

}  // namespace vyr
