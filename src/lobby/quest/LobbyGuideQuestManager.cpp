#include "lobby/quest/LobbyGuideQuestManager.h"

#include "app/GameManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/QuestInstance.h"
#include "data/tables/BuildInfo.h"
#include "data/tables/LanguageManager.h"
#include "net/packets/GuideQuestPackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyGuideQuestManager)

namespace vyr {

static const GuideQuestInstance& Guide() { return *MyPlayer()->GuideQuest; }

std::string LobbyGuideQuestManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::GuideMission);
}
std::string LobbyGuideQuestManager::BackSubText() const {
    bool isJapanese = InfoManager::BuildInfo().NationType() == NationInfo::NationType::Jpn;
    return isJapanese ? "START MISSION" : "GUIDE MISSION";
}

const DayQuestScreen::Days& LobbyGuideQuestManager::GetDays() const {
    return InfoManager::GuideQuestInfo().DayDatas;
}
int32_t LobbyGuideQuestManager::DayProgress() const { return Guide().DayProgress; }
bool LobbyGuideQuestManager::IsFinished() const { return Guide().IsFinish(); }
const std::vector<RewardGoodFixed>& LobbyGuideQuestManager::FinalRewards() const {
    return InfoManager::GuideQuestInfo().SelectRewards;
}
int32_t LobbyGuideQuestManager::ChosenReward() const { return Guide().SelectIndex; }

DayQuestScreen::Quest LobbyGuideQuestManager::FindQuest(int32_t classId) const {
    const auto* quest = MyPlayer()->GuideQuestList.Find(classId);
    return quest ? *quest : nullptr;
}

// Who has not chosen takes the first one.
void LobbyGuideQuestManager::TakeFinalReward() {
    RequestGuideQuestFinish order;
    order.SelectIndex = std::max(0, ChosenReward());
    Ask(this, order, &LobbyGuideQuestManager::ResultFinish);
}

void LobbyGuideQuestManager::ResultFinish(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    Refresh();
}

void LobbyGuideQuestManager::ChangeReward() { PopupManager::Show(PopupType::GuideQuestRewardSelect); }

}  // namespace vyr
