// A notice of the game's makers, as the web service tells it.
#pragma once
#include "core/common/SerializeData.h"

namespace vyr {

struct NoticeInstance {
    CLASS_ENUM(NoticeContentType, int32_t, None, XmlText, ImageUri, PopupBanner)

    uint32_t Id = 0;
    int8_t Category = 0;
    int16_t Priority = 0;
    Text Title;
    DateTime StartDate;
    DateTime EndDate;
    NoticeContentType ContentType{};
    Text ImageUri;
    Text LinkUrl;
    int16_t QuickType = 0;  // the screen that its button opens, and that screen's value
    uint32_t QuickType_2 = 0;
    uint16_t NoticeVer = 0;
    NAMED_FIELDS(Id, Category, Priority, Title, StartDate, EndDate, ContentType, ImageUri, LinkUrl, QuickType,
                 QuickType_2, NoticeVer)
};

}  // namespace vyr
