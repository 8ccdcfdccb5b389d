// A coach's page: who it is, and what it does for its squad at the level and rank that the player tries out.
#pragma once
#include "engine/Component.h"
#include "ui/stat/OverallGauge.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {

class CoachInfo;
class CommonCoachIcon;
class LobbyCharacterBookManager;

class LobbyCharacterBookCoach : public Component {
  public:
    void Init(LobbyCharacterBookManager* manager, const CoachInfo& coach);

  private:
    void ShowFacts();
    void StatRefresh();
    Routine CoStatRefresh();
    void ClickPreviewBtn();
    void CloseCustomPopup(int32_t level, int32_t rank);

    Ref<LobbyCharacterBookManager> _manager;
    const CoachInfo* _coach = nullptr;
    int32_t _previewLevel = 1, _previewRank = 1;
    Ref<CommonCoachIcon> _icon;
    OverallGauge _overallGauge;
    int32_t _shownOverall = 0;
    RoutineHandle _coStatRefresh;

    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Picture> NAMED(schoolTexture);
    Child<Label> NAMED(schoolLabel);
    Child<Label> NAMED(typeLabel);
    Child<Label> NAMED(levelLabel);
    Child<Label> NAMED(rankLabel);
    Child<Label> NAMED(statDetailLabel);
    Child<Sprite> NAMED(overallProgressSprite);
    Child<Label> NAMED(overallLabel);
    Click NAMED(previewButton, &LobbyCharacterBookCoach::ClickPreviewBtn);
};

}  // namespace vyr
