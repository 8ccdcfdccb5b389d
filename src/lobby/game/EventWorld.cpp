// The acts of the event that runs: those of one category and difficulty.
#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/ActEventInfo.h"
#include "data/tables/LanguageManager.h"
#include "lobby/game/WorldEntrance.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/stage/StageEntrance.h"

namespace vyr {

namespace {

// Presents the running event as a choice of category, difficulty and act. The three depend on each
// other: choosing a category picks the difficulty and act anew, and choosing a difficulty may
// lower the act. Without a schedule or its categories _category stays null, which IsOver reports.
class EventWorld : public WorldEntrance {
  public:
    EventWorld(int32_t categoryId, Difficulty difficulty, int32_t actNum)
        : _schedule(MyPlayer()->GetActEventSchedule(InfoManager::Now())) {
        if (_schedule) _info = InfoManager::ActEventInfo().Find(_schedule->ActEventClassId);
        if (!_info || _info->EventCategories.empty()) return;
        const auto* asked = _info->EventCategories.Find(categoryId);
        // Goes before the two lines below, because it sets difficulty and act to their defaults,
        // which the caller's wishes then replace. An unknown category id leads to the first
        // category.
        ChooseCategory(asked ? *asked : _info->EventCategories.begin()->second);
        if (difficulty != Difficulty::None) _difficulty = difficulty;
        if (actNum > 0) Selected = actNum;
    }

    LanguageKey Title() const override { return LanguageKey::ActEvent; }
    std::string SubTitle() const override { return "EVENT"; }
    HelpType GetHelpType() const override { return HelpType::SpecialEvent; }
    int32_t GetHelpId() const override { return _schedule ? _schedule->ActEventClassId : 0; }
    DropEventScheduleInstance::ModeType DropMode() const override {
        return DropEventScheduleInstance::ModeType::ActEvent;
    }
    std::string Info() const override {
        return _schedule ? TimeTexts::GetPeriodText(_schedule->StartDate, _schedule->EndDate) : "";
    }
    std::string Hint() const override { return LanguageManager::GetText(LanguageKey::ActEventText); }
    bool IsOver() const override { return !_category; }
    uint32_t StoreEventId() const override { return _info ? static_cast<uint32_t>(_info->ClassId) : 0; }

    std::string Place() const override { return "event"; }
    std::vector<WorldAct> Acts() const override;
    void Enter() const override {
        // Reads _category without a check, so it may be called only while IsOver() is false.
        LobbyManager::GetInstance()->ChangeLobbyScene(
            SceneType::LobbyGameEvent, SceneLobbyGameEventArg{.Schedule = _schedule,
                                                              .InitCategoryId = _category->CategoryId,
                                                              .InitActNum = Selected,
                                                              .InitDifficulty = _difficulty});
    }

    std::vector<std::string> Tabs() const override;
    int SelectedTab() const override;
    void ChooseTab(int index) override;

    bool HasDifficulty(Difficulty difficulty) const override {
        int32_t count = _category ? _category->DifficultyGroups.Count() : 0;
        // A single difficulty offers no choice, so even that one is denied. With two groups, the
        // values 1 and 2 pass and 3 does not.
        return count > 1 && static_cast<int32_t>(difficulty) <= count;
    }
    bool IsLocked(Difficulty difficulty) const override { return LastOpenAct(difficulty) == 0; }
    Difficulty CurrentDifficulty() const override { return _difficulty; }
    void ChooseDifficulty(Difficulty difficulty) override {
        int32_t last = LastOpenAct(difficulty);
        // A locked difficulty changes nothing, so the earlier choice stays valid.
        if (!last) return;
        _difficulty = difficulty;
        // Keeps the act where possible: act 5 becomes 3 if the new difficulty is open only up to
        // act 3, while act 2 stays.
        Selected = std::min(Selected, last);
    }

  private:
    using ActGroups = Array<ActEventInfo::ActGroup>;

    const ActGroups* Groups(Difficulty difficulty) const {
        // Difficulties count from 1 and groups from 0. Values outside the category's groups, or no
        // category at all, give a null pointer, which callers have to expect.
        int32_t index = static_cast<int32_t>(difficulty) - 1;
        bool isThere = _category && index >= 0 && index < _category->DifficultyGroups.Count();
        return isThere ? &_category->DifficultyGroups[index].ActGroups : nullptr;
    }
    bool IsOpen(const ActEventInfo::ActGroup& group, int32_t stage = 0) const {
        // The bounds check comes first, so an act without stages counts as closed. With the
        // default argument, the first stage decides for the whole act.
        return stage < group.Stages.Count() &&
               StageEntrance{.ActEventId = _schedule->Id}.IsOpen(group.Stages[stage].StageClassId);
    }
    // All difficulties share the names of the first one.
    int32_t NameOf(int32_t act) const {
        const ActGroups& normal = *Groups(Difficulty::Normal);
        // Acts beyond the end of the first difficulty's list have no counterpart there and take
        // the name from the current difficulty. Here act is an index from 0.
        const ActEventInfo::ActGroup& group = (act < normal.Count() ? normal : *Groups(_difficulty))[act];
        // Integer division drops the last two digits: a stage id of 10203 gives the name id 102.
        return group.Stages[0].StageClassId / 100;
    }
    // From 1; 0 when all are closed.
    int32_t LastOpenAct(Difficulty difficulty) const {
        // Walks back from the end to the first open act it meets, so closed acts before that one
        // are not noticed: with acts 1 and 3 open out of 4, the result is 3.
        const ActGroups* groups = Groups(difficulty);
        int32_t act = groups ? groups->Count() : 0;
        while (act > 0 && !IsOpen((*groups)[act - 1])) act--;
        return act;
    }
    // With its last open difficulty and act.
    void ChooseCategory(const ActEventInfo::EventCategory& category) {
        _category = &category;
        // The number of groups is also the value of the highest difficulty. From there the loop
        // steps down until one has an open act, and stops at Normal even if that has none.
        _difficulty = static_cast<Difficulty>(category.DifficultyGroups.Count());
        while (_difficulty > Difficulty::Normal && !LastOpenAct(_difficulty))
            _difficulty = static_cast<Difficulty>(static_cast<int32_t>(_difficulty) - 1);
        // Selects act 1 when all are closed, so the selection is never 0 here.
        Selected = std::max(1, LastOpenAct(_difficulty));
    }

    std::shared_ptr<ActEventScheduleInstance> _schedule;
    const ActEventInfo* _info = nullptr;
    const ActEventInfo::EventCategory* _category = nullptr;  // none: no event runs
    Difficulty _difficulty = Difficulty::Normal;
};

std::vector<WorldAct> EventWorld::Acts() const {
    std::vector<WorldAct> acts;
    const ActGroups* groups = Groups(_difficulty);
    for (int32_t i = 0; groups && i < groups->Count(); i++) {
        const ActEventInfo::ActGroup& group = (*groups)[i];
        if (group.Stages.Count() == 0) continue;
        // The id comes from the position in the full list, so a skipped empty group leaves a gap:
        // if the second of three is empty, the ids are 1 and 3. Selected uses the same numbering.
        WorldAct act{.Id = i + 1, .IsOpen = IsOpen(group), .Number = i + 1};
        if (_difficulty >= Difficulty::Hard) act.Difficulty = GameTexts::GetDifficultyText(_difficulty);
        act.Name = LanguageManager::GetTypeText(LanguageType::EventActNameText, NameOf(i));
        act.ThumbnailId = group.ThumbNailIconId;
        act.RewardIconId = group.RewardIconId;
        std::vector<int32_t> stages;
        for (const ActInfo::ActStage& stage : group.Stages) stages.push_back(stage.StageClassId);
        // The stars come from the clear list of this very event, looked up by the schedule's id.
        CountStars(act, stages, MyPlayer()->GetActEventStageClearList(_schedule->Id));
        acts.push_back(std::move(act));
    }
    return acts;
}

std::vector<std::string> EventWorld::Tabs() const {
    std::vector<std::string> names;
    // A lone category needs no tabs, so the list stays empty.
    if (!_info || _info->EventCategories.size() < 2) return names;
    for (const auto& [id, category] : _info->EventCategories)
        names.push_back(LanguageManager::GetTypeText(LanguageType::ActEventCategoryName, category.NameId));
    return names;
}

int EventWorld::SelectedTab() const {
    int index = 0;
    for (const auto& [id, category] : _info->EventCategories) {
        // Comparing addresses is enough, since _category points into this same map. The index
        // follows the map's order, as do the names in Tabs.
        if (&category == _category) return index;
        index++;
    }
    return 0;
}

void EventWorld::ChooseTab(int index) {
    for (const auto& [id, category] : _info->EventCategories) {
        // Counts the index down to zero: index 2 passes over two categories and takes the third.
        // An index out of range leaves the choice as it was.
        if (index-- == 0) return ChooseCategory(category);
    }
}

}  // namespace

std::unique_ptr<WorldEntrance> MakeEventWorld(int32_t categoryId, Difficulty difficulty, int32_t actNum) {
    return std::make_unique<EventWorld>(categoryId, difficulty, actNum);
}

}  // namespace vyr
