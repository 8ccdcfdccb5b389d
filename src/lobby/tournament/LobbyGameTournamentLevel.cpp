/*
 * Shows a row of cups and begins a tournament in the one the player taps. Each card works out in
 * Set whether it is open and answers a tap itself while it is locked; an open one hands its record
 * to ClickObj. From there the way leads over a confirmation to ResetTournament, and the reply lets
 * the manager play the opening and switch to the match. A tournament still unfinished from an
 * earlier day can be continued instead. The player's Tournament and StageClearList decide all of
 * this.
 */
#include "lobby/tournament/LobbyGameTournamentLevel.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/CommonDataTypeExtension.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/StageInstances.h"
#include "data/records/TournamentInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/TournamentInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "lobby/tournament/LobbyGameTournamentManager.h"
#include "net/packets/TournamentPackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/ShortRow.h"

COMPONENT(vyr::LobbyGameTournamentLevel)
COMPONENT(vyr::LobbyGameTournamentLevelObj)

namespace vyr {

// Id 0 stands for no stage needed, so such a cup passes.
static bool IsClearStage(int32_t stageClassId) {
    return stageClassId == 0 || StageClearInstance::IsClearedStage(MyPlayer()->StageClearList, stageClassId);
}

void LobbyGameTournamentLevel::Show() {
    On();
    auto entry = InfoManager::TournamentInfos().begin();
    _objList.Show(*levelPattern, InfoManager::TournamentInfos().Count(),
                  [&](int, LobbyGameTournamentLevelObj& obj) {
                      obj.Set(*(entry++)->second, Bound(this, &LobbyGameTournamentLevel::ClickObj));
                  });
    levelView->ResetPosition();
    // Works on the row just filled, so it has to follow _objList.Show.
    CenterShortRow(*levelRow, *levelView);
    challengeCountLabel->SetText(LobbyGameTournamentManager::ChallengeCountText());
}

// ---- the start of a new tournament ----

// A line for each thing that is missing.
static std::string MissingFor(const TournamentInfo& info) {
    std::string missing;
    if (MyPlayer()->Level() < info.NeedPlayerLevel)
        missing = LanguageManager::GetText(LanguageKey::QuestOpenConditionsLabel2, info.NeedPlayerLevel);
    if (IsClearStage(info.NeedStageClear)) return missing;
    std::string stage = FormatText("{0} {1}", GameTexts::GetActStageText(info.NeedStageClear),
                                   LanguageManager::GetTypeText(LanguageType::StageName, info.NeedStageClear));
    // The break goes in only when the level is missing too, so a single reason stays on one line.
    // Nothing missing gives an empty string, which ClickObj takes as permission.
    return missing + (missing.empty() ? "" : "\n") +
           LanguageManager::GetText(LanguageKey::QuestOpenConditionsLabel1, stage);
}

void LobbyGameTournamentLevel::ClickObj(const TournamentInfo& info) {
    if (std::string missing = MissingFor(info); !missing.empty()) return FrontUiManager::ShowToast(missing);
    const auto& tournament = MyPlayer()->Tournament;
    // Tested before IsAllClear: a cup begun today uses up the day's try, whether it is won by now
    // or not.
    if (tournament && CommonDataTypeExtension::IsSameDay(tournament->MatchDate, InfoManager::Now()))
        return FrontUiManager::ShowToast(LanguageKey::NoTournamentChallengeCount);
    if (!tournament || tournament->IsAllClear()) return AskToStart(info);
    // What is left is an unfinished tournament of an earlier day. One handler gives it up for the
    // tapped cup, the other goes back to it; the id is copied, as the answer comes after this
    // method has returned.
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::ResetTournament),
                                    Bound(this, [this, id = info.ClassId] { ResetTournament(id); }),
                                    Bound(this, &LobbyGameTournamentLevel::ShowMatch));
}

// The day's only try: the strongest of the others, in the first round and in the last, tell whether it's
// worth it.
void LobbyGameTournamentLevel::AskToStart(const TournamentInfo& info) {
    int32_t first = 0;
    // The highest maximum level among the groups stands for the first round.
    for (const TournamentInfo::UnitGroup& group : info.UnitGroups) first = std::max(first, group.Level.Max);
    // The last round lies TotalRound - 1 steps above the first. With a maximum of 40, 2.5 levels a
    // round and 4 rounds, that is 40 + 7.5, cut to 47: the fraction is dropped only after the
    // multiplication.
    int32_t last = first + static_cast<int32_t>(info.RoundAddLevel * static_cast<float>(info.TotalRound - 1));
    FrontUiManager::ShowCommonPopup(
        LanguageManager::GetText(LanguageKey::CommonPopupDefaultTitle),
        LanguageManager::GetText(LanguageKey::TournamentStartConfirmText,
                                 LanguageManager::GetTypeText(LanguageType::TournamentName, info.ClassId),
                                 first, last),
        Bound(this, [this, id = info.ClassId] { ResetTournament(id); }), nullptr);
}

void LobbyGameTournamentLevel::ResetTournament(int32_t classId) {
    RequestTournamentReset order;
    // The request carries the cup in one byte, so ids have to stay below 256.
    order.TournamentLevel = static_cast<uint8_t>(classId);
    Ask(this, order, &LobbyGameTournamentLevel::ResultTournamentReset);
}

void LobbyGameTournamentLevel::ResultTournamentReset() {
    // Has to come before the effect, which ends up in the match panel: a flag left from the former
    // tournament would make Refresh there present a victory in the new one.
    MyPlayer()->SetShowTournamentProgress(false);
    _manager->StartTournamentEffect();
}

void LobbyGameTournamentLevel::ShowMatch() {
    _manager->UpdateState(LobbyGameTournamentManager::State::Match);
}

// ---- a cup ----

LobbyGameTournamentLevelObj::OpenState LobbyGameTournamentLevelObj::StateOf(const TournamentInfo& info) const {
    // The stage comes first, so a cup that lacks both conditions names the stage.
    if (!IsClearStage(info.NeedStageClear)) return OpenState::NeedStageClear;
    int32_t cleared = MyPlayer()->Tournament ? MyPlayer()->Tournament->TournamentClear : 0;
    // With cup 2 cleared, cups 1 to 3 are open and cup 4 waits. Without any tournament cleared is
    // 0, and only cup 1 can be open. This needs ids that count up from 1 without gaps.
    return info.ClassId <= cleared + 1 ? OpenState::Open : OpenState::NeedPrevTournamentClear;
}

void LobbyGameTournamentLevelObj::Set(const TournamentInfo& info,
                                      std::function<void(const TournamentInfo&)> clickAction) {
    // Only the address is kept for a later tap, so the record has to outlive the card's use of it.
    _info = &info;
    _clickAction = std::move(clickAction);
    // Kept for ClickSelf, so the tap answers to what the card shows. A stage cleared later counts
    // only after the next Set.
    _state = StateOf(info);
    bool isOpen = _state == OpenState::Open;
    divisionSprite->SetName(FormatText("division_{0}_1", info.DivisionImgId));
    divisionSprite->SetGrey(!isOpen);
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::TournamentName, info.ClassId));
    lockSprite->SetActive(!isOpen);
    roundLabel->SetActive(isOpen);
    lockLabel->SetActive(!isOpen);
    roundLabel->SetText(LanguageManager::GetText(LanguageKey::TournamentRound, info.GetTotalSchoolCount()));
    // An open cup gets the last text too, but its lockLabel is off.
    lockLabel->SetText(_state == OpenState::NeedStageClear
                           ? LanguageManager::GetText(LanguageKey::TournamentOpenConditionStageClear,
                                                      GameTexts::GetActStageText(info.NeedStageClear))
                           : LanguageManager::GetText(LanguageKey::NeedPrevTournamentClearSimple));
}

void LobbyGameTournamentLevelObj::ClickSelf() {
    // Locked cups stop here and never reach ClickObj, which therefore doesn't test the order of
    // the cups.
    switch (_state) {
        case OpenState::Open: return _clickAction(*_info);
        case OpenState::NeedStageClear:
            return FrontUiManager::ShowToast(LanguageManager::GetText(
                LanguageKey::LockContentStage, GameTexts::GetActStageText(_info->NeedStageClear)));
        default: return FrontUiManager::ShowToast(LanguageKey::NeedPrevTournamentClear);
    }
}

}  // namespace vyr
