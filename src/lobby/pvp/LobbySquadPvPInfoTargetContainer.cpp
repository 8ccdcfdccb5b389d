/*
 * Turns a list of opponents without end, using a few objects as a ring. Lines are numbered in both
 * directions, and Wrap maps a line once to an object and once to an opponent. Scrolling calls
 * Turn, which finds the line in the middle and refills the objects whose line has changed; the end
 * of a drag or movement calls Settle, which springs to a whole line. The focus line kept by Turn
 * decides which opponent GetFocusPlayer gives.
 */
#include "lobby/pvp/LobbySquadPvPInfoTargetContainer.h"

#include <cmath>

#include "data/enums/ResultCode.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Widget.h"

COMPONENT(vyr::LobbySquadPvPPlayerObj)
COMPONENT(vyr::LobbySquadPvPInfoTargetContainer)

namespace vyr {

constexpr float LineStep = 170;

// The remainder of a negative number is not positive in C++, hence the added count: Wrap(-1, 5) is
// 4 and Wrap(7, 5) is 2. The count must not be 0.
static int Wrap(int number, int count) { return (number % count + count) % count; }

void LobbySquadPvPInfoTargetContainer::OnWake() {
    emptyLabel->SetText(LanguageManager::GetPacketError(ResultCode::PvpCanNotFindTarget));
    _start = scrollView->GetObject()->LocalPosition();
    scrollView->Moved.Add(this, &LobbySquadPvPInfoTargetContainer::Turn);
    scrollView->DragFinished.Add(this, &LobbySquadPvPInfoTargetContainer::Settle);
    scrollView->StoppedMoving.Add(this, &LobbySquadPvPInfoTargetContainer::Settle);
    _lines.resize(size_t(objs.Count()));
    // The line is looked up at the touch, because Turn keeps giving the objects other lines.
    for (int i = 0; i < objs.Count(); i++)
        objs[i].touches->Clicked.Add([this, i](TouchBox&) { MoveTo(_lines[size_t(i)]); });
}

const PlayerPvpTargetInstance* LobbySquadPvPInfoTargetContainer::GetFocusPlayer() const {
    return _targetPlayers.empty() ? nullptr : _targetPlayers[size_t(OpponentAt(_focusLine))].get();
}

// Needs at least one opponent, since Wrap divides by their number; the callers test for an empty
// list first.
int LobbySquadPvPInfoTargetContainer::OpponentAt(int line) const {
    return Wrap(line, int(_targetPlayers.size()));
}

void LobbySquadPvPInfoTargetContainer::Refresh(const Targets& targets) {
    _targetPlayers = targets;
    emptyLabel->SetActive(targets.empty());
    selectObj->SetActive(!targets.empty());
    for (LobbySquadPvPPlayerObj& obj : objs) obj.SetActive(!targets.empty());
    if (targets.empty()) return;
    int above = objs.Count() / 2;
    // All lines are filled again, even those with the same number, as the opponents behind them
    // may be new. Turn alone would skip them.
    for (int line = _focusLine - above; line <= _focusLine + above; line++) ShowLine(line);
    Turn();
}

// ---- turning ----

int LobbySquadPvPInfoTargetContainer::LineAt(float way) const { return int(std::lround(way / LineStep)); }

// Whoever has left on one side comes in again on the other, as the next opponent there.
void LobbySquadPvPInfoTargetContainer::Turn() {
    if (_targetPlayers.empty()) return;
    _focusLine = LineAt(scrollView->GetObject()->LocalPosition().y - _start.y);
    int above = objs.Count() / 2;
    for (int line = _focusLine - above; line <= _focusLine + above; line++) {
        int i = Wrap(line, objs.Count());
        if (_lines[size_t(i)] != line) ShowLine(line);
        objs[i].GetComponent<Widget>()->SetAlpha(line == _focusLine ? 1 : 0.85f);
    }
}

void LobbySquadPvPInfoTargetContainer::ShowLine(int line) {
    int i = Wrap(line, objs.Count());
    _lines[size_t(i)] = line;
    objs[i].Set(*_targetPlayers[size_t(OpponentAt(line))], RankContentType::Pvp);
    Object& object = *objs[i].GetObject();
    float middle = scrollView->GetPanel()->ClipMiddle().y;
    object.SetLocalPosition({object.LocalPosition().x, middle - float(line) * LineStep, 0});
}

void LobbySquadPvPInfoTargetContainer::MoveTo(int line) {
    scrollView->SpringTo(_start + glm::vec3(0, float(line) * LineStep, 0));
}

// One always stands in the middle.
void LobbySquadPvPInfoTargetContainer::Settle() {
    float way = scrollView->GetObject()->LocalPosition().y - _start.y;
    int line = LineAt(way + scrollView->RestingWay().y);
    // A gap of up to 1 counts as settled, so that the stop after a spring does not start another
    // one.
    if (std::abs(way - float(line) * LineStep) > 1) MoveTo(line);
}

}  // namespace vyr
