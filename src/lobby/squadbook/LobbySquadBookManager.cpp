/*
 * Lets the player rework the recommended squads of each school. Choosing a school chooses its
 * first type, and that loads a plan into _plan; Refresh then fills _rules from it and redraws the
 * places, the coach and the list. Tapping and carrying both set a chosen player and end in
 * ChangeUnitIcon, which moves him or tells why not. Each change is saved through _plans at once.
 */
#include "lobby/squadbook/LobbySquadBookManager.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/RecommendSquadInfo.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Bound.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Dropdown.h"
#include "engine/widgets/Label.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/squad/PopupCustomSquadCoachSelect.h"
#include "lobby/squadbook/LobbySquadBookUnitIcon.h"
#include "lobby/squadbook/LobbySquadBookUnitInven.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonCoachIcon.h"
#include "ui/pieces/ScrollTabRow.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbySquadBookManager)

namespace vyr {

ShowLobbyContainerType LobbySquadBookManager::ShowLobbyMenuType() const {
    return ShowLobbyContainerType::Menu | ShowLobbyContainerType::Bottom;
}
std::string LobbySquadBookManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::SquadBook);
}

void LobbySquadBookManager::InitDetail() {
    // Must come before InitSchools, which already asks for the first plan.
    _plans.Load();
    for (int i = 0; i < mainIcons.Count(); i++) mainIcons[i].Init(*this, i, 0.67f);
    // Numbering goes on after the main icons, so the places are 0 to 5 and 6 to 11, as in
    // _plan.Units.
    for (int i = 0; i < subIcons.Count(); i++) subIcons[i].Init(*this, mainIcons.Count() + i, 0.45f);
    _coachIcon = MakeIcon<CommonCoachIcon>(coachIconObj, 10, 0.575f, false,
                                           Bound(this, &LobbySquadBookManager::ClickCoachChangeBtn));
    _coachIcon->SetShowPieceProgressObj(false);
    _coachIcon->nameLabel->Off();
    iconSelect->Init();
    unitInven->Init(*this);
    squadType->Changed.Add(this, [this] { SelectRecommendType(squadType->Index()); });
    NewAlarmManager::GetInstance().Watch(AlarmType::SquadTeamMaker, *rankRewardButton);
    // Last, because it selects the first school and so refreshes the icons, the coach and the list
    // set up above.
    InitSchools();
}

// The squad that shows is kept, also where it is as recommended.
void LobbySquadBookManager::BackDetail() {
    // There is no current squad when no school has any to recommend.
    if (_currentSquad) SavePlan();
    LobbyScene::BackDetail();
}

// ---- which squad ----

void LobbySquadBookManager::InitSchools() {
    for (const auto& [classId, squad] : InfoManager::RecommendSquadInfos()) {
        // A school without squads would have no first type for SelectRecommendType to take.
        if (!squad->SquadDict.empty()) _schools.push_back(squad);
    }
    // Sorted before the tabs are made, since a tab's index is used directly as an index into
    // _schools.
    std::ranges::stable_sort(_schools, {}, &RecommendSquadInfo::SchoolId);
    std::vector<std::string> names, pictures;
    for (const RecommendSquadInfo* squad : _schools) {
        const SchoolInfo* school = InfoManager::SchoolInfos().Find(squad->SchoolId);
        names.push_back(LanguageManager::GetTypeText(LanguageType::SchoolBattleName, squad->SchoolId));
        pictures.push_back(FormatText("SchoolIcon/schoolicon_{0}", school ? school->ImgId : 0));
    }
    schools->SetTabs(names, pictures);
    schools->Chosen.Add(this, &LobbySquadBookManager::SelectSchoolObj);
    // With no school _currentSquad stays null, which Refresh, BackDetail, ChangeCoach and the
    // reset check for.
    if (!_schools.empty()) SelectSchoolObj(0);
}

void LobbySquadBookManager::SelectSchoolObj(int index) {
    schools->Select(index);
    _currentSquad = _schools[size_t(index)];
    std::vector<std::string> types;
    // The items follow the order of the dictionary, because SelectRecommendType takes the key at
    // the chosen index.
    for (const auto& [type, squad] : _currentSquad->SquadDict)
        types.push_back(GameTexts::GetRecommendSquadTypeName(type));
    squadType->SetItems(types);
    squadType->SetIndex(0);
    SelectRecommendType(0);
}

void LobbySquadBookManager::SelectRecommendType(int index) {
    _currentType = _currentSquad->SquadDict.Keys()[size_t(index)];
    ShowPlan(true);
}

void LobbySquadBookManager::ShowPlan(bool isResetPos) {
    // _plan is a working copy; changes to it reach _plans only through SavePlan.
    _plan = _plans.Get(*_currentSquad, _currentType);
    // The choice belonged to the former plan, so it goes before the icons are drawn again.
    _rules.Chosen = nullptr;
    Refresh(isResetPos);
}

// ---- what it shows ----

bool LobbySquadBookManager::IsInSquad(int32_t classId) const {
    return std::ranges::count(_plan.Units, classId) > 0;
}

std::shared_ptr<const UnitInstance> LobbySquadBookManager::SelectedUnit() const {
    return _rules.Chosen ? MyPlayer()->GetUnitByClassId(_rules.Chosen->ClassId) : nullptr;
}

void LobbySquadBookManager::ShowState(LobbySquadBookUnitIcon& icon) const {
    PositionSelectAbleType state = PositionSelectAbleType::SelectUnable;
    // A place is judged by its index even when it is empty; an icon with a negative index is
    // judged by its player. With nobody chosen the state stays SelectUnable.
    if (_rules.Chosen && icon.Index >= 0)
        state = _rules.OfPlace(icon.Index);
    else if (_rules.Chosen && icon.Info)
        state = _rules.OfListed(*icon.Info);
    icon.SetState(state, _rules.Chosen && icon.Info == _rules.Chosen);
}

void LobbySquadBookManager::Refresh(bool isResetPos) {
    if (!_currentSquad) return;
    // Comes first, as it rebuilds the units in _rules that the states are judged with.
    RefreshPlaces();
    RefreshCoach();
    unitInven->Refresh(isResetPos);
}

void LobbySquadBookManager::RefreshPlaces() {
    _rules.Units.clear();
    // Filled completely before the first icon asks for its state. An id that is not found, such as
    // the 0 of an empty place, goes in as null, so the indexes still match the places.
    for (int32_t classId : _plan.Units) _rules.Units.push_back(InfoManager::UnitInfos().Find(classId));
    int32_t attack = 0, defence = 0;
    for (auto* icons : {&mainIcons, &subIcons}) {
        for (LobbySquadBookUnitIcon& icon : *icons) {
            icon.Set(_rules.Units[size_t(icon.Index)]);
            ShowState(icon);
            // Read after Set, so the sums belong to the new player.
            attack += icon.Atk;
            defence += icon.Def;
        }
    }
    squadAtkLabel->SetText(
        FormatText("{0} {1:n0}", LanguageManager::GetText(LanguageKey::StatAttack), attack));
    squadDefLabel->SetText(
        FormatText("{0} {1:n0}", LanguageManager::GetText(LanguageKey::StatDefence), defence));
}

void LobbySquadBookManager::RefreshCoach() {
    const CoachInfo* info = InfoManager::CoachInfos().Find(_plan.Coach);
    std::shared_ptr<CoachInstance> coach = info ? MyPlayer()->GetOwnCoach(info->ClassId) : nullptr;
    // A coach the player owns is shown from his instance, another one from the table alone, and
    // SetHave then marks the difference. With no coach planned, info is null and that mark is
    // skipped.
    coach ? _coachIcon->Set(coach, false) : _coachIcon->Set(info, 0, 1, 0, false);
    if (info) _coachIcon->SetHave(coach != nullptr);
}

// ---- choosing a player, and moving him ----

void LobbySquadBookManager::ClickUnitIcon(LobbySquadBookUnitIcon& icon) {
    // The first tap chooses and the second names the target. A first tap on an empty place does
    // nothing.
    if (HasSelection())
        ChangeUnitIcon(icon);
    else if (icon.Info)
        SelectIcon(icon);
}

void LobbySquadBookManager::SelectIcon(const LobbySquadBookUnitIcon& icon) {
    _rules.Chosen = icon.Info;
    // Negative for somebody from the list. It is not reset when the choice is cleared, so it
    // counts only while Chosen is set.
    _rules.ChosenPlace = icon.Index;
    // Every icon's state depends on who is chosen, so all are refreshed, with the list left where
    // it is.
    Refresh(false);
}

void LobbySquadBookManager::ClearPressUnitIcon() {
    if (!HasSelection()) return;
    _rules.Chosen = nullptr;
    Refresh(false);
}

void LobbySquadBookManager::ChangeUnitIcon(const LobbySquadBookUnitIcon& target) {
    switch (target.SelectAbleType) {
        case PositionSelectAbleType::SelectAble: return Move(target);
        case PositionSelectAbleType::WrongLiberoPosition:
            FrontUiManager::ShowToast(LanguageKey::OnlyLiberoPosition);
            break;
        case PositionSelectAbleType::AlreadyExistLibero:
            FrontUiManager::ShowToast(LanguageKey::HaveToExistOnlyOneLibero);
            break;
        case PositionSelectAbleType::AlreadyExistSameGroupId:
            FrontUiManager::ShowToast(LanguageKey::ExistSameUnitGroupId);
            break;
        // The remaining reasons give no message; the choice is just cleared below.
        default: break;
    }
    ClearPressUnitIcon();
}

// Two places exchange their players; one of the list takes the place of whoever is there.
void LobbySquadBookManager::Move(const LobbySquadBookUnitIcon& target) {
    // Both are kept here, because the refresh below clears Chosen and may give the target icon
    // another player.
    const UnitInfo *moved = _rules.Chosen, *other = target.Info;
    // With 11 chosen in place 2 and 25 in place 8, place 2 gets 25 and place 8 gets 11. If 11
    // comes from the list, only place 8 is written and 25 leaves the squad. An empty target leaves
    // 0 in place 2, and a listed one puts his own id there.
    if (_rules.ChosenPlace >= 0) _plan.Units[size_t(_rules.ChosenPlace)] = other ? other->ClassId : 0;
    if (target.Index >= 0) _plan.Units[size_t(target.Index)] = moved->ClassId;
    SavePlan();
    ClearPressUnitIcon();
    // Only after the refresh, since the icons are found by the players they now show.
    ShowChangeEffect(moved, other);
}

void LobbySquadBookManager::ShowChangeEffect(const UnitInfo* first, const UnitInfo* second) {
    std::vector<LobbySquadBookUnitIcon*> icons = unitInven->Icons();
    for (auto* places : {&mainIcons, &subIcons}) {
        for (LobbySquadBookUnitIcon& icon : *places) icons.push_back(&icon);
    }
    for (LobbySquadBookUnitIcon* icon : icons) {
        // Icons without a player are passed over; second is null after a move to an empty place
        // and would otherwise match all of them.
        if (icon->IsActive() && icon->Info && (icon->Info == first || icon->Info == second))
            icon->ShowChangeEffect();
    }
}

// ---- carrying him ----

bool LobbySquadBookManager::IsListDragged() const { return unitInven->IsDragged(); }

void LobbySquadBookManager::Carry(LobbySquadBookUnitIcon& icon) {
    // Cleared so that a drop without any movement finds no target.
    _target = nullptr;
    unitInven->SetScrollable(false);
    // The icon must have a player, as Info is dereferenced here.
    iconSelect->Show(*icon.Info);
    SelectIcon(icon);
}

void LobbySquadBookManager::MoveCarried(glm::vec2 finger) {
    iconSelect->SetPlace(finger);
    TouchBox* box = Input::BoxAt(finger);
    // Null where the finger is over nothing, or over a box that is not a player's icon.
    _target = box ? box->GetComponent<LobbySquadBookUnitIcon>() : nullptr;
}

void LobbySquadBookManager::Drop() {
    unitInven->SetScrollable(true);
    iconSelect->Off();
    // Taking the target also empties _target, so the next carry does not begin with it.
    LobbySquadBookUnitIcon* target = std::exchange(_target, nullptr).Get();
    // Dropped away from any icon, he stays where he was and the choice ends.
    target && HasSelection() ? ChangeUnitIcon(*target) : ClearPressUnitIcon();
}

// ---- the plan ----

void LobbySquadBookManager::SavePlan() { _plans.Save(*_currentSquad, _currentType, _plan); }

void LobbySquadBookManager::ClickCustomSquadInitBtn() {
    // Shown anew only if Reset returns true; otherwise the choice and the list's position stay as
    // they are.
    if (_currentSquad && _plans.Reset(*_currentSquad, _currentType)) ShowPlan(true);
}

void LobbySquadBookManager::ClickUnitRankRewardBtn() {
    PopupManager::Show(PopupType::CharacterRankReward);
}

void LobbySquadBookManager::ClickCoachChangeBtn() {
    PopupManager::Show<PopupCustomSquadCoachSelect>(
        {.coachClassId = _plan.Coach,
         .chosen = Bound(this, &LobbySquadBookManager::ChangeCoach),
         .detailClicked = Bound(this, &LobbySquadBookManager::ShowCoachDetail)});
}

void LobbySquadBookManager::ChangeCoach(const CoachInfo& info) {
    // SavePlan dereferences _currentSquad, so without a squad nothing may be changed.
    if (!_currentSquad) return;
    _plan.Coach = info.ClassId;
    SavePlan();
    // The units are the same, so the places and the list need no refresh.
    RefreshCoach();
}

void LobbySquadBookManager::ShowCoachDetail(const CoachInfo& info) {
    std::shared_ptr<CoachInstance> coach = MyPlayer()->GetOwnCoach(info.ClassId);
    LobbyManager* lobby = LobbyManager::GetInstance();
    // A coach the player owns opens in the coach scene by the id of his instance; one he lacks has
    // none, so the character book opens by class id.
    if (coach)
        lobby->AddLobbyScene(SceneType::LobbyCoach, SceneLobbyCoachArg{.InitCoachId = coach->Id()});
    else
        lobby->AddLobbyScene(
            SceneType::LobbyCharacterBook,
            SceneLobbyCharacterBookArg{.InitClassId = info.ClassId, .BookType = CharacterBookType::Coach});
}

}  // namespace vyr
