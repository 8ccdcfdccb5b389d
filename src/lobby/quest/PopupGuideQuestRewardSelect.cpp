/*
 * Builds one card per selectable reward of the guide quest, lets the player mark one and sends the
 * choice to the server. InitDetail makes the cards, ShowDetail decides which is marked at first,
 * and later taps go through Mark, which keeps _marked. ClickChoose and CloseDetail both lead to
 * RequestChange, whose answer arrives in ResultChange. A card's index is its place in
 * SelectRewards and is also what goes out as SelectIndex, so cards must be made in the order of
 * that list.
 */
#include "lobby/quest/PopupGuideQuestRewardSelect.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RewardDisplay.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/QuestInstance.h"
#include "data/tables/GuideQuestInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/Scene.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/quest/RewardCharacter.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyScene.h"
#include "net/packets/GuideQuestPackets.h"
#include "ui/figure/CommonUnitAnimatorIcon.h"
#include "ui/pieces/ShortRow.h"

COMPONENT(vyr::GuideRewardCard)
COMPONENT(vyr::PopupGuideQuestRewardSelect)

namespace vyr {

static const std::vector<RewardGoodFixed>& ChoiceRewards() {
    return InfoManager::GuideQuestInfo().SelectRewards;
}
static int32_t Chosen() { return MyPlayer()->GuideQuest->SelectIndex; }  // -1: none yet

// The first whom the player lacks.
static int32_t Proposed() {
    // If the player has all of them, or the list is empty, the answer is 0. If the first two of
    // three are owned, it is 2.
    auto missing = std::ranges::find_if_not(ChoiceRewards(), HasRewardCharacter);
    return missing == ChoiceRewards().end() ? 0 : static_cast<int32_t>(missing - ChoiceRewards().begin());
}

void PopupGuideQuestRewardSelect::InitDetail() {
    for (const RewardGoodFixed& reward : ChoiceRewards()) {
        GuideRewardCard* card = MakeInstance(cardPattern.Get(), cardRow->GetObject());
        card->Init(static_cast<int>(_cards.size()), [this](int index) { Mark(index); });
        card->Set(GameTexts::GetGoodName(RewardDisplay::GetFinalUnitOrPiece(reward)));
        card->factsLabel->SetText(RewardCharacterFacts(reward));
        card->figure->Init(3, 0.82f);
        ShowRewardFigure(*card->figure, reward);
        _cards.push_back(card);
    }
    cardRow->Reposition();
    bool isOnlyOne = _cards.size() == 1;
    infoLabel->SetText(LanguageManager::GetText(LanguageKey::GuideMissionRewardInfo) + "\n" +
                       LanguageManager::GetText(isOnlyOne ? LanguageKey::GuideMissionOneRewardText
                                                          : LanguageKey::GuideMissionRewardChangable));
    chooseLabel->SetText(
        LanguageManager::GetText(isOnlyOne ? LanguageKey::GuideQuestShowMission : LanguageKey::RewardSelect));
}

void PopupGuideQuestRewardSelect::ShowDetail() {
    // A stored choice counts only if there is a card for it: with three cards, -1 or 3 falls back
    // to Proposed().
    Mark(Chosen() >= 0 && Chosen() < static_cast<int>(_cards.size()) ? Chosen() : Proposed());
    cardView->ResetPosition();
    CenterShortRow(*cardRow, *cardView);
    // Shifts the row left by one cell for each card before the marked one: index 2 with cells 300
    // wide gives -600.
    cardView->MoveBy({-cardRow->CellWidth * float(_marked), 0, 0});
    cardView->Restrict();
}

void PopupGuideQuestRewardSelect::Mark(int index) {
    _marked = index;
    for (const auto& card : _cards) card->SetSelected(card->Index() == index);
}

void PopupGuideQuestRewardSelect::ClickInfo() {
    ShowRewardCharacter(ChoiceRewards()[static_cast<size_t>(_marked)]);
}
void PopupGuideQuestRewardSelect::ClickChoose() {
    // Only a mark that differs from the stored choice is sent. Pressing on the stored choice
    // closes the popup if it is the lone card, and does nothing if there are several.
    if (_marked != Chosen()) return RequestChange();
    if (_cards.size() == 1) Close();
}

void PopupGuideQuestRewardSelect::RequestChange() {
    // Noted before the request, because ResultChange runs after the answer, when SelectIndex may
    // no longer be -1.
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
    // Here true means that the callback has had its turn. The flag is set and the callback emptied
    // before it is called, so a further close does not run it again.
    if (!_values.closed || MyPlayer()->IsFirstGuideQuestShow) return;
    MyPlayer()->SetIsFirstGuideQuestShow(true);
    std::exchange(_values.closed, nullptr)();
}

}  // namespace vyr
