// Sets of stages that are open for an event.
#pragma once
#include "data/tables/ActEventInfo.h"

namespace vyr {

class EventStageInfo : public CommonInfo {
  public:
    bool UseButtonTranslation = false;
    bool UsePopupBanner = false;
    int32_t LobbyBannerId = 0;  // 0: none
    int32_t TextImgId = 0;
    Array<ActEventInfo::DifficultyGroup> DifficultyGroups;  // entry d - 1 is difficulty d
    Array<ActInfo::ActStage> Stages;  // all of them, in the order in which they are played

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
