#include "lobby/squad/PopupDeckCoachSelect.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/records/CoachInstance.h"
#include "data/records/DeckInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/squad/CoachBuffText.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonCoachIcon.h"

COMPONENT(vyr::PopupDeckCoachSelect)
COMPONENT(vyr::PopupDeckCoachSelectObj)

namespace vyr {

void PopupDeckCoachSelect::SetDetail(const Values& values) {
    _values = values;
    _selectCoachId = _values.deck->CoachId;
    Refresh();
}

void PopupDeckCoachSelect::Refresh() {
    std::vector<std::shared_ptr<CoachInstance>> coaches;
    for (const auto& [id, coach] : MyPlayer()->CoachList) {
        if (coach->IsBorned()) coaches.push_back(coach);
    }
    _objs.Show(*objPattern, static_cast<int>(coaches.size()), [&](int i, PopupDeckCoachSelectObj& obj) {
        obj.Set(
            coaches[static_cast<size_t>(i)], [this](uint64_t id) { SelectCoach(id); },
            _values.isDetailLocked ? PopupDeckCoachSelectObj::CoachAction()
                                   : [this](uint64_t id) { SelectCoachDetail(id); });
    });
    RefreshSelectObj();
}

// The line of the squad's coach comes first.
void PopupDeckCoachSelect::ShowDetail() {
    constexpr int inLine = 4;
    scrollView->Stop();
    scrollView->ResetPosition();
    for (int i = 0; i < _objs.Count(); i++) {
        if (_objs[i].CoachId() != _selectCoachId) continue;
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
    for (int i = 0; i < _objs.Count(); i++) _objs[i].SetSelect(_objs[i].CoachId() == _selectCoachId);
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

// ---- a coach ----

void PopupDeckCoachSelectObj::OnWake() {
    _touches->Clicked.Add([this](TouchBox&) { _clickAction(CoachId()); });
}

void PopupDeckCoachSelectObj::Set(std::shared_ptr<const CoachInstance> coach, CoachAction clickAction,
                                  CoachAction clickDetailAction) {
    _coach = std::move(coach);
    _clickAction = std::move(clickAction);
    _clickDetailAction = std::move(clickDetailAction);
    if (!_icon) _icon = MakeIcon<CommonCoachIcon>(iconObj, 10, 0.8f, true, nullptr);
    _icon->Set(_coach, false);
    _icon->SetShowPieceProgressObj(false);
    buffLabel->SetText(CoachBuffText(*_coach));
    detailButton->SetActive(_clickDetailAction != nullptr);
}

uint64_t PopupDeckCoachSelectObj::CoachId() const { return _coach ? _coach->Id() : 0; }

void PopupDeckCoachSelectObj::SetSelect(bool isSelected) {
    selectSprite->SetActive(isSelected);
    checkSprite->SetActive(isSelected);
}

}  // namespace vyr
