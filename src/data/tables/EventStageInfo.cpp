/*
 * Reads one event's set of stages. The difficulty groups have to be parsed first, since the flat
 * list of stages is made from them.
 */
#include "data/tables/EventStageInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void EventStageInfo::SetData(const XElement& e) {
    UseButtonTranslation = GetBool(e, "UseButtonTranslation");
    UsePopupBanner = GetBool(e, "UsePopupBanner");
    LobbyBannerId = GetInt(e, "LobbyBannerId");
    TextImgId = GetInt(e, "TextImgId");
    DifficultyGroups = ActEventInfo::DifficultyGroup::ParseArray(e);
    Stages = ActEventInfo::DifficultyGroup::AllStages(DifficultyGroups);
}

}  // namespace vyr
