/*
 * Shows the score, sets, time and serving team of a match, and plays the effect of a point.
 * BattleScoreBoard passes the values on to two team boxes, where teams count from 1 and boxes from
 * 0. A point goes through AddScore, whose routine raises the number in the box, marks the team and
 * opens the plate with the kind of point. The setters change numbers at once and without an
 * effect. Init has to come first, since sets and sides need the manager.
 */
#include "match/hud/BattleScoreBoard.h"

#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "engine/Clock.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "match/hud/BattleClearStarChecker.h"
#include "match/hud/ColorPlate.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "ui/ResourceManager.h"
#include "ui/SoundManager.h"

COMPONENT(vyr::BattleScoreTeamBox)
COMPONENT(vyr::BattleScoreBoard)

namespace vyr {

using LanguageType = LanguageManager::LanguageType;

constexpr int32_t pointSound = 90029;
constexpr float boxPlace = 231;  // from the middle of the board

// ---- A team ----

void BattleScoreTeamBox::Init(int32_t schoolId, const std::string& name, bool isAway) {
    ColorPlate::Colors colors = ColorPlate::OfSchool(schoolId, isAway);
    bgPlate->SetColor(colors.Ground);
    nameLabel->SetColor(colors.Text);
    scoreLabel->SetColor(colors.Text);
    nameLabel->SetText(name.empty() ? LanguageManager::GetTypeText(LanguageType::SchoolBattleName, schoolId)
                                    : name);
    // Without width the icon is hidden until SetServe opens it.
    serveIcon->GetObject()->SetLocalScale({0, 1, 1});
    SetScore(0);
    SetSet(0);
}

void BattleScoreTeamBox::PlaceAt(bool isRight) {
    GetObject()->SetLocalPosition({isRight ? boxPlace : -boxPlace, GetObject()->LocalPosition().y, 0});
    // Mirroring turns the places round each time, so it may happen only when the side changes; a
    // second call for the same side would put the parts back. A part at -80 goes to 80.
    if (std::exchange(_isRight, isRight) == isRight) return;
    std::vector<Object*> parts{nameLabel->GetObject(), scoreLabel->GetObject(), serveIcon->GetObject(),
                               gainObj->GetObject()};
    for (ColorPlate& plate : setPlates) parts.push_back(plate.GetObject());
    for (Object* part : parts) part->SetLocalPosition(part->LocalPosition() * glm::vec3(-1, 1, 1));
}

const std::string& BattleScoreTeamBox::Name() const { return nameLabel->GetText(); }

void BattleScoreTeamBox::SetScore(int32_t score) {
    _score = score;
    Show();
}

void BattleScoreTeamBox::SetSet(int32_t sets) {
    _sets = sets;
    Show();
}

void BattleScoreTeamBox::Show() {
    scoreLabel->SetText(FormatText("{0:00}", _score));
    // Undoes a turn that was left halfway, when the number is still flat.
    scoreLabel->GetObject()->SetLocalScale({1, 1, 1});
    // The first _sets plates get the colour of a won set: with one set won, plate 0 does and the
    // rest stay dark.
    for (int i = 0; i < setPlates.Count(); i++)
        setPlates[i].SetColor(i < _sets ? Color::Hex(0xFFD45C) : Color::Hex(0x14234A, 0.55f));
}

void BattleScoreTeamBox::SetServe(bool isServing) {
    TweenScaleX(serveIcon->GetObject(), isServing ? 1 : 0, 0.25f).RealTime();
}

// The counts change at once, but the label follows in the middle of CoTurn. The mark stays on
// until EndGain is called.
void BattleScoreTeamBox::AddScore(bool isSetWin) {
    _score++;
    if (isSetWin) _sets++;
    gainObj->On();
    StartRoutine(CoTurn());
}

void BattleScoreTeamBox::EndGain() { gainObj->Off(); }

// Flattens the number, changes it while it has no height, and opens it again, so the change itself
// is not seen.
Routine BattleScoreTeamBox::CoTurn() {
    constexpr float halfTurn = 0.1f;
    Object* number = scoreLabel->GetObject();
    TweenScaleY(number, 0, halfTurn);
    co_await Seconds(halfTurn);
    Show();
    number->SetLocalScale({1, 0, 1});
    TweenScaleY(number, 1, halfTurn);
    co_await Seconds(halfTurn);
}

// ---- The board ----

void BattleScoreBoard::Init(BattleManager& manager, int32_t school1, int32_t school2,
                            const std::string& playerName1, const std::string& playerName2,
                            int32_t finalScore) {
    _manager = &manager;
    constexpr int32_t lastSchool = 99;  // from there on: teams without one
    _schoolIds = {school1, school2};
    // Two teams without a school count as the same one: 120 and 150 do, 5 and 120 do not, as the
    // smaller decides. The second team then gets the away colours, so that the two can be told
    // apart.
    _isSameSchool = school1 == school2 || std::min(school1, school2) > lastSchool;
    _finalScore = finalScore;
    std::string name1 = playerName1;
    // Without a second player the first box says that it is one's own team. In a broadcast the
    // name stays empty, and the box falls back to the name of the school.
    if (playerName2.empty()) {
        bool isBroadcast = BattleEntry::Now().BattleType == BattleType::OnAir;
        name1 = isBroadcast ? "" : LanguageManager::GetText(LanguageKey::BattleScoreBoardMyTeamName);
    }
    teamBoxes[0].Init(school1, name1, false);
    teamBoxes[1].Init(school2, playerName2, _isSameSchool);
    timeLabel->SetText("00:00");
    // Needs _manager and _finalScore, which are therefore set above.
    SetSet(0, 0);
    RefreshReverse();
}

void BattleScoreBoard::SetTime(int32_t seconds) {
    if (std::exchange(_time, seconds) == seconds) return;
    // Hours are dropped: 3725 seconds show as "02:05".
    timeLabel->SetText(FormatText("{0:00}:{1:00}", seconds / 60 % 60, seconds % 60));
}

void BattleScoreBoard::SetServeTeam(uint8_t team) {
    // A value other than 1 or 2 takes the icon from both teams.
    for (int i : {0, 1}) teamBoxes[i].SetServe(team == i + 1);
}

void BattleScoreBoard::SetScore(int32_t score1, int32_t score2) {
    teamBoxes[0].SetScore(score1);
    teamBoxes[1].SetScore(score2);
}

void BattleScoreBoard::SetSet(int32_t set1, int32_t set2) {
    teamBoxes[0].SetSet(set1);
    teamBoxes[1].SetSet(set2);
    // Names the set being played: at 1 to 1 it says "3 SET". AddScore leaves this label alone, so
    // after a won set it waits for the next call here.
    setLabel->SetText(FormatText("{0} SET", set1 + set2 + 1));
    _manager->clearStarChecker->SetFinalScore(_finalScore);
}

void BattleScoreBoard::RefreshReverse() {
    // The second team stands on the right, and on the left when the court is reversed.
    for (int i : {0, 1}) teamBoxes[i].PlaceAt((i == 1) != _manager->IsReverseCourt);
}

std::string BattleScoreBoard::GetTeamName(uint8_t team) const { return teamBoxes[team - 1].Name(); }

// ---- A point ----

std::string BattleScoreBoard::GetScoreText(BattleScoreType type, Saying saying) {
    std::string key = "BattleScoreType" + EnumName(type) + (saying == Saying::Board ? "2" : "");
    // A type without a text of its own gives an empty string, for which CoPlayEffect shows the
    // school instead.
    std::optional<LanguageKey> found = TryParseEnum<LanguageKey>(key);
    return found ? LanguageManager::GetText(*found) : "";
}

RoutineHandle BattleScoreBoard::AddScore(uint8_t team, bool isSetWin, BattleScoreType scoreType) {
    // The earlier point ends first, so that its clean-up does not take the mark and the plate from
    // the new one.
    _coPlay.Stop();
    StartRoutine(_coPlay, CoPlayScore(team, isSetWin, scoreType));
    return _coPlay;
}

Routine BattleScoreBoard::CoPlayScore(uint8_t team, bool isSetWin, BattleScoreType scoreType) {
    struct Gain {  // marked no longer than this, however it ends
        Ref<BattleScoreTeamBox> Box;
        ~Gain() {
            if (Box) Box->EndGain();
        }
    } gain{&teamBoxes[team - 1]};
    gain.Box->AddScore(isSetWin);
    SoundManager::PlaySfxSound(pointSound, false);
    // The mark on the team lasts as long as the effect, about 0.45 + 0.64 + 0.7 + 0.15 = 1.94
    // seconds.
    co_await CoPlayEffect(_schoolIds[team - 1u], team == 2 && _isSameSchool,
                          GetScoreText(scoreType, Saying::Board));
}

// It opens, blinks, and closes again. Without a text it shows the school.
Routine BattleScoreBoard::CoPlayEffect(int32_t schoolId, bool isAway, std::string text) {
    constexpr float openSeconds = 0.15f, blinkSeconds = 0.08f;
    ColorPlate::Colors colors = ColorPlate::OfSchool(schoolId, isAway);
    auto color = [&](bool isTurned) {
        effectPlate->SetColor(isTurned ? colors.Text : colors.Ground);
        stateLabel->SetColor(isTurned ? colors.Ground : colors.Text);
    };
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(schoolId);
    schoolMark->SetActive(text.empty() && school);
    if (school) ResourceManager::SetSchoolIconTexture(*schoolMark, school->ImgId);
    stateLabel->SetText(text);
    color(false);
    // Takes the plate away even when the routine is stopped before it has closed.
    struct Shown {
        Ref<Widget> Effect;
        ~Shown() {
            if (Effect) Effect->Off();
        }
    } shown{effectObj.Get()};
    effectObj->On();
    effectObj->GetObject()->SetLocalScale({0, 1, 1});
    TweenScaleX(effectObj->GetObject(), 1, openSeconds);
    co_await Seconds(openSeconds + 0.3f);
    for (int blink = 0; blink < 4; blink++) {
        // Only a text blinks, by swapping its colour with the ground; the mark of a school keeps
        // still for the same time.
        color(!text.empty());
        co_await Seconds(blinkSeconds);
        color(false);
        co_await Seconds(blinkSeconds);
    }
    co_await Seconds(0.7f);
    TweenScaleX(effectObj->GetObject(), 0, openSeconds);
    co_await Seconds(openSeconds);
}

}  // namespace vyr
