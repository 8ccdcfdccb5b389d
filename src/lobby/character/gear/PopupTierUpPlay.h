// Celebrates a player's new tier: he runs in and cheers, his strength counts up, and each stat that has risen
// is told.
#pragma once
#include <functional>
#include <memory>

#include "data/enums/GameEnums.h"
#include "data/records/RecordNames.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonEffect;
class CommonUnitAnimator;
class GachaBackdrop;
class TierStars;

// One row for a risen stat. Set fills it unseen, PlayShow then reveals it, so the rows can all be
// laid out before the first one appears.
class PopupTierUpPlayStatObj : public Component {
  public:
    void Set(const std::string& icon, const std::string& name, int32_t gain);  // still to be revealed
    void PlayShow();

  private:
    // Its alpha hides or shows the row as a whole.
    Beside<Widget> NAMED(_widget);
    Child<Sprite> NAMED(bgSprite1);  // the bar
    Child<Sprite> NAMED(bgSprite2);  // its inside
    Child<Sprite> NAMED(iconSprite);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(valueLabel);
};

class PopupTierUpPlay : public PopupBase {
  public:
    struct Values {
        // Neither may be null, as both are read without a check. They have to be two separate
        // states, since the gains are the difference between them.
        std::shared_ptr<const UnitInstance> before, after;
        // Called after the popup has closed; may be empty.
        std::function<void()> closed;
    };
    bool IsShowBlind() const override { return false; }
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void AfterCloseDetail() override;

  private:
    Routine CoPlay();
    Routine CoShowOverall();

    Values _values;
    // One row for each stat with a gain, in the order of UnitInfo::StatTypes.
    Rows<PopupTierUpPlayStatObj> _rows;
    // Made once in InitDetail, then hidden and played again at each showing.
    std::vector<Ref<CommonEffect>> _effects;
    // Resting places from the layout, from which each showing starts.
    glm::vec3 _unitPlace{0.0f}, _overallPlace{0.0f};

    Child<GachaBackdrop> NAMED(backdrop);
    Child<Object> NAMED(tierUpEffectObj);
    Child<CommonUnitAnimator> NAMED(unitAnimator);
    Child<TierStars> NAMED(tierStars);
    Child<Object> NAMED(overallObj, StartsOff);
    Child<Label> NAMED(overallLabel, Inside(overallObj));
    Child<Label> NAMED(gainLabel, Inside(overallObj));
    Child<Grid> NAMED(statGrid);
    Template<PopupTierUpPlayStatObj> NAMED(statPattern, Inside(statGrid));
    Click NAMED(okButton, &PopupTierUpPlay::Close);
};

}  // namespace vyr
