#include "lobby/quest/DayQuestCard.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/SceneShortcuts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/QuestInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/QuestInfo.h"
#include "data/tables/QuestMoveSceneInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::DayQuestCard)

namespace vyr {

void DayQuestCard::Init(std::function<void(DayQuestCard&)> clicked) {
    _clicked = std::move(clicked);
    _icon = MakeIcon<CommonItemIcon>(iconObj, 20, 0.6f, nullptr, true);
    _icon->countLabel->Off();
    _icon->bgSprite->Off();
}

void DayQuestCard::Set(const GuideQuestInfo::QuestData& data, const Quest& quest, bool isDayOpen) {
    _quest = quest;
    _classId = data.QuestClassId;
    _helpPictures = data.ImgIds;
    const QuestInfo& info = *InfoManager::QuestInfos().At(_classId);
    const RewardGoodFixed& reward = info.GetRewards(MyPlayer()->Level()).front();
    titleLabel->SetText(GameTexts::GetQuestText(info, false));
    _icon->Set(reward);
    countLabel->SetText(FormatText("x{0:n0}", reward.Count));
    progressLabel->SetText(LanguageManager::GetText(LanguageKey::QuestClearRateTitleLabel) +
                           FormatText("  {0:n0}/{1:n0}", quest ? quest->Progress : 0, info.Count));

    int32_t level = isDayOpen ? SceneShortcuts::CheckContentQuestUnlockLevel(info) : 0;
    bool isOpen = isDayOpen && level == 0;
    bool isReady = isOpen && quest && quest->CanTakeReward();
    bool isDone = quest && quest->State == QuestState::EndReward;
    bool canGo = !quest || InfoManager::QuestMoveSceneInfo().GetMoveSceneData(info.Type);
    readySprite->SetActive(isReady);
    coverSprite->SetActive(isDone || !isOpen);
    lockLabel->SetActive(level > 0);
    lockLabel->SetText(LanguageManager::GetText(LanguageKey::PlayerLevel) + " " + std::to_string(level));
    takeButton->SetActive(isReady || (isOpen && !isDone && !canGo));
    takeButton->SetEnabled(isReady);
    goButton->SetActive(isOpen && !isReady && !isDone && canGo);
    closedButton->SetActive(!isOpen && !isDone);
    stateLabel->SetActive(isDone);
    stateLabel->SetText(LanguageManager::GetText(LanguageKey::GetRewardCompleted));
    helpButton->SetActive(isOpen && !isDone && !_helpPictures.IsNullOrEmpty());
}

void DayQuestCard::ClickButton() { _clicked(*this); }
void DayQuestCard::ClickHelp() {
    FrontUiManager::ShowGuideHelpPopup({_helpPictures.begin(), _helpPictures.end()});
}

}  // namespace vyr
