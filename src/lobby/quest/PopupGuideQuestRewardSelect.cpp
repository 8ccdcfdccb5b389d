#include "lobby/quest/PopupGuideQuestRewardSelect.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/QuestInstance.h"
#include "data/tables/GuideQuestInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/Scene.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/quest/RewardCharacter.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyScene.h"
#include "net/packets/GuideQuestPackets.h"
#include "ui/figure/CommonUnitAnimatorIcon.h"

COMPONENT(vyr::GuideRewardCard)
COMPONENT(vyr::PopupGuideQuestRewardSelect)

namespace vyr {

static const std::vector<RewardGoodFixed>& ChoiceRewards() {
    return InfoManager::GuideQuestInfo().SelectRewards;
}
static int32_t Chosen() { return MyPlayer()->GuideQuest->SelectIndex; }  // -1: none yet

void PopupGuideQuestRewardSelect::InitDetail() {
    for (const RewardGoodFixed& reward : ChoiceRewards()) {
        GuideRewardCard* card = MakeInstance(cardPattern.Get(), cardRow.Get());
        card->Init(static_cast<int>(_cards.size()), [this](int index) { Mark(index); });
        card->Set(GameTexts::GetGoodName(reward));
        card->factsLabel->SetText(RewardCharacterFacts(reward));
        card->figure->Init(3, 0.9f);
        ShowRewardFigure(*card->figure, reward);
        _cards.push_back(card);
    }
    LayOutAgain(*cardRow);
    bool isOnlyOne = _cards.size() == 1;
    infoLabel->SetText(LanguageManager::GetText(LanguageKey::GuideMissionRewardInfo) + "\n" +
                       LanguageManager::GetText(isOnlyOne ? LanguageKey::GuideMissionOneRewardText
                                                          : LanguageKey::GuideMissionRewardChangable));
}

void PopupGuideQuestRewardSelect::ShowDetail() {
    Mark(Chosen() >= 0 && Chosen() < static_cast<int>(_cards.size()) ? Chosen() : 0);
}

void PopupGuideQuestRewardSelect::Mark(int index) {
    _marked = index;
    for (const auto& card : _cards) card->SetSelected(card->Index() == index);
}

void PopupGuideQuestRewardSelect::ClickInfo() {
    ShowRewardCharacter(ChoiceRewards()[static_cast<size_t>(_marked)]);
}
void PopupGuideQuestRewardSelect::ClickChoose() {
    if (_marked != Chosen()) RequestChange();
}

void PopupGuideQuestRewardSelect::RequestChange() {
    _isFirstChoice = Chosen() < 0;
    RequestGuideQuestChangeUnit order;
    order.SelectIndex = _marked;
    Ask(this, order, &PopupGuideQuestRewardSelect::ResultChange);
}

void PopupGuideQuestRewardSelect::ResultChange() {
    if (_values.changed) _values.changed();
    Close();
    LobbyManager* lobby = LobbyManager::GetInstance();
    if (_isFirstChoice && lobby->GetCurrentLobbyScene()->Type() != SceneType::LobbyGuideQuest)
        lobby->AddLobbyScene(SceneType::LobbyGuideQuest);
}

void PopupGuideQuestRewardSelect::CloseDetail() {
    if (Chosen() < 0) RequestChange();
    if (!_values.closed || MyPlayer()->IsFirstGuideQuestShow) return;
    MyPlayer()->SetIsFirstGuideQuestShow(true);
    std::exchange(_values.closed, nullptr)();
}

}  // namespace vyr
