/*
 * Fills one mission card from the table's mission data, the player's quest and the state of its
 * day. Init has to run once before the first Set, since it builds the icons that ShowRewards
 * fills. Set can then be repeated with other missions, because it rewrites what depends on them.
 * The three buttons for taking, going and closed missions share one callback; what a click means
 * is decided by whoever gave that callback.
 */
#include "lobby/quest/DayQuestCard.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/SceneShortcuts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/QuestInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/QuestInfo.h"
#include "data/tables/QuestMoveSceneInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "ui/effect/CommonEffect.h"
#include "ui/effect/RewardBtnGlow.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::DayQuestCard)

namespace vyr {

void DayQuestCard::Init(std::function<void(DayQuestCard&)> clicked) {
    _clicked = std::move(clicked);
    for (int i = 0; i < iconObjs.Count(); i++) {
        _icons.push_back(MakeIcon<CommonItemIcon>(&iconObjs[i], 20, 0.54f, nullptr, true));
        // The amount is written to the card's own countLabels, so the icon's label would show it
        // twice.
        _icons.back()->countLabel->Off();
        _icons.back()->bgSprite->Off();
    }
}

// The card has two places: with one reward the second is switched off, and a third reward would
// not be shown.
void DayQuestCard::ShowRewards(const std::vector<RewardGoodFixed>& rewards) {
    for (int i = 0; i < iconObjs.Count(); i++) {
        bool isGiven = size_t(i) < rewards.size();
        iconObjs[i].SetActive(isGiven);
        countLabels[i].SetActive(isGiven);
        if (!isGiven) continue;
        _icons[size_t(i)]->Set(rewards[size_t(i)]);
        countLabels[i].SetText(FormatText("x{0:n0}", rewards[size_t(i)].Count));
    }
    LayOutAgain(*GetObject());
}

void DayQuestCard::Set(const GuideQuestInfo::QuestData& data, const Quest& quest, bool isDayOpen) {
    _quest = quest;
    _classId = data.QuestClassId;
    _helpPictures = data.ImgIds;
    const QuestInfo& info = *InfoManager::QuestInfos().At(_classId);
    titleLabel->SetText(GameTexts::GetQuestText(info, false));
    ShowRewards(info.GetRewards(MyPlayer()->Level()));
    progressLabel->SetText(LanguageManager::GetText(LanguageKey::QuestClearRateTitleLabel) +
                           FormatText("  {0:n0}/{1:n0}", quest ? quest->Progress : 0, info.Count));

    // On a closed day the level stays 0, so the card is covered but names no level. On an open day
    // a result of 12 locks the card and shows that 12.
    int32_t level = isDayOpen ? SceneShortcuts::CheckContentQuestUnlockLevel(info) : 0;
    bool isOpen = isDayOpen && level == 0;
    bool isReady = isOpen && quest && quest->CanTakeReward();
    bool isDone = quest && quest->State == QuestState::EndReward;
    // A mission that has not begun counts as one to go to, even if the table knows no scene for
    // its type.
    bool canGo = !quest || InfoManager::QuestMoveSceneInfo().GetMoveSceneData(info.Type);
    readySprite->SetActive(isReady);
    coverSprite->SetActive(isDone || !isOpen);
    lockLabel->SetActive(level > 0);
    lockLabel->SetText(LanguageManager::GetText(LanguageKey::PlayerLevel) + " " + std::to_string(level));
    // At most one of the three buttons is on. A mission in play that leads nowhere gets this one
    // disabled, in place of goButton.
    takeButton->SetActive(isReady || (isOpen && !isDone && !canGo));
    takeButton->SetEnabled(isReady);
    RewardBtnGlow::Show(*takeButton, isReady);
    if (isReady) PlayReady();
    goButton->SetActive(isOpen && !isReady && !isDone && canGo);
    closedButton->SetActive(!isOpen && !isDone);
    stateLabel->SetActive(isDone);
    stateLabel->SetText(LanguageManager::GetText(LanguageKey::GetRewardCompleted));
    helpButton->SetActive(isOpen && !isDone && !_helpPictures.IsNullOrEmpty());
}

// Behind the card.
void DayQuestCard::PlayReady() {
    // Made when first needed and then reused. It hangs on readySprite, which Set has switched on
    // before it calls this.
    if (!_readyEffect) {
        _readyEffect = CommonEffect::Make(readySprite->GetObject(), UIEffect::UIGuideQuestReward);
        _readyEffect->SetQueueBeside(*readySprite, -1);
    }
    _readyEffect->Play();
}

void DayQuestCard::ClickButton() { _clicked(*this); }
void DayQuestCard::ClickHelp() {
    FrontUiManager::ShowGuideHelpPopup({_helpPictures.begin(), _helpPictures.end()});
}

}  // namespace vyr
