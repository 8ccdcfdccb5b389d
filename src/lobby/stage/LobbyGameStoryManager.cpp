/*
 * Runs the story screen around one current act, _currentActInfo, which the tabs, the arrows, the
 * row of stages and the hidden stage's card follow. InitDetail wires the clicks, shows an act at
 * once and then starts CoEnter, which plays what has been opened and settles on the act to stay
 * at. Every change of act goes through ShowAct or ShowActOfStage: first the tab, then the act,
 * then the selection, because the selection reads the current act. A click on an open stage
 * selects it and shows the ready popup, which gets a callback to move the selection.
 */
#include "lobby/stage/LobbyGameStoryManager.h"

#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StageOrder.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/StageInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/stage/LobbyGameStoryDifficultyBtn.h"
#include "lobby/stage/LobbyGameStoryOpenActObj.h"
#include "lobby/stage/LobbyGameStoryStageHiddenObj.h"
#include "lobby/stage/LobbyGameStoryStageObj.h"
#include "lobby/stage/PopupStageReady.h"
#include "lobby/stage/ActRoad.h"
#include "lobby/stage/StageRow.h"
#include "lobby/stage/StoryActs.h"
#include "story/tutorial/TutoButton.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyGameStoryManager)

namespace vyr {

namespace {

// The target is reckoned from where the arrow stands at the call: at x = 100 with way = -15 it
// swings between 100 and 85. The tween never ends, so call this once for an arrow; a second call
// in mid-swing would start from a shifted place.
void Swing(Object* arrow, float way) {
    TweenX(arrow, arrow->LocalPosition().x + way, 0.5f)
        .Ease(EaseType::easeInQuint)
        .ThereAndBack(Tween::Forever);
}

}  // namespace

ShowLobbyContainerType LobbyGameStoryManager::ShowLobbyMenuType() const {
    using enum ShowLobbyContainerType;
    return Property | Menu | Bottom | Quest;
}

std::string LobbyGameStoryManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::StoryMode);
}

void LobbyGameStoryManager::InitDetail() {
    stageRow->Init(WorldEntranceType::Story, Bound(this, &LobbyGameStoryManager::ClickStageObj));
    StageRow::ShowLeader(*stageHiddenObj->selectStageUnit);
    // Tab 0 gets the difficulty of value 1 and tab 1 that of value 2. HighestDifficulty reads the
    // last tab, so the tabs must stay in rising order.
    for (int i = 0; i < difficultyBtns.Count(); i++)
        difficultyBtns[i].Init(static_cast<Difficulty>(i + 1),
                               Bound(this, &LobbyGameStoryManager::ClickDifficultyTab));
    stageHiddenObj->Init(Bound(this, &LobbyGameStoryManager::ClickHiddenStageObj));
    Swing(prevActBtn->GetObject(), -15);
    Swing(nextActBtn->GetObject(), 15);
    // Comes after the tabs have their difficulties, which the selected tab is found by, and before
    // CoEnter and any click, which use _currentActInfo without a null test.
    ShowFirstAct();
    StartRoutine(CoEnter());
}

// ---- the entry ----

Routine LobbyGameStoryManager::CoEnter() {
    // All three are taken before the first co_await, so the whole entry works with values fixed at
    // its start.
    int32_t hidden = TakeArg(&SceneLobbyGameStoryArg::OpenHiddenStageClassId);
    int32_t opened = TakeArg(&SceneLobbyGameStoryArg::OpenStageClassId);
    int32_t chosen = TakeArg(&SceneLobbyGameStoryArg::InitStageClassId);
    if (const ActInfo* act = StoryActs::ActOf(hidden)) {
        ShowActOfStage(hidden);
        // ShowActOfStage has just selected the hidden stage; this moves the selection to the act's
        // first stage, so that the hidden card is not the selected one while it opens.
        SetSelectStageWithMoveScroll(act->ActStages[0].StageClassId);
        if (stageHiddenObj->IsActive()) co_await CoStartHiddenOpenEffect();
    }
    if (StoryActs::ActOf(opened)) {
        ShowActOfStage(opened);
        co_await stageRow->CoStartOpenEffect(opened, this, [this, opened] { return CoAnnounceAct(opened); });
    }
    // A chosen stage decides where the screen stays. Without one, an effect played above may have
    // left another act on show, so the first act is shown again. If none of the three ids was
    // given, InitDetail's act is still in place and nothing is redrawn.
    if (StoryActs::ActOf(chosen))
        ShowActOfStage(chosen);
    else if (hidden || opened)
        ShowFirstAct();
}

void LobbyGameStoryManager::ShowFirstAct() {
    const auto* arg = GetSceneArg<SceneLobbyGameStoryArg>();
    const ActInfo* asked = arg ? StoryActs::Find(arg->InitActClassId) : nullptr;
    // Until the tutorial is over, the first act wins even over an act asked for in the argument.
    // After that it is the asked act, or StoryActs::Next() when none was asked for or found.
    if (!MyPlayer()->IsEndTutorial()) return ShowAct(StoryActs::First());
    ShowAct(asked ? *asked : StoryActs::Next());
}

// Its first stage opens an act.
Routine LobbyGameStoryManager::CoAnnounceAct(int32_t openedStage) {
    // Relies on CoEnter having made the opened stage's act the current one. Any later stage of the
    // act ends here without a banner.
    if (_currentActInfo->ActStages[0].StageClassId != openedStage) co_return;
    openActObj->Set(_currentActInfo->ClassId);
    co_await openActObj->CoPlay();
}

Routine LobbyGameStoryManager::CoStartHiddenOpenEffect() {
    stageHiddenObj->ShowCover();
    co_await Until([this] { return IsTimelineEnd(); });
    {
        // The braces end the lock as soon as the card has opened; without them it would also hold
        // through the wait for the login.
        ScreenLock lock;
        co_await stageHiddenObj->CoOpen(nullptr);
    }
    co_await Until(&SignManager::IsLoginComplete);
}

// ---- what it shows ----

void LobbyGameStoryManager::ShowActOfStage(int32_t stageClassId) {
    // The stage must belong to an act, as the result is dereferenced untested; CoEnter checks
    // ActOf before each call.
    const ActInfo& act = *StoryActs::ActOf(stageClassId);
    UpdateDifficultyTab(act.GetDifficulty());
    UpdateActInfo(act);
    SetSelectStageWithMoveScroll(stageClassId);
}

void LobbyGameStoryManager::ShowAct(const ActInfo& act) {
    UpdateDifficultyTab(act.GetDifficulty());
    UpdateActInfo(act);
    stageRow->SelectNext();
    // 0 stands for no stage, so the hidden card loses its selection while the row picks its next
    // stage.
    SelectHidden(0);
}

void LobbyGameStoryManager::UpdateDifficultyTab(Difficulty difficulty) {
    _currentDifficulty = difficulty;
    for (LobbyGameStoryDifficultyBtn& button : difficultyBtns)
        button.SetSelected(button.difficulty == difficulty);
}

void LobbyGameStoryManager::UpdateActInfo(const ActInfo& act) {
    // Set first, because UpdateStages and SetDifficultyBtnLock below read it. Only the address is
    // kept, so the act must outlive its time on this screen.
    _currentActInfo = &act;
    actRoad->Show(ActRoad::PlaceOfAct(act.ClassId), *stageRow->GetScrollView());
    // The last two digits of the id are the number shown: 1203 would give 3.
    actNumLabel->SetText(
        FormatText("{0} {1}", LanguageManager::GetText(LanguageKey::Act), act.ClassId % 100));
    actNameLabel->SetText(LanguageManager::GetTypeText(LanguageType::ActName, act.ClassId));
    // Neighbouring acts differ by 1 in their id, and a missing neighbour hides its arrow. A locked
    // next act keeps its arrow, and ClickNextActBtn answers with a toast.
    prevActObj->SetActive(StoryActs::Find(act.ClassId - 1));
    nextActObj->SetActive(StoryActs::Find(act.ClassId + 1));
    // Switched before the layout, so that the row is laid out with or without the card's room.
    stageHiddenObj->SetActive(StoryActs::HiddenStage(act) != nullptr);
    LayOutAgain(*stageRowObj->GetObject());
    stageHiddenObj->Set(act);
    UpdateStages();

    std::vector<Component*> buttons;
    for (LobbyGameStoryDifficultyBtn& button : difficultyBtns) buttons.push_back(&button);
    StageOrder::SetActDifficultyBtns(act.ClassId, buttons);
    SetDifficultyBtnLock();
    LayOutAgain(*difficultyBtnObj->GetObject());
}

void LobbyGameStoryManager::UpdateStages() {
    std::vector<StageRow::Entry> stages;
    for (const StageInfo* stage : StoryActs::ShownStages(*_currentActInfo)) {
        auto [actNum, stageNum] = StageOrder::GetActStageNumByStageClassId(stage->ClassId);
        stages.push_back({stage, actNum, stageNum, StageEntrance{.Stage = stage}.ClearStar(),
                          StoryActs::IsOpen(stage->ClassId)});
    }
    stageRow->Show(stages, ActRoad::PlaceOfAct(_currentActInfo->ClassId));
    for (const StageRow::Entry& entry : stages) {
        // The index comes from the entry's address less the start of the vector, so the third
        // entry gives 2. This needs the loop to go by reference; a copy would have an unrelated
        // address.
        size_t place = size_t(&entry - stages.data());
        Object* card = stageRow->Find(entry.Stage->ClassId)->GetObject();
        TutoButton::InitTutoButton(card, TutoButton::Type::LobbyGameStoryFirstStage, place == 0);
        if (place == 1) TutoButton::InitTutoButton(card, TutoButton::Type::LobbyGameStorySecondStage);
    }
}

void LobbyGameStoryManager::SetSelectStage(int32_t stageClassId) {
    stageRow->Select(stageClassId);
    SelectHidden(stageClassId);
}

void LobbyGameStoryManager::SetSelectStageWithMoveScroll(int32_t stageClassId) {
    stageRow->SelectWithScroll(stageClassId);
    SelectHidden(stageClassId);
}

// The hidden card is marked apart from the row, so each change of selection has to come through
// here as well. Any id other than the hidden stage's unmarks the card.
void LobbyGameStoryManager::SelectHidden(int32_t stageClassId) {
    const StageInfo* hidden = StoryActs::HiddenStage(*_currentActInfo);
    if (hidden) stageHiddenObj->SetSelect(hidden->ClassId == stageClassId);
}

Difficulty LobbyGameStoryManager::HighestDifficulty() const {
    return difficultyBtns[difficultyBtns.Count() - 1].difficulty;
}

void LobbyGameStoryManager::SetDifficultyBtnLock() {
    // Starting at Normal keeps that tab unlocked even if the season has no open act. Otherwise the
    // hardest open act sets the limit, and only tabs above it are locked.
    Difficulty highest = Difficulty::Normal;
    for (const ActInfo* act : StoryActs::OpenActs(HighestDifficulty(), _currentActInfo->GetSeasonId()))
        highest = std::max(highest, act->GetDifficulty());
    for (LobbyGameStoryDifficultyBtn& button : difficultyBtns) button.SetLock(button.difficulty > highest);
}

// ---- what the player does ----

void LobbyGameStoryManager::ClickStageObj(LobbyGameStoryStageObj& obj) {
    const StageInfo& stage = *obj.StageInfo();
    if (!obj.IsOpen()) return FrontUiManager::ShowToast(LanguageKey::LockStage);
    // A tutorial stage that is already cleared cannot be entered again. Like the lock above, this
    // returns before the selection changes.
    if (stage.IsTutoStage && MyPlayer()->StageClearList.Contains(stage.ClassId))
        return FrontUiManager::ShowToast(LanguageKey::TutorialClearOnlyOnce);
    SetSelectStage(stage.ClassId);
    ShowPopupStageReady(stage);
}

// Needs no test for a lock, because the card's ClickSelf stops a closed one before it calls here.
void LobbyGameStoryManager::ClickHiddenStageObj(const StageInfo& stage) {
    SetSelectStage(stage.ClassId);
    ShowPopupStageReady(stage);
}

void LobbyGameStoryManager::ShowPopupStageReady(const StageInfo& stage) {
    auto [actNum, stageNum] = StageOrder::GetActStageNumByStageClassId(stage.ClassId);
    PopupManager::Show<PopupStageReady>(
        {.entrance = {.Stage = &stage},
         .actNum = actNum,
         .stageNum = stageNum,
         .stageLeft = Bound(this, &LobbyGameStoryManager::SetSelectStageWithMoveScroll)});
}

void LobbyGameStoryManager::ClickDifficultyTab(Difficulty difficulty) {
    if (difficulty == _currentDifficulty) return;
    const ActInfo* act = StoryActs::InDifficulty(*_currentActInfo, difficulty);
    // If the fallback is used, ShowAct marks the tab of the first act's difficulty, which need not
    // be the one clicked.
    ShowAct(act ? *act : StoryActs::First());
}

void LobbyGameStoryManager::ClickPrevActBtn() {
    if (const ActInfo* act = StoryActs::Find(_currentActInfo->ClassId - 1)) ShowAct(*act);
}

void LobbyGameStoryManager::ClickNextActBtn() {
    const ActInfo* act = StoryActs::Find(_currentActInfo->ClassId + 1);
    if (!act) return;
    // An act counts as open once its first stage is, the same stage that CoAnnounceAct waits for.
    if (!StoryActs::IsFirstStageOpen(*act)) return FrontUiManager::ShowToast(LanguageKey::ActLockText);
    ShowAct(*act);
}

void LobbyGameStoryManager::BackDetail() {
    LobbyManager* lobby = LobbyManager::GetInstance();
    // If this scene was added to the lobby's dictionary, it is just removed. Otherwise the lobby
    // changes to the world scene, which is told the current act so that it can start from there.
    if (lobby->AddSceneDict.Contains(Type())) return lobby->RemoveLobbyScene(Type());
    SceneLobbyGameWorldArg world;
    world.EntranceData = SceneLobbyGameWorldArg::StoryData{_currentActInfo->ClassId};
    lobby->ChangeLobbyScene(SceneType::LobbyGameWorld, world);
}

}  // namespace vyr
