// What the units of one group may call out when they use a skill. The class id is the group's.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"
#include "data/tables/SkillInfo.h"

namespace vyr {

class SkillVoiceInfo : public CommonInfo {
  public:
    struct VoiceData {
        SkillInfo::SkillType SkillType{};
        Array<std::string> VoiceNames;
        int32_t PlayPercent = 0;  // the chance that one of them is heard
    };
    Dict<SkillInfo::SkillType, VoiceData> Voices;

  protected:
    void SetData(const XElement& e) override {
        for (const XElement& voice : e.Elements("VoiceData")) {
            auto type = GetEnum<SkillInfo::SkillType>(voice, "SkillType");
            Voices.Add(type, {type, GetStringArray(voice, "VoiceNames"), GetInt(voice, "PlayPercent")});
        }
    }
};

}  // namespace vyr
