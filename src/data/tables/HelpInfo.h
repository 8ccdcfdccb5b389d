// The help: topics with their pages of texts and pictures.
#pragma once
#include "core/common/XmlDataExtension.h"
#include "data/enums/GameEnums.h"
#include "data/enums/HelpType.h"

namespace vyr {

class HelpInfo {
  public:
    struct HelpData {
        int32_t Id = 0;
        int32_t NameId = 0;        // of its title among the help names
        bool IsFirstShow = false;  // opens by itself at the first visit
        Array<int32_t> ImgIds;
        Array<int32_t> TextIds;
        explicit HelpData(const XElement& e);
        bool IsExistImg() const { return !ImgIds.empty() && ImgIds[0] > 0; }
    };
    struct Data {
        vyr::HelpType HelpType{};
        bool IsListHide = false;                // never in the list
        SystemContent ListHideSystemContent{};  // in the list once this content is open
        Dict<int32_t, HelpData> DataList;       // the pages by their id
        explicit Data(const XElement& e);
    };

    explicit HelpInfo(const XElement& category);

    Dict<HelpType, Data> DataList;

    const HelpData* GetHelpData(HelpType type, int32_t id) const;  // none when there is no such page
    Array<int32_t> GetTextIds(HelpType type, int32_t id) const;    // likewise
};

}  // namespace vyr
