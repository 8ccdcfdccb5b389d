/*
 * Holds the fields of a clan's form and gives back what was filled in. Init() comes first, for the
 * tabs, limits and listeners; then SetNew() or Set() fills the form, and both go through SetMark()
 * and SetRules(). After that the widgets themselves keep the input and the getters read it from
 * them, except for the mark, which is kept in _mark. Nothing is sent from here.
 */
#include "lobby/clan/ClanForm.h"

#include "client/rules/TextChecks.h"
#include "core/common/FormatText.h"
#include "core/common/Numbers.h"
#include "core/common/Utf8.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/ClanMarkInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "lobby/clan/ClanMark.h"
#include "lobby/clan/ClanNeedLevel.h"
#include "lobby/clan/PopupClanMark.h"
#include "ui/pieces/TabRow.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::ClanForm)

namespace vyr {

using ClanEntry = ClanInstance::ClanState;

static void ShowLength(Label& label, const TextInput& input, int32_t most) {
    label.SetText(FormatText("{0}/{1}", CountCharacters(input.Value()), most));
}

void ClanForm::Init() {
    auto text = [](LanguageKey key) { return LanguageManager::GetText(key); };
    states->SetTabs({text(LanguageKey::ClanStatePublic), text(LanguageKey::ClanStatePrivate),
                     text(LanguageKey::ClanStateSecret)},
                    {PickButton::Dot, PickButton::Dot, PickButton::Dot});
    clanNameInput->SetLimit(ClanInstance::MaxNameLength);
    clanDescriptionInput->SetLimit(ClanInstance::MaxDescLength);
    clanNameInput->Changed.Add(this, &ClanForm::ChangeName);
    clanDescriptionInput->Changed.Add(this, &ClanForm::ChangeDescription);
}

void ClanForm::SetNew() {
    clanNameObj->Off();
    clanNameInput->SetDefaultText(LanguageManager::GetText(LanguageKey::TouchToInput));
    clanDescriptionInput->SetDefaultText(LanguageManager::GetText(LanguageKey::TouchToInput));
    // The first mark of the table stands until another is chosen, so the table needs at least one
    // entry.
    SetMark(InfoManager::ClanMarkInfos().Values().front()->ClassId);
    // ClanNeedLevel raises the 0 to the lowest level allowed.
    SetRules(0, ClanEntry::Public);
    ChangeName();
    ChangeDescription();
}

// What it says now stands in the field until something else is typed.
void ClanForm::Set(const ClanInstance& clan, bool isEditable) {
    clanNameInput->Off();
    clanNameLengthLabel->Off();
    clanNameLabel->SetText(TextChecks::GetPlainName(clan.Name.OrEmpty()));
    // The present text goes in as the default and the value is emptied, so Description() gives
    // only what is typed from here on.
    clanDescriptionInput->SetDefaultText(TextChecks::GetSingleLineText(clan.ClanDesc.OrEmpty()));
    clanDescriptionInput->SetValue("");
    ChangeDescription();
    SetMark(clan.Mark);
    SetRules(clan.NeedLevel, clan.State);
    SetEditable(isEditable);
}

void ClanForm::SetRules(int32_t level, ClanEntry state) {
    needLevel->Set(level);
    // Tabs count from 0 and the states from 1: the state with value 1 selects tab 0, and State()
    // adds the 1 back. The order of the tabs in Init() has to follow the enum.
    states->Select(static_cast<int>(state) - 1);
}

void ClanForm::SetEditable(bool isEditable) {
    markButton->SetActive(isEditable);
    clanDescriptionLengthLabel->SetActive(isEditable);
    // Only the touch box is switched, so the description still shows when it can't be changed.
    clanDescriptionInput->GetComponent<TouchBox>()->SetEnabled(isEditable);
    needLevel->SetEditable(isEditable);
    for (int i = 0; i < states->Count(); i++) (*states)[i].SetUsable(isEditable);
}

// ---- what was filled in ----

std::string ClanForm::Name() const { return std::string(Trim(clanNameInput->Value())); }
const std::string& ClanForm::Description() const { return clanDescriptionInput->Value(); }
uint8_t ClanForm::NeedLevel() const { return needLevel->Level(); }
ClanEntry ClanForm::State() const { return static_cast<ClanEntry>(states->Selected() + 1); }

void ClanForm::ChangeName() { ShowLength(*clanNameLengthLabel, *clanNameInput, ClanInstance::MaxNameLength); }

void ClanForm::ChangeDescription() {
    // Line ends go before the counting, so that the counter and Description() speak of the same
    // text.
    clanDescriptionInput->SetValue(TextChecks::GetSingleLineText(clanDescriptionInput->Value()));
    ShowLength(*clanDescriptionLengthLabel, *clanDescriptionInput, ClanInstance::MaxDescLength);
}

void ClanForm::ClickMark() {
    PopupManager::Show<PopupClanMark>({.mark = _mark, .chosen = Bound(this, &ClanForm::SetMark)});
}

void ClanForm::SetMark(int32_t mark) {
    _mark = mark;
    clanMark->Set(mark);
}

}  // namespace vyr
