/*
 * Draws one place of the deploy popup as a card and reports taps on it. Init makes a unit icon and
 * a coach icon, and Set shows one of the two for the given place. The place is kept, so that
 * whoever handles the tap can ask the card for it. Marks are separate from Set and stay as they
 * were until the owner sets them again.
 */
#include "lobby/myroom/deploy/PopupMyRoomDeployOperatorListObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/records/CoachInstance.h"
#include "data/records/UnitInstance.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "lobby/myroom/deploy/DeployRules.h"
#include "ui/icon/CommonCoachIcon.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::PopupMyRoomDeployOperatorListObj)

namespace vyr {

void PopupMyRoomDeployOperatorListObj::OnWake() {
    // The handler is read at the moment of the tap, so the one last given to Init counts, and a
    // tap before Init does nothing.
    _touches->Clicked.Add([this](TouchBox&) {
        if (_clickAction) _clickAction(*this);
    });
}

void PopupMyRoomDeployOperatorListObj::Init(
    std::function<void(PopupMyRoomDeployOperatorListObj&)> clickAction) {
    constexpr float Scale = 0.575f;
    _clickAction = std::move(clickAction);
    // Room rows call Init again each time they are filled. Without this check each call would add
    // two more icons to the card.
    if (_unitIcon) return;
    _unitIcon = MakeIcon<CommonUnitIcon>(iconObj, 5, Scale, true);
    _unitIcon->SetSmall();
    _unitIcon->emptySprite->SetName("kit/slot plus/F415");
    _coachIcon = MakeIcon<CommonCoachIcon>(iconObj, 5, Scale, true, nullptr);
    _coachIcon->SetShowPieceProgressObj(false);
    _coachIcon->nameLabel->Off();
    for (CharacterCard* card : std::initializer_list<CharacterCard*>{_unitIcon.Get(), _coachIcon.Get()})
        card->healthProgressObj->SetLocalPosition({0, -143, 0});  // just below the portrait
}

void PopupMyRoomDeployOperatorListObj::Set(const DeployPlace& place) {
    _place = place;
    // Stays null for an empty place, which then shows the unit icon with nobody in it.
    IUnit* who = place.IsTaken() ? DeployRules::Find(place) : nullptr;
    bool isCoach = who && who->Type() == RewardInstanceType::Coach;
    _coachIcon->SetActive(isCoach);
    _unitIcon->SetActive(!isCoach);
    if (isCoach)
        _coachIcon->Set(MyPlayer()->CoachList.At(place.OperatorId), false);
    else
        _unitIcon->Set(who ? MyPlayer()->UnitList.At(place.OperatorId) : nullptr);
    if (who) ShowCard(isCoach ? static_cast<CharacterCard&>(*_coachIcon) : *_unitIcon, *who);
    // Tiredness is judged against the place, so it is asked only when somebody is found and the
    // place is not free.
    lackHealthObj->SetActive(who && !place.IsFree() && DeployRules::IsTired(place, *who));
}

void PopupMyRoomDeployOperatorListObj::ShowCard(CharacterCard& card, const IUnit& who) {
    card.rankGridObj->Off();
    card.SetHealth(who.MyRoomHealth());
}

// ---- marks ----

void PopupMyRoomDeployOperatorListObj::ShowSelect(bool isShown, bool isEmptying) {
    selectSprite->SetActive(isShown);
    emptyingObj->SetActive(isShown && isEmptying);
}

void PopupMyRoomDeployOperatorListObj::ShowSelectAble(bool isShown) {
    _isSelectAble = isShown;
    // A selected card hides this sprite but keeps the flag. ShowSelect must therefore run before
    // this method, or the sprite follows the old selection.
    selectAbleSprite->SetActive(isShown && !selectSprite->IsActive());
}

void PopupMyRoomDeployOperatorListObj::ShowBonus(bool isShown) { bonusObj->SetActive(isShown); }

}  // namespace vyr
