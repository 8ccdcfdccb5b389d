/*
 * Shows one card for each coach in the player's list that passes IsBorned, and keeps the tapped
 * one as a pending choice in _selectCoachId. The squad itself stays as it was until ChangeCoach,
 * reached through a confirming popup, writes the choice into the shared deck and closes. Refresh
 * rebuilds ids and cards together, while RefreshSelectObj only renews the label and the marks.
 * ShowDetail relies on the cards that Refresh has laid out.
 */
#include "lobby/squad/PopupDeckCoachSelect.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/records/CoachInstance.h"
#include "data/records/DeckInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/squad/CoachBuffText.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupDeckCoachSelect)

namespace vyr {

void PopupDeckCoachSelect::SetDetail(const Values& values) {
    _values = values;
    // The deck must be set, as its coach is the first choice and Refresh marks his card.
    _selectCoachId = _values.deck->CoachId;
    Refresh();
}

void PopupDeckCoachSelect::Refresh() {
    _coachIds.clear();
    for (const auto& [id, coach] : MyPlayer()->CoachList) {
        if (coach->IsBorned()) _coachIds.push_back(id);
    }
    // Card i always stands for _coachIds[i]. The marks and the scrolling depend on this, so the
    // ids must not change without the cards being shown anew.
    _objs.Show(*objPattern, static_cast<int>(_coachIds.size()), [&](int i, PopupDeckCoachSelectObj& obj) {
        // The id is copied into the actions, so a later tap does not depend on the place in
        // _coachIds.
        uint64_t id = _coachIds[static_cast<size_t>(i)];
        auto showDetail = [this, id] { SelectCoachDetail(id); };
        obj.Set(
            MyPlayer()->GetCoach(id), [this, id] { SelectCoach(id); },
            _values.isDetailLocked ? std::function<void()>() : showDetail);
    });
    RefreshSelectObj();
}

// The line of the squad's coach comes first.
void PopupDeckCoachSelect::ShowDetail() {
    constexpr int inLine = 4;
    scrollView->Stop();
    scrollView->ResetPosition();
    for (int i = 0; i < _objs.Count(); i++) {
        if (_coachIds[static_cast<size_t>(i)] != _selectCoachId) continue;
        // Integer division finds the first card of the line: for i = 6 it is 6 / 4 * 4 = 4. If
        // that card lies at y = -200 and card 0 at 0, way is -200 and the content moves up by 200.
        // A coach without a card leaves the view at the top.
        float way = _objs[i / inLine * inLine].GetObject()->LocalPosition().y -
                    _objs[0].GetObject()->LocalPosition().y;
        scrollView->MoveBy({0, -way, 0});
    }
    scrollView->Restrict();
}

void PopupDeckCoachSelect::RefreshSelectObj() {
    std::shared_ptr<CoachInstance> coach = MyPlayer()->GetCoach(_selectCoachId);
    buffLabel->SetText(coach ? LanguageManager::GetTypeText(LanguageType::CoachName, coach->ClassId()) +
                                   ": " + CoachBuffText(*coach)
                             : LanguageManager::GetText(LanguageKey::DeckEmptyCoach));
    for (int i = 0; i < _objs.Count(); i++)
        _objs[i].SetSelect(_coachIds[static_cast<size_t>(i)] == _selectCoachId);
}

void PopupDeckCoachSelect::SelectCoach(uint64_t coachId) {
    _selectCoachId = coachId;
    RefreshSelectObj();
}

void PopupDeckCoachSelect::SelectCoachDetail(uint64_t coachId) {
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyCoach, SceneLobbyCoachArg{coachId},
                                               Bound(this, &PopupDeckCoachSelect::BackRefresh));
}

void PopupDeckCoachSelect::BackRefresh() {
    // The pending choice outlives the visit to the coach's screen, because Refresh leaves
    // _selectCoachId alone.
    Refresh();
    if (_values.backRefreshed) _values.backRefreshed();
}

void PopupDeckCoachSelect::ClickChangeBtn() {
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::ChangeDeckCoachText),
                                    Bound(this, &PopupDeckCoachSelect::ChangeCoach), nullptr);
}

void PopupDeckCoachSelect::ChangeCoach() {
    _values.deck->CoachId = _selectCoachId;
    Close();
}

void PopupDeckCoachSelect::CloseDetail() {
    if (_values.refresh) _values.refresh();
}

}  // namespace vyr
