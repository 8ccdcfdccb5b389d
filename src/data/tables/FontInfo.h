// The fonts that take the place of others in some languages.
#pragma once
#include "core/common/XmlDataExtension.h"
#include "data/tables/LanguageManager.h"

namespace vyr {

class FontInfo {
  public:
    struct ReplaceData {
        LanguageCode Type{};
        std::string FontName;
    };
    struct FontData {
        std::string FontName;
        Dict<LanguageCode, ReplaceData> ReplaceDatas;
        explicit FontData(const XElement& e);
    };

    explicit FontInfo(const XElement& category);

    Dict<std::string, FontData> FontDatas;  // by the name of the font
};

}  // namespace vyr
