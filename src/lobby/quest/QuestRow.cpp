/*
 * Fills a list row from one quest and orders the quests for such a list. Init must come first,
 * since it stores the callbacks and makes the icons that Set fills. Set keeps the quest, writes
 * the texts and collects the reasons for a lock, then leaves it to ShowState which of cover, label
 * and buttons are seen. Sort needs no row: it works out its keys from the quest tables and the
 * player's lists.
 */
#include "lobby/quest/QuestRow.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/ContentRules.h"
#include "client/rules/SceneShortcuts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/QuestInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/QuestCategoryInfo.h"
#include "data/tables/QuestInfo.h"
#include "data/tables/QuestMoveSceneInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::QuestRow)

namespace vyr {

void QuestRow::Init(std::function<void(const Quest&)> take, std::function<void()> back) {
    _take = std::move(take);
    _back = std::move(back);
    // Icon i belongs to iconObjs[i]; ShowRewards uses one index for both.
    for (int i = 0; i < iconObjs.Count(); i++)
        _icons.push_back(MakeIcon<CommonItemIcon>(&iconObjs[i], 4, 0.35f, nullptr, true));
}

void QuestRow::Set(const Quest& quest) {
    _quest = quest;
    const QuestInfo& info = *InfoManager::QuestInfos().At(quest->ClassId);
    auto category = InfoManager::QuestCategoryInfo().GetCategoryType(info.Type);
    categorySprite->SetColor(ContentRules::GetQuestCategoryBgColor(category));
    categoryLabel->SetText(GameTexts::GetQuestCategoryName(category));
    titleLabel->SetText(GameTexts::GetQuestText(info, false));
    // The lower bound of 1 keeps a Count of 0 from dividing by zero. Progress 3 of 12 gives 0.25.
    progress->SetValue(static_cast<float>(quest->Progress) / static_cast<float>(std::max(1, info.Count)));
    progressLabel->SetText(FormatText("{0:n0}/{1:n0}", quest->Progress, info.Count));
    ShowRewards(info.GetRewards(MyPlayer()->Level()));

    std::string missing;
    const QuestLists::Quests* quests = MyPlayer()->GetQuestList(info.Category);
    // Without a list for the category no lock is looked for, and the row counts as open.
    if (quests) {
        SceneShortcuts::CheckQuestLock(*quests, info, [&](const std::string& text) {
            missing += (missing.empty() ? "" : "\n") + text;  // each is a sentence
        });
    }
    // The completed text is set even on a row that is still being played; ShowState keeps the
    // label off there.
    stateLabel->SetText(missing.empty() ? LanguageManager::GetText(LanguageKey::GetRewardCompleted)
                                        : missing);
    ShowState(!missing.empty());
    LayOutAgain(*GetObject());  // after all that shows is on
}

void QuestRow::ShowRewards(const std::vector<RewardGoodFixed>& rewards) {
    // Icons without a reward are switched off, as the row may have shown a quest with more.
    // Rewards beyond the number of icons are not shown.
    for (size_t i = 0; i < _icons.size(); i++) {
        iconObjs[static_cast<int>(i)].SetActive(i < rewards.size());
        if (i < rewards.size()) _icons[i]->Set(rewards[i]);
    }
}

// Missions of a season wait for each other; what they lead to may be closed besides.
static int CountLocks(const QuestInfo& info, int32_t contentLevel) {
    if (info.Category == QuestInfo::QuestCategory::ClanQuest)
        return SceneShortcuts::IsQuestLock(MyPlayer()->ClanQuestList, info);
    if (info.Category != QuestInfo::QuestCategory::PassSeason) return 0;
    // Sort ranks contentLevel as a key of its own, so one reported reason is left out of the count
    // when it is above 0. Two reasons with a contentLevel of 10 count as 1 lock, without one as 2.
    int locks = contentLevel > 0 ? -1 : 0;
    SceneShortcuts::CheckQuestLock(MyPlayer()->PassSeasonQuestList, info,
                                   [&](const std::string&) { locks++; });
    return locks;
}

void QuestRow::Sort(std::vector<Quest>& quests) {
    std::ranges::stable_sort(quests, {}, [](const Quest& quest) {
        const QuestInfo& info = *InfoManager::QuestInfos().At(quest->ClassId);
        int32_t contentLevel = SceneShortcuts::CheckContentQuestUnlockLevel(info);
        // Keys are compared from left to right, and false comes before true. Finished quests
        // therefore go last whatever else holds, and locks weigh more than state: an open quest in
        // play stands before a locked one whose reward is ready. Among equals, those not in play
        // come first, then the lower ClassId.
        return std::tuple(quest->State == QuestState::EndReward, CountLocks(info, contentLevel), contentLevel,
                          quest->State == QuestState::Playing, quest->ClassId);
    });
}

// At most one button is on: taking needs a reward that is ready, going needs that there is none
// and that the quest type has a scene to move to. A locked row shows neither. Relies on _quest
// being set.
void QuestRow::ShowState(bool isLocked) {
    const QuestInfo& info = *InfoManager::QuestInfos().At(_quest->ClassId);
    bool isDone = _quest->State == QuestState::EndReward;
    bool canGo = InfoManager::QuestMoveSceneInfo().GetMoveSceneData(info.Type) != nullptr;
    coverSprite->SetActive(isLocked || isDone);
    stateLabel->SetActive(isLocked || isDone);
    takeButton->SetActive(!isLocked && _quest->CanTakeReward());
    goButton->SetActive(!isLocked && !isDone && !_quest->CanTakeReward() && canGo);
}

void QuestRow::ClickButton() {
    // Both buttons end here, so the quest's state at the moment of the press decides, not which
    // button it was.
    if (_quest->CanTakeReward()) return _take(_quest);
    const QuestInfo& info = *InfoManager::QuestInfos().At(_quest->ClassId);
    if (const auto* way = InfoManager::QuestMoveSceneInfo().GetMoveSceneData(info.Type))
        QuestMoveSceneInfo::MoveScene(*way, _back);
}

}  // namespace vyr
