// A notice of the game's makers, as the web service tells it.
#pragma once
#include "core/common/DateTime.h"
#include "core/common/Enum.h"
#include "core/common/Text.h"

namespace vyr {

struct NoticeInstance {
    CLASS_ENUM(NoticeContentType, int32_t, None, XmlText, ImageUri, PopupBanner)

    uint32_t Id = 0;
    int8_t Category = 0;
    int16_t Priority = 0;
    engine::Text Title;
    engine::DateTime StartDate;
    engine::DateTime EndDate;
    NoticeContentType ContentType{};
    engine::Text ImageUri;
    engine::Text LinkUrl;
    int16_t QuickType = 0;  // the screen that its button opens, and that screen's value
    uint32_t QuickType_2 = 0;
    uint16_t NoticeVer = 0;
};

}  // namespace vyr
