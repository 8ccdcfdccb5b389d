// Reveals pieces of gear or of a skill: their icon falls together part by part, shines, and makes room for
// the next.
#pragma once
#include "core/common/Collections.h"
#include "lobby/gacha/show/GachaShowGoodResult.h"

namespace engine {
class Label;
}

namespace vyr {

class CommonEffect;
class CommonItemIcon;

class GachaShowPieceResult : public GachaShowGoodResult {
  public:
    Child<Object> NAMED(itemIconObj);
    Child<Label> NAMED(goodNameLabel);

  protected:
    struct Part {
        Object* What;
        glm::vec2 Spark;  // when it is there
        float SparkSize;
    };
    virtual Part MarkOf(CommonItemIcon& icon) = 0;              // its tier, or what kind of skill it is
    virtual int32_t EffectOf(const RewardGoodFixed& good) = 0;  // of its rarity; 0: none
    virtual void ShowLight(const RewardGoodFixed& good) {}      // behind it
    virtual bool IsCommon(const RewardGoodFixed& good) = 0;     // it makes room sooner

    void InitDetail() override;
    void ShowDetail(const RewardGoodFixed& good) override;
    Routine CoFirstShowDetail() override { co_return; }
    Routine CoShowDetail(RewardGoodFixed good) override;

  private:
    void PlaySpark(size_t index, const Part& part);

    Ref<CommonItemIcon> _itemIcon;
    std::vector<Ref<CommonEffect>> _iconEffectList;
    Dict<int32_t, Ref<CommonEffect>> _effectList{Present};  // by their ids
};

}  // namespace vyr
