/*
 * Fills the versus screen from the court and the battle entry, then plays it once. The base class
 * stores its values before InitDetail runs, so the coaches, players and units are read from the
 * court there, and the timeline is made last. Show starts a routine that reports the screen as
 * shown, waits for the animation and a running sign-in, and ends in Hide, which reports back to
 * the caller. Sides count from 0 here, while the court is asked for teams 1 and 2.
 */
#include "match/play/BattleLoadingTypePvP.h"

#include "app/GameManager.h"
#include "app/SignManager.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Timeline.h"
#include "match/court/BattleCourt.h"
#include "match/court/BattleUnit.h"
#include "match/play/BattleEntry.h"
#include "match/play/StageNames.h"
#include "ui/ResourceManager.h"
#include "ui/SoundManager.h"
#include "ui/icon/CommonCoachIcon.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::BattleLoadingTypePvP)

namespace vyr {

using LanguageType = LanguageManager::LanguageType;

namespace {

constexpr int32_t noSchool = 100;  // from here on: schools that nobody has joined
constexpr int iconDepth = 20;

int32_t TotalExpOf(int32_t tableId, int32_t level) {
    return InfoManager::ExpTableInfos().At(tableId)->LevelToTotalExp(level);
}

}  // namespace

void BattleLoadingTypePvP::InitDetail() {
    const BattleEntry& entry = BattleEntry::Now();
    const StageInfo* stage = InfoManager::StageInfos().Find(entry.StageClassId);
    bool isStage = entry.BattleType == BattleType::Story || entry.BattleType == BattleType::DayDungeon;
    stageInfoObj->SetActive(stage && isStage);
    if (stage && isStage) ShowStage();
    pvpInfoObj->SetActive(entry.BattleType == BattleType::Pvp || entry.BattleType == BattleType::RealPvp ||
                          entry.BattleType == BattleType::FriendPvp);
    // Stays -1 when neither player is this one. A broadcast passes -1 in either case, so its sides
    // are named neutrally even if the player's own id is among them.
    int mySide = -1;
    const auto& players = _values.Court->Players();
    for (int side = 0; side < 2; side++) {
        ShowCoach(side);
        ShowPlayer(side);
        ShowUnits(side);
        if (players[static_cast<size_t>(side)].DbId == GameManager::MyPlayerId()) mySide = side;
    }
    ShowSides(entry.BattleType == BattleType::OnAir ? -1 : mySide);
    _timeline =
        UiTimelineDirector::MakeCustomDirector(UiTimelineInfo::CustomType::BattleLoadingTypePvP, GetObject());
}

void BattleLoadingTypePvP::ShowStage() {
    stageNumLabel->SetText(GetStageNumber(BattleEntry::Now()));
    stageNameLabel->SetText(GetStageName(BattleEntry::Now()));
}

void BattleLoadingTypePvP::ShowCoach(int side) {
    const VyrBattleCoachArg* coach = _values.Court->GetCoach(static_cast<uint8_t>(side + 1));
    // A team without a coach loses the whole widget, including the text label inside it.
    coachIconWidgets[side].SetActive(coach);
    if (!coach) return;
    coachTextLabels[side].SetText(LanguageManager::GetText(LanguageKey::Coach));
    auto* icon =
        MakeIcon<CommonCoachIcon>(coachIconWidgets[side].GetObject(), iconDepth, 0.57f, false, nullptr);
    icon->SetShowPieceProgressObj(false);
    icon->nameLabel->Off();
    icon->Shirt = {_values.Court->Players()[static_cast<size_t>(side)].SchoolId};
    // The icon takes total experience instead of a level, so the level is converted through the
    // coaches' experience table; ShowUnits does the same with the units' table.
    icon->Set(InfoManager::CoachInfos().At(coach->CoachClassId),
              TotalExpOf(ConstantInfo::Coach.ExpTableId, coach->Level), coach->Rank, 0, false);
}

void BattleLoadingTypePvP::ShowPlayer(int side) {
    const VyrBattlePlayerArg& player = _values.Court->Players()[static_cast<size_t>(side)];
    playerNameLabels[side].SetActive(!player.Name.IsNullOrEmpty());
    playerNameLabels[side].SetText(player.Name.OrEmpty());
    // Ids from 100 on get the general no-school text, except in a broadcast, which looks up a name
    // for the id itself. The picture makes no such exception: id 100 or above, or an id without a
    // table row, shows picture 100.
    bool isNone = player.SchoolId >= noSchool && BattleEntry::Now().BattleType != BattleType::OnAir;
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(player.SchoolId);
    schoolNameLabels[side].SetText(
        isNone ? LanguageManager::GetText(LanguageKey::NoSchool)
               : LanguageManager::GetTypeText(LanguageType::SchoolBattleName, player.SchoolId));
    ResourceManager::SetSchoolIconTexture(schoolTextures[side],
                                          player.SchoolId < noSchool && school ? school->ImgId : noSchool);
}

// Small teams leave some positions empty.
void BattleLoadingTypePvP::ShowUnits(int side) {
    const Children<Widget>& slots = side == 0 ? unitObjs1 : unitObjs2;
    std::span<BattleUnit* const> units = _values.Court->GetCourtTeamUnits(static_cast<uint8_t>(side + 1));
    std::span<const uint8_t> positions =
        VyrBattleFunc::GetRotatePositionArray(static_cast<int32_t>(units.size()));
    // Counts the units already placed, apart from the slot number. If the positions for three
    // units were 1, 3 and 4, units 0, 1 and 2 would go to slots 0, 2 and 3, and the other slots
    // would get an empty icon.
    size_t next = 0;
    for (int place = 0; place < slots.Count(); place++) {
        auto* icon = MakeIcon<CommonUnitIcon>(slots[place].GetObject(), iconDepth, 0.73f, false);
        icon->SetShowPieceProgressObj(false);
        icon->nameLabel->Off();
        bool isTaken = next < units.size() && std::ranges::count(positions, place + 1) > 0;
        if (!isTaken) {
            icon->Set(std::shared_ptr<const UnitInstance>());
            continue;
        }
        const BattleUnit& unit = *units[next++];
        icon->Shirt = unit.Shirt;
        icon->Set(unit.UnitInfo, TotalExpOf(ConstantInfo::Unit.ExpTableId, unit.Level), unit.Rank, unit.Tier);
    }
}

void BattleLoadingTypePvP::ShowSides(int mySide) {
    bool isJapanese = LanguageManager::Code() == LanguageCode::Jpn;
    for (int side = 0; side < 2; side++) {
        // With mySide 1, side 0 becomes OpponentTeam and side 1 MyTeam; with -1 they are TeamA and
        // TeamB. Only the team sprite has a Japanese variant, such as Loading_MyTeam_Jpn; the
        // flowing background uses one name for all languages.
        std::string kind = mySide < 0       ? (side == 0 ? "TeamA" : "TeamB")
                           : side == mySide ? "MyTeam"
                                            : "OpponentTeam";
        bgFlowSprites[side].SetName("Loading_Side_" + kind);
        teamTypeSprites[side].SetName("Loading_" + kind + (isJapanese ? "_Jpn" : ""));
    }
    myTeamSprite->SetActive(mySide >= 0);
    if (mySide < 0) return;
    // The marker moves under the own team's sprite first, because the offset set next is local to
    // its parent.
    myTeamSprite->GetObject()->SetParent(teamTypeSprites[mySide].GetObject());
    myTeamSprite->GetObject()->SetLocalPosition({-155, 0, 0});
}

// Does not call the base version, which would report ShowComplete at once; the routine does so
// only after the timeline has been started.
void BattleLoadingTypePvP::Show() {
    On();
    StartRoutine(CoPlayShow());
}

Routine BattleLoadingTypePvP::CoPlayShow() {
    constexpr float secondsWithoutTimeline = 2;
    SoundManager::PlaySfxSound(ExceptionSfxType::BattleStart);
    co_await NextFrame();
    if (_timeline) _timeline->Play();
    _values.ShowComplete();
    // Without a timeline there is nothing to wait for, so a fixed two seconds keep the screen up.
    // A sign-in still running after that holds it longer, and HideComplete waits with it.
    if (!_timeline) co_await RealSeconds(secondsWithoutTimeline);
    while (_timeline && _timeline->IsPlaying()) co_await NextFrame();
    while (SignManager::IsSigningIn()) co_await NextFrame();
    co_await NextFrame();
    Hide();
}

}  // namespace vyr
