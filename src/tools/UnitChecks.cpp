// The rules of units, skills, their shows, stages and squads.
#include <filesystem>

#include "core/common/Numbers.h"
#include "data/tables/BuffInfo.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/DailyStageInfo.h"
#include "data/tables/EffectInfo.h"
#include "data/tables/GachaTextInfo.h"
#include "data/tables/RecommendSquadInfo.h"
#include "data/tables/RewardGroupInfo.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/SkillDirectionInfo.h"
#include "data/tables/SkillGoodTargetInfo.h"
#include "data/tables/SkillSpriteInfo.h"
#include "data/tables/SoundInfo.h"
#include "data/tables/StageClearStarInfo.h"
#include "data/tables/TossDirectionInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitModelInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "data/tables/VyrLeagueInfo.h"
#include "tools/InfoChecker.h"

namespace vyr {

using Report = InfoChecker::Report;
using SkillType = SkillInfo::SkillType;

namespace {

bool IsLibero(const UnitInfo& unit) { return unit.Position == Position::Li; }
// Places count from 0, so the front row is the fourth to the sixth: 3 and 5 belong to it, 2 and 6
// do not.
bool IsFrontIndex(int32_t index) { return index >= 3 && index <= 5; }

// Keeps the order and puts commas only between the ids: 3 and 7 give "3, 7", and an empty list
// gives an empty string.
std::string Join(const std::vector<int32_t>& ids) {
    std::string out;
    for (int32_t id : ids) out += (out.empty() ? "" : ", ") + std::to_string(id);
    return out;
}

}  // namespace

// ---- Units ----

static void CheckFreeSkills(const UnitInfo& unit, Report& report) {
    // Works in two passes: the first counts the unit's free skills by type, the second goes
    // through all types and tells what is lacking or forbidden. A type without a count in the
    // first pass is what the second takes as lacking.
    const auto& skills = InfoManager::UnitSkillInfo().GetAllSkills(unit.ClassId);
    if (skills.IsNull())
        report.Add("[Unitskill] Unitskill 테이블에 유닛 클래스 아이디 {0}의 스킬이 없습니다.", unit.ClassId);
    Dict<SkillType, int32_t> freeSkills(Present);
    for (const auto* skill : skills) {
        const SkillInfo* info = InfoManager::SkillInfos().Find(skill->SkillClassId);
        // All three conditions must hold. A skill that is flagged free but costs a point, or is of
        // another kind than Normal, does not fill its type.
        bool isFree = skill->IsFreeSkill() && skill->NeedPoint == 0 &&
                      skill->SkillType == UnitSkillInfo::UnitSkillType::Normal;
        // The type stands in SkillInfo, so a skill without a row there cannot be counted. Besides
        // this line, its type may then be told as lacking a free skill.
        if (!info)
            report.Add("[UnitSkillInfo] Unit ClassId: {0}, SkillClassId Error. SkillClassId: {1}",
                       unit.ClassId, skill->SkillClassId);
        else if (isFree)
            freeSkills.GetOrAdd(info->Type)++;
    }
    // A libero may have no serve, attack or block skill at all, free or not, and is not asked for
    // a free one of these types. For the other types it is held to the same rule as everybody: at
    // least one free skill in each, except Special and Assist.
    for (SkillType type : SkillInfo::AllSkillTypes()) {
        if (IsLibero(unit) &&
            (type == SkillType::Serve || type == SkillType::Attack || type == SkillType::Block)) {
            for (const auto* skill : InfoManager::UnitSkillInfo().GetSkills(unit.ClassId, type)) {
                report.Add(
                    "[UnitSkillInfo] Unit ClassId: {0}, 리베로 포지션의 캐릭터가 서브나 어택, 블록 타입의 스킬을 가지고 있습니다. [SkillType :{1}] skill (SkillClassId :{2})",
                    unit.ClassId, type, skill->SkillClassId);
            }
        } else if (type != SkillType::Special && type != SkillType::Assist && !freeSkills.Contains(type)) {
            report.Add("[UnitSkillInfo] ClassId {0}번 유닛의 [SkillType: {1}] 종류 자유 스킬이 없습니다.",
                       unit.ClassId, type);
        }
    }
}

void InfoChecker::UnitInfoCheck(Report& report) {
    for (const auto& [id, unit] : InfoManager::UnitInfos()) {
        // 0 means that the unit has no gacha text. Models and the school have no such exception:
        // their ids are looked up even when they are 0.
        if (unit->GachaTextId != 0 && !InfoManager::GachaTextInfos().Find(unit->GachaTextId)) {
            report.Add("[UnitInfo] ClassId: {0}, 가챠 텍스트 아이디 {1}가 가챠 텍스트 테이블에 없습니다.", id,
                       unit->GachaTextId);
        }
        for (int32_t modelId : unit->ModelIds) {
            if (!InfoManager::UnitModelInfos().Find(modelId))
                report.Add("[UnitInfo] ClassId: {0}, ModelId Error. ModelId: {1}", id, modelId);
        }
        if (!InfoManager::SchoolInfos().Find(unit->School))
            report.Add("[UnitInfo] ClassId: {0}, SchoolId Error. SchoolId: {1}", id, unit->School);
        // Runs for units out of use as well, unlike the check of upgrades, which passes over them.
        CheckFreeSkills(*unit, report);
    }
}

void InfoChecker::UnitSkillUpgradeInfoCheck(Report& report) {
    for (const auto& [id, unit] : InfoManager::UnitInfos()) {
        if (!unit->IsUsable) continue;
        for (const auto* skill : InfoManager::UnitSkillInfo().GetAllSkills(id)) {
            // 0 ends the chain of upgrades. A next skill that GetSkill gives as null is passed
            // over without a line.
            const auto* next = skill->NextSkillClassId == 0
                                   ? nullptr
                                   : InfoManager::UnitSkillInfo().GetSkill(id, skill->NextSkillClassId);
            // An upgrade has to ask for something. One that is itself a free skill needs no more
            // than level and rank 1, as the line says, so it would be there from the start.
            if (next && next->IsFreeSkill())
                report.Add(
                    "[SkillUpgrade] ClassId {0}번 유닛의 {1}번 업그레이드 스킬의 NeedLevel/NeedRank가 모두 1입니다.",
                    id, next->SkillClassId);
        }
    }
}

void InfoChecker::CoachInfoCheck(Report& report) const {
    for (const auto& [id, coach] : InfoManager::CoachInfos()) {
        if (!InfoManager::UnitModelInfos().Find(coach->ModelId))
            report.Add("[CoachInfo] ClassId: {0}, UnitModelInfo 테이블에 ModelId: {1} 가 없습니다.", id,
                       coach->ModelId);
        // The icon is looked for by its path: IconId 12 needs the texture UnitIcon/uniticon_12.
        if (!HasTexture(FormatText("UnitIcon/uniticon_{0}", coach->IconId)))
            report.Add("[CoachInfo] ClassId: {0}, IconId Error. IconId: {1}", id, coach->IconId);
    }
}

// ---- Skills ----

static void CheckToss(const SkillInfo& skill, Report& report) {
    const auto* toss = skill.GetData<SkillInfo::DataToss>();
    // Nothing below can be read without the data, so this is the only line that such a skill gets
    // from here.
    if (!toss) return report.Add("[SkillInfo] ClassId: {0}, No TossData", skill.ClassId);
    // A toss needs a direction, so 0 is looked up like any other id. In the two fields below, 0
    // means that nothing is forced.
    if (!InfoManager::TossDirectionInfos().Find(toss->TossDirection)) {
        report.Add("[SkillInfo] ClassId: {0}, Toss TossDirectionId Error. TossDirectionId: {1}",
                   skill.ClassId, toss->TossDirection);
    }
    // The group is looked up among the class ids of units. That works as long as one unit of each
    // group bears the id of the group, so a group without such a unit would be reported here.
    if (toss->ForceAtkUnitGroup != 0 && !InfoManager::UnitInfos().Find(toss->ForceAtkUnitGroup)) {
        report.Add("[SkillInfo] ClassId: {0}, Toss ForceAtkUnitGroup Error. ForceAtkUnitGroup: {1}",
                   skill.ClassId, toss->ForceAtkUnitGroup);
    }
    // Skill groups are looked up in the same manner, as ids of skills. Each entry is judged by
    // itself, so one skill can get several lines.
    for (int32_t group : toss->ForceAtkSkillGroups) {
        if (group == 0 || InfoManager::SkillInfos().Find(group)) continue;
        report.Add("[SkillInfo] ClassId: {0}, Toss ForceAtkSkillGroups Error. ForceAtkSkillGroups: {1}",
                   skill.ClassId, group);
    }
}

static void CheckSpecial(const SkillInfo& skill, Report& report) {
    const auto* special = skill.GetData<SkillInfo::DataSpecial>();
    if (!special) return report.Add("[SkillInfo] ClassId: {0}, No SpecialData", skill.ClassId);
    for (const auto& effect : special->Datas) {
        // The list may hold empty places, which are no error.
        if (!effect) continue;
        // An effect of another kind leaves the pointer null and is not judged by this test. The
        // same goes for the removal below.
        const auto* add = effect->To<SkillInfo::SpecialAddBuff>();
        if (add && !InfoManager::BuffInfos().Find(add->BuffClassId)) {
            report.Add("[SkillInfo] ClassId: {0}, SpecialData AddBuff BuffClassId Error. BuffClassId:{1}",
                       skill.ClassId, add->BuffClassId);
        }
        const auto* remove = effect->To<SkillInfo::SpecialRemoveBuff>();
        // A buff can be removed by its state or by its group. With a state and group 0 there is
        // nothing to look up. With state None the group is all there is to go by, so it is looked
        // up even when it is 0.
        bool namesGroup =
            remove && (remove->BuffState == BuffInfo::BuffState::None || remove->BuffGroupId != 0);
        if (namesGroup && !InfoManager::BuffInfos().Find(remove->BuffGroupId)) {
            report.Add("[Skillinfo] ClassId: {0}, SpecialData RemoveBuff BuffGroupId Error. BuffGroupId:{1}",
                       skill.ClassId, remove->BuffGroupId);
        }
    }
}

void InfoChecker::SkillInfoCheck(Report& report) {
    for (const auto& [id, skill] : InfoManager::SkillInfos()) {
        if (skill->DirectionId != 0 && !InfoManager::SkillDirectionInfos().Find(skill->DirectionId)) {
            report.Add("[SkillInfo] ClassId: {0}, DirectionId Error. DirectionId: {1}", id,
                       skill->DirectionId);
        }
        // Any value up to 0 means no good target here, while DirectionId above excuses only 0: a
        // DirectionId of -1 is looked up and reported if the table lacks it.
        if (skill->SkillGoodTarget > 0 && !InfoManager::SkillGoodTargetInfos().Find(skill->SkillGoodTarget)) {
            report.Add("[SkillInfo] ClassId: {0}, SkillGoodTarget({1}) Error.", id, skill->SkillGoodTarget);
        }
        // Both helpers report a skill that lacks their data, so each may be called only for skills
        // of its own type.
        if (skill->Type == SkillType::Toss) CheckToss(*skill, report);
        if (skill->Type == SkillType::Special) CheckSpecial(*skill, report);
    }
}

void InfoChecker::SkillDirectionInfoCheck(Report& report) {
    // Makes no exception for 0. Where 0 means that there is no effect, the caller has to test for
    // it first, as with TrailId.
    auto hasEffect = [](int32_t effectId) { return InfoManager::EffectInfos().Find(effectId) != nullptr; };
    for (const auto& [id, direction] : InfoManager::SkillDirectionInfos()) {
        if (!direction->AniName.empty() && !HasAnimation(direction->AniName))
            report.Add("[SkillDirectionInfo] ClassId: {0}, AniName Error. AniName: {1}", id,
                       direction->AniName);
        if (direction->TrailId != 0 && !hasEffect(direction->TrailId))
            report.Add("[SkillDirectionInfo] ClassId: {0}, TrailId Error. TrailId: {1}", id,
                       direction->TrailId);
        // Stay itself is optional, but one that is there must name an effect, so an EffectId of 0
        // is looked up as well.
        if (direction->Stay && !hasEffect(direction->Stay->EffectId)) {
            report.Add("[SkillDirectionInfo] ClassID: {0}, Stay EffectId Error. Stay EffectId: {1}", id,
                       direction->Stay->EffectId);
        }
        // The entries are of different kinds behind one base type. Each goes through all the casts
        // below, and a cast to a kind that it is not gives null, as does a null entry. A new kind
        // stays unchecked until it gets a test here.
        for (const auto& data : direction->ShowDatas) {
            // Shared by both kinds of effects, which differ only in the word that the line gets as
            // {1}. An id of 0 means no effect.
            auto checkEffect = [&](const char* what, int32_t effectId) {
                if (effectId != 0 && !hasEffect(effectId))
                    report.Add("[SkilldirectionInfo] ClassId: {0}, {1} EffectId Error. EffectId: {2}", id,
                               what, effectId);
            };
            if (const auto* effect = dynamic_cast<const ShowDataEffect*>(data.get()))
                checkEffect("EffectData", effect->EffectId);
            if (const auto* effect = dynamic_cast<const ShowDataBoneEffect*>(data.get()))
                checkEffect("BoneEffectData", effect->EffectId);
            if (const auto* sound = dynamic_cast<const ShowDataSound*>(data.get())) {
                // 0 means no sound. The sprite further down has no such exception.
                bool isMissing = sound->SoundId != 0 && !InfoManager::SoundInfos().Find(sound->SoundId);
                if (isMissing)
                    report.Add("[SkillDirectionInfo] ClassId: {0}, SoundData SoundId Error. SoundId: {1}", id,
                               sound->SoundId);
            }
            if (const auto* timeline = dynamic_cast<const ShowDataSkillTimeline*>(data.get())) {
                // It has one for each unit
                bool isPart = timeline->TimelineType == SkillDirectionInfo::SkillTimelineType::UseAll;
                // FileName is taken as a part of a name only for UseAll; for the other types the
                // timeline is looked for by the name as it stands.
                if (!HasTimeline(timeline->FileName, isPart)) {
                    report.Add(
                        "[SkilldirectionInfo] ClassId: {0}, SkillTimelineData FileName Error. FileName: {1}",
                        id, timeline->FileName);
                }
            }
            if (const auto* sprite = dynamic_cast<const ShowDataScreenSprite*>(data.get())) {
                if (!InfoManager::SkillSpriteInfos().Find(sprite->SpriteId)) {
                    report.Add(
                        "[SkilldirectionInfo] ClassId: {0}, ScreenSprite SpriteId Error. SpriteId: {1}", id,
                        sprite->SpriteId);
                }
            }
        }
    }
}

// ---- Stages ----

// A team that a stage gives. Units that do not exist take no place in the line-up.
static void CheckLineUp(int32_t stageId, const std::vector<int32_t>& unitClassIds, const char* team,
                        const char* unknownUnit, Report& report) {
    // The size is that of the list as given, unknown units included. Five known units and an
    // unknown one make six, so the team is not small and may have a libero.
    bool isSmall = unitClassIds.size() < 6, hasLibero = false;
    HashSet<int32_t> seen(Present);
    // The place among the known units, which the continue below keeps from counting the others. Of
    // the ids 10, 99 and 11 with 99 unknown, 11 has index 1, not 2.
    int32_t index = 0;
    for (int32_t unitClassId : unitClassIds) {
        const UnitInfo* unit = InfoManager::UnitInfos().Find(unitClassId);
        if (!unit) {
            // The caller brings this text, since it differs by team. It must take the stage as {0}
            // and the unit as {1}.
            report.Add(unknownUnit, stageId, unitClassId);
            continue;
        }
        // Add gives false for an id that is there already. The unit still takes its place and goes
        // through the tests below, so a libero named twice in a team of six is told both as a
        // duplicate and as a second libero.
        if (!seen.Add(unitClassId))
            report.Add(
                "[StageInfo] ClassId: {0}, [{1}] 팀 유닛 중복 UnitClassId: {2} | 중복 유닛의 인덱스: {3}",
                stageId, team, unitClassId, index);
        // A team of fewer than six may have no libero at all, so neither its number nor its place
        // matters there. From six on, one libero is allowed, outside the front row.
        if (IsLibero(*unit) && isSmall) {
            report.Add(
                "[StageInfo] ClassId: {0}, 6명 미만의 [{1}] 팀에 리베로 포지션의 유닛이 포함되어있습니다. UnitClassId: {2}",
                stageId, team, unitClassId);
        } else if (IsLibero(*unit)) {
            // Asked before the flag is set, so the first libero passes and each later one gets a
            // line.
            if (hasLibero)
                report.Add("[StageInfo] ClassId: {0}, [{1}] 팀 리베로 포지션 중복 UnitClassId: {2}", stageId,
                           team, unitClassId);
            if (IsFrontIndex(index)) {
                report.Add(
                    "[StageInfo] ClassId: {0}, [{1}] 팀에 리베로 포지션의 유닛이 전열 인덱스에 포함되어있습니다. UnitClassId: {2} | 현재 인덱스: {3}",
                    stageId, team, unitClassId, index);
            }
            hasLibero = true;
        }
        index++;
    }
}

void InfoChecker::StageInfoCheck(Report& report) {
    for (const auto& [id, stage] : InfoManager::StageInfos()) {
        // Equal scores are reported too, here and for the other team: with a WinScore of 15, a
        // start at 14 passes and a start at 15 does not.
        if (stage->StartScoreA >= stage->WinScore) {
            report.Add(
                "[StageInfo] ClassId: {0}, WinScore가 StartScoreA보다 작거나 같습니다. WinScore: {1} StartScoreA: {2}",
                id, stage->WinScore, stage->StartScoreA);
        }
        if (stage->StartScoreB >= stage->WinScore) {
            report.Add(
                "[StageInfo] ClassId: {0}, WinScore가 StartScoreB보다 작거나 같습니다. WinScore: {1} StartScoreB: {2}",
                id, stage->WinScore, stage->StartScoreB);
        }
        // The dialogue is asked for by name, so StartDialogId 12 needs "dialogue_12". 0 means that
        // the stage begins without one.
        if (stage->StartDialogId != 0 &&
            !InfoManager::GetDialogueXml("dialogue_" + std::to_string(stage->StartDialogId))) {
            report.Add("[StageInfo] ClassId: {0}, StartDialogId Error. StartDialogId: {1}", id,
                       stage->StartDialogId);
        }
        // An entry of 0 is an empty place among the rewards. The stars below have no empty places:
        // a 0 there is looked up as well.
        for (int32_t group : stage->RewardGroups) {
            if (group != 0 && !InfoManager::RewardGroupInfos().Find(group))
                report.Add("[StageInfo] ClassId: {0}, RewardGroupsId Error. RewardGroupsId: {1}", id, group);
        }
        for (int32_t star : stage->ClearStars) {
            if (!InfoManager::StageClearStarInfos().Find(star))
                report.Add("[StageInfo] ClassId: {0}, there is no star {1} of its ClearStars", id, star);
        }
        // Used for both teams in turn, so it has to be cleared between them, or the enemies would
        // be checked together with the player's units.
        std::vector<int32_t> units;
        // Either team may be missing, and then there is nothing to check for it.
        if (stage->PlayerTeam) {
            // The key is dropped: CheckLineUp counts places in the order in which the units come
            // out of this container.
            for (const auto& [position, unit] : stage->PlayerTeam->Units) units.push_back(unit.UnitClassId);
            CheckLineUp(
                id, units, "고정 플레이어",
                "[StageInfo] ClassId: {0}, PlayerTeam Unit ClassId Error. PlayerTeam UnitClassId: {1}",
                report);
        }
        units.clear();
        if (stage->EnemyTeam) {
            for (const auto& unit : stage->EnemyTeam->Units) units.push_back(unit.UnitClassId);
            CheckLineUp(id, units, "고정 에너미",
                        "[StageInfo] ClassId: {0}, EnemyTeam Unit ClassId Error. EnemyTeam UnitClassId: {1}",
                        report);
        }
    }
}

void InfoChecker::StageClearStarInfoCheck(Report& report) {
    // A group must have a usable unit outside these four types. If its only usable unit is a
    // Legend, the group is still reported.
    auto isCommon = [](UnitType type) {
        return type != UnitType::Special && type != UnitType::Iconic && type != UnitType::Legend &&
               type != UnitType::VyrTV;
    };
    for (const auto& [id, star] : InfoManager::StageClearStarInfos()) {
        // Only for this type are the values ids of groups; for the others the lookup below would
        // mean nothing.
        if (star->Type != StageClearStarInfo::ClearStarType::UseGroupUnit) continue;
        for (int32_t group : star->GetCustomTypeValue()) {
            bool hasUsable = std::ranges::any_of(InfoManager::UnitInfos(), [&](const auto& row) {
                const UnitInfo& unit = *row.second;
                return unit.GroupId == group && isCommon(unit.Type) && unit.IsUsable;
            });
            if (hasUsable) continue;
            // The group is given twice because it is also the value of the star, which the line
            // shows as TypeValue.
            report.Add(
                "[StageClearStar] ClassId: {0}, StageClearType: {1}, 그룹아이디 {2}의 Buff, Normal 등급 유닛의 IsUsable이 모두 false 입니다. TypeValue: {3}",
                id, star->Type, group, group);
        }
    }
}

void InfoChecker::VyrLeagueInfoCheck(Report& report) {
    for (const auto& [id, league] : InfoManager::VyrLeagueInfos()) {
        for (const auto& school : league->SchoolDatas) {
            // Begins anew for each school, as does the count of liberos, so the same unit may
            // stand in two schools of a league.
            HashSet<int32_t> seen(Present);
            int32_t liberos = 0, count = static_cast<int32_t>(school.Units.size());
            for (int32_t i = 0; i < count; i++) {
                // The place is that in the list as given. An unknown unit keeps its place here,
                // whereas CheckLineUp leaves it out of the count.
                int32_t unitClassId = school.Units[static_cast<size_t>(i)].ClassId;
                if (!seen.Add(unitClassId))
                    report.Add("[VyrLeagueInfo] 선수 클래스아이디 중복 SchoolClassId: {0} | UnitClassId: {1}",
                               school.SchoolId, unitClassId);
                const UnitInfo* unit = InfoManager::UnitInfos().Find(unitClassId);
                // An unknown unit gets no line and is not taken for a libero, so it counts among
                // the other players in the sum below.
                if (!unit || !IsLibero(*unit)) continue;
                if (IsFrontIndex(i))
                    report.Add("[VyrLeagueInfo] 리베로 인덱스 에러 UnitClassId: {0} | 현재 인덱스: {1}",
                               unitClassId, i);
                // Tested before the count goes up, so only the second libero and those after it
                // are reported.
                if (liberos > 0)
                    report.Add("[VyrLeagueInfo] 리베로 포지션 중복 SchoolClassId: {0} | UnitClassId: {1}",
                               school.SchoolId, unitClassId);
                liberos++;
            }
            // Six players besides the liberos are needed. Seven units with one libero leave 6 and
            // pass; seven with two leave 5 and are reported. Duplicates count each time that they
            // are named.
            if (count - liberos <= 5)
                report.Add("[VyrLeagueInfo] 리베로를 제외한 선수가 6명 미만입니다. SchoolClassId: {0}",
                           school.SchoolId);
        }
    }
}

// ---- Squads of a school ----

namespace {

// They must name every usable group of their school, and one libero of it.
struct SchoolSquad {
    int32_t SchoolId;
    HashSet<int32_t> Groups{Present};  // that it names
    // Class ids. A list rather than a set, so two entries that lead to the same libero count as
    // two.
    std::vector<int32_t> Liberos;

    // The lines get the group and the usable units; those of the groups before it stay in the list.
    template <class Missing, class MissingLibero, class ManyLiberos>
    void Check(Missing missing, MissingLibero missingLibero, ManyLiberos manyLiberos) const {
        // Groups and Liberos must be filled before this runs. What the squad lacks is split in
        // two, since it needs all the other groups but only one libero. Sets keep a group with
        // several usable units from being told more than once.
        HashSet<int32_t> missingGroups(Present), missingLiberoGroups(Present);
        for (const auto& [id, unit] : InfoManager::UnitInfos()) {
            // Only the group is compared, so any unit of a group stands for the whole of it. Units
            // out of use demand nothing: a group without a usable unit in this school is never
            // missing.
            if (!unit->IsUsable || unit->School != SchoolId || Groups.Contains(unit->GroupId)) continue;
            (IsLibero(*unit) ? missingLiberoGroups : missingGroups).Add(unit->GroupId);
        }
        Tell(missingGroups, missing);
        // A school may have several libero groups. Once the squad names a libero, the others are
        // rightly absent, so they are told only when there is none.
        if (Liberos.empty()) Tell(missingLiberoGroups, missingLibero);
        if (Liberos.size() > 1) manyLiberos(Join(Liberos));
    }

  private:
    template <class Line>
    static void Tell(const HashSet<int32_t>& groups, Line line) {
        std::vector<int32_t> usable;
        for (int32_t group : groups) {
            // Goes by the group alone and not by the school, so the ids may include usable units
            // of the group from another school.
            for (const auto& [id, unit] : InfoManager::UnitInfos()) {
                if (unit->IsUsable && unit->GroupId == group) usable.push_back(id);
            }
            line(group, Join(usable));
        }
    }
};

// True as soon as one unit of the group is usable, even if the unit that bears the id of the group
// is not.
bool HasUsableUnit(int32_t group) {
    return std::ranges::any_of(InfoManager::UnitInfos(), [=](const auto& row) {
        return row.second->IsUsable && row.second->GroupId == group;
    });
}

}  // namespace

void InfoChecker::RecommendSquadInfoCheck(Report& report) {
    for (const auto& [id, row] : InfoManager::RecommendSquadInfos()) {
        // Each squad of the row is judged by itself and has to cover the whole school; what one
        // names does not help another.
        for (const auto& [type, squad] : row->SquadDict) {
            SchoolSquad school{row->SchoolId};
            for (const auto& entry : squad.Units) {
                // One of the group bears its id
                const UnitInfo* unit = InfoManager::UnitInfos().Find(entry.Id);
                // An id without a unit gets no line of its own. It fills no group either, so a
                // group that was meant by it shows up as missing in Check.
                if (!unit) continue;
                // An entry names either one unit, which must itself be usable, or a group, for
                // which any usable unit will do.
                if (entry.Type == RecommendUnitType::Unit && !unit->IsUsable) {
                    report.Add(
                        "[RecommendSquad] ClassId {0}의 {1} 스쿼드에 IsUsable이 False인 유닛 (유닛 ClassId: {2})이 들어있습니다",
                        id, type, entry.Id);
                }
                if (entry.Type == RecommendUnitType::Group && !HasUsableUnit(entry.Id)) {
                    report.Add(
                        "[RecommendSquad] ClassId {0}의 {1} 스쿼드에 IsUsable이 False인 유닛 그룹(GroupId: {2})이 들어있습니다",
                        id, type, entry.Id);
                }
                // Also done for entries reported above. They fill their group all the same, so one
                // mistake does not bring a second line about a missing group.
                school.Groups.Add(unit->GroupId);
                // For an entry that names a group, the unit that bears its id decides whether it
                // is a libero.
                if (IsLibero(*unit)) school.Liberos.push_back(unit->ClassId);
            }
            // The lines below hold references to these two. Check calls them before it returns, so
            // the references stay valid.
            int32_t classId = id;
            RecommendSquadType squadType = type;
            school.Check(
                [&](int32_t group, const std::string& ids) {
                    report.Add(
                        "[RecommendSquad] ClassId {0}의 {1} 스쿼드에 GroupId {2} 유닛이 없습니다. Usable ClassIds: {3}",
                        classId, squadType, group, ids);
                },
                [&](int32_t group, const std::string& ids) {
                    report.Add(
                        "[RecommendSquad] ClassId {0}의 {1} 스쿼드에 GroupId {2} 리베로 유닛이 없습니다. Usable ClassIds: {3}",
                        classId, squadType, group, ids);
                },
                [&](const std::string& ids) {
                    report.Add(
                        "[RecommendSquad] ClassId {0}의 {1} 스쿼드에 리베로 유닛이 둘 이상입니다. Libero Ids: {2}",
                        classId, squadType, ids);
                });
        }
    }
}

void InfoChecker::DailyStageInfoCheck(Report& report) {
    for (const auto& [id, data] : InfoManager::DailyStageInfo().Schools) {
        SchoolSquad school{id};
        for (const auto& group : data.UnitGroups) {
            // Counts as named before its units are looked at. A group without a usable unit gets
            // its own line below and is not told again as missing.
            school.Groups.Add(group.UnitGroupId);
            // The first usable unit in the order of the container. It alone decides whether the
            // group counts as a libero.
            const UnitInfo* usable = nullptr;
            for (const auto& [type, unitClassId] : group.UnitClassIds) {
                const UnitInfo* unit = InfoManager::UnitInfos().Find(unitClassId);
                // An unknown unit is passed over silently. If all units of the group are unknown,
                // the line about no usable unit still comes.
                if (!unit) continue;
                // A unit of another group is reported but may still be taken as the usable one
                // below.
                if (unit->GroupId != group.UnitGroupId) {
                    report.Add(
                        "[DailyStage] SchoolId {0} 스쿼드의 GroupId {1} 유닛 중 GroupId가 맞지 않는 유닛이 있습니다: {2}",
                        id, group.UnitGroupId, unitClassId);
                }
                if (!usable && unit->IsUsable) usable = unit;
            }
            if (!usable)
                report.Add("[DailyStage] SchoolId {0} 스쿼드의 GroupId {1} 유닛 중 IsUsable 유닛이 없습니다.",
                           id, group.UnitGroupId);
            else if (IsLibero(*usable))
                school.Liberos.push_back(usable->ClassId);
        }
        int32_t schoolId = id;
        school.Check(
            [&](int32_t group, const std::string& ids) {
                report.Add(
                    "[DailyStage] SchoolId {0} 스쿼드에 GroupId {1} 유닛이 없습니다. Usable ClassIds: {2}",
                    schoolId, group, ids);
            },
            [&](int32_t group, const std::string& ids) {
                report.Add(
                    "[DailyStage] SchoolId {0} 스쿼드에 GroupId {1} 리베로 유닛이 없습니다. Usable ClassIds: {2}",
                    schoolId, group, ids);
            },
            [&](const std::string& ids) {
                report.Add("[DailyStage] SchoolId {0} 스쿼드에 리베로 유닛이 둘 이상입니다. Libero Ids: {1}",
                           schoolId, ids);
            });
    }
}

}  // namespace vyr
