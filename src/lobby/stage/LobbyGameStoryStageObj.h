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
    void ShowPlace(const std::string& place, int stageNum);  // the posts of its card, and the stage in small on the road
    void SetOpen(bool isOpen);
    bool IsCleared() const { return _clearStar != 0; }
    void SetSelect(bool isSelect);  // only open ones are

    Child<Sprite> NAMED(nextSprite, StartsOff);  // it is still to be played
    Child<Object> NAMED(hurdleInfoContainer, StartsOff);
    Child<Label> NAMED(hurdleAtkLabel, Inside(hurdleInfoContainer));
    Child<Label> NAMED(hurdleDefLabel, Inside(hurdleInfoContainer));

    Children<Picture> NAMED(postTextures, 2);
    Child<Picture> NAMED(stopTexture, StartsOff);   // the ground on which the leader or the scene stands
    Child<Picture> NAMED(sceneTexture, StartsOff);

  protected:
    void ClickSelf() override;

  private:
    bool IsStillToPlay() const;
    void ShowStop(bool isSelected);
    void ShowNext(bool isShown);

    int32_t _clearStar = 0;
    WorldEntranceType _entranceType{};
    Action _clickAction;
    std::optional<float> _nextHeight;
};

}  // namespace vyr
