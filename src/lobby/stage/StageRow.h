// Stages side by side, as many as there are. The player's leader runs at the chosen one.
//
//   Child<StageRow> NAMED(stageRow, Inside(rootObj));
//   stageRow->Init(WorldEntranceType::Story, Bound(this, &Screen::ClickStageObj));
//   stageRow->Show(stages, "training");
//   stageRow->SelectNext();
#pragma once
#include "lobby/stage/LobbyGameStoryStageObj.h"
#include "ui/Rows.h"

namespace engine {
class ScrollView;
}

namespace vyr {

class CommonUnitAnimator;
class LobbyScene;

class StageRow : public Component {
  public:
    struct Entry {
        const StageInfo* Stage = nullptr;
        int ActNum = 0, StageNum = 0;
        int32_t ClearStar = 0;
        bool IsOpen = false;
    };

    void Init(WorldEntranceType entrance, LobbyGameStoryStageObj::Action clicked);
    // Along the road of a place: see ActRoad.
    void Show(const std::vector<Entry>& stages, const std::string& place);
    ScrollView* GetScrollView() const;
    LobbyGameStoryStageObj* Find(int32_t stageClassId) const;

    void Select(int32_t stageClassId);  // 0: none
    void SelectWithScroll(int32_t stageClassId);
    void SelectNext();  // the last open one that was not cleared; the last one of all when all are open

    // A stage opens before the player's eyes, once the screen has entered; `announce` may show more before.
    // During a new login the end waits.
    Routine CoStartOpenEffect(int32_t stageClassId, Ref<LobbyScene> screen,
                              std::function<Routine()> announce = nullptr);

    static void ShowLeader(CommonUnitAnimator& figure);

  private:
    void MoveScrollView(int index);
    Object* StopBefore(int32_t stageClassId) const;  // none for the first stage
    float WayFrom(const Object& stop) const;         // of the leader
    void RunFrom(const Object& stop);
    void Stand();

    WorldEntranceType _entrance{};
    LobbyGameStoryStageObj::Action _clicked;
    Rows<LobbyGameStoryStageObj> _stageObjList;

    Beside<ScrollView> NAMED(_scrollView);
    Child<Grid> NAMED(stageObjGrid);
    Template<LobbyGameStoryStageObj> NAMED(_stageObjPref, Inside(stageObjGrid));
    Child<CommonUnitAnimator> NAMED(_leader, StartsOff);
};

}  // namespace vyr
