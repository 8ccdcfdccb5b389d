// What waits in a stage: its stars with their conditions, and the squad on the other side.
#pragma once
#include "data/tables/StageInfo.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {

class CommonUnitIcon;
class PopupStageInfoStar;
class TournamentInstance;

class PopupStageInfo : public PopupBase {
  public:
    struct Values {
        const StageInfo* stage = nullptr;  // none: the next round of the tournament
        int32_t clearStar = 0;             // a bit for each star that the player has
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    void SetTournament(const TournamentInstance& tournament);
    void SetSchool(int32_t classId);
    void SetEnemy(const StageInfo::EnemyTeamData& team);

    Child<Label> NAMED(nameLabel);
    Click NAMED(closeButton, &PopupStageInfo::Close);
    Children<PopupStageInfoStar> NAMED(stars, 3);
    Child<Object> NAMED(enemy);
    Child<Picture> NAMED(schoolTexture, Inside(enemy));
    Child<Label> NAMED(schoolLabel, Inside(enemy));
    Children<CommonUnitIcon> NAMED(unitIcons, 6, Inside(enemy));
};

class PopupStageInfoStar : public Component {
  public:
    void Set(std::string_view condition, bool isReached);

  private:
    Child<Sprite> NAMED(starSprite);
    Child<Label> NAMED(textLabel);
    Child<Sprite> NAMED(doneSprite);
};

}  // namespace vyr
