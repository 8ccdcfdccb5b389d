/*
 * Feeds the day-by-day mission screen with the player's guide quest record and the guide quest
 * table. Progress and quests are read from the player at each call, so a redraw shows their
 * present state. The final reward is one of several the player may choose from: the chosen index
 * picks what is drawn and is sent along when the reward is asked for. The answer comes back to
 * ResultFinish, which shows the gains and redraws the screen.
 */
#include "lobby/quest/LobbyGuideQuestManager.h"

#include "app/GameManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/QuestInstance.h"
#include "data/tables/BuildInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "lobby/quest/PopupGuideQuestRewardSelect.h"
#include "lobby/quest/RewardCharacter.h"
#include "net/packets/GuideQuestPackets.h"
#include "ui/ResourceManager.h"
#include "ui/figure/CommonUnitAnimatorIcon.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyGuideQuestManager)

namespace vyr {

namespace {

// The record is used without a check, so the player must have one while this screen is open.
const GuideQuestInstance& Guide() { return *MyPlayer()->GuideQuest; }

// Who has not chosen gets the first one.
int32_t ChosenIndex() { return std::max(0, static_cast<int32_t>(Guide().SelectIndex)); }
// An index outside the table falls back to the first reward: with 3 rewards, 5 becomes 0. The
// table must hold at least one.
const RewardGoodFixed& ChosenReward() {
    const auto& rewards = InfoManager::GuideQuestInfo().SelectRewards;
    size_t chosen = static_cast<size_t>(ChosenIndex());
    return rewards[chosen < rewards.size() ? chosen : 0];
}

}  // namespace

std::string LobbyGuideQuestManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::GuideMission);
}
std::string LobbyGuideQuestManager::BackSubText() const {
    bool isJapanese = InfoManager::BuildInfo().NationType() == NationInfo::NationType::Jpn;
    return isJapanese ? "START MISSIONS" : "GUIDE MISSIONS";
}

const DayQuestScreen::Days& LobbyGuideQuestManager::GetDays() const {
    return InfoManager::GuideQuestInfo().DayDatas;
}
int32_t LobbyGuideQuestManager::DayProgress() const { return Guide().DayProgress; }
bool LobbyGuideQuestManager::IsFinished() const { return Guide().IsFinish(); }

DayQuestScreen::Quest LobbyGuideQuestManager::FindQuest(int32_t classId) const {
    const auto* quest = MyPlayer()->GuideQuestList.Find(classId);
    return quest ? *quest : nullptr;
}

void LobbyGuideQuestManager::InitDetail() {
    // Comes before the base part, which selects a tab; ShowTab ends in ShowFinalReward, and that
    // draws into this figure.
    rewardFigure->Init(20, 1);
    DayQuestScreen::InitDetail();
}

void LobbyGuideQuestManager::ShowFinalReward() {
    const RewardGoodFixed& reward = ChosenReward();
    ShowRewardFigure(*rewardFigure, reward);
    ResourceManager::SetSchoolIconTexture(*schoolTexture, RewardCharacterSchool(reward));
    rewardLabel->SetText(GameTexts::GetGoodName(reward));
    // Choosing ends when the reward is taken, and with a single reward there is nothing to choose.
    changeButton->SetActive(InfoManager::GuideQuestInfo().SelectRewards.size() > 1 && !IsFinished());
}

// ClickFinish asks this when the reward is neither ready nor taken. With 7 days, progress 8 means
// that missions are left to do; up to 7, that days are still to come.
LanguageKey LobbyGuideQuestManager::FinalRewardLock() const {
    bool isOpen = DayProgress() > static_cast<int32_t>(GetDays().size());
    return isOpen ? LanguageKey::GuideMissionFinishRewardLock : LanguageKey::LackGuideMissionDay;
}

void LobbyGuideQuestManager::TakeFinalReward() {
    RequestGuideQuestFinish order;
    order.SelectIndex = ChosenIndex();
    Ask(this, order, &LobbyGuideQuestManager::ResultFinish);
}

void LobbyGuideQuestManager::ResultFinish(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    Refresh();
}

void LobbyGuideQuestManager::ClickChange() {
    // A new choice changes only the reward's figure, school and name, so the cards and tabs need
    // no redraw.
    PopupManager::Show<PopupGuideQuestRewardSelect>(
        {.changed = Bound(this, &LobbyGuideQuestManager::ShowFinalReward)});
}

void LobbyGuideQuestManager::ClickDetail() { ShowRewardCharacter(ChosenReward()); }

}  // namespace vyr
