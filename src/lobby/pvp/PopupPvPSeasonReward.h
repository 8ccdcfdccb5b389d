// What a season brings for which rank or how many points, and where the player stands.
//
//   PopupManager::Show<PopupPvPSeasonReward>(RankContentType::Pvp);
#pragma once
#include "data/enums/GameEnums.h"
#include "data/tables/RewardGood.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {

class Countdown;
class PopupPvPSeasonRewardObj;
class RowList;

class PopupPvPSeasonReward : public PopupBase {
  public:
    using Values = RankContentType;
    void InitDetail() override;
    void SetDetail(const Values& rankContentType) { _rankContentType = rankContentType; }
    void ShowDetail() override;

    // One grade of the season, of any kind of match.
    struct Step {
        int32_t FirstRanking = 0, LastRanking = 0;  // 0: it asks for none
        int32_t NeedPoint = 0;
        std::vector<RewardGoodFixed> Goods;
        int32_t CoolTimeStackCount = 0;  // coins that come by themselves; 0: none
        int32_t TitleClassId = 0;        // 0: none
    };

  private:
    std::string Title() const;
    void ReadSteps();
    template <class Grade>
    void AddSteps(const std::vector<Grade>& grades, bool isRanked);

    RankContentType _rankContentType{};
    std::vector<Step> _steps;
    int _currentMyRewardIndex = -1;

    Child<Label> NAMED(titleLabel);
    Child<Countdown> NAMED(remainTime);
    Child<Label> NAMED(seasonRewardLabel);
    Child<Label> NAMED(timeRewardLabel);
    Child<RowList> NAMED(stepList);
    Click NAMED(closeButton, &PopupPvPSeasonReward::Close);
};

class PopupPvPSeasonRewardObj : public Component {
  public:
    void Set(const PopupPvPSeasonReward::Step& step, RankContentType content, bool isMy);

  private:
    void SetRanking(const PopupPvPSeasonReward::Step& step);

    Beside<Sprite> NAMED(_ground);
    Child<Object> NAMED(myObj);
    Child<Label> NAMED(rankingLabel);
    Child<Label> NAMED(pointLabel);
    Child<Picture> NAMED(titleTexture);
    Child<Label> NAMED(titleNameLabel, Inside(titleTexture));
    Child<Label> NAMED(rubyLabel);
    Child<Sprite> NAMED(coinSprite);
    Child<Label> NAMED(coinLabel);
    Child<Object> NAMED(coolTimeObj);
    Child<Label> NAMED(coolTimeLabel, Inside(coolTimeObj));
};

}  // namespace vyr
