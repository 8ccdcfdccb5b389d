// What a stat is good for, beside the stat that was touched.
#pragma once
#include "data/enums/GameEnums.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class PopupStatDetail : public PopupBase {
  public:
    struct Values {
        StatType stat = StatType::None;
        Ref<Object> beside;
    };
    void SetDetail(const Values& values);
    void ShowDetail() override;

  private:
    Click NAMED(closeArea, &PopupStatDetail::Close);  // all around
    Child<Object> NAMED(bubbleObj);
    Child<Label> NAMED(statDetailLabel, Inside(bubbleObj));
};

}  // namespace vyr
