// Sentences about skills, stages, quests and the opening of rooms.
#include "core/common/CommonExtension.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ActInfo.h"
#include "data/tables/BuffInfo.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/QuestInfo.h"
#include "data/tables/RecommendSquadInfo.h"
#include "data/tables/StageClearStarInfo.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"

namespace vyr {

namespace {

// Empty until SetPlayer is called, and room sentences then go without progress. It is asked anew
// for each sentence that shows progress, so the counts are those of the moment.
std::function<GameTexts::Player()> getPlayer;

// "10,000": sentences get their values as texts.
std::string Grouped(int32_t value) { return FormatArgument(value).ToString("n0"); }

template <class NameOf>
std::string JoinNames(const Array<int32_t>& ids, NameOf nameOf, const char* between = ", ") {
    // The text so far tells whether a separator is due: two ids give "A, B", one gives "A" and an
    // empty list gives an empty text.
    std::string names;
    for (int32_t id : ids) names += (names.empty() ? "" : between) + nameOf(id);
    return names;
}

// What the first effect of a buff adds, grown to the skill's level, without its sign.
void AppendBuffPower(std::vector<float>& levels, int32_t buffClassId, const GrowableStat& buffLevel,
                     float grown) {
    const BuffInfo* buff = InfoManager::BuffInfos().Find(buffClassId);
    // A buff that is unknown or has no effects adds no value, so the values of later buffs move up
    // one place.
    if (!buff || buff->EffectDatas.empty()) return;
    const GrowableStat& power = buff->EffectDatas[0].Power;
    // Growth happens twice: the skill's level raises the buff's level, and that raises the power.
    // With grown at 2, a buff level of 1 plus 1 a step becomes 3; a power of -10 with -5 a level
    // becomes -10 + 2 * -5 = -20, which is shown as 20.
    float level = buffLevel.BaseValue + buffLevel.LevelFactor * grown;
    levels.push_back(std::abs(power.BaseValue + (level - 1) * power.LevelFactor));
}

// Turns the main value of a star's condition into text: names for ids, a score taken from the
// stage, or the plain number. GetStageClearStarText puts it first in the sentence and, for some
// types, shows it as the goal of the progress too.
std::string StarValue(const StageClearStarInfo& star, const StageInfo& stage) {
    using Type = StageClearStarInfo::ClearStarType;
    const Array<int32_t>& list = star.GetCustomTypeValue();
    auto textOf = [](LanguageType type) {
        return [type](int32_t id) { return LanguageManager::GetTypeText(type, id); };
    };
    // For conditions whose sentence names one thing, the first of the list; an empty list gives an
    // empty text.
    auto firstOf = [&list](LanguageType type) {
        return list.empty() ? std::string() : LanguageManager::GetTypeText(type, list[0]);
    };
    switch (star.Type) {
        case Type::SetWin: return std::to_string(stage.WinSetScore);
        case Type::FinalScore: return std::to_string(stage.WinScore);
        case Type::UseGroupCoach:
            return JoinNames(list, textOf(LanguageType::CoachName), " / ");  // one of them
        case Type::UseGroupUnit:
        case Type::UseKeyUnitGroup: return JoinNames(list, textOf(LanguageType::UnitName));
        case Type::UseUnitAttribute:
        case Type::UseKeyUnitAttribute:
        case Type::OnlyUnitAttribute:
            return JoinNames(
                list,
                [](int32_t id) { return GameTexts::GetAttributeName(static_cast<BattleAttribute>(id)); },
                " / ");
        case Type::UseUnitSchool:
        case Type::UseKeyUnitSchool:
        case Type::OnlyUnitSchool: return JoinNames(list, textOf(LanguageType::SchoolName));
        case Type::ExceptPositions:
        case Type::IncludePositions:
            return JoinNames(
                list, [](int32_t id) { return GameTexts::GetPositionName(static_cast<Position>(id)); });
        case Type::OverScoreUseSkillGoodTarget:
        case Type::OverUseSkillGoodTarget: return firstOf(LanguageType::SkillGoodTargetDesc2);
        case Type::OverUseSkillGroup: return firstOf(LanguageType::SkillName);
        case Type::IncludeUnitType: return GameTexts::GetUnitTypeName(static_cast<UnitType>(star.TypeValue));
        // The data counts cameras from 0 and the sentence from 1.
        case Type::ClearWithCameraIndex: return std::to_string(star.TypeValue + 1);
        default: return Grouped(star.TypeValue);
    }
}

// Minutes as "hh:mm"; a day and more goes on counting hours.
std::string ClockText(int32_t minutes) { return FormatText("{0:00}:{1:00}", minutes / 60, minutes % 60); }

template <class Info>
std::string NameWithType(LanguageType type, const Info* info, int32_t classId) {
    // A class that the table lacks keeps its brackets, with nothing between them.
    return LanguageManager::GetTypeText(type, classId) + "(" +
           (info ? GameTexts::GetUnitTypeName(info->Type) : "") + ")";
}

// Puts a name in place of a value where the quest is about one thing; answers whether it is.
bool NameQuestValues(const QuestInfo& quest, std::string& o1, std::string& o2) {
    using Type = QuestInfo::QuestType;
    int32_t value = quest.TypeValue;
    // The caller has filled both texts with the plain numbers, so a case replaces just what needs
    // a name. The answer then chooses between the two sets of sentences in GetQuestText.
    switch (quest.Type) {
        case Type::StageClear:
        case Type::StageState:
            // Below 1 the quest names no stage, and the general sentence is used.
            if (value >= 1) o1 = GameTexts::GetActStageText(value);
            return value >= 1;
        case Type::DayDungeonClear:
            if (value >= 1) o1 = LanguageManager::GetTypeText(LanguageType::DayDungeonName, value);
            return value >= 1;
        case Type::ActEventClear:
            if (value != 0) o1 = LanguageManager::GetTypeText(LanguageType::StageName, value);
            return value != 0;
        case Type::GachaUnit:
            if (value != 0) o1 = LanguageManager::GetTypeText(LanguageType::GachaName, value);
            return value != 0;
        // These quests share one meaning of the value: from 1 up it is the class of the unit
        // concerned.
        case Type::TryUnitLock:
        case Type::UnitLevelUp:
        case Type::UnitSkillUp:
        case Type::UnitRankUp:
        case Type::UnitEquip:
        case Type::UnitTierUp:
        case Type::UnitLevelState:
        case Type::UnitRankState:
        case Type::UnitTierState:
        case Type::UnitSkillState:
            if (value >= 1)
                o1 = NameWithType(LanguageType::UnitName, InfoManager::UnitInfos().Find(value), value);
            return value >= 1;
        case Type::CoachLevelUp:
        case Type::CoachRankUp:
        case Type::CoachLevelUpState:
        case Type::CoachRankUpState:
        case Type::CoachRankState:
            if (value != 0)
                o1 = NameWithType(LanguageType::CoachName, InfoManager::CoachInfos().Find(value), value);
            return value != 0;
        // The value is the id of a squad, but the sentence names the squad's school. Without such
        // a squad the number stays.
        case Type::RecommendSquadState: {
            const RecommendSquadInfo* squad =
                value != 0 ? InfoManager::RecommendSquadInfos().Find(value) : nullptr;
            if (squad) o1 = LanguageManager::GetTypeText(LanguageType::SchoolName, squad->SchoolId);
            return value != 0;
        }
        case Type::SeasonClearState:
            // Here the second value decides, and 0 names no difficulty. The first stays in its
            // text as a number.
            if (quest.TypeValue2 == 0) return false;
            o2 = GameTexts::GetDifficultyText(static_cast<Difficulty>(quest.TypeValue2));
            return true;
        case Type::TimeConnectionState:
            // The values 0 and 1440 cover the whole day, so there are no times to tell.
            if (value == 0 && quest.TypeValue2 == 24 * 60) return false;
            // The remainder brings a time past midnight back onto the clock: 1500 minutes become
            // "01:00". The second value is not folded, so there 1500 reads "25:00".
            o1 = ClockText(value % (24 * 60));
            o2 = ClockText(quest.TypeValue2);
            return true;
        // Both numbers stay as they are; the answer just selects the other set of sentences.
        case Type::ExSeasonRealPvpRank: return true;
        default: return false;
    }
}

std::string RoomSentence(const MyRoomInfo::RoomOpenCondition& condition) {
    using Condition = MyRoomInfo::OpenCondition;
    // The key ends in the name of the enum's member, as in MyRoomOpenConditionTextOverScore, so
    // renaming a member changes which text is looked up.
    std::string key = "MyRoomOpenConditionText" + EnumName(condition.Type);
    // Holds the key by reference, so that a suffix added later still counts in the lookup.
    auto text = [&key](const auto&... args) { return LanguageManager::TryParseGetText(key, args...); };
    switch (condition.Type) {
        case Condition::OverScore:
        case Condition::OverLevel: return text(condition.TypeValue1);
        case Condition::ClearStage: return text(GameTexts::GetActStageText(condition.TypeValue1));
        case Condition::OverUnitLevel:
        case Condition::OverUnitRank:
            // From 1 up the first value limits the condition to one unit type. Otherwise another
            // text is used, in which the level or rank and the number of units move to the first
            // two places.
            if (condition.TypeValue1 >= 1) {
                return text(GameTexts::GetUnitTypeName(static_cast<UnitType>(condition.TypeValue1)),
                            condition.TypeValue2, condition.TypeValue3);
            }
            key += "WithoutType";
            return text(condition.TypeValue2, condition.TypeValue3);
        case Condition::OverObjectCount:
            return text(LanguageManager::GetTypeText(LanguageType::MyRoomObjectName, condition.TypeValue1),
                        condition.TypeValue2);
        default: return "";
    }
}

// Where the player stands against the goal of a room's condition.
struct Progress {
    int64_t Current = 0;
    int32_t Target = 0;  // 0: none to show
};

Progress RoomProgress(const MyRoomInfo::RoomOpenCondition& condition, const GameTexts::Player& player) {
    using Condition = MyRoomInfo::OpenCondition;
    // The conditions on level and rank differ in the last test alone, which is passed in. Units
    // not yet born are left out, and a first value below 1 lets units of each type count.
    auto countUnits = [&](auto isGood) {
        return std::count_if(player.Units.begin(), player.Units.end(), [&](const auto& unit) {
            bool isOfType =
                condition.TypeValue1 < 1 || static_cast<int32_t>(unit->UnitType()) == condition.TypeValue1;
            return unit->IsBorned() && isOfType && isGood(*unit);
        });
    };
    switch (condition.Type) {
        case Condition::OverScore: return {player.BestBeautyPoint, condition.TypeValue1};
        case Condition::OverLevel: return {player.Level, condition.TypeValue1};
        // With the values 0, 30 and 5, a player with three born units of level 30 or more gets {3,
        // 5}, shown as "(3/5)".
        case Condition::OverUnitLevel:
            return {
                countUnits([&](const UnitInstance& unit) { return unit.Level() >= condition.TypeValue2; }),
                condition.TypeValue3};
        case Condition::OverUnitRank:
            return {countUnits([&](const UnitInstance& unit) { return unit.Rank() >= condition.TypeValue2; }),
                    condition.TypeValue3};
        case Condition::OverObjectCount:
            return {
                std::count_if(player.RoomObjects.begin(), player.RoomObjects.end(),
                              [&](const auto& object) { return object->ClassId == condition.TypeValue1; }),
                condition.TypeValue2};
        // ClearStage ends here too: its target stays 0, so its sentence is shown without numbers.
        default: return {};
    }
}

}  // namespace

void GameTexts::SetPlayer(std::function<Player()> get) { getPlayer = std::move(get); }

std::string GameTexts::GetSkillName(const SkillInfo& skill) {
    std::string name = LanguageManager::GetTypeText(LanguageType::SkillName, skill.ClassId);
    // 0 stands for no good target; otherwise the target's description goes in front, as "[Target]
    // Name".
    return skill.SkillGoodTarget == 0
               ? name
               : "[" +
                     LanguageManager::GetTypeText(LanguageType::SkillGoodTargetDesc, skill.SkillGoodTarget) +
                     "] " + name;
}

std::string GameTexts::GetSkillText(const UnitInfo* unit, const SkillInfo& skill, int32_t skillLevel) {
    // Level 1 is the base, so level 4 grows by 3 steps; a level of 0 or less is treated as level
    // 1.
    float grown = static_cast<float>(std::max(0, skillLevel - 1));
    // The growth itself comes first, then the values of the effects in the order of the table. The
    // text receives them as one list, so this order must stay.
    std::vector<float> levels = {grown};
    // A special skill keeps its effects in data of its own. If that data is absent, BuffDatas is
    // read as for the other types.
    if (const auto* special =
            skill.Type == SkillInfo::SkillType::Special ? skill.GetData<SkillInfo::DataSpecial>() : nullptr) {
        for (const auto& effect : special->Datas) {
            if (!effect) continue;
            if (const auto* heal = effect->To<SkillInfo::SpecialHeal>()) {
                // Healing grows straight from the skill's level, without a buff's level between:
                // 100 with 20 a step gives 140 at level 3.
                levels.push_back(heal->AddHealth.BaseValue + heal->AddHealth.LevelFactor * grown);
            } else if (const auto* buff = effect->To<SkillInfo::SpecialAddBuff>()) {
                AppendBuffPower(levels, buff->BuffClassId, buff->BuffLevel, grown);
            }
        }
    } else {
        for (const SkillInfo::BuffData& buff : skill.BuffDatas)
            AppendBuffPower(levels, buff.BuffClassId, buff.BuffLevel, grown);
    }
    std::string text = LanguageManager::GetTypeTextWithLevel(LanguageType::SkillText, skill.ClassId, levels);
    // The second line depends on the unit's own list of skills, so without a unit the text ends
    // here.
    if (!unit) return text;

    for (const UnitSkillInfo::SkillData* own : InfoManager::UnitSkillInfo().GetAllSkills(unit->ClassId)) {
        if (own->SkillClassId != skill.ClassId) continue;
        const SkillInfo* origin = InfoManager::SkillInfos().Find(own->OriginSkillClassId);
        // A skill that is its own origin, or whose origin the table lacks, gets no second line.
        if (own->OriginSkillClassId == own->SkillClassId || !origin) return text;
        // The added line tells the rank needed and the name of the origin skill, with its target
        // in front if it has one.
        return text + "\n" +
               LanguageManager::GetText(LanguageKey::NextSkillText, own->NeedRank, GetSkillName(*origin));
    }
    return text;
}

std::string GameTexts::GetActStageText(int32_t stageClassId) {
    // The stage is looked for act by act, and the first act that holds it supplies the difficulty
    // and the number. A stage in no act gives an empty text.
    for (const auto& [actId, act] : InfoManager::ActInfos()) {
        auto isStage = [=](const ActInfo::ActStage& stage) { return stage.StageClassId == stageClassId; };
        auto found = std::find_if(act->ActStages.begin(), act->ActStages.end(), isStage);
        if (found == act->ActStages.end()) continue;
        int64_t number = found - act->ActStages.begin() + 1;
        if (actId == ActInfo::FirstActClassId) {  // its tutorial stages don't count
            // All tutorial stages of the act are taken off, wherever they stand, so the numbering
            // relies on their coming first: with two of them, the fifth stage gets the number 3.
            number -= std::count_if(act->ActStages.begin(), act->ActStages.end(),
                                    [](const ActInfo::ActStage& stage) {
                                        return InfoManager::StageInfos().At(stage.StageClassId)->IsTutoStage;
                                    });
        }
        // The last two digits of the act's id are shown as its number, so an id of 203 reads as 3;
        // the difficulty is found from the whole id.
        return LanguageManager::GetText(LanguageKey::StageDetailInfo,
                                        GetDifficultyText(ActInfo::GetDifficulty(actId)), actId % 100,
                                        number);
    }
    return "";
}

std::string GameTexts::GetStageClearStarText(const StageClearStarInfo& star, const StageInfo& stage,
                                             bool isShowProgress, int32_t progress) {
    using Type = StageClearStarInfo::ClearStarType;
    std::string a0 = StarValue(star, stage);
    std::string a1 = std::to_string(star.TypeValue2);
    std::string text = LanguageManager::GetCustomTypeText(CustomLanguageType::StageClearStarText,
                                                          EnumName(star.Type), a0, a1);
    if (!isShowProgress) return text;
    // Where the goal is stands differs. The first group counts up to the main value, so a0 closes
    // the brackets. In the second a0 is already the name of a skill or target, and the goal is the
    // second value: 3 of 5 adds " (3/5)". The other types show no count.
    switch (star.Type) {
        case Type::WinWithScoreGap:
        case Type::WinWithLostPoint:
        case Type::OverServiceAce:
        case Type::OverBlockSuccess:
        case Type::OverReceiveSuccess:
        case Type::OverAssist:
        case Type::OverContinualScore:
        case Type::OverChangeUnit: return text + FormatText(" ({0}/{1})", progress, a0);
        case Type::OverScoreUseSkillGoodTarget:
        case Type::OverUseSkillGoodTarget:
        case Type::OverUseSkillGroup: return text + FormatText(" ({0}/{1})", progress, a1);
        default: return text;
    }
}

std::string GameTexts::GetQuestText(const QuestInfo& quest, bool isSimple) {
    std::string o1 = std::to_string(quest.TypeValue);
    std::string o2 = std::to_string(quest.TypeValue2);
    // Names replace the numbers before a sentence is chosen, so the simple text, which overrides
    // the choice below, gets the names as well.
    CustomLanguageType type = NameQuestValues(quest, o1, o2) ? CustomLanguageType::QuestTextTypeValue
                                                             : CustomLanguageType::QuestText;
    if (isSimple) type = CustomLanguageType::QuestSimpleInfoText;
    return LanguageManager::GetCustomTypeTextQuest(type, EnumName(quest.Type), o1, o2, Grouped(quest.Count));
}

std::string GameTexts::GetMyRoomOpenConditionText(const MyRoomInfo::RoomOpenCondition& condition,
                                                  bool isShowProgress) {
    std::string sentence = RoomSentence(condition);
    // An empty std::function throws when called, so this test must come before the player is
    // fetched.
    if (!isShowProgress || !getPlayer) return sentence;
    Progress progress = RoomProgress(condition, getPlayer());
    // A goal of level 30 for a player at level 12 adds "(12/30)"; a target of 0 leaves the
    // sentence alone.
    return progress.Target <= 0 ? sentence
                                : FormatText("{0} ({1}/{2})", sentence, progress.Current, progress.Target);
}

}  // namespace vyr
