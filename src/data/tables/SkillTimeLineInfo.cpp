/*
 * Reads which bones are balls in each timeline, stored under the file name in small letters, so a
 * lookup has to lower its name first.
 */
#include "data/tables/SkillTimeLineInfo.h"

#include "core/common/Numbers.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

SkillTimeLineInfo::SkillTimeLineInfo(const XElement& category) {
    for (const XElement& e : category.Elements("SkillTimeLine")) {
        std::string fileName = GetString(e, "FileName");
        // FileName keeps its own spelling; only the key is lowered.
        SkillTimeLine& timeline = SkillTimeLineDatas.Add(ToLower(fileName), {fileName, {}});
        for (const XElement& ball : e.Elements("Ball"))
            timeline.BallDatas.push_back({GetString(ball, "BoneName")});
    }
}

}  // namespace vyr
