/*
 * Reads which font stands in for another in each language. Replacements that name the font itself
 * are left out, so ReplaceDatas holds real changes only.
 */
#include "data/tables/FontInfo.h"

namespace vyr {

FontInfo::FontData::FontData(const XElement& e) : FontName(GetString(e, "FontName")) {
    for (const XElement& child : e.Elements("Replace")) {
        ReplaceData data{GetEnum<LanguageCode>(child, "Type"), GetString(child, "FontName")};
        if (data.FontName != FontName) ReplaceDatas.Add(data.Type, std::move(data));
    }
}

FontInfo::FontInfo(const XElement& category) {
    FontDatas = ReadChildren<FontData>(category, "Font", &FontData::FontName);
}

}  // namespace vyr
