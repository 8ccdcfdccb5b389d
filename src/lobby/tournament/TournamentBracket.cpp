/*
 * Lays out a bracket around the cup, fills in the schools of the rounds reached so far and, after
 * a victory, plays how the winners move inward. Show builds everything anew: LayOut gives each
 * place a number that is valid in both _objList and _lines, ShowStage fills a column and
 * ShowResults greys the losers. Who has won a stage is read from the schools of the next one. When
 * an advance is played, Show holds back the newest column, and CoAdvance fills it later.
 */
#include "lobby/tournament/TournamentBracket.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/records/TournamentInstance.h"
#include "engine/widgets/Widget.h"
#include "lobby/tournament/BracketLine.h"
#include "lobby/tournament/LobbyGameTournamentMatchSchoolObj.h"

COMPONENT(vyr::TournamentBracket)

namespace vyr {

// With sixteen schools they are smaller.
static constexpr int MostLarge = 3;

void TournamentBracket::Show(const TournamentInstance& tournament, int32_t mySchoolId, bool isWon) {
    int depth = tournament.GetBattleRound(static_cast<uint8_t>(tournament.GetTotalRound()));
    int now = tournament.GetBattleRound(tournament.Round);
    // Rounds of the tournament and columns of the bracket are not the same count. If rounds 1 and
    // 2 both belong to column 1, a victory in round 1 gives before == now, and nobody moves.
    int before = tournament.Round == 0 ? -1 : tournament.GetBattleRound(static_cast<uint8_t>(tournament.Round - 1));
    // A running advance reads the lists and columns after each of its waits, so it has to end
    // before they are replaced.
    _coAdvance.Stop();
    RemoveTravellers();
    _mySchoolId = mySchoolId;
    _schools.clear();
    // The newest stage is included even where it lies behind the last column, because HasWon needs
    // it to judge the final.
    for (int stage = 0; stage <= now; stage++) _schools.push_back(tournament.GetRoundSchools(stage));
    LayOut(depth);
    // In round 0 there is no column to come from, and behind the final there is none to go to.
    bool isAdvance = isWon && before < now && now > 0 && !tournament.IsAllClear();
    // With depth 3, now 2 and an advance, column 0 gets schools and results, column 1 only
    // schools, and column 2 stays empty. CoAdvance(1) then does the rest.
    for (int stage = 0; stage < depth && stage <= now; stage++) {
        if (isAdvance && stage == now) break;  // they are still on their way
        ShowStage(stage, stage == now);
        if (stage < now && !(isAdvance && stage == now - 1)) ShowResults(stage);
    }
    if (isAdvance) StartRoutine(_coAdvance, CoAdvance(now - 1));
}

// ---- places ----

void TournamentBracket::LayOut(int depth) {
    constexpr float Spacing = 168, Edge = 84, SmallScale = 0.66f, CupRadius = 114;
    bool isLarge = depth <= MostLarge;
    Rect room = _room->Area();
    float middleX = room.x + room.width / 2, middleY = room.y + room.height / 2;
    float inner = isLarge ? 325.0f : 246.0f;  // from the cup to the finalists
    // Narrow rooms push the columns together. In a room 1600 wide, depth 3 leaves (800 - 84 - 325)
    // / 2 = 195.5, so 168 is used; depth 4 leaves (800 - 84 - 246) / 3, about 156.7, which is
    // used. The max avoids a division by zero at depth 1.
    float spacing = std::min(Spacing, (room.width / 2 - Edge - inner) / float(std::max(1, depth - 1)));
    _columns.assign(static_cast<size_t>(depth), {});
    int count = 0;
    for (int stage = 0; stage < depth; stage++) {
        // Halves from column to column: with depth 3 there are 4, 2 and 1 on each side.
        int perSide = 1 << (depth - 1 - stage);
        float away = inner + spacing * float(depth - 1 - stage);
        for (int i = 0; i < perSide * 2; i++) {
            bool isLeft = i < perSide;
            // The offset from the middle as a share of the height. Four places get -0.375, -0.125,
            // 0.125 and 0.375, so each sits in the centre of its quarter.
            float part = (float(i % perSide) + 0.5f) / float(perSide) - 0.5f;
            // The number runs on through all columns: with depth 3 the first one has 0 to 7, the
            // second 8 to 11 and the finalists 12 and 13.
            _columns[static_cast<size_t>(stage)].push_back(
                {count++, {middleX + (isLeft ? -away : away), middleY - part * room.height}});
        }
    }
    _lines.Show(*linePattern, count, [](int, BracketLine&) {});
    _objList.Show(*schoolPattern, count, [](int, LobbyGameTournamentMatchSchoolObj& obj) { obj.SetEmpty(); });
    for (size_t stage = 0; stage < _columns.size(); stage++) {
        const std::vector<Place>& column = _columns[stage];
        for (size_t i = 0; i < column.size(); i++) {
            Object* school = _objList[column[i].Index].GetObject();
            school->SetLocalPosition({column[i].At, 0});
            school->SetLocalScale(glm::vec3(isLarge ? 1 : SmallScale));
            bool isFinal = stage + 1 == _columns.size();
            // Places 0 and 1 lead to place 0 of the next column, 2 and 3 to place 1. The left half
            // comes first in each column, so no line crosses to the other side. The finalists'
            // lines end beside the cup.
            glm::vec2 next = isFinal ? glm::vec2(middleX + (i == 0 ? -CupRadius : CupRadius), middleY)
                                     : _columns[stage + 1][i / 2].At;
            _lines[column[i].Index].Set(column[i].At, next);
        }
    }
}

// ---- who is where ----

void TournamentBracket::ShowStage(int stage, bool isCurrent) {
    const Schools& schools = _schools[static_cast<size_t>(stage)];
    const std::vector<Place>& column = _columns[static_cast<size_t>(stage)];
    // If fewer schools are known than there are places, the rest stay empty.
    for (size_t i = 0; i < column.size() && i < schools.size(); i++) {
        LobbyGameTournamentMatchSchoolObj& obj = _objList[column[i].Index];
        SetSchool(obj, schools[i]);
        bool isHere = isCurrent && schools[i] == TournamentInstance::PlayerPlace;
        obj.SetCurrent(isHere ? MyPlayer()->Name.OrEmpty() : "");
    }
}

// One that was drawn again has its place before its number.
void TournamentBracket::SetSchool(LobbyGameTournamentMatchSchoolObj& obj, int32_t school) const {
    constexpr int32_t RepeatFactor = 10000;
    bool isMine = school == TournamentInstance::PlayerPlace;
    // The player's place is only a marker and is swapped for his school. Otherwise 20015 stands
    // for school 15.
    obj.Set(isMine ? _mySchoolId : school % RepeatFactor, isMine);
}

bool TournamentBracket::HasWon(int stage, size_t index) const {
    const Schools& next = _schools[static_cast<size_t>(stage) + 1];
    // Compares the full numbers, not the school ids, so that 15 and 10015 are told apart although
    // both show the same school. Needs the list of the following stage.
    return std::ranges::count(next, _schools[static_cast<size_t>(stage)][index]) > 0;
}

void TournamentBracket::ShowResults(int stage) {
    const std::vector<Place>& column = _columns[static_cast<size_t>(stage)];
    for (size_t i = 0; i < column.size(); i++) {
        bool hasWon = HasWon(stage, i);
        _objList[column[i].Index].SetWin(hasWon);
        _lines[column[i].Index].SetWin(hasWon);
    }
}

// ---- the way to the next round ----

// Those who lost turn grey, and the others go on.
Routine TournamentBracket::CoAdvance(int stage) {
    constexpr float Way = 0.8f;
    co_await Seconds(1.3f);
    // The stage after this one is already in _schools, though its column is still empty on the
    // screen, so the winners can be told.
    ShowResults(stage);
    const std::vector<Place>& column = _columns[static_cast<size_t>(stage)];
    for (size_t i = 0; i < column.size(); i++) _objList[column[i].Index].ShowResultIcon(HasWon(stage, i));
    co_await Seconds(0.5f);
    for (size_t i = 0; i < column.size(); i++) {
        if (!HasWon(stage, i)) continue;
        // A copy makes the way, while the original stays behind with its result icon. SetSchool
        // clears the icon, the ring and the name from the copy.
        auto* traveller = MakeInstance(&_objList[column[i].Index], GetObject());
        SetSchool(*traveller, _schools[static_cast<size_t>(stage)][i]);
        // In a small bracket the places are scaled down, and the traveller has to match them.
        traveller->GetObject()->SetLocalScale(_objList[column[i].Index].GetObject()->LocalScale());
        _lines[column[i].Index].Travel(traveller->GetObject(), Way);
        _travellers.push_back(traveller);
    }
    // As long as the way itself, so the travellers vanish just when the places they reach are
    // filled.
    co_await Seconds(Way);
    RemoveTravellers();
    ShowStage(stage + 1, true);
    co_await Seconds(1.5f);
    for (const Place& place : _columns[static_cast<size_t>(stage)]) _objList[place.Index].HideResultIcon();
}

void TournamentBracket::RemoveTravellers() {
    for (const auto& traveller : _travellers) {
        if (traveller) traveller->GetObject()->Destroy();
    }
    _travellers.clear();
}

}  // namespace vyr
