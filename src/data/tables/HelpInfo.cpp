/*
 * Reads the help topics and looks up their pages in two steps, first by topic and then by page id.
 * Both levels are dictionaries that are filled once, when the object is built.
 */
#include "data/tables/HelpInfo.h"

namespace vyr {

HelpInfo::HelpData::HelpData(const XElement& e)
    : Id(GetInt(e, "Id")),
      NameId(GetInt(e, "NameId")),
      IsFirstShow(GetBool(e, "IsFirstShow")),
      ImgIds(GetIntArray(e, "ImgIds")),
      TextIds(GetIntArray(e, "TextIds")) {}

HelpInfo::Data::Data(const XElement& e)
    : HelpType(GetEnum<vyr::HelpType>(e, "Key")),
      IsListHide(GetBool(e, "IsListHide")),
      ListHideSystemContent(GetEnum<SystemContent>(e, "ListHideSystemContent")) {
    DataList = ReadChildren<HelpData>(e, "Data", &HelpData::Id);
}

HelpInfo::HelpInfo(const XElement& category) {
    DataList = ReadChildren<Data>(category, "Help", &Data::HelpType);
}

// Either step may fail, and both failures give null, so a caller can't tell a missing topic from a
// missing page.
const HelpInfo::HelpData* HelpInfo::GetHelpData(HelpType type, int32_t id) const {
    const Data* data = DataList.Find(type);
    return data ? data->DataList.Find(id) : nullptr;
}

Array<int32_t> HelpInfo::GetTextIds(HelpType type, int32_t id) const {
    const HelpData* page = GetHelpData(type, id);
    return page ? page->TextIds : Array<int32_t>();
}

}  // namespace vyr
