// The base of the panels on which the show reveals one drawn good.
#pragma once
#include "data/tables/RewardGood.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class GachaShowManager;

class GachaShowGoodResult : public Component {
  public:
    void Init(GachaShowManager* manager);
    void Show(const RewardGoodFixed& good);  // hidden still, but for its ground; the good may be none
    Routine CoFirstShow();                   // before the first good of a show
    Routine CoShow(RewardGoodFixed good);    // reveals it
    void Hide();
    bool IsShow() const { return _isShow; }

  protected:
    virtual void InitDetail() = 0;
    virtual void ShowDetail(const RewardGoodFixed& good) = 0;
    virtual Routine CoFirstShowDetail() = 0;
    virtual Routine CoShowDetail(RewardGoodFixed good) = 0;
    virtual void HideDetail() {}

    Wait Pause(float seconds) const;  // a tap of the player ends it
    bool IsHurried() const;           // there was one since the good began
    // It falls into its place and becomes visible meanwhile.
    Routine CoShowIcon(Ref<Object> part, float startScale, float time, float delay = 0);

    GachaShowManager* _manager = nullptr;

  private:
    bool _isShow = false;
};

}  // namespace vyr
