/*
 * Runs the squad screen from its opening to each change of the squad shown. InitDetail wires the
 * parts and picks the first squad. The squad is then completed by DefaultDeckCheck, and its answer
 * leads to UpdateDeckType, which copies the saved squad into TempDeck. From there on, buttons and
 * popups work on TempDeck and call one of the refresh methods, since nothing redraws by itself.
 * Until the first copy exists IsScreenLock holds, and the click handlers that need TempDeck stop
 * there. The battle type and the stage in _arg decide which squads, buttons and panel the player
 * gets.
 */
#include "lobby/squad/LobbySquadManager.h"

#include "app/GameManager.h"
#include "ui/ResourceManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientBattleRoomInstance.h"
#include "client/rules/SquadRules.h"
#include "client/rules/TextChecks.h"
#include "client/rules/UnitStats.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ActEventInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PlayerExpRewardInfo.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "lobby/game/PopupActEventBonus.h"
#include "lobby/game/PopupBuffCondition.h"
#include "lobby/battleroom/LobbySquadRealtimePvPFriendship.h"
#include "lobby/pvp/LobbySquadPvP.h"
#include "lobby/realtimepvp/LobbySquadRealtimePvP.h"
#include "lobby/squad/CoachBuffText.h"
#include "lobby/squad/LobbySquadCheat.h"
#include "lobby/squad/LobbySquadDeckTypeObj.h"
#include "lobby/squad/LobbySquadSelectBtnObj.h"
#include "lobby/squad/LobbySquadStageAutoBtn.h"
#include "lobby/squad/LobbySquadStart.h"
#include "lobby/squad/LobbySquadUnitIcon.h"
#include "lobby/squad/LobbySquadUnitInven.h"
#include "lobby/squad/LobbySquadUnitObj.h"
#include "lobby/squad/LobbySquadUnitPressSelect.h"
#include "lobby/squad/PopupDeckCoachSelect.h"
#include "lobby/squad/PopupDeckNameChange.h"
#include "lobby/squad/PopupDeckSchoolSelect.h"
#include "lobby/stage/StageEntrance.h"
#include "net/packets/BattleRoomPackets.h"
#include "story/tutorial/TutoButton.h"
#include "ui/front/BackKey.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiSceneChange.h"
#include "ui/icon/CommonCoachIcon.h"
#include "ui/popup/PopupGroup.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbySquadManager)

namespace vyr {

using vyr::DeckType;

// Both tests compare enum values, so the numbered squads and the tournament squads must each stay
// one unbroken run in DeckType. ShowDeckTypes relies on the same order when it counts up from the
// first of them.
static bool IsNumbered(DeckType type) { return DeckType::Normal_1 <= type && type <= DeckType::Normal_20; }
static bool IsOfTournament(DeckType type) {
    return DeckType::Tournament_1 <= type && type <= DeckType::Tournament_5;
}

// ---- what it says about itself ----

ShowLobbyContainerType LobbySquadManager::ShowLobbyMenuType() const {
    return _arg.InitBattleType == BattleType::FriendPvp ? ShowLobbyContainerType::None
                                                        : ShowLobbyContainerType::Bottom;
}

// BattleType::None means auto training here, just as FirstDeckType answers it with
// DeckType::AutoTraining. Types without a case of their own, Tournament and DailyMatch among them,
// get the general squad title.
std::string LobbySquadManager::BackMainText() const {
    switch (_arg.InitBattleType) {
        case BattleType::None: return LanguageManager::GetText(LanguageKey::AutoTraining);
        case BattleType::Pvp: return LanguageManager::GetText(LanguageKey::PvPMatch);
        case BattleType::RealPvp: return LanguageManager::GetText(LanguageKey::RealTimePvP);
        case BattleType::FriendPvp: return LanguageManager::GetText(LanguageKey::FriendlyMatch);
        default: return LanguageManager::GetText(LanguageKey::LobbyMainMenuLobbySquad);
    }
}

std::string LobbySquadManager::BackSubText() const {
    switch (_arg.InitBattleType) {
        case BattleType::None: return "AUTO TRAINING";
        case BattleType::Pvp: return "PVP MATCH";
        case BattleType::RealPvp: return "REAL-TIME PVP";
        case BattleType::FriendPvp: return "FRIEND PVP";
        default: return "SQUAD";
    }
}

HelpType LobbySquadManager::GetHelpType() const {
    switch (_arg.InitBattleType) {
        case BattleType::None: return HelpType::AutoTraining;
        case BattleType::Pvp: return HelpType::PvPMatch;
        case BattleType::RealPvp: return HelpType::RealPvP;
        default: return HelpType::Team;
    }
}

void LobbySquadManager::DailyReset() {
    // The start part hears of the new day before the squad is drawn again. When the day changes
    // before the first squad has come, RefreshDeck finds no TempDeck and does nothing.
    start->NoteNewDay();
    RefreshDeck();  // its players are in another form
}

void LobbySquadManager::CurrentRefresh() {
    if (panel) panel->Return();
}

// ---- the first squad ----

void LobbySquadManager::InitDetail() {
    auto* arg = GetSceneArg<SceneLobbySquadArg>();
    // Opened without an argument, the screen acts as a Story squad. The argument is copied, so
    // _arg stays valid after the scene's own is gone.
    _arg = arg ? *arg : SceneLobbySquadArg{.InitBattleType = BattleType::Story};
    const StageInfo* stage = _arg.StageInfoData;

    BackKey::Add(this, BackKeyOrder::Lobby, [this] { return DropSelection(); });
    FitToScreen();
    overallObj->SetAlpha(0);
    TweenAlpha(overallObj->GetObject(), 1, 0.3f).Delay(0.3f);
    // Places are numbered through both groups: the six figures get 0 to 5, and the bench goes on
    // from there, so its first icon is 6 and its last 11. These numbers are the indices into
    // TempDeck->UnitIds, so the two loops must keep this order.
    for (int i = 0; i < unitObjMains.Count(); i++) unitObjMains[i].Init(this, i, ClickAction());
    constexpr int benchDepth = 30;
    constexpr float benchScale = 0.45f;
    for (int i = 0; i < iconObjs.Count(); i++)
        iconObjs[i].Init(this, unitObjMains.Count() + i, ClickAction(), benchDepth, benchScale);
    // The coach's picture leads to the same handler as the change button. That is why
    // ClickChangeCoachBtn asks whether the button is active: the picture can still be clicked when
    // the stage fixes the coach.
    _coachIcon = MakeIcon<CommonCoachIcon>(coachIconObj, 31, 0.5f, false,
                                           Bound(this, &LobbySquadManager::ClickChangeCoachBtn));
    pressSelect->Init(this);
    selectBtnObj->Init(this);
    unitInven->Init(this);
    start->Init(this);
    cheat->Init(this);
    TutoButton::InitTutoButton(unitObjMains[0].GetObject(), TutoButton::Type::LobbySquad_One);
    TutoButton::InitTutoButton(stageInfoButton->GetObject(), TutoButton::Type::LobbySquadStageInfo);
    TutoButton::InitTutoButton(autoSettingButton->GetObject(), TutoButton::Type::LobbySquadAutoTeam);

    // A stage fixes the school or the coach by naming one above 0; a PlayerTeam alone is not
    // enough. Each change button and its "fixed" label exclude each other.
    bool isSchoolFixed = stage && stage->PlayerTeam && stage->PlayerTeam->School > 0;
    bool isCoachFixed =
        stage && stage->PlayerTeam && stage->PlayerTeam->Coach && stage->PlayerTeam->Coach->UnitClassId > 0;
    schoolChangeButton->SetActive(!isSchoolFixed);
    schoolFixedLabel->SetActive(isSchoolFixed);
    coachChangeButton->SetActive(!isCoachFixed);
    coachFixedLabel->SetActive(isCoachFixed);
    stageInfoButton->SetActive(stage || _arg.InitBattleType == BattleType::Tournament);
    actEventBonusButton->SetActive(_arg.ActEventId != 0);
    // The panel is made now but begins only in DeckCheckInit, when there is a squad it can work
    // with.
    MakePanel();
    stageAutoButton->Init(this);
    if (_arg.InitBattleType == BattleType::Story && stage && !stage->IsTutoStage) stageAutoButton->Show();

    DeckType first = FirstDeckType();
    // This has to come before DefaultDeckCheck, or the check would complete a squad that still
    // holds players from another stage.
    if (first == DeckType::Temp) ClearTempDeck();
    // DeckCheckInit takes the type from this field, so it is set before the check is asked for.
    // TempDeck is still empty at this point, which keeps the screen locked until the answer.
    _currentDeckType = first;
    MyPlayer()->DefaultDeckCheck(PurposeOf(first), Bound(this, &LobbySquadManager::DeckCheckInit));
}

// On a narrow screen the squad is smaller, but as high as the screen.
void LobbySquadManager::FitToScreen() {
    // The squad gets the width left of the list. With room.x = 0, list.x = 600 and a squad 735
    // wide, 588 is free and the scale is 0.8. The height is divided by the scale first, so 1000
    // becomes 1250 and is drawn as 1000 again. The new x is the middle of the narrowed part, 294,
    // which keeps its left edge at room.x. From a scale of 1 up nothing is touched.
    constexpr float gap = 12;
    Rect room = AreaIn(*rootObj, rootObj), list = AreaIn(*unitInven->GetObject(), rootObj);
    float scale = (list.x - gap - room.x) / squadObj->Width();
    if (scale >= 1) return;
    Object& squad = *squadObj->GetObject();
    squadObj->SetSize(squadObj->Width(), squadObj->Height() / scale);
    squad.SetLocalScale({scale, scale, 1});
    squad.SetLocalPosition({room.x + squadObj->Width() * scale / 2, squad.LocalPosition().y, 0});
    LayOutAgain(squad);
}

DeckType LobbySquadManager::FirstDeckType() const {
    // The order matters: a stage that needs the temporary squad wins over the battle type, and
    // auto training over the squad used last. The last squad is remembered per battle type, and
    // Normal_1 serves when none is.
    if (_arg.StageInfoData && SquadRules::IsUseTempDeck(*_arg.StageInfoData)) return DeckType::Temp;
    if (_arg.InitBattleType == BattleType::None) return DeckType::AutoTraining;
    DeckType last = GameManager::GetLastDeckType(_arg.InitBattleType);
    return last == DeckType::None ? DeckType::Normal_1 : last;
}

SquadPurpose LobbySquadManager::PurposeOf(DeckType type) const {
    return {.BattleType = _arg.InitBattleType,
            .DeckType = type,
            .Stage = _arg.StageInfoData,
            .ActEventId = _arg.ActEventId,
            .EventStageId = _arg.EventStageId};
}

// What is left of the last stage that had a squad of its own: only what fits into this one stays.
void LobbySquadManager::ClearTempDeck() {
    // Runs only after FirstDeckType has chosen Temp, which it does only with a stage, so
    // StageInfoData needs no test here. A player who has never had a temporary squad has nothing
    // to clear.
    const auto* saved = MyPlayer()->DeckList.Find(DeckType::Temp);
    if (!saved) return;
    // Where the stage sets up the team itself, nothing of the old squad is kept.
    if (_arg.StageInfoData->PlayerTeam) return MyPlayer()->ClearDeck(DeckType::Temp);
    // The loop changes a copy, and the list gets it as a whole at the end. An id of 0 leaves a
    // place empty; this happens to places that this stage does not use and to players whose
    // position is Li.
    std::shared_ptr<DeckInstance> deck = SquadRules::MakeCopyDeck(**saved);
    for (size_t i = 0; i < deck->UnitIds.size(); i++) {
        std::shared_ptr<UnitInstance> unit = MyPlayer()->GetUnit(deck->UnitIds[i]);
        if (!IsUsedPlace(static_cast<int>(i)) || (unit && unit->Info->Position == Position::Li))
            deck->UnitIds[i] = 0;
    }
    MyPlayer()->AddDeckList(deck);
}

void LobbySquadManager::DeckCheckInit(bool isReady) {
    // The cover goes away whatever the answer is, or a failed check would leave it over the
    // screen.
    FrontUiSceneChange& cover = *FrontUiManager::GetInstance()->sceneChange;
    if (cover.IsShow()) cover.Hide();
    if (!isReady) return;  // the program starts anew
    LendUnit();
    // From here TempDeck is filled and the screen unlocked. The panel begins last, so that it
    // finds the squad ready.
    UpdateDeckType(_currentDeckType);
    TellRoom(_currentDeckType);  // it may have been completed
    if (panel) panel->Begin();
}

// ---- what matches against others have beside the squad ----

void LobbySquadManager::MakePanel() {
    // The three types exclude each other, so at most one panel is made. With other types panel
    // stays empty, and its users have to test it first.
    if (_arg.InitBattleType == BattleType::Pvp) panel.Make<LobbySquadPvP>();
    if (_arg.InitBattleType == BattleType::RealPvp) panel.Make<LobbySquadRealtimePvP>();
    if (_arg.InitBattleType == BattleType::FriendPvp) panel.Make<LobbySquadRealtimePvPFriendship>();
    if (panel) panel->manager = this;
}

void LobbySquadManager::ShowSquad(Action back) {
    squadObj->On();
    unitInven->On();
    unitInven->SetBackBtnAction(std::move(back));
    // ShowDeckTypes must follow the switching on, and in HideSquad the switching off, because it
    // asks IsSquadShown whether to show its buttons.
    ShowDeckTypes();
}

void LobbySquadManager::HideSquad() {
    ClearSelectUnit();
    squadObj->Off();
    unitInven->Off();
    ShowDeckTypes();
}

bool LobbySquadManager::IsSquadShown() const { return squadObj->GetObject()->IsActiveSelf(); }

void LobbySquadManager::ShowGround(bool isShown) { groundSprite->SetActive(isShown); }

void LobbySquadManager::SetStart(LanguageKey label, Action action) { start->Set(label, std::move(action)); }

// In the room the team stands.
bool LobbySquadManager::IsTeamLocked() const {
    // A locked team also brings up a toast. Callers therefore ask this last, after the tests that
    // make a click pointless, so that a click on the squad already shown, for example, stays
    // silent.
    if (_arg.InitBattleType != BattleType::FriendPvp || !panel || !panel->IsActive()) return false;
    FrontUiManager::ShowToast(LanguageKey::FriendshipMatchTeamChangeLock);
    return true;
}

// The master of a room can always go, and so can those who only watch.
bool LobbySquadManager::IsReadyToPlay() const {
    const ClientBattleRoomInstance& room = *MyPlayer()->BattleRoom;
    uint32_t id = MyPlayer()->Id;
    return _arg.InitBattleType == BattleType::FriendPvp && !room.IsMaster(id) &&
           room.GetPlayerType(id) == RoomPlayerType::Player && room.GetPlayer(id)->IsReady;
}

// The others see how strong the squad is.
void LobbySquadManager::TellRoom(DeckType type) {
    // Outside a friendly match there is no room to tell. The order carries just the type of the
    // squad, not its players.
    if (_arg.InitBattleType != BattleType::FriendPvp) return;
    RequestBattleRoomOrderChangeDeck order;
    order.RoomCode = MyPlayer()->BattleRoom->RoomCode;
    order.UseDeckType = type;
    Tell(order);
}

// ---- which squad ----

void LobbySquadManager::ShowDeckTypes() {
    // A squad is either one of the numbered ones or one of the five for tournaments, and the
    // buttons offer its own kind. Temp and AutoTraining belong to neither, so they get no buttons
    // and no name to change.
    bool isNumbered = IsNumbered(_currentDeckType), isShown = IsSquadShown() && (isNumbered || IsOfTournament(_currentDeckType));
    deckView->SetActive(isShown);
    deckNameButton->SetActive(isShown);
    int32_t first = static_cast<int32_t>(isNumbered ? DeckType::Normal_1 : DeckType::Tournament_1);
    int32_t last = isNumbered ? PlayerInstance::GetMaxDeckType(ConstantInfo::Player.PlayerMaxLevel)
                              : static_cast<int32_t>(DeckType::Tournament_5);
    int32_t lastOpen = isNumbered ? MyPlayer()->GetMaxDeckType() : last;
    // A level of 0 marks a squad as open. If lastOpen is Normal_3, the button with i = 3 stands
    // for Normal_4; first + 3 is above lastOpen, so it gets the level that opens it. Tournament
    // squads are all open, as lastOpen equals last there.
    _deckTypes.Show(*deckPattern, isShown ? last - first + 1 : 0, [&](int i, LobbySquadDeckTypeObj& button) {
        auto type = static_cast<DeckType>(first + i);
        int32_t level = SquadRules::GetDeckTypeOpenLevel(InfoManager::PlayerExpRewardInfo(), type);
        button.Init(i, [this](int index) { ClickDeckTypeBtn(index); });
        button.Set(type, i + 1, first + i > lastOpen ? level : 0);
        button.SetSelected(type == _currentDeckType);
    });
}

void LobbySquadManager::ClickDeckTypeBtn(int index) {
    DeckType type = _deckTypes[index].DeckType;
    if (!IsScreenLock() && type != _currentDeckType && !IsTeamLocked()) UpdateDeck(type, true);
}

void LobbySquadManager::UpdateDeck(DeckType type, bool isSaving, Action shown) {
    // Three steps, each run by the answer to the one before: the new squad is completed, the old
    // one saved if wanted, then the new one shown. TempDeck remains the old squad until
    // UpdateDeckType, which the saving needs. The lambdas hold type and shown by value because
    // they can run after this method has returned.
    auto show = [this, type, shown] {
        TellRoom(type);
        UpdateDeckType(type);
        if (shown) shown();
    };
    auto goOn = [this, show, isSaving](bool isReady) {
        // When the new squad could not be completed, neither saving nor switching takes place, and
        // the player stays with the present squad and its changes.
        if (isReady) isSaving ? DeckChangeCheck(Bound(this, show)) : show();
    };
    MyPlayer()->DefaultDeckCheck(PurposeOf(type), Bound(this, goOn));
}

void LobbySquadManager::UpdateDeckType(DeckType type) {
    _currentDeckType = type;
    // The list must already have a squad of this type, as the result of Find is used without a
    // test. Both ways here, DeckCheckInit and UpdateDeck, go through DefaultDeckCheck first. The
    // copy keeps the saved squad as it was while the player tries things out.
    TempDeck = SquadRules::MakeCopyDeck(**MyPlayer()->DeckList.Find(type));
    // Temp and AutoTraining are not remembered: FirstDeckType chooses them by stage and battle
    // type, not by what was used last.
    if (IsNumbered(type) || IsOfTournament(type)) GameManager::SetLastDeckType(_arg.InitBattleType, type);
    ShowDeckTypes();
    // The selection belongs to the squad that has just been replaced, so it goes before the new
    // one is drawn.
    ClearSelectUnit();
    RefreshDeck();
    // RefreshDeck has refreshed the list with its scroll kept; another squad also wants the scroll
    // reset.
    unitInven->Refresh(true);
    ShowChangeEffect({});
}

// ---- what it shows ----

void LobbySquadManager::RefreshDeck() {
    if (!TempDeck) return;
    // The proposal for the automatic setting is worked out anew each time, since the player's
    // units may have changed since, for instance on the way back from a unit's own screen.
    _autoSettingDeck = MyPlayer()->GetDefaultDeck(PurposeOf(_currentDeckType), false);
    RefreshSelectDeckAll(false);
}

void LobbySquadManager::RefreshSelectDeckAll(bool isResetInvenScroll) {
    RefreshSelectDeck();
    unitInven->Refresh(isResetInvenScroll);
}

void LobbySquadManager::RefreshSelectDeck() {
    deckNameLabel->SetText(TempDeck->Name.IsNullOrEmpty()
                               ? LanguageManager::GetText(LanguageKey::DefaultDeckName)
                               : TextChecks::GetPlainName(TempDeck->Name.OrEmpty()));
    for (LobbySquadUnitSelect* place : DeckUnitList()) ShowPlace(*place);
    SquadRules::ShowCurrentSquadOverall(TempDeck.get(), _arg.StageInfoData, _arg.InitBattleType,
                                        *squadAtkLabel, *squadDefLabel);
    RefreshSelectDeckCoach();
    // A school that the table does not know gives null; the picture is then hidden and its label
    // emptied.
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(TempDeck->School);
    schoolTexture->SetActive(school != nullptr);
    if (school) ResourceManager::SetSchoolIconTexture(*schoolTexture, school->ImgId);
    schoolLabel->SetText(school ? LanguageManager::GetTypeText(
                                      LanguageManager::LanguageType::SchoolBattleName, school->ClassId)
                                : "");
    ShowActEventBonus();
}

// Where the stage says who plays, its own unit stands in as long as no version that the player has does.
void LobbySquadManager::ShowPlace(LobbySquadUnitSelect& place) {
    // Squad places count from 0, the stage's units from 1, so place 0 looks up key 1 in
    // PlayerTeam->Units.
    auto index = static_cast<size_t>(place.DeckIndex);
    bool isUsed = IsUsedPlace(place.DeckIndex);
    place.SetActive(isUsed);
    if (!isUsed) return;
    const StageInfo* stage = _arg.StageInfoData;
    std::shared_ptr<const UnitInstance> unit = MyPlayer()->GetUnit(TempDeck->UnitIds[index]);
    const StageInfo::PlayerUnitData* given =
        stage && stage->PlayerTeam ? stage->PlayerTeam->Units.Find(static_cast<uint8_t>(index + 1)) : nullptr;
    // In the first stage the first place is treated as free, because the player fills it himself.
    if (given && stage->ClassId == FirstStage && index == 0) given = nullptr;
    // The player's own unit has priority. A stage entry with class id 0 makes no unit, so the
    // place stays empty but is still marked as fixed.
    if (given && !unit && given->UnitClassId != 0) unit = UnitStats::MakeUnitInstance(*given);
    place.SetFixed(!given                              ? SquadFixedType::None
                   : unit && HasVersionOf(*unit->Info) ? SquadFixedType::HaveFixed
                                                       : SquadFixedType::NotHaveFixed);
    place.Set(unit, TempDeck->School);
}

void LobbySquadManager::RefreshSelectDeckCoach() {
    const StageInfo* stage = _arg.StageInfoData;
    std::shared_ptr<const CoachInstance> coach = MyPlayer()->GetCoach(TempDeck->CoachId);
    // As with the units, the stage's coach steps in only when the squad has none that the player
    // owns.
    if (!coach && stage && stage->PlayerTeam && stage->PlayerTeam->Coach &&
        stage->PlayerTeam->Coach->UnitClassId > 0)
        coach = UnitStats::MakeCoachInstance(*stage->PlayerTeam->Coach);
    _coachIcon->Set(coach, false, TempDeck->School);
    _coachIcon->SetShowPieceProgressObj(false);
    _coachIcon->nameLabel->Off();
    coachLabel->SetText(
        coach ? LanguageManager::GetTypeText(LanguageManager::LanguageType::CoachName, coach->ClassId())
              : LanguageManager::GetText(LanguageKey::DeckEmptyCoach));
    coachBuffLabel->SetText(coach ? CoachBuffText(*coach) : "");
    // Both a full refresh and the coach popup end up here, so the start button is checked again
    // after either.
    start->AutoTrainingStartBtnDeckCheck();
}

// Of the stage that is about to be played; none outside an event.
static const ActEventInfo::EventCategory* FindCategory(const SceneLobbySquadArg& arg) {
    const ActEventInfo* event = MyPlayer()->GetActEventInfo(arg.ActEventId);
    return event && arg.StageInfoData ? event->GetEventCategoryFromStageClassId(arg.StageInfoData->ClassId)
                                      : nullptr;
}

int32_t LobbySquadManager::ActEventBonusOf(const UnitInstance& unit) const {
    const ActEventInfo::EventCategory* category = FindCategory(_arg);
    return category ? category->GetActEventGoldBonusByUnit(unit.ClassId(), unit.Rank()) : 0;
}

void LobbySquadManager::ShowActEventBonus() {
    int32_t bonus = 0;
    for (const LobbySquadUnitSelect* place : DeckUnitList()) {
        // Units with id 0 do not count towards the bonus. The percentages are simply added: 10, 5
        // and 0 show as "+15%".
        if (place->Unit && place->Unit->Id() != 0) bonus += ActEventBonusOf(*place->Unit);
    }
    actEventBonusLabel->SetText(FormatText("+{0}%", bonus));
}

int32_t LobbySquadManager::StageClearStar() const {
    if (!_arg.StageInfoData) return 0;
    return StageEntrance{_arg.StageInfoData, _arg.ActEventId, _arg.EventStageId, _arg.DayDungeonId}
        .ClearStar();
}

// ---- its buttons ----

void LobbySquadManager::ClickChangeCoachBtn() {
    if (IsScreenLock() || !coachChangeButton->IsActive() || IsTeamLocked()) return;
    // The popup shares TempDeck instead of getting a copy, so what it changes is at once part of
    // the squad. Afterwards the coach's part alone is drawn again.
    PopupManager::Show<PopupDeckCoachSelect>(
        {.deck = TempDeck,
         .isDetailLocked = _arg.InitBattleType == BattleType::FriendPvp,
         .refresh = Bound(this, &LobbySquadManager::RefreshSelectDeckCoach)});
}

void LobbySquadManager::ClickChangeSchoolBtn() {
    if (IsScreenLock()) return;
    // A daily match has its own message about the school, so it is handled before the lock of the
    // room is asked.
    if (_arg.InitBattleType == BattleType::DailyMatch)
        return FrontUiManager::ShowToast(LanguageKey::DailyMatchSquadSchoolFix);
    if (IsTeamLocked()) return;
    auto changed = [this] {
        // The whole squad and the list are drawn again, since each place is shown together with
        // the school of the squad.
        RefreshSelectDeckAll(false);
        ShowChangeEffect({});  // others may be at home there
    };
    PopupManager::Show<PopupDeckSchoolSelect>({.deck = TempDeck, .changed = Bound(this, changed)});
}

void LobbySquadManager::ClickDeckNameChangeBtn() {
    if (IsScreenLock() || IsTeamLocked()) return;
    PopupManager::Show<PopupDeckNameChange>(
        {.deck = TempDeck, .changed = Bound(this, [this](const std::string& name) {
                               deckNameLabel->SetText(TextChecks::GetPlainName(name));
                           })});
}

void LobbySquadManager::ClickShowStageInfo() {
    if (!_arg.StageInfoData) return FrontUiManager::ShowBattleOptionPopup();
    FrontUiManager::ShowBattleOptionPopup(*_arg.StageInfoData, StageClearStar());
    // The popup just opened is expected on top, so this must directly follow the call that shows
    // it. Its close button is then registered as the tutorial's next target; without a popup or
    // such a button the step is left out.
    PopupBase* info = FrontUiManager::GetInstance()->popups->Top();
    if (Object* close = info ? info->GetObject()->Find("closeButton") : nullptr)
        TutoButton::InitTutoButton(close, TutoButton::Type::LobbySquadStageInfoOk);
}

void LobbySquadManager::ClickActEventBonus() {
    const ActEventInfo::EventCategory* category = FindCategory(_arg);
    if (category) PopupManager::Show<PopupActEventBonus>({.category = category, .deck = TempDeck});
}

void LobbySquadManager::ClickBuffConditionBtn() {
    if (IsScreenLock()) return;
    PopupManager::Show<PopupBuffCondition>(
        {.battleType = _arg.InitBattleType, .schoolClassId = TempDeck->School});
}

void LobbySquadManager::ClickAutoSettingBtn() {
    if (IsScreenLock() || !_autoSettingDeck) return;
    if (SquadRules::IsUnitSameDeck(*_autoSettingDeck, *TempDeck, true))
        return FrontUiManager::ShowToast(LanguageKey::NoNeedAutoChange);
    // Only the players are taken over; name, school and coach stay as the player set them. As with
    // other changes, this concerns TempDeck alone until the squad is saved.
    TempDeck->UnitIds = _autoSettingDeck->UnitIds;
    ClearSelectUnit();
    RefreshSelectDeckAll(true);
    ShowChangeEffect({});
}

}  // namespace vyr
