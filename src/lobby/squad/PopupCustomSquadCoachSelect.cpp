/*
 * Fills a list with cards for the coaches that the book rules let through, and keeps one pointer
 * to the chosen coach, from which both the label and the marks on the cards follow. InitDetail
 * gathers the coaches, SetDetail takes over the caller's choice, and a tap goes through
 * SelectCoach to RefreshSelectObj. The caller hears of the choice only in CloseDetail.
 */
#include "lobby/squad/PopupCustomSquadCoachSelect.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/UnitOrder.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "lobby/squad/CoachBuffText.h"
#include "lobby/squad/PopupDeckCoachSelectObj.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::PopupCustomSquadCoachSelect)

namespace vyr {

void PopupCustomSquadCoachSelect::InitDetail() {
    for (const auto& [classId, info] : InfoManager::CoachInfos()) {
        if (info->IsShowBook || UnitOrder::IsShowBookCharacter(classId, true)) _coachList.push_back(info);
    }
    coaches->dragPanel->Init<PopupDeckCoachSelectObj>(
        nullptr, [this](int index, PopupDeckCoachSelectObj& obj) { SetObj(index, obj); });
}

void PopupCustomSquadCoachSelect::SetDetail(const Values& values) {
    _values = values;
    // Looked up in the whole table and not in _coachList, so a coach left out of the list can
    // still be the choice: the label tells of him, no card is marked, and closing hands him over.
    _selected = InfoManager::CoachInfos().Find(values.coachClassId);
    RefreshSelectObj(true);
}

void PopupCustomSquadCoachSelect::SetObj(int index, PopupDeckCoachSelectObj& obj) {
    const CoachInfo& info = *_coachList[static_cast<size_t>(index)];
    auto choose = [this, &info] { SelectCoach(info); };
    std::function<void()> showDetail;
    if (_values.detailClicked) showDetail = [this, &info] { _values.detailClicked(info); };
    if (std::shared_ptr<CoachInstance> coach = MyPlayer()->GetOwnCoach(info.ClassId))
        obj.Set(coach, choose, showDetail);
    else
        obj.Set(info, choose, showDetail);
    // Comparing addresses is enough, since _selected and the list both point into the same table
    // of coaches.
    obj.SetSelect(&info == _selected);
}

void PopupCustomSquadCoachSelect::RefreshSelectObj(bool isResetPosition) {
    std::shared_ptr<CoachInstance> coach = _selected ? MyPlayer()->GetOwnCoach(_selected->ClassId) : nullptr;
    buffLabel->SetText(!_selected ? LanguageManager::GetText(LanguageKey::SelectCoach)
                       : coach    ? CoachBuffText(*coach)
                                  : CoachBuffText(*_selected, 1, 1));
    coaches->SetCount(static_cast<int>(_coachList.size()), isResetPosition);
}

void PopupCustomSquadCoachSelect::SelectCoach(const CoachInfo& info) {
    if (&info == _selected) return;
    _selected = &info;
    RefreshSelectObj(false);
}

void PopupCustomSquadCoachSelect::CloseDetail() {
    // An unchanged choice is reported too; only without any choice does the caller hear nothing.
    if (_selected && _values.chosen) _values.chosen(*_selected);
}

}  // namespace vyr
