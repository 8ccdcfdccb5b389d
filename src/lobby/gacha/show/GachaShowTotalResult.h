// The last screen of the show: all that was drawn, what became of those whom one has already, and how far the
// draws have come on their bar.
#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "client/RewardGoodShowData.h"
#include "engine/Component.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {

class GachaBackdrop;
class GachaInfo;
class GachaShowManager;
class GachaShowTotalResultIcon;
class GachaShowTotalResultMileageIcon;
class Price;
struct GachaDraw;
struct GachaScheduleInstance;

class GachaShowTotalResult : public Component {
  public:
    using Goods = std::vector<RewardGoodFixed>;

    void Init(GachaShowManager* manager);
    // The player's cycle and points in that draw before it is asked for; 0 and 0 for the first one.
    void SetPrevInfo(uint8_t rewardCycle, int32_t mileagePoint) {
        _prevRewardCycle = rewardCycle;
        _prevMileagePoint = mileagePoint;
    }
    void Set(std::shared_ptr<GachaScheduleInstance> schedule, GachaBuyType buyType, const Goods& gachaList,
             const std::vector<int32_t>& changeRewardIndexList, std::vector<RewardGoodShowData> rewardList,
             const RewardGoodFixed& mileageReward);
    void Set(int32_t gachaClassId, const Goods& gachaList, const std::vector<int32_t>& changeRewardIndexList,
             std::vector<RewardGoodShowData> rewardList);
    void Show();
    void Hide();
    bool IsShow() const { return _isShow; }
    bool CanClose() const { return _canClose; }

    Child<GachaBackdrop> NAMED(bgTexture);
    Child<Label> NAMED(titleLabel);
    Child<Object> NAMED(rowObj);
    Child<Object> NAMED(resultObj, Inside(rowObj));
    Child<Object> NAMED(resultGrid, Inside(resultObj));
    Template<GachaShowTotalResultIcon> NAMED(iconPattern, Inside(resultGrid));
    Child<Object> NAMED(bonusObj, Inside(rowObj));
    Child<GachaShowTotalResultIcon> NAMED(bonusGachaResultObj, Inside(bonusObj));
    Child<Object> NAMED(mileageObj);
    Child<Label> NAMED(currentMileageLabel, Inside(mileageObj));
    Child<ProgressBar> NAMED(mileageProgressBar, Inside(mileageObj));
    Template<GachaShowTotalResultMileageIcon> NAMED(mileagePattern, Inside(mileageProgressBar));
    Child<Object> NAMED(btnGrid);
    Click NAMED(closeBtnObj, &GachaShowTotalResult::ClickCloseBtn, Inside(btnGrid));
    Click NAMED(reGachaBtnObj, &GachaShowTotalResult::ClickReGachaBtn,
                Inside(btnGrid));  // the same once more
    Child<Label> NAMED(reGachaLabel, Inside(reGachaBtnObj));
    Child<Price> NAMED(reGachaPrice, Inside(reGachaBtnObj));

  private:
    void SetGoods(int32_t gachaClassId, const Goods& gachaList, const std::vector<int32_t>& changed);
    static glm::vec3 PlaceOf(int index, int count, int perLine);  // in the list
    bool ShowsDuplicates(const GachaInfo* gacha) const;
    std::vector<GachaShowTotalResultIcon*> Icons() const;  // in the order of the draw

    Routine CoPlay();
    Routine CoShowIcons();
    void FindMileageReward();
    std::optional<RewardGoodFixed> FindGainBesides() const;  // that no drawn good explains
    void PlayEnd();
    void ClickCloseBtn();
    GachaDraw NextDraw() const;  // a free one is followed by a paid one
    void ShowNextDraw();
    void ClickReGachaBtn();
    void ShowBuyPropertyPopup();

    const GachaInfo& Gacha() const;
    int32_t MileageEnd(uint8_t rewardCycle) const;  // 0: it has no steps
    void RefreshMileageReward(bool fixProgress);
    void RefreshMileageProgress();
    void ShowMileage(float point, int32_t end);

    GachaShowManager* _manager = nullptr;
    std::shared_ptr<GachaScheduleInstance> _schedule;  // none for draws without one
    GachaBuyType _currBuyType{};
    RewardGoodFixed _mileageReward;
    Goods _became;  // the drawn goods, or the common pieces in their place
    std::vector<RewardGoodShowData> _rewardList;
    std::vector<int> _mileageRewardIndexList;
    Rows<GachaShowTotalResultIcon> _gachaRewardIconList;
    Rows<GachaShowTotalResultMileageIcon> _mileageRewardIconList;
    bool _isShow = false, _canClose = false, _hasBonus = false;
    uint8_t _prevRewardCycle = 0;
    int32_t _prevMileagePoint = 0;
};

}  // namespace vyr
