/*
 * Shows stages as a row of cards, with the player's leader standing at the chosen one and running
 * there from the one before. Init has to come before Show, which hands the entrance and the click
 * action on to the cards. There is one leader figure, hung under the unitObj of the chosen card,
 * so his parent tells where he stands; choosing and the opening show both build on that.
 * SelectNext finds a stage by itself and then goes the same way as SelectWithScroll.
 */
#include "lobby/stage/StageRow.h"

#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/tables/StageInfo.h"
#include "engine/Tween.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "lobby/shell/LobbyScene.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/ShortRow.h"

COMPONENT(vyr::StageRow)

namespace vyr {

void StageRow::ShowLeader(CommonUnitAnimator& figure) {
    figure.isRandomAni = false;
    figure.Init(nullptr);
    figure.SetMyLeader();
    figure.UnitAnimator()->PlayAni(UnitAniType::Run);
}

void StageRow::Init(WorldEntranceType entrance, LobbyGameStoryStageObj::Action clicked) {
    _entrance = entrance;
    _clicked = std::move(clicked);
    ShowLeader(*_leader);
}

void StageRow::Show(const std::vector<Entry>& stages, const std::string& place) {
    // With the leader off, the next Select sees no earlier place and puts him down without a run.
    _leader->Off();
    _stageObjList.Show(*_stageObjPref, int(stages.size()), [&](int i, LobbyGameStoryStageObj& obj) {
        const Entry& entry = stages[size_t(i)];
        obj.Init(_entrance, _clicked);
        obj.Set(*entry.Stage, entry.ActNum, entry.StageNum, entry.ClearStar);
        obj.SetOpen(entry.IsOpen);
        obj.ShowPlace(place, entry.StageNum);
    });
}

ScrollView* StageRow::GetScrollView() const { return _scrollView; }

LobbyGameStoryStageObj* StageRow::Find(int32_t stageClassId) const {
    for (int i = 0; i < _stageObjList.Count(); i++) {
        if (_stageObjList[i].StageInfo()->ClassId == stageClassId) return &_stageObjList[i];
    }
    return nullptr;
}

// ---- the chosen one ----

void StageRow::Select(int32_t stageClassId) {
    // His old place counts only while he is shown. It must be read before he is turned off.
    Object* before = _leader->IsActive() ? _leader->GetObject()->Parent() : nullptr;
    _leader->Off();
    for (int i = 0; i < _stageObjList.Count(); i++) {
        LobbyGameStoryStageObj& obj = _stageObjList[i];
        // Closed cards are passed over, so choosing a closed or unknown stage leaves the leader
        // hidden.
        if (!obj.IsOpen()) continue;
        bool isSelected = obj.StageInfo()->ClassId == stageClassId;
        obj.SetSelect(isSelected);
        if (!isSelected) continue;
        _leader->On();
        if (before == obj.unitObj) continue;  // he may be on his way there
        // A run still under way would go on moving him, now measured from the new parent.
        Tween::CancelAll(_leader->GetObject());
        _leader->GetObject()->SetParentAtOrigin(obj.unitObj);
        Stand();
        if (before) RunFrom(*before);
    }
}

// ---- the way from stop to stop ----

Object* StageRow::StopBefore(int32_t stageClassId) const {
    // Starts at 1 because the first card has none before it; it gives null, as an unknown stage
    // does.
    for (int i = 1; i < _stageObjList.Count(); i++) {
        if (_stageObjList[i].StageInfo()->ClassId == stageClassId) return _stageObjList[i - 1].unitObj;
    }
    return nullptr;
}

// Measured from the leader's parent, so he must already hang under his goal. A stop 300 to the
// left gives -300.
float StageRow::WayFrom(const Object& stop) const {
    return _leader->GetObject()->Parent()->ToLocal(stop.Position()).x;
}

// He already belongs to the goal, so he is set back to the old stop and moves to x = 0. From -300
// he faces right. The run takes 1.2 seconds whatever the distance.
void StageRow::RunFrom(const Object& stop) {
    constexpr float Seconds = 1.2f, ToTheRight = 130, ToTheLeft = 230;
    float way = WayFrom(stop);
    _leader->GetObject()->SetLocalPosition({way, 0, 0});
    _leader->RelativeRotation.y = way < 0 ? ToTheRight : ToTheLeft;
    _leader->UnitAnimator()->PlayAni(UnitAniType::Run);
    TweenX(_leader->GetObject(), 0, Seconds).Then([this] { Stand(); });
}

void StageRow::Stand() {
    constexpr float Ahead = 180;
    _leader->RelativeRotation.y = Ahead;
    _leader->UnitAnimator()->PlayAni(UnitAniType::Wait);
}

void StageRow::SelectWithScroll(int32_t stageClassId) {
    Select(stageClassId);
    // A stage that isn't in the row scrolls to the first card.
    int index = 0;
    for (int i = 0; i < _stageObjList.Count(); i++) {
        if (_stageObjList[i].StageInfo()->ClassId == stageClassId) index = i;
    }
    MoveScrollView(index);
}

void StageRow::SelectNext() {
    int32_t chosen = 0;
    int openCount = 0;
    for (int i = 0; i < _stageObjList.Count(); i++) {
        const LobbyGameStoryStageObj& obj = _stageObjList[i];
        // The first open stage is taken to begin with, and each later open one not yet cleared
        // replaces it. With 1 cleared, 2 and 3 open but not cleared and 4 closed, it is 3.
        if (obj.IsOpen() && openCount++ >= 0 && (!chosen || !obj.IsCleared()))
            chosen = obj.StageInfo()->ClassId;
    }
    // When the whole row is open, the last stage is chosen, cleared or not. The check for zero
    // keeps an empty row from reading index -1.
    if (openCount && openCount == _stageObjList.Count())
        chosen = _stageObjList[openCount - 1].StageInfo()->ClassId;
    SelectWithScroll(chosen);
}

// So that half of the next stage can be seen, too.
void StageRow::MoveScrollView(int index) {
    _scrollView->Stop();
    // The card is measured below, so the view must be back at its start first. An empty row stops
    // after this.
    _scrollView->ResetPosition();
    if (index >= _stageObjList.Count()) return;
    CenterShortRow(*stageObjGrid, *_scrollView);
    const Panel& window = *_scrollView->GetPanel();
    Rect stage = AreaIn(*_stageObjList[index].bgSprite->GetObject(), window.GetObject());
    // With the card's right edge at 900, a width of 200 and the window ending at 800, 900 + 100 -
    // 800 = 200 are missing, and the row moves 200 to the left.
    float missing = stage.Right() + stage.width / 2 - window.Area().Right();
    if (missing <= 0) return;
    _scrollView->MoveBy({-missing, 0, 0});
    _scrollView->Restrict();
}

// ---- the show ----

Routine StageRow::CoStartOpenEffect(int32_t stageClassId, Ref<LobbyScene> screen,
                                    std::function<Routine()> announce) {
    // The card may go away during the waits, so it is held as a Ref and asked for again in the
    // fade.
    Ref<LobbyGameStoryStageObj> stage = Find(stageClassId);
    if (!stage) co_return;
    stage->ShowCover();
    stage->nextSprite->SetAlpha(0);
    Ref<Object> stop = StopBefore(stageClassId);
    // Counts on the leader having been put at this stage already. He waits at the stop before it,
    // or, where there is none, stays invisible and fades in with the opening.
    stop ? _leader->GetObject()->SetLocalPosition({WayFrom(*stop), 0, 0}) : _leader->SetAlpha(0);
    co_await Until([screen] { return !screen || screen->IsTimelineEnd(); });
    {
        // The lock lasts to the end of this block, so the wait for the login below doesn't hold
        // it.
        ScreenLock lock;
        if (announce) co_await announce();
        co_await stage->CoOpen([this, stage, stop](float part) {
            if (!stop) _leader->SetAlpha(part);
            if (stage) stage->nextSprite->SetAlpha(part);
            if (stop && part == 1) RunFrom(*stop);
        });
        constexpr float RestOfTheWay = 0.5f;
        // The run starts when the fade ends, and CoOpen goes on for 0.75 seconds after that. With
        // this 0.5 it makes 1.25, just enough for the run of 1.2.
        if (stop) co_await Seconds(RestOfTheWay);
    }
    co_await Until(&SignManager::IsLoginComplete);
}

}  // namespace vyr
