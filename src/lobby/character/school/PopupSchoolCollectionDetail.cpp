/*
 * Fills a popup with one row for each step of a collection and scrolls it to the step that matters
 * now. SetDetail works out the progress, fills the rows and leaves an index behind; ShowDetail
 * turns that index into a scroll distance, so it needs SetDetail to have run first.
 */
#include "lobby/character/school/PopupSchoolCollectionDetail.h"

#include "core/common/FormatText.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::PopupSchoolCollectionDetail)
COMPONENT(vyr::PopupSchoolCollectionDetailObj)

namespace vyr {

void PopupSchoolCollectionDetail::SetDetail(const Values& values) {
    const auto* data = values.info ? values.info->CollectDatas.Find(values.type) : nullptr;
    if (!data) return;
    SchoolProgress progress(*values.info, values.type);
    totalStatLabel->SetText(progress.BonusText());
    int count = static_cast<int>(data->Steps.size());
    // Starts at the last row, which is where the list opens while no step is reached. With steps
    // 100, 60, 40, 20 and 45 percent, rows 2 and 3 are on and the index ends at 2.
    _lastOnIndex = count - 1;
    _objList.Show(*objPattern, count, [&](int i, PopupSchoolCollectionDetailObj& obj) {
        const SchoolCollectionInfo::CollectStep& step = data->Steps[static_cast<size_t>(i)];
        bool isOn = progress.Percent >= step.Percent;
        if (isOn) _lastOnIndex = std::min(_lastOnIndex, i);
        obj.Set(step, isOn);
    });
}

void PopupSchoolCollectionDetail::ShowDetail() {
    scrollView->ResetPosition();
    // With cells 100 high, index 5 and a window of 400, the row ends at 600 and the list moves by
    // 200. A row that already fits gives zero or less.
    float missing = objGrid->CellHeight * float(_lastOnIndex + 1) - scrollView->GetPanel()->ClipSize().y;
    if (missing > 0) scrollView->MoveBy({0, missing, 0});
}

void PopupSchoolCollectionDetailObj::Set(const SchoolCollectionInfo::CollectStep& step, bool isOn) {
    bgSprite->SetName(isOn ? "collection_bg_on" : "collection_bg_off");
    checkSprite->SetActive(isOn);
    statSprite->SetName("stat_icon_" + EnumName(step.Stat));
    rateLabel->SetText(FormatText("{0}%", step.Percent));
    statLabel->SetText(SchoolProgress::BonusText(step.Stat, step.AddStat));
    for (Label* label : {rateLabel.Get(), statLabel.Get()})
        label->SetColor(isOn ? Color{1, 1, 1} : Color::Grey(0.5f, 1));
}

}  // namespace vyr
