/*
 * Files each quest into the list of its category and notes the change. GetQuestList maps the
 * category to the list, and AddQuestList relies on it for quests of any kind. Quests of titles are
 * noted for PlayerPart::Titles, all others for PlayerPart::Quests.
 */
#include "client/player/QuestLists.h"

#include "client/PlayerNews.h"
#include "data/load/InfoManager.h"
#include "data/records/QuestInstance.h"

namespace vyr {

// The pointer leads to a member of this object, so it must not outlive it.
QuestLists::Quests* QuestLists::GetQuestList(QuestInfo::QuestCategory category) {
    switch (category) {
        case QuestInfo::QuestCategory::Daily: return &DailyQuestList;
        case QuestInfo::QuestCategory::Weekly: return &WeeklyQuestList;
        case QuestInfo::QuestCategory::Normal: return &NormalQuestList;
        case QuestInfo::QuestCategory::PassDaily: return &PassDailyQuestList;
        case QuestInfo::QuestCategory::PassSeason: return &PassSeasonQuestList;
        case QuestInfo::QuestCategory::GuideQuest: return &GuideQuestList;
        case QuestInfo::QuestCategory::EventQuest: return &QuestMissionEventClearList;
        case QuestInfo::QuestCategory::ClanQuest: return &ClanQuestList;
        case QuestInfo::QuestCategory::TitleQuest: return &TitleQuestList;
        default: return nullptr;
    }
}

int32_t QuestLists::CountReady(const Quests& quests) {
    return static_cast<int32_t>(
        std::ranges::count_if(quests, [](const auto& quest) { return quest.second->CanTakeReward(); }));
}

void QuestLists::AddQuestList(std::shared_ptr<QuestInstance> quest) {
    const QuestInfo* info = InfoManager::QuestInfos().Find(quest->ClassId);
    // A quest that the tables do not know, or whose category has no list, is not stored; the note
    // below still goes out.
    if (Quests* quests = info ? GetQuestList(info->Category) : nullptr) quests->Set(quest->ClassId, quest);
    bool isOfTitle = info && info->Category == QuestInfo::QuestCategory::TitleQuest;
    PlayerNews::Note(isOfTitle ? PlayerPart::Titles : PlayerPart::Quests);
}

void QuestLists::SetQuest(std::shared_ptr<QuestInstance> quest) {
    // Lifts the lock that says the normal quests need no new order. AddQuestList alone leaves it
    // as it is.
    QuestRefreshLock = false;
    AddQuestList(std::move(quest));
}

void QuestLists::AddQuestMissionEventClearList(std::shared_ptr<QuestInstance> quest) {
    QuestMissionEventClearList.Set(quest->ClassId, quest);
    PlayerNews::Note(PlayerPart::Quests);
}

void QuestLists::UpdateClanQuestList(std::shared_ptr<QuestInstance> quest) {
    ClanQuestList.Set(quest->ClassId, quest);
    PlayerNews::Note(PlayerPart::Quests);
}

void QuestLists::UpdateTitleQuestList(std::shared_ptr<QuestInstance> quest) {
    TitleQuestList.Set(quest->ClassId, quest);
    PlayerNews::Note(PlayerPart::Titles);
}

void QuestLists::TakeClanQuests(const Array<std::shared_ptr<QuestInstance>>& page, bool isLast) {
    // The exchange yields whether this page is the first and stores whether the next one will be.
    // Pages A, B and C, with C the last: A clears the list, B and C add, and after C the flag is
    // true again for the next round.
    if (std::exchange(_isFirstClanQuestPage, isLast) && !isLast) ClanQuestList.Clear();
    for (const auto& quest : page) UpdateClanQuestList(quest);
}

}  // namespace vyr
