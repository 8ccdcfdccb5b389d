/*
 * Shows stages grouped by difficulty and act, while the derived screen supplies the sets, the
 * texts and the entrance rules. InitDetail wires the widgets, hides the optional controls and
 * starts CoEnter, which waits for the clears, fills _sets and picks the first act to show. From
 * then on the difficulty tabs and arrows lead to ShowAct, which sets _difficulty and _act and
 * redraws the row and the controls from them. Stages() indexes _sets with these two fields, so it
 * may be used only once the sets are filled.
 */
#include "lobby/stage/StageSetScreen.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/stage/LobbyGameStoryDifficultyBtn.h"
#include "lobby/stage/PopupAvoidSkillCostUnit.h"
#include "lobby/stage/PopupStageReady.h"
#include "lobby/stage/ActRoad.h"
#include "lobby/stage/StageRow.h"
#include "ui/Finished.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Countdown.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::StageSetScreen)

namespace vyr {

static const StageInfo* FindStage(int32_t id) { return InfoManager::StageInfos().Find(id); }

ShowLobbyContainerType StageSetScreen::ShowLobbyMenuType() const {
    using enum ShowLobbyContainerType;
    return Property | Menu | Bottom;
}

std::vector<StageSetScreen::Acts> StageSetScreen::ActsOf(const Array<ActEventInfo::DifficultyGroup>& groups) {
    std::vector<Acts> difficulties;
    for (const ActEventInfo::DifficultyGroup& group : groups) {
        Acts& acts = difficulties.emplace_back();
        for (const ActEventInfo::ActGroup& act : group.ActGroups) {
            Act& stages = acts.emplace_back();
            for (const ActInfo::ActStage& stage : act.Stages) {
                // Ids without a table row must stay out, since ShowAct dereferences what FindStage
                // returns. An act that loses all its stages remains as an empty list, so the acts
                // after it keep their numbers.
                if (FindStage(stage.StageClassId)) stages.push_back(stage.StageClassId);
            }
        }
    }
    return difficulties;
}

void StageSetScreen::InitDetail() {
    // Buttons count from 0 but Difficulty from 1: button 0 stands for value 1, and
    // ClickDifficultyTab subtracts the 1 again.
    for (int i = 0; i < difficultyBtns.Count(); i++)
        difficultyBtns[i].Init(static_cast<Difficulty>(i + 1),
                               Bound(this, &StageSetScreen::ClickDifficultyTab));
    stageRow->Init(RowType(), Bound(this, &StageSetScreen::ClickStageObj));
    actRoad->Show(Place(), *stageRow->GetScrollView());
    infoTextLabel->SetText(LanguageManager::GetText(InfoText()));
    nameLabel->SetText(SetName());
    remainTimeLabel->Start(EndDate());
    // These stay off until ShowAct decides on them. _sets is still empty here, and ClickArrow
    // would index into it.
    difficultyBtnObj->Off();
    skillCostButton->Off();
    for (TouchBox& arrow : arrows) arrow.Off();
    StartRoutine(CoEnter());
}

// ---- the entry ----

Routine StageSetScreen::CoEnter() {
    // Difficulties() is asked only after the clears have arrived. The default FetchClears calls
    // end at once.
    co_await Finished([this](auto end) { FetchClears(end); });
    _sets = Difficulties();
    // ShowLastOpenAct falls back to the first act of difficulty 0, so that one has to exist before
    // anything is shown.
    if (_sets.empty() || _sets[0].empty()) {
        co_await Until([this] { return IsTimelineEnd(); });
        FrontUiManager::ShowToast(LanguageKey::ActEventScheduleEmpty);
        BackDetail();
        co_return;
    }
    RefreshDetail();
    int32_t opened = TakeOpened(), chosen = TakeChosen();
    // The effect plays to its end before the chosen stage is shown. When no act holds the chosen
    // one, the last open act is shown instead.
    if (ShowActOf(opened)) co_await stageRow->CoStartOpenEffect(opened, this);
    if (!ShowActOf(chosen)) ShowLastOpenAct();
}

bool StageSetScreen::ShowActOf(int32_t stageClassId) {
    for (size_t difficulty = 0; difficulty < _sets.size(); difficulty++) {
        for (size_t act = 0; act < _sets[difficulty].size(); act++) {
            // The search runs from the easiest difficulty up, and the first act that holds the id
            // wins.
            if (!std::ranges::count(_sets[difficulty][act], stageClassId)) continue;
            ShowAct(int(difficulty), int(act));
            // Comes after ShowAct, which selects the next stage by itself and would override this
            // choice.
            stageRow->SelectWithScroll(stageClassId);
            return true;
        }
    }
    return false;
}

void StageSetScreen::ShowLastOpenAct() {
    // Hardest first. Difficulty 0 ends the loop in any case: with nothing open, LastOpenAct gives
    // -1 and act 0 is shown.
    for (int difficulty = int(_sets.size()) - 1; difficulty >= 0; difficulty--) {
        int act = LastOpenAct(difficulty);
        if (act >= 0 || difficulty == 0) return ShowAct(difficulty, std::max(0, act));
    }
}

int StageSetScreen::LastOpenAct(int difficulty) const {
    const Acts& acts = _sets[size_t(difficulty)];
    auto isOpen = [&](int32_t stage) { return Entrance(nullptr).IsOpen(stage); };
    // Walks back from the last act: open, open, closed gives 1, and none open gives -1. An empty
    // act counts as closed, because none_of holds for an empty range.
    int act = int(acts.size()) - 1;
    while (act >= 0 && std::ranges::none_of(acts[size_t(act)], isOpen)) act--;
    return act;
}

// The last stage of the easier one opens it.
bool StageSetScreen::IsOpenDifficulty(int difficulty) const {
    if (difficulty == 0) return true;
    const Acts& easier = _sets[size_t(difficulty) - 1];
    // Without acts, or without stages in the last act, the easier difficulty has nothing to clear,
    // and the harder one stays locked.
    return !easier.empty() && !easier.back().empty() &&
           Entrance(FindStage(easier.back().back())).ClearStar() != 0;
}

// ---- what it shows ----

void StageSetScreen::ShowAct(int difficulty, int act) {
    // Both upper bounds are a size minus 1, so there must be a difficulty and an act in it;
    // std::clamp needs bounds in order.
    _difficulty = std::clamp(difficulty, 0, int(_sets.size()) - 1);
    _act = std::clamp(act, 0, int(_sets[size_t(_difficulty)].size()) - 1);
    std::vector<StageRow::Entry> entries;
    bool hasSkillCosts = false;
    for (int32_t id : Stages()) {
        const StageInfo* stage = FindStage(id);
        hasSkillCosts |= stage->SkillCostFactorAvoidUnits.Count() > 0;
        // People count from 1: act 0 is shown as 1, and the first stage gets 0 entries + 1 = 1.
        entries.push_back({stage, _act + 1, int(entries.size()) + 1, Entrance(stage).ClearStar(),
                           Entrance(stage).IsOpen(id)});
    }
    stageRow->Show(entries, Place());
    stageRow->SelectNext();
    skillCostButton->SetActive(hasSkillCosts);
    // The glow is made once, for the first act that needs it, and is played again for later ones.
    if (hasSkillCosts && !_skillCostGlow) {
        constexpr int32_t glow = 90326;
        _skillCostGlow = CommonEffect::Make(skillCostButton->GetObject(), glow);
        _skillCostGlow->SetQueueBeside(*skillCostButton->GetComponent<Widget>(), -1);
    }
    if (hasSkillCosts) _skillCostGlow->Play();
    arrows[0].SetActive(_act > 0);
    // With three acts and _act at 2, 2 + 1 < 3 fails and the forward arrow goes off.
    arrows[1].SetActive(_act + 1 < int(_sets[size_t(_difficulty)].size()));

    difficultyBtnObj->SetActive(_sets.size() > 1);
    for (int i = 0; i < difficultyBtns.Count(); i++) {
        bool isThere = i < int(_sets.size());
        difficultyBtns[i].SetActive(isThere);
        // The check of isThere comes first, so IsOpenDifficulty is asked only about difficulties
        // that exist.
        difficultyBtns[i].SetLock(isThere && !IsOpenDifficulty(i));
        difficultyBtns[i].SetSelected(i == _difficulty);
    }
    LayOutAgain(*difficultyBtnObj->GetObject());
}

// ---- what the player does ----

void StageSetScreen::ClickStageObj(LobbyGameStoryStageObj& obj) {
    if (!obj.IsOpen()) return FrontUiManager::ShowToast(LanguageKey::LockStage);
    const StageInfo& stage = *obj.StageInfo();
    stageRow->Select(stage.ClassId);
    // Stages() returns a reference, so both iterators belong to the same vector. The index gets 1
    // added below, to match the numbers on the row.
    auto place = std::ranges::find(Stages(), stage.ClassId) - Stages().begin();
    PopupManager::Show<PopupStageReady>(
        {.entrance = Entrance(&stage),
         .actNum = _act + 1,
         .stageNum = int32_t(place) + 1,
         .closed = Bound(this, &StageSetScreen::RefreshDetail),
         .stageLeft = Bound(stageRow.Get(), &StageRow::SelectWithScroll),
         .showBuyTryCntPopup = Bound(this, &StageSetScreen::ShowBuyTryCount)});
}

void StageSetScreen::ClickDifficultyTab(Difficulty difficulty) {
    int chosen = static_cast<int>(difficulty) - 1;
    if (chosen == _difficulty) return;
    int last = std::max(0, LastOpenAct(chosen));
    // From act 3 with act 1 the last open one, this shows 1; from act 0 it goes straight to the
    // last open one.
    ShowAct(chosen, _act > 0 ? std::min(_act, last) : last);  // the same act again, if one was chosen
}

void StageSetScreen::ClickArrow(int index) {
    int act = _act + (index == 0 ? -1 : 1);
    const Acts& acts = _sets[size_t(_difficulty)];
    if (act < 0 || act >= int(acts.size())) return;
    const Act& stages = acts[size_t(act)];
    // Only the step forward is checked, by the first stage of the next act; the way back is free.
    if (index == 1 && (stages.empty() || !Entrance(nullptr).IsOpen(stages[0])))
        return FrontUiManager::ShowToast(LanguageKey::ActLockText);
    ShowAct(_difficulty, act);
}

void StageSetScreen::ClickSkillCost() { PopupManager::Show<PopupAvoidSkillCostUnit>({.stages = Stages()}); }

}  // namespace vyr
