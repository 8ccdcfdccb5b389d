// Which skills each unit has, and how it uses them.
//
// Everything that a match asks for is looked up at the load: a match keeps the UnitSkill of each of its units
// and finds lists by kind, rows and levels without searching.
#pragma once
#include "data/tables/SkillInfo.h"
#include "data/tables/StatMap.h"

namespace vyr {

class LevelStatInfo;

class UnitSkillInfo {
  public:
    CLASS_ENUM(UnitSkillType, int32_t, None, Normal, Wild)  // wild ones are bought

    // One skill of one unit.
    struct SkillData {
        int32_t SkillClassId;
        int32_t NextSkillClassId;    // the stronger skill that replaces it; 0 or less: none
        int32_t OriginSkillClassId;  // levels, rank openings and points of a match are kept under this one
        int32_t CustomDirectionId;   // above 0: in place of the skill's own
        BattleAttribute Attribute;
        UnitSkillType SkillType;
        int32_t SkillPower;  // at level 1
        float AddResultMin;  // what it adds to the probability of the play, at level 1 and at the highest
        float AddResultMax;
        int32_t BillingId;  // BillingInfo; 0: not sold
        PropertyType PriceType;
        int32_t PriceCount;
        int32_t NeedPoint;
        int32_t NeedRank;
        int32_t NeedLevel;
        int32_t HitEffectId;    // above 0: in place of the skill's own
        int32_t OriginalSkill;  // not 0: one of the unit's signature skills, the highest first

        const SkillInfo* Info = nullptr;  // the row of SkillClassId
        int32_t Index = 0;                // its place among the unit's skills
        int32_t OriginIndex = 0;          // that of OriginSkillClassId

        explicit SkillData(const XElement& e);
        int32_t GetSkillPower(int32_t skillLevel) const;
        float GetStat(StatType stat, int32_t skillLevel) const;
        float GetAddResultProbability(int32_t skillLevel) const;
        bool IsFreeSkill() const;  // owned from the start

      private:
        friend class UnitSkillInfo;
        void Link();
        const LevelStatInfo& Growth() const;

        StatMap<float> _stats;                   // at level 1
        const LevelStatInfo* _growth = nullptr;  // none when the table lacks it
        int32_t _maxLevel = 0;                   // above 1: AddResult grows up to this level
    };

    using SkillList = Array<const SkillData*>;

    // All skills of one unit.
    class UnitSkill {
      public:
        explicit UnitSkill(int32_t unitClassId) : UnitClassId(unitClassId) {}

        int32_t UnitClassId;
        SkillList Skills;                  // in the order of the table
        SkillList SkillOrderByRarityDesc;  // equal ones by their class id

        const SkillData* GetSkill(int32_t skillClassId) const {  // none when the unit lacks it
            int32_t index = IndexOf(skillClassId);
            return index < 0 ? nullptr : &_rows[static_cast<size_t>(index)];
        }
        const SkillList& GetSkills(SkillInfo::SkillType skillType) const { return Of(skillType).All; }
        const SkillList& GetSkillsForAutoSelecting(SkillInfo::SkillType skillType) const {
            return Of(skillType).Active;
        }
        const SkillList& GetPassiveSkills(SkillInfo::SkillType skillType) const {
            return Of(skillType).Passive;
        }
        const SkillList& GetGroupSkills(int32_t skillGroupId) const;
        // None when there are no such.
        const SkillList& GetOriginalSkillList() const { return _originalSkills; }

      private:
        friend class UnitSkillInfo;
        struct Kind {
            SkillList All{Present};
            SkillList Active{Present};
            SkillList Passive{Present};
        };

        int32_t IndexOf(int32_t skillClassId) const {  // -1 when the unit lacks it
            size_t mask = _places.size() - 1;
            for (size_t slot = static_cast<size_t>(skillClassId) & mask;; slot = (slot + 1) & mask) {
                int32_t place = _places[slot];
                if (place < 0 || _ids[static_cast<size_t>(place)] == skillClassId) return place;
            }
        }
        void IndexIds();
        static size_t PlaceOf(SkillInfo::SkillType skillType) {
            return std::min(static_cast<size_t>(skillType), size_t{7});
        }
        const Kind& Of(SkillInfo::SkillType skillType) const { return _kinds[PlaceOf(skillType)]; }
        void Add(const XElement& row);
        void Link();
        void FollowChain(const SkillData& head);

        std::vector<int32_t> _ids;  // of the skills, in the order of the table
        // Of the ids, at or after their last bits.
        std::vector<int16_t> _places = std::vector<int16_t>(2, -1);
        std::vector<SkillData> _rows;  // likewise
        std::array<Kind, 8> _kinds;    // the last one is for numbers that are no kind
        std::vector<std::pair<int32_t, SkillList>> _groups;
        SkillList _originalSkills;
    };

    explicit UnitSkillInfo(const XElement& category);
    UnitSkillInfo(const UnitSkillInfo&) = delete;

    Dict<int32_t, UnitSkill> UnitSkills;  // by unit
    // By skill: the groups of the units in the book that have it as an origin.
    Dict<int32_t, HashSet<int32_t>> UnitGroupIdsBySkill;

    // None for a unit without skills.
    const UnitSkill* Find(int32_t unitClassId) const { return UnitSkills.Find(unitClassId); }
    const SkillData* GetSkill(int32_t unitClassId, int32_t skillClassId) const;
    const SkillList& GetAllSkills(int32_t unitClassId) const;
    const SkillList& GetAllSkillsOrderByRarityDesc(int32_t unitClassId) const;
    const SkillList& GetSkills(int32_t unitClassId, SkillInfo::SkillType skillType) const;
    const SkillList& GetSkillsForAutoSelecting(int32_t unitClassId, SkillInfo::SkillType skillType) const;
    const SkillList& GetPassiveSkills(int32_t unitClassId, SkillInfo::SkillType skillType) const;
    const SkillList& GetGroupSkills(int32_t unitClassId, int32_t skillGroupId) const;
    const SkillList& GetOriginalSkillList(int32_t unitClassId) const;

    // One of UnitGroupIdsBySkill; a skill that is not there is a KeyError.
    int32_t GetRandomUnitGroupForSkill(int32_t skillClassId) const;

  private:
    void UpdateUnitGroupIdsBySkill();
};

}  // namespace vyr
