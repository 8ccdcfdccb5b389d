/*
 * Lets the player pick one of the active schools and writes it into the shared deck once he has
 * confirmed. InitDetail builds the cards, and SetDetail readies them for a deck by choosing its
 * present school as if it had been tapped. A tap only moves the marks and the pending id;
 * ChangeSchool stores it, and CloseDetail tells the caller. The second class is the card, which
 * reports its school's id when tapped.
 */
#include "lobby/squad/PopupDeckSchoolSelect.h"

#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "ui/ResourceManager.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupDeckSchoolSelect)
COMPONENT(vyr::PopupDeckSchoolSelectObj)

namespace vyr {

void PopupDeckSchoolSelect::InitDetail() {
    const std::vector<int32_t>& schools = SchoolInfo::ActivateIds();
    _objs.Show(*objPattern, static_cast<int>(schools.size()), [&](int i, PopupDeckSchoolSelectObj& obj) {
        obj.Init(*InfoManager::SchoolInfos().At(schools[static_cast<size_t>(i)]),
                 [this](int32_t schoolClassId) { ClickObj(schoolClassId); });
    });
}

void PopupDeckSchoolSelect::SetDetail(const Values& values) {
    _values = values;
    // Cleared for each deck, or a change confirmed earlier would be reported again when this one
    // is closed unchanged.
    _isChanged = false;
    scrollView->Stop();
    scrollView->ResetPosition();
    ClickObj(_values.deck->School);
}

void PopupDeckSchoolSelect::ClickObj(int32_t schoolClassId) {
    _selectSchoolClassId = schoolClassId;
    // Goes over all cards, so the old mark goes out as the new one comes on: with schools 1, 2 and
    // 3, choosing 2 sets them to off, on, off. A school without a card leaves none marked, yet
    // stays the pending one.
    for (int i = 0; i < _objs.Count(); i++) _objs[i].SetSelect(_objs[i].SchoolClassId() == schoolClassId);
}

void PopupDeckSchoolSelect::ClickChangeBtn() {
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::ChangeDeckSchoolText),
                                    Bound(this, &PopupDeckSchoolSelect::ChangeSchool), nullptr);
}

void PopupDeckSchoolSelect::ChangeSchool() {
    _values.deck->School = _selectSchoolClassId;
    // Must be set before Close, because CloseDetail decides by it whether the caller is told.
    // Confirming the school the deck already had counts as a change too.
    _isChanged = true;
    Close();
}

void PopupDeckSchoolSelect::CloseDetail() {
    if (_isChanged && _values.changed) _values.changed();
}

// ---- a school ----

void PopupDeckSchoolSelectObj::OnWake() {
    // Reads both members at the time of the tap, so Init may come after waking but must come
    // before the first tap.
    _touches->Clicked.Add([this](TouchBox&) { _clickAction(_schoolClassId); });
}

void PopupDeckSchoolSelectObj::Init(const SchoolInfo& info, std::function<void(int32_t)> clickAction) {
    _schoolClassId = info.ClassId;
    _clickAction = std::move(clickAction);
    ResourceManager::SetSchoolIconTexture(*schoolTexture, info.ImgId);
    nameLabel->SetText(
        LanguageManager::GetTypeText(LanguageManager::LanguageType::SchoolBattleName, info.ClassId));
}

void PopupDeckSchoolSelectObj::SetSelect(bool isSelected) {
    selectSprite->SetActive(isSelected);
    checkSprite->SetActive(isSelected);
}

}  // namespace vyr
