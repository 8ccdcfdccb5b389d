/*
 * Reads single quests from their elements and sorts the loaded ones by category, so that callers
 * need not search the whole table. InitStatic builds the lists and hands them to ReplaceIndex; the
 * static getters then read them through IndexOf. The lists hold pointers to the quests and own
 * none, so the quests must outlive the index.
 */
#include "data/tables/QuestInfo.h"

#include "core/common/XmlDataExtension.h"
#include "data/load/TableIndex.h"

namespace vyr {

namespace {

// The player level from which OverLevelRewards replace the usual ones.
constexpr int32_t OverLevel = 99;

struct QuestIndex {
    QuestInfo::Quests Daily{Present};
    QuestInfo::Quests Weekly{Present};
    QuestInfo::Quests Normal{Present};
    QuestInfo::Quests Title{Present};
    std::vector<const QuestInfo*> FirstNormal;
};

}  // namespace

void QuestInfo::SetData(const XElement& e) {
    Category = GetEnum<QuestCategory>(e, "Category");
    Type = GetEnum<QuestType>(e, "Type");
    TypeValue = GetInt(e, "TypeValue");
    TypeValue2 = GetInt(e, "TypeValue2");
    Count = GetInt(e, "Count");
    NeedPlayerLevel = GetInt(e, "NeedPlayerLevel");
    NeedQuestClear = GetInt(e, "NeedQuestClear");
    NeedStageClear = GetInt(e, "NeedStageClear");
    Rewards = ReadChildren<RewardGoodFixed>(e, "Reward");
    OverLevelRewards = ReadChildren<RewardGoodFixed>(e, "OverLevelReward");
}

// A quest without OverLevelRewards gives its usual ones at any level, so level 99 does not lose
// rewards. The result refers to a list inside the quest and lives no longer than it.
const std::vector<RewardGoodFixed>& QuestInfo::GetRewards(int32_t playerLevel) const {
    return playerLevel >= OverLevel && !OverLevelRewards.empty() ? OverLevelRewards : Rewards;
}

QuestInfo::QuestType QuestInfo::GetQuestTypeFromGachaType(GachaType gachaType) {
    switch (gachaType) {
        case GachaType::UnitPremium:
        case GachaType::UnitPickUp:
        case GachaType::UnitIconic: return QuestType::GachaUnit;
        case GachaType::Equipment: return QuestType::GachaEquipment;
        case GachaType::Coach: return QuestType::GachaCoach;
        case GachaType::Skill: return QuestType::GachaSkill;
        default: return QuestType::None;
    }
}

bool QuestInfo::IsClientCheckQuest(QuestType questType) {
    return questType == QuestType::ClientOpenHelp || questType == QuestType::ClientEnterBook;
}

const QuestInfo::Quests& QuestInfo::DailyQuests() { return IndexOf<QuestIndex>().Daily; }
const QuestInfo::Quests& QuestInfo::WeeklyQuests() { return IndexOf<QuestIndex>().Weekly; }
const QuestInfo::Quests& QuestInfo::NormalQuests() { return IndexOf<QuestIndex>().Normal; }
const QuestInfo::Quests& QuestInfo::TitleQuests() { return IndexOf<QuestIndex>().Title; }
const std::vector<const QuestInfo*>& QuestInfo::FirstNormalQuests() {
    return IndexOf<QuestIndex>().FirstNormal;
}

// Quests of the other categories, such as the pass, event and clan ones, get into none of the
// lists.
void QuestInfo::InitStatic(const InfoDict<QuestInfo>& infos) {
    QuestIndex index;
    for (const auto& [classId, quest] : infos) {
        switch (quest->Category) {
            case QuestCategory::Daily: index.Daily.Add(classId, quest); break;
            case QuestCategory::Weekly: index.Weekly.Add(classId, quest); break;
            case QuestCategory::TitleQuest: index.Title.Add(classId, quest); break;
            case QuestCategory::Normal:
                index.Normal.Add(classId, quest);
                // A needed level of 1 counts as no condition, like 0. These quests are in Normal
                // as well.
                if (quest->NeedPlayerLevel <= 1 && quest->NeedQuestClear == 0 && quest->NeedStageClear == 0) {
                    index.FirstNormal.push_back(quest);
                }
                break;
            default: break;
        }
    }
    // The new index goes in only when it is complete, so an exception in the loop leaves the call
    // to ReplaceIndex undone.
    ReplaceIndex(std::move(index));
}

}  // namespace vyr
