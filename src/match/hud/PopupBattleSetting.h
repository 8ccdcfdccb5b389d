// What the option button of a match opens: what is played against whom, the settings that count in a match,
// and whether to go on or to give up.
#pragma once
#include <functional>
#include <vector>

#include "data/records/StageInstances.h"
#include "ui/popup/PopupBase.h"
#include "ui/ports/BattlePort.h"

namespace engine {
class Label;
class Picture;
class Widget;
}  // namespace engine

namespace vyr {

class BattleUnit;
class SettingMatchPage;
class StageInfo;
class TabRow;

class PopupBattleSetting : public PopupBase {
  public:
    struct Values {
        BattleStart battle;
        int32_t enemySchoolId = 0;
        float freeBelow = 0;  // for the cards of a live match, which goes on meanwhile
        std::vector<Ref<BattleUnit>> enemyUnits;
        std::vector<int32_t> clearStarProgress;  // by condition; none without a stage
        StageClearInstance::Star clearStar{};    // held already
        std::function<void()> giveUp, close;     // one of them
        std::function<void(bool isShown)> refreshShowDebugText;
    };
    void SetDetail(const Values& values);

    void InitDetail() override;
    bool IsShowBlind() const override;
    float FreeBelow() const override { return _values.freeBelow; }
    void AfterCloseDetail() override;

  private:
    void SelectTab(int index);
    void ShowConditions(const StageInfo& stage);
    void ShowOpponents();
    void ClickGiveUpBtn();
    void GiveUp();

    Values _values;
    bool _isGiveUpClose = false;
    Child<TabRow> NAMED(tabs);
    Child<Widget> NAMED(gamePage);
    Child<Label> NAMED(textLabel, Inside(gamePage));  // what is played
    Child<Widget> NAMED(gameClearStar, Inside(gamePage));
    Children<Widget> NAMED(starRows, 3, Inside(gameClearStar));
    Children<Sprite> NAMED(starSprites, 3, Inside(starRows));
    Children<Label> NAMED(starConditionLabels, 3, Inside(starRows));
    Children<Sprite> NAMED(checkSprites, 3, Inside(starRows));
    Child<Label> NAMED(warningLabel, Inside(gamePage));  // what giving up costs
    Child<Picture> NAMED(enemySchoolTexture, Inside(gamePage));
    Child<Label> NAMED(enemySchoolLabel, Inside(gamePage));
    Children<Widget> NAMED(enemyIconObjs, 6, Inside(gamePage));
    Click NAMED(giveUpButton, &PopupBattleSetting::ClickGiveUpBtn, Inside(gamePage));
    Click NAMED(continueButton, &PopupBattleSetting::Close, Inside(gamePage));
    Child<SettingMatchPage> NAMED(systemPage);
    Click NAMED(closeButton, &PopupBattleSetting::Close);
};

}  // namespace vyr
