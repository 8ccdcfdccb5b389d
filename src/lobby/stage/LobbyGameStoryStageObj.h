// A stage in the row of its act, event or day dungeon.
#pragma once
#include "data/enums/SceneArgTypes.h"
#include "lobby/stage/StageCard.h"

namespace vyr {

class LobbyGameStoryStageObj : public StageCard {
  public:
    using Action = std::function<void(LobbyGameStoryStageObj&)>;

    void Init(WorldEntranceType entranceType, Action clickAction);
    void Set(const vyr::StageInfo& stage, int actNum, int stageNum, int32_t clearStar);
    void SetOpen(bool isOpen);
    void SetSelect(bool isSelect);  // only open ones are

    Child<Sprite> NAMED(nextSprite, StartsOff);  // it is still to be played
    Child<Object> NAMED(hurdleInfoContainer, StartsOff);
    Child<Label> NAMED(hurdleAtkLabel, Inside(hurdleInfoContainer));
    Child<Label> NAMED(hurdleDefLabel, Inside(hurdleInfoContainer));

  protected:
    void ClickSelf() override;

  private:
    bool IsStillToPlay() const;
    void ShowNext(bool isShown);

    int32_t _clearStar = 0;
    WorldEntranceType _entranceType{};
    Action _clickAction;
    std::optional<float> _nextHeight;
};

}  // namespace vyr
