// Who takes part in a match: its players, coaches and units, as the set-up gives them. The match makes its
// units from these, and screens that did not run the match show the teams by them.
#pragma once
#include "core/common/SerializeData.h"
#include "data/tables/StatMap.h"

namespace vyr {

class VyrBattlePlayerArg : public SerializeData {
  public:
    uint32_t Id = 0;    // in the match; notices carry this one
    uint32_t DbId = 0;  // of the account; 0 for a computer side or a bot
    int32_t SchoolId = 0;
    uint8_t Team = 0;  // 1 or 2
    Text Name;         // absent for a computer side
    int32_t PvpPoint = 0;
    StatMap<float> TitleStatAdds;

    // The rest is not sent.
    int32_t Level = 0;
    int32_t DailyRealFan = 0;  // fans already gained today
    int32_t DeckAtk = 0;
    int32_t DeckDef = 0;
    uint64_t BestUnitId = 0;  // database id

    std::string ToString() const;
    void Serialize(Bytes buffer, int32_t& index) const override;
    void Deserialize(ConstBytes buffer, int32_t& index) override;
    void VisitFields(FieldVisitor& visitor);
};

class VyrBattleCoachArg : public SerializeData {
  public:
    uint32_t Id = 0;
    uint64_t DbId = 0;         // 0 for a coach that is nobody's
    int32_t CoachClassId = 0;  // 0: the team has none
    int32_t Level = 0;
    uint8_t Rank = 0;

    FIELDS(Id, DbId, CoachClassId, Level, Rank)
};

class VyrBattleUnitArg : public SerializeData {
  public:
    uint32_t Id = 0;
    uint64_t DbId = 0;  // 0 for a unit that is nobody's
    uint32_t PlayerId = 0;
    int32_t ClassId = 0;
    int32_t CustomModelId = 0;
    uint8_t Team = 0;
    uint8_t Rank = 0;
    uint8_t Level = 0;
    uint8_t Tier = 0;
    uint8_t Equips = 0;
    uint8_t StartHealth = 0;  // in percent of the class's
    uint64_t StartFanTotal = 0;
    Dict<int32_t, uint8_t> SkillRankOpens{Present};  // by origin skill
    Dict<int32_t, uint8_t> SkillLevels{Present};     // by origin skill
    Dict<uint8_t, uint16_t> FanStatLevels{Present};
    uint8_t BuffCondition = 0;
    int32_t WildSkill = 0;
    uint8_t SuperSkillLevel = 0;  // of the skills of a unit without levels of its own

    FIELDS(Id, DbId, PlayerId, ClassId, CustomModelId, Team, Rank, Level, Tier, Equips, StartHealth,
           StartFanTotal, SkillRankOpens, SkillLevels, FanStatLevels, BuffCondition, WildSkill,
           SuperSkillLevel)
};

}  // namespace vyr
