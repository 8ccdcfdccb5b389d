// Timings of the interface, in seconds.
#pragma once
#include "core/common/EaseType.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

// Plain values, read once from three child elements of the category. The groups have no default
// constructor, so each has to be built in the initialiser list of UiEtcInfo.
class UiEtcInfo {
  public:
    struct CharacterInvenData {
        // The constructor sets each field itself, so these defaults would count only for a field
        // that its list leaves out.
        float FlyTime = 0;
        EaseType FlyType{};
        float DelayTime = 0;
        float FadeInTime = 0;
        explicit CharacterInvenData(const XElement& e)
            : FlyTime(GetFloat(e, "FlyTime")),
              FlyType(GetEnum<EaseType>(e, "FlyType")),
              DelayTime(GetFloat(e, "DelayTime")),
              FadeInTime(GetFloat(e, "FadeInTime")) {}
    };
    struct BattleSkillFocusUnitHideData {
        float StartTime = 0;  // until it begins to fade
        float HideTime = 0;   // 0: it goes at once
        explicit BattleSkillFocusUnitHideData(const XElement& e)
            : StartTime(GetFloat(e, "StartTime")), HideTime(GetFloat(e, "HideTime")) {}
    };
    struct BattleSkillCardHideData {
        float StartTime = 0;
        float SelectUpTime = 0;
        float SelectHideTime = 0;
        explicit BattleSkillCardHideData(const XElement& e)
            : StartTime(GetFloat(e, "StartTime")),
              SelectUpTime(GetFloat(e, "SelectUpTime")),
              SelectHideTime(GetFloat(e, "SelectHideTime")) {}
    };

    // A new group needs a struct with such a constructor, a member below and an entry here.
    // Without the entry the class does not compile.
    explicit UiEtcInfo(const XElement& category)
        : CharacterInven(category.Element("CharacterInven")),
          BattleSkillFocusUnitHide(category.Element("BattleSkillFocusUnitHide")),
          BattleSkillCardHide(category.Element("BattleSkillCardHide")) {}

    CharacterInvenData CharacterInven;
    BattleSkillFocusUnitHideData BattleSkillFocusUnitHide;
    BattleSkillCardHideData BattleSkillCardHide;
};

}  // namespace vyr
