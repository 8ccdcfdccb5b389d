// Which objects in the timelines of skills are the ball: the match paints them like its own.
#pragma once
#include "core/common/Collections.h"
#include "core/common/XElement.h"

namespace vyr {
using namespace engine;

class SkillTimeLineInfo {
  public:
    struct BallData {
        std::string BoneName;  // the path of the object in the timeline
    };
    struct SkillTimeLine {
        std::string FileName;
        std::vector<BallData> BallDatas;
    };

    explicit SkillTimeLineInfo(const XElement& category);

    Dict<std::string, SkillTimeLine> SkillTimeLineDatas;  // by the file name in small letters
};

}  // namespace vyr
