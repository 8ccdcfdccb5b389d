// The chance of every good of a draw: first those of the grades, then good by good.
#pragma once
#include <memory>
#include <vector>

#include "lobby/gacha/GradeText.h"
#include "lobby/gacha/chances/GachaChances.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonItemIcon;
class GachaGradeHead;
class ListScrollBar;
class RowList;
struct GachaScheduleInstance;

class PopupGachaProbabilityObj : public Component {
  public:
    void Init();
    void SetGroup(const GradeText& grade, double percentage);
    void SetObject(const GachaChances::Line& line);

    static std::string FormattedPercentage(double percentage);

  private:
    static std::string NameOf(const GachaChances::Line& line);
    void ClickGood();

    Child<GachaGradeHead> NAMED(gradeHead);
    Click NAMED(entityObj, &PopupGachaProbabilityObj::ClickGood);
    Child<Object> NAMED(iconObj, Inside(entityObj));
    Child<Sprite> NAMED(tierSprite, Inside(entityObj));
    Child<Label> NAMED(tierLabel, Inside(tierSprite));
    Child<Label> NAMED(nameLabel, Inside(entityObj));
    Child<Object> NAMED(pickUpObj, Inside(entityObj));
    Child<Label> NAMED(percentageLabel, Inside(entityObj));
    Ref<CommonItemIcon> _icon;
};

class PopupGachaProbability : public PopupBase {
  public:
    struct Values {
        const GachaInfo* gacha = nullptr;
        std::shared_ptr<GachaScheduleInstance> schedule;  // none: nothing is in favour
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    struct ObjInfo {  // a row: a line of goods, or the head of a grade
        const GachaChances::Line* Good = nullptr;
        const GachaChances::Grade* Grade = nullptr;
    };
    GradeText TextOf(int32_t grade) const;
    void ListRows();

    std::unique_ptr<GachaChances> _chances;
    std::vector<ObjInfo> _objInfoList;
    Rows<GachaGradeHead> _totals;

    Child<Label> NAMED(unifiedInfoLabel);
    Child<Object> NAMED(totalGrid);
    Template<GachaGradeHead> NAMED(totalPattern, Inside(totalGrid));
    Child<RowList> NAMED(goodsList);
    Child<ListScrollBar> NAMED(scrollBarCollider);  // over the bar that the list draws
    Click NAMED(closeButton, &PopupGachaProbability::Close);
};

}  // namespace vyr
