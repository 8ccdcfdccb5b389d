// The story so far, to be seen again: the episodes of a season, and the scenes of each that are open.
#pragma once
#include "data/tables/StoryReplayInfo.h"
#include "lobby/shell/LobbyScene.h"
#include "ui/Rows.h"

namespace engine {
class Grid;
class Label;
class ScrollView;
}  // namespace engine

namespace vyr {

class LobbyDialogCard;
class LobbyGameMirel;
class TabRow;

class LobbyDialogManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyDialog; }
    ShowLobbyContainerType ShowLobbyMenuType() const override { return ShowLobbyContainerType::None; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "STORY REPLAY"; }
    void InitDetail() override;
    void BackDetail() override;  // from the scenes to the episodes first

  private:
    enum class ShowType { StoryReplay, Dialog };

    void ShowStoryReplayList();
    void ShowSeason(int32_t seasonId);  // or why it can't be seen yet
    void ShowDialogList(const StoryReplayInfo& info);
    void RefreshShowType(ShowType type);

    ShowType _currentShowType{};
    int32_t _selectSeasonId = 0;  // none yet
    Rows<LobbyDialogCard> _storyReplays, _dialogs;

    Child<LobbyGameMirel> NAMED(mirelObj, Inside(rootObj));
    Child<TabRow> NAMED(seasonTabs, Inside(rootObj));
    Child<Object> NAMED(storyReplayObj, Inside(rootObj));
    Child<ScrollView> NAMED(storyReplayScroll, Inside(storyReplayObj));
    Child<Grid> NAMED(storyReplayGrid, Inside(storyReplayScroll));
    Template<LobbyDialogCard> NAMED(storyReplayPref, Inside(storyReplayGrid));
    Child<Object> NAMED(dialogObj, Inside(rootObj));
    Child<Label> NAMED(titleLabel, Inside(dialogObj));
    Child<ScrollView> NAMED(dialogScroll, Inside(dialogObj));
    Child<Grid> NAMED(dialogGrid, Inside(dialogScroll));
    Template<LobbyDialogCard> NAMED(dialogPref, Inside(dialogGrid));
};

}  // namespace vyr
