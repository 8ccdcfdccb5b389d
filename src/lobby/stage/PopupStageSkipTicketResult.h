// What skipped matches have brought: a row for each, then all together. Meanwhile the player's experience
// grows, and the count of the good that the player was looking for.
#pragma once
#include "lobby/stage/PopupStageSkipTicket.h"
#include "lobby/stage/StageEntrance.h"
#include "ui/Rows.h"

namespace engine {
class ProgressBar;
class ScrollView;
}  // namespace engine

namespace vyr {

class CommonEffect;
class CommonItemIcon;
class PopupStageSkipTicketResultObj;

class PopupStageSkipTicketResult : public PopupBase {
  public:
    struct Values {
        StageEntrance entrance;
        RewardGoodFixed targetGood;  // its count is the one wanted
        PopupStageSkipTicket::Result result;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void ShowCompleteDetail() override;
    void PressBackKey() override;
    void OnEnable() override;

  private:
    void FillRows();
    void RefreshTargetGoodCount();
    void SetPlusExp(float plus);
    Routine CoShowRewardPlay();
    Routine CoShowRest();
    void ShowRow(int index);
    Routine CoFlyToTarget(Ref<Object> found);
    void Finish();
    void ClickSkipBtn();

    Values _values;
    int32_t _currentTargetGoodCount = 0;
    bool _isSkipping = false, _isPlaying = false, _hasBegun = false;
    Rows<PopupStageSkipTicketResultObj> _objList;
    Ref<CommonItemIcon> _targetGoodIcon;
    Ref<CommonEffect> _flight, _arrival;

    Child<Label> NAMED(playerNameLabel);
    Child<Label> NAMED(playerLevelLabel);
    Child<ProgressBar> NAMED(playerExpProgress);
    Child<Label> NAMED(playerExpProgressLabel);
    Child<Label> NAMED(playerPlusExpLabel);
    Child<Object> NAMED(targetObj);
    Child<Object> NAMED(targetIconObj, Inside(targetObj));
    Child<Label> NAMED(targetCountLabel, Inside(targetObj));
    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(objGrid, Inside(scrollView));
    Template<PopupStageSkipTicketResultObj> NAMED(_objPref, Inside(objGrid));
    Click NAMED(skipButton, &PopupStageSkipTicketResult::ClickSkipBtn);
    Click NAMED(okButton, &PopupStageSkipTicketResult::Close);
};

class PopupStageSkipTicketResultObj : public Component {
  public:
    void Set(const std::string& rewardName, const std::vector<RewardGoodFixed>& rewards,
             const RewardGoodFixed& targetGood, const StageEntrance& entrance, bool isFinal);
    void HideIcons();
    void PlayIcons(bool isAtOnce);
    int32_t TargetGoodCount() const { return _targetGoodCount; }  // won in this match
    Object* TargetIcon() const;  // the good that was looked for; none when it isn't there

  private:
    std::vector<Ref<CommonItemIcon>> _icons;
    int _iconCount = 0, _targetIndex = -1;
    int32_t _targetGoodCount = 0;

    Child<Sprite> NAMED(bgSprite);
    Child<Label> NAMED(nameLabel);
    Child<Object> NAMED(iconRow);
};

}  // namespace vyr
