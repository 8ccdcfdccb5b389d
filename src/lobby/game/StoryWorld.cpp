// The acts of the story: those of one season and difficulty.
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/StageInstances.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "lobby/game/WorldEntrance.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/stage/ActRoad.h"
#include "lobby/stage/StoryActs.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {

namespace {

// Holds a selected act together with its season and difficulty. Choose sets all three from one
// ActInfo, so the tab, the difficulty button and the list of acts agree; changing one of them
// alone would break that.
class StoryWorld : public WorldEntrance {
  public:
    explicit StoryWorld(int32_t initActClassId) {
        const ActInfo* asked = StoryActs::Find(initActClassId);
        // An id that is not found, such as the 0 passed when no act was asked for, falls back to
        // the act StoryActs::Next() picks.
        Choose(asked ? *asked : StoryActs::Next());
    }

    LanguageKey Title() const override { return LanguageKey::StoryMode; }
    std::string SubTitle() const override { return "STORY MODE"; }
    HelpType GetHelpType() const override { return HelpType::StoryMode; }
    DropEventScheduleInstance::ModeType DropMode() const override {
        return DropEventScheduleInstance::ModeType::Stage;
    }
    bool HasMissions() const override { return true; }

    std::string Place() const override { return ActRoad::PlaceOfAct(Selected); }
    std::vector<WorldAct> Acts() const override;
    void Enter() const override {
        LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyGameStory,
                                                      SceneLobbyGameStoryArg{.InitActClassId = Selected});
    }

    std::vector<std::string> Tabs() const override;
    // Seasons count from 1 and tabs from 0; ChooseTab adds the 1 back.
    int SelectedTab() const override { return _season - 1; }
    void ChooseTab(int index) override;

    bool HasDifficulty(Difficulty difficulty) const override {
        // An act id is built from thousands, 100 times the difficulty, and the act's number in the
        // last two digits. From act 1203, difficulty 1 gives 1203 - 203 + 100 = 1100, and adding
        // the 3 gives 1103, which must exist for the button to make sense.
        int32_t world = Selected - Selected % 1000 + 100 * static_cast<int32_t>(difficulty);
        return StoryActs::Find(world + Selected % 100);
    }
    // Compares enum values, so the difficulties must stay declared from easy to hard.
    bool IsLocked(Difficulty difficulty) const override { return difficulty > HighestOpen(_season); }
    Difficulty CurrentDifficulty() const override { return _difficulty; }
    void ChooseDifficulty(Difficulty difficulty) override {
        // Relies on Selected being the id of a known act, since the result of Find is dereferenced
        // at once. If the act has no counterpart in that difficulty, the selection stays as it
        // was.
        if (const ActInfo* act = StoryActs::InDifficulty(*StoryActs::Find(Selected), difficulty))
            Choose(*act);
    }

  private:
    void Choose(const ActInfo& act) {
        Selected = act.ClassId;
        _season = act.GetSeasonId();
        _difficulty = act.GetDifficulty();
    }
    // All difficulties share the names of the first one.
    static int32_t InNormal(const ActInfo& act) {
        // Act 1203 of difficulty 2 becomes 1203 - 100 * (2 - 1) = 1103, the id its name is stored
        // under.
        return act.ClassId - 100 * (static_cast<int32_t>(act.GetDifficulty()) - 1);
    }
    // Takes the highest difficulty among the season's open acts. With none open it still answers
    // Normal, so Normal never counts as locked.
    static Difficulty HighestOpen(int32_t season) {
        Difficulty highest = Difficulty::Normal;
        for (const ActInfo* act : StoryActs::OpenActs(Difficulty::Hard, season))
            highest = std::max(highest, act->GetDifficulty());
        return highest;
    }

    // This value and the next are replaced by Choose before the constructor ends.
    int32_t _season = 1;
    Difficulty _difficulty{};
};

std::vector<WorldAct> StoryWorld::Acts() const {
    std::vector<WorldAct> acts;
    for (const ActInfo* info : StoryActs::Of(_season, _difficulty)) {
        WorldAct act{.Id = info->ClassId, .IsOpen = StoryActs::IsFirstStageOpen(*info)};
        // The last two digits: act 1203 is number 3.
        act.Number = info->ClassId % 100;
        act.Name = LanguageManager::GetTypeText(LanguageType::ActName, InNormal(*info));
        if (_difficulty >= Difficulty::Hard) act.Difficulty = GameTexts::GetDifficultyText(_difficulty);
        act.ThumbnailId = info->ThumbnailId;
        act.RewardIconId = info->RewardIconId;
        std::vector<int32_t> stages;
        for (const StageInfo* stage : StoryActs::StagesWithStars(*info)) stages.push_back(stage->ClassId);
        // The hidden stage counts towards the total too, so ten stages and a hidden one make 33
        // stars, and the act is not full without it.
        if (const StageInfo* hidden = StoryActs::HiddenStage(*info)) stages.push_back(hidden->ClassId);
        CountStars(act, stages, &MyPlayer()->StageClearList);
        acts.push_back(std::move(act));
    }
    return acts;
}

std::vector<std::string> StoryWorld::Tabs() const {
    int32_t last = ConstantInfo::GetOverrideConstValue(OverrideConstType::FinalSeasonId);
    std::vector<std::string> seasons;
    // The test of last keeps a single season from getting a tab: 1 gives no tabs at all, 3 gives
    // three.
    for (int32_t season = 1; season <= last && last > 1; season++)
        seasons.push_back(LanguageManager::GetText(LanguageKey::StorySeasonBtnText, season));
    return seasons;
}

void StoryWorld::ChooseTab(int index) {
    std::vector<const ActInfo*> open = StoryActs::OpenActs(Difficulty::Hard, index + 1);
    // A season with no open act leaves the selection untouched and just tells the player why.
    if (open.empty()) return FrontUiManager::ShowToast(LanguageKey::NeedClearPrevSeason);
    // Keeps the present difficulty where it can and lowers it to the highest one open in the new
    // season: coming from Hard to a season open in Normal alone, it picks Normal.
    Difficulty difficulty = std::min(_difficulty, HighestOpen(index + 1));
    // Starts from the last open act and looks for its counterpart in that difficulty; without one,
    // the open act itself is chosen.
    const ActInfo* act = StoryActs::InDifficulty(*open.back(), difficulty);
    Choose(act ? *act : *open.back());
}

}  // namespace

std::unique_ptr<WorldEntrance> MakeStoryWorld(int32_t initActClassId) {
    return std::make_unique<StoryWorld>(initActClassId);
}

}  // namespace vyr
