/*
 * Plays a match from an XML file without the court, shows its scores and what the units did, and
 * can replay it on the court. The number in the input goes to ShowSimulationResult, which has
 * ReadBattle find the row, plays the match to its end and hands it to ShowResult. The notices
 * gathered on the way end up in _noticeList, which ShowReplay passes on. The replay button
 * therefore starts off and is turned on once a match has been shown.
 */
#include "tools/virtualbattle/VirtualBattleManager.h"

#include <array>
#include <filesystem>

#include "app/GameManager.h"
#include "core/common/FormatText.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "core/common/XmlDataExtension.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/VirtualBattleInfo.h"
#include "engine/Clock.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TextInput.h"
#include "match/rules/VyrBattlePlay.h"
#include "tools/virtualbattle/VirtualBattleUnitResultObj.h"
#include "ui/InterfaceCamera.h"

COMPONENT(vyr::VirtualBattleTeam)
COMPONENT(vyr::VirtualBattleManager)

namespace vyr {

void VirtualBattleManager::OnReady() {
    SpeakKorean();
    uiInput->SetValue("1");
    // ShowReplay hides uiRoot; without this handler nothing here would bring it back after the
    // court.
    Scenes::Unloaded().Add(this, &VirtualBattleManager::OnSceneUnloaded);
}

// ---- the match ----

void VirtualBattleManager::StartSimulatingFromInputText() {
    // Text that is no integer counts as 0 and is looked up like any other number.
    ShowSimulationResult(TryParseInteger<int32_t>(uiInput->Value()).value_or(0));
}

// Loads the file anew at each call, so an edit counts from the next start. The first row with the
// ClassId wins. Fewer than two teams throw, as ShowResult reads TeamDatas[0] and TeamDatas[1].
std::optional<VirtualBattleInfo> VirtualBattleManager::ReadBattle(int32_t classId) const {
    XDocument file = XDocument::Load(editUrl);
    for (XElement row : file.Root().Elements("VirtualBattle")) {
        if (GetInt(row, "ClassId") != classId) continue;
        VirtualBattleInfo info(row);
        if (info.TeamDatas.size() < 2) throw DataError(FormatText("{0}: Team < 2", classId));
        for (VirtualBattleInfo::TeamData& team : info.TeamDatas) {
            if (team.Units.size() > size_t(VyrBattlePlay::MaxTeamUnit))
                team.Units.erase(team.Units.begin() + VyrBattlePlay::MaxTeamUnit, team.Units.end());
        }
        return info;
    }
    return std::nullopt;
}

// A missing file is only logged; an unknown number or a thrown Error is shown in errorLabel.
void VirtualBattleManager::ShowSimulationResult(int32_t virtualBattleClassId) {
    if (!std::filesystem::exists(editUrl)) return Log::Error("파일 경로가 잘못되었습니다\n" + editUrl);
    errorLabel->SetText("");
    VyrBattleFunc::SetDebugAction(nullptr);
    try {
        std::optional<VirtualBattleInfo> info = ReadBattle(virtualBattleClassId);
        if (!info)
            return errorLabel->SetText(
                FormatText(" 존재하지 않는 배틀 넘버입니다 / {0}", virtualBattleClassId));
        BattleEntry::Notices notices;
        std::array<uint8_t, 4096> scratch;
        DateTime now = Clock::UtcNow().ToLocalTime();
        // The remainder keeps the first argument between 0 and 99999, so the cast to int32_t loses
        // nothing: ticks that end in 1234567 give 34567.
        VyrBattlePlay battle(int32_t(now.Ticks() % 100'000), [&](const VyrBattleNotice& notice, uint32_t) {
            notices.push_back(std::make_shared<VyrBattleNotice>(notice.Copy(scratch)));
        });
        battle.SetVirtualBattle(*info, now);
        battle.PlayAutoMatch();
        // Replaced only after the whole match has been played: if it throws, the notices of the
        // match before are still there to replay.
        _noticeList = std::move(notices);
        ShowResult(battle, *info);
    } catch (const Error& error) {  // of the file, or of the match
        errorLabel->SetText(error.what());
    }
}

void VirtualBattleManager::ShowResult(const VyrBattlePlay& battle, const VirtualBattleInfo& info) {
    const auto &sets = battle.SetScores(), &scores = battle.Scores();
    setScoreLabel->SetText(FormatText("세트 스코어 {0} : {1}", sets[0], sets[1]));
    finalSetScoreLabel->SetText(FormatText("마지막 세트 {0} : {1}", scores[0], scores[1]));
    for (uint8_t team : {1, 2}) {
        // The battle counts teams from 1, the lists from 0: team 2 is entry 1.
        VirtualBattleTeam& shown = teams[team - 1];
        std::string school = LanguageManager::GetTypeText(LanguageManager::LanguageType::SchoolName,
                                                          info.TeamDatas[team - 1u].SchoolId);
        shown.titleLabel->SetText(FormatText("{0}팀 · {1}", team, school));
        auto units = battle.GetTeamUnits(team);
        shown.Units.Show(*shown.unitPattern, int(units.size()),
                         [&](int i, VirtualBattleUnitResultObj& unit) { unit.Set(*units[size_t(i)]); });
        shown.unitView->ResetPosition();
    }
    replayBtn->On();
}

// ---- the court, on top of this scene ----

void VirtualBattleManager::ShowReplay() {
    constexpr double loadingSeconds = 6;
    uiRoot->Off();
    // A second replay destroys the player of the first one here and makes a new one.
    _player.emplace();
    // The start lies 6 seconds ahead, which leaves the scene time to load.
    BattleEntry::Now().StartVirtualReplay(InfoManager::Now() + TimeSpan::FromSeconds(loadingSeconds),
                                          _noticeList);
}

void VirtualBattleManager::OnSceneUnloaded(const std::string& scene) {
    if (scene != EnumName(SceneType::Battle)) return;
    GameManager::SetTimeScale(1);
    uiRoot->On();
}

}  // namespace vyr
