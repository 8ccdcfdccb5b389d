// What the player has drawn, good by good, the newest first: all, or one kind of them.
#pragma once
#include <vector>

#include "data/enums/GameEnums.h"
#include "data/records/GachaInstances.h"
#include "lobby/gacha/GradeText.h"
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class ListScrollBar;
class RowList;

class LobbyGachaLogObj;

// The screen holds the filtered copy of the log; its rows are LobbyGachaLogObj, which only show an
// entry and keep none of it.
class LobbyGachaLogManager : public LobbyScene {
  public:
    // Must stay in step with SortType, because ShowList compares the two by number. A member added
    // to one needs its twin at the same place in the other.
    CLASS_ENUM(ResultType, int32_t, None, Unit, Coach, SkillPiece, EquipPiece)
    CLASS_ENUM(SortType, int32_t, All, Unit, Coach, SkillPiece, EquipPiece)

    struct GachaLogInfoData {
        int32_t GachaClassId = 0;
        GachaBuyType BuyType{};
        DateTime LogDate;
        LogGachaRewardInstance::GachaResult Result;
        // Worked out once by ShowList for the filter, and used again by the row to choose how it
        // is shown.
        ResultType Kind{};
    };

    SceneType Type() const override { return SceneType::LobbyGachaLog; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "DRAW HISTORY"; }
    bool IsHideBottomMenu() const override { return true; }
    HelpType GetHelpType() const override { return HelpType::Gacha; }
    void InitDetail() override;
    void BackDetail() override;
    void CurrentRefresh() override;

  private:
    void RefreshLogList(bool isThere);
    void ShowList();
    void ClickFilter();
    void ClickOrderType(int index);

    // ShowList rebuilds it whole. The list's callback indexes into it, so its size must match the
    // count given to the list.
    std::vector<GachaLogInfoData> _logList;  // of the chosen kind
    // Starts at the zero value, All, so the screen opens unfiltered.
    SortType _currentSortType{};

    Click NAMED(filterButton, &LobbyGachaLogManager::ClickFilter, Inside(rootObj));
    Child<Label> NAMED(filterLabel, Inside(filterButton));
    Child<RowList> NAMED(logList, Inside(rootObj));
    Child<ListScrollBar> NAMED(scrollBarCollider, Inside(rootObj));  // over the bar that the list draws
};

class LobbyGachaLogObj : public Component {
  public:
    void Set(const LobbyGachaLogManager::GachaLogInfoData& log);

  private:
    void ShowGear(const LogGachaRewardInstance::GachaResult& result);
    void ShowName(const std::string& name, const GradeText& grade, const std::string& note);

    Child<Label> NAMED(typeLabel);
    Child<Sprite> NAMED(tierSprite);
    // Lies inside the sprite, so it goes out of sight with it when the good is no gear.
    Child<Label> NAMED(tierLabel, Inside(tierSprite));
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(noteLabel);
    Child<Label> NAMED(gachaLabel);
    Child<Label> NAMED(dateLabel);
};

}  // namespace vyr
