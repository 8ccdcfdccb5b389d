/*
 * Lets the player pick one good of a choice mail and hands the picked index to the callback in
 * _values. SetDetail fills the cards and preselects a good the player does not own yet;
 * ClickSelect asks for confirmation, closes the popup and only then calls back. Cards and goods
 * share their indexes throughout.
 */
#include "lobby/mail/PopupMailRewardChoice.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RewardDisplay.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/MailInstance.h"
#include "data/tables/ChoiceGoodInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "lobby/mail/PopupLobbyHomeMail.h"
#include "lobby/quest/RewardCharacter.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupMailRewardChoice)
COMPONENT(vyr::PopupMailRewardChoiceObj)

namespace vyr {

void PopupMailRewardChoiceObj::Init(std::function<void()> clicked, std::function<void()> clickedDetail) {
    _clicked = std::move(clicked);
    _clickedDetail = std::move(clickedDetail);
    _icon = MakeIcon<CommonItemIcon>(iconObj, 10, 0.9f, nullptr, true);
    _icon->SetTouchable(false);  // the card is chosen
}

void PopupMailRewardChoiceObj::Set(const RewardGoodFixed& good) {
    _icon->Set(good);
    rewardName->SetText(GameTexts::GetGoodName(good));
}

void PopupMailRewardChoiceObj::SetSelected(bool isSelected) { selectSprite->SetActive(isSelected); }
void PopupMailRewardChoiceObj::Click() { _clicked(); }
void PopupMailRewardChoiceObj::ClickDetail() { _clickedDetail(); }

// The mail's RewardValue is the key of the choice; its entry must exist, as it is read without a
// test.
void PopupMailRewardChoice::SetDetail(const Values& values) {
    _values = values;
    int32_t choice = values.mail->RewardValue;
    _goods = InfoManager::ChoiceGoodInfos().At(choice)->Goods;
    titleLabel->SetText(LanguageManager::GetTypeText(LanguageType::ChoiceGoodName, choice));
    // Cards are kept between calls and only the missing ones are made: with 3 cards and 5 goods
    // two are added, and with 2 goods the third card is turned off below. The callbacks hold the
    // index, which stays right because cards never move.
    for (size_t i = _cards.size(); i < _goods.size(); i++) {
        int32_t index = static_cast<int32_t>(i);
        _cards.push_back(MakeInstance(cardPattern.Get(), objGrid->GetObject()));
        _cards.back()->Init([this, index] { Select(index); }, [this, index] { ShowDetailOf(index); });
    }
    for (size_t i = 0; i < _cards.size(); i++) {
        _cards[i]->SetActive(i < _goods.size());
        if (i < _goods.size()) _cards[i]->Set(GoodOf(static_cast<int32_t>(i)));
    }
    // After the cards are switched on or off and before ShowSelected, which reads their positions.
    objGrid->Reposition();
    Select(FindNew());
    ShowSelected();
}

// With the card before it.
void PopupMailRewardChoice::ShowSelected() {
    auto placeOf = [this](int32_t index) {
        return _cards[static_cast<size_t>(index)]->GetObject()->LocalPosition().x;
    };
    scrollView->ResetPosition();
    // With cards at x 0, 200 and 400 and the third selected, this moves by 0 - 200 = -200, so the
    // second card leads. For the first card max gives 0 and nothing moves; Restrict then limits
    // the result at the ends.
    scrollView->MoveBy({placeOf(0) - placeOf(std::max(0, _selected - 1)), 0, 0});
    scrollView->Restrict();
}

// Whom the player has already becomes common pieces.
bool PopupMailRewardChoice::IsOwned(int32_t index) const {
    // The rule works on the whole list and returns the indexes of goods that would be changed, so
    // the index is searched among them.
    return std::ranges::count(MyPlayer()->GetGachaChangeRewardIndex(_goods), index) > 0;
}

// Falls back to the first good when all are owned, so there is a selection in any case.
int32_t PopupMailRewardChoice::FindNew() const {
    for (int32_t i = 0; i < std::ssize(_goods); i++) {
        if (!IsOwned(i)) return i;
    }
    return 0;
}

RewardGoodFixed PopupMailRewardChoice::GoodOf(int32_t index) const {
    return RewardDisplay::GetFinalUnitOrPiece(_goods.at(static_cast<size_t>(index)));
}

void PopupMailRewardChoice::Select(int32_t index) {
    _selected = index;
    for (size_t i = 0; i < _cards.size(); i++) _cards[i]->SetSelected(static_cast<int32_t>(i) == index);
}

void PopupMailRewardChoice::ShowDetailOf(int32_t index) {
    // Passes the good as listed, not the pieces that GoodOf may turn it into.
    ShowRewardCharacter(_goods.at(static_cast<size_t>(index)), true);  // this popup waits below it
}

void PopupMailRewardChoice::ClickSelect() {
    std::string question =
        LanguageManager::GetText(LanguageKey::ConfirmChoiceReward, GameTexts::GetGoodName(GoodOf(_selected)));
    // Warns that the choice will be changed into something else, since the player has it already.
    if (IsOwned(_selected))
        question += "\n" + LanguageManager::GetText(LanguageKey::GachaChangePieceGoldText);
    // The popup may be gone when the answer comes. Close runs before the action, and the exchange
    // empties take, so one choice is sent at most once.
    auto take = [life = Ref<PopupMailRewardChoice>(this)] {
        if (!life) return;
        life->Close();
        if (auto action = std::exchange(life->_values.take, nullptr))
            action(life->_values.mail, life->_selected);
    };
    FrontUiManager::ShowCommonPopup(LanguageManager::GetText(LanguageKey::CommonPopupDefaultTitle), question,
                                    take, nullptr);
}

// Cancelling closes the popup too, so the box comes back with or without a choice.
void PopupMailRewardChoice::AfterCloseDetail() { PopupManager::Show<PopupLobbyHomeMail>(); }

}  // namespace vyr
