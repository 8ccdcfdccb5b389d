// Asks once more when players who have grown, or are rare, are to be given up.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "data/records/RecordNames.h"
#include "ui/popup/PopupBase.h"

namespace vyr {

class RowList;

class PopupOverallMakeWarning : public PopupBase {
  public:
    struct Values {
        std::vector<std::shared_ptr<UnitInstance>> units;
        std::function<void()> make;
    };
    static bool IsValuable(const UnitInstance& unit);

    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    void ClickMakeBtn();

    Values _values;

    Child<RowList> NAMED(unitList);
    Click NAMED(closeButton, &PopupOverallMakeWarning::Close);
    Click NAMED(makeButton, &PopupOverallMakeWarning::ClickMakeBtn);
};

}  // namespace vyr
