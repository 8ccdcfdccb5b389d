// The show after a draw: from the shut door of the hall to the list of all that came.
//
//   GachaShowManager* show = GachaShowManager::GetInstance(rootObj);
//   show->totalResult->SetPrevInfo(cycle, point);  // right before a scheduled draw is asked for
//   show->Play(schedule, buyType, drawn, duplicates, rewards, mileageReward);
//   show->SetEndAction(Bound(this, &LobbyGachaManager::EndShow));
//
// The player should own the goods by then, and `duplicates` are those of the drawn ones that became piece
// gold: see ClientPlayerInstance::GetGachaChangeRewardIndex. The end action runs once, when the player has
// closed the list.
//
// A tap leads on where the show waits for one, and hurries what runs; the skip button leads to the next
// Iconic one, or to the list.
#pragma once
#include <algorithm>
#include <array>
#include <memory>

#include "client/RewardGoodShowData.h"
#include "core/common/Collections.h"
#include "lobby/gacha/show/GachaShowStage.h"

namespace vyr {

class GachaShowBoxShow;
class GachaShowCoachResult;
class GachaShowEquipmentResult;
class GachaShowGoodResult;
class GachaShowSkillResult;
class GachaShowTotalResult;
class GachaShowUnitResult;
class GachaShowUnitShow;
class ScreenFill;
struct FilmGrade;
struct GachaScheduleInstance;
enum class BgmType : int32_t;

class GachaShowManager : public GachaShowStage {
  public:
    static GachaShowManager* GetInstance(Object* parent);  // made at its first use; now below this one
    static GachaShowManager* GetInstance();                // none before

    // Draws without a schedule: coupons, choices, what a store sells.
    void Play(GachaType gachaType, int32_t gachaClassId, std::vector<RewardGoodFixed> gachaList,
              std::vector<int32_t> changeRewardIndexList, std::vector<RewardGoodShowData> rewardList);
    void Play(std::shared_ptr<GachaScheduleInstance> schedule, GachaBuyType buyType,
              std::vector<RewardGoodFixed> gachaList, std::vector<int32_t> changeRewardIndexList,
              std::vector<RewardGoodShowData> rewardList, RewardGoodFixed mileageReward);
    void SetEndAction(Action endAction) { _endAction = std::move(endAction); }
    void SetRegachaRefreshAction(Action action) { RegachaRefreshAction = std::move(action); }
    void StopTotalResult() { _coShowTotalResult.Stop(); }  // another draw follows: the show goes on

    // Of a drawn good: somebody whom the player did not have, or one who became common pieces.
    bool IsNew(size_t goodIndex) const;
    bool IsDuplicate(size_t goodIndex) const;
    bool IsFeatured(size_t goodIndex) const;  // an Iconic one whom the draw favours now
    size_t CurrentIndex() const { return size_t(std::max(_currentGachaIndex, 0)); }

    Action RegachaRefreshAction;  // before the next draw is asked for from the list

    Child<GachaShowBoxShow> NAMED(boxShow, Inside(showPanel));
    Child<GachaShowUnitShow> NAMED(unitShow, Inside(showPanel));
    Child<GachaShowUnitResult> NAMED(unitResult, Inside(showPanel), StartsOff);
    Child<GachaShowCoachResult> NAMED(coachResult, Inside(showPanel), StartsOff);
    Child<GachaShowEquipmentResult> NAMED(equipmentResult, Inside(showPanel), StartsOff);
    Child<GachaShowSkillResult> NAMED(skillResult, Inside(showPanel), StartsOff);
    Child<GachaShowTotalResult> NAMED(totalResult, Inside(showPanel));
    Child<Panel> NAMED(skipPanel, StartsOff);
    Click NAMED(skipButton, &GachaShowManager::ClickSkipBtn, Inside(skipPanel));
    Child<Object> NAMED(currentIndexObj, Inside(skipPanel), StartsOff);
    Child<Label> NAMED(currentIndexLabel, Inside(currentIndexObj));
    Child<Panel> NAMED(popupPanel1, StartsOff);  // for popups that the list opens
    Child<Panel> NAMED(popupPanel2, StartsOff);
    Child<ScreenFill> NAMED(curtain);

    void OnReady() override;
    Object* PopupPlace() const override;

  private:
    void SetGachaVideo(GachaType gachaType);
    void HideAllObj();
    std::array<GachaShowGoodResult*, 4> Panels() const;
    void ClickSkipBtn();
    bool PressBackKey();

    Routine CoPlay(int startIndex, int showStep);
    Routine CoPlayIntro();
    Routine CoPlayUnitShow();
    Routine CoPlayCharacter(int index);
    Routine CoPlayEquipment();
    Routine CoPlaySkill();
    void PlaySkillPiece(int index);
    Routine CoPlaySkillPiece(int index);
    void SceneChangeEnd() { _isShowSceneChange = false; }
    void ShowIndex(int index);
    void Greet(const FilmGrade& grade);
    bool IsPickUp(const RewardGoodFixed& good) const;  // the draw favours it now
    static int GetGachaTypeIndex(const Dict<int, int>& gachaRateDict);

    void ShowTotalResult();
    Routine CoShowTotalResult();

    static Ref<GachaShowManager> _instance;
    std::shared_ptr<GachaScheduleInstance> _schedule;  // none for shows without one
    std::vector<RewardGoodFixed> _gachaList;
    std::vector<int32_t> _changeRewardIndexList;
    std::vector<int> _iconicIndexList;
    int _currentGachaIndex = -1;   // told last
    int _greetedLevel = 0;         // the best grade that had its fanfare
    bool _isTimeLineShow = false;  // up to the line-up
    bool _isSkillPiecePlayEnd = false, _isShowSceneChange = false;
    BgmType _prevBgmType{};
    Action _endAction;
    RoutineHandle _coPlay, _coPlaySkillPiece, _coShowTotalResult, _coLoadVideo;
};

}  // namespace vyr
