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
    for (const XElement& child : e.Elements("Data")) {
        HelpData page(child);
        DataList.Add(page.Id, std::move(page));
    }
}

HelpInfo::HelpInfo(const XElement& category) {
    for (const XElement& e : category.Elements("Help")) {
        Data data(e);
        DataList.Add(data.HelpType, std::move(data));
    }
}

const HelpInfo::HelpData* HelpInfo::GetHelpData(HelpType type, int32_t id) const {
    const Data* data = DataList.Find(type);
    return data ? data->DataList.Find(id) : nullptr;
}

Array<int32_t> HelpInfo::GetTextIds(HelpType type, int32_t id) const {
    const HelpData* page = GetHelpData(type, id);
    return page ? page->TextIds : Array<int32_t>();
}

}  // namespace vyr
