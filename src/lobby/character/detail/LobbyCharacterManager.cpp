/*
 * Drives the detail screen of one unit: it starts the list to page through and the tabs, and
 * passes what the tabs ask for on to the viewer with the figure and stats. InitDetail gives Begin
 * the units and the one to start with before it sets up the viewer and the tabs. The shared state
 * is SelectId: SelectUnit looks the unit up by it on each call, so no copy kept here can grow
 * stale after an answer from the server. ShowCharacter prepares the screen for a unit; the tabs
 * report back through Refresh, ShowExp and ShowStatUp.
 */
#include "lobby/character/detail/LobbyCharacterManager.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/ScreenStyles.h"
#include "client/rules/UnitOrder.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/GachaTextInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/Scene.h"
#include "engine/widgets/Picture.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/character/detail/LobbyCharacterBase.h"
#include "lobby/character/detail/LobbyCharacterBaseStat.h"
#include "lobby/character/detail/LobbyCharacterUpgrade.h"
#include "lobby/character/detail/OverallRise.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/SoundManager.h"
#include "ui/stat/CommonUnitStatUp.h"

COMPONENT(vyr::LobbyCharacterManager)

namespace vyr {

using UpgradeType = LobbyCharacterManager::UpgradeType;

std::string LobbyCharacterManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::LobbyMainMenuLobbyCharacter);
}

void LobbyCharacterManager::InitDetail() {
    static constexpr Tab Tabs[] = {
        // the last one only when fans can be won
        {UpgradeType::Equipment, LanguageKey::EquipmentUp, "kit/glyph shield/F498",
         AlarmType::UnitEquipmentTab},
        {UpgradeType::Level, LanguageKey::LevelUpStat, "kit/glyph arrow-up-bold-circle/F05F"},
        {UpgradeType::Rank, LanguageKey::RankUpStat, "kit/glyph star/F4CE", AlarmType::UnitRankTab},
        {UpgradeType::Skill, LanguageKey::SkillUpStat, "kit/glyph flash/F241", AlarmType::UnitSkillTab},
        {UpgradeType::Fan, LanguageKey::StatUp, "kit/glyph heart/F2D1"}};
    auto* arg = GetSceneArg<SceneLobbyCharacterArg>();
    // Without a scene argument it pages through UnitRows and passes 0 as the unit to begin with.
    Begin(UnitOrder::GetTeamUnitIds(arg ? arg->InitUnitList : UnitOrder::UnitRows()),
          arg ? arg->InitUnitId : 0);
    characterViewer->Init(this);
    const auto& contents = MyPlayer()->ContentOpen;
    // ContentOpen may be null, which counts as no fans, so the pointer is tested before it is
    // asked.
    bool hasFans = contents && contents->IsOpenContent(SystemContent::FanCoin);
    // With fans the span keeps 5 - 0 = 5 tabs, without them 5 - 1 = 4. It cuts from the end, so
    // Fan must stay the last entry of Tabs.
    ShowTabs(std::span(Tabs).first(std::size(Tabs) - (hasFans ? 0 : 1)),
             arg ? arg->InitUpgradeType : UpgradeType::None);
}

int32_t LobbyCharacterManager::GetTimelineId() const {
    auto* arg = GetSceneArg<SceneLobbyCharacterArg>();
    // The number of the tab asked for doubles as the timeline id, so renumbering UpgradeType
    // changes what this returns.
    return arg ? static_cast<int32_t>(arg->InitUpgradeType) : 0;
}

// Whoever came from a lost match goes on in the list of players.
void LobbyCharacterManager::BackDetail() {
    SoundManager::StopVoice();
    LobbyManager* lobby = LobbyManager::GetInstance();
    auto* arg = GetSceneArg<SceneLobbyCharacterArg>();
    // A scene that was added over another one just closes, whatever tab it was opened with; the
    // list is for a scene that stands alone and was asked for a certain tab.
    bool isOnAnother = lobby->AddSceneDict.Contains(Type());
    if (isOnAnother || !arg || arg->InitUpgradeType == UpgradeType::None)
        return lobby->LeaveLobbyScene(Type());
    lobby->ChangeLobbyScene(
        SceneType::LobbyCharacterInven,
        SceneLobbyCharacterInvenArg{CharacterInvenType::Unit, CharacterInvenMode::Upgrade});
}

// ---- whom it shows ----

std::shared_ptr<UnitInstance> LobbyCharacterManager::SelectUnit() const {
    return MyPlayer()->GetUnit(SelectId());
}

void LobbyCharacterManager::ShowCharacter() {
    // The rise and the voice of the unit before are ended first, or they would run on over the new
    // one.
    if (_statUp) _statUp->HideAllObj();
    SoundManager::StopVoice();
    NewAlarmManager::GetInstance().SetSelectUnit(SelectId());
    const UnitInfo& info = *SelectUnit()->Info;
    // A unit whose GachaTextId has no entry stays silent.
    if (const GachaTextInfo* text = InfoManager::GachaTextInfos().Find(info.GachaTextId))
        SoundManager::PlayVoice(text->VoiceFile);
    ScreenStyles::SetUnitBackGroundImg(info.Type, {.Bg = bgTexture});
    Refresh(true);
}

// ---- for its tabs ----

void LobbyCharacterManager::Refresh(bool isUseTween) { characterViewer->RefreshUnit(isUseTween); }

void LobbyCharacterManager::ShowExp(int32_t exp, int32_t prevOverall) {
    characterViewer->stat->Set(SelectUnit(), exp, prevOverall);
    characterViewer->stat->UpdateGraph(true);
}

void LobbyCharacterManager::ShowStatUp(const Grower& before) {
    // Made at the first rise and kept for later ones, which is why ShowCharacter and
    // IsStatUpPlaying test it for null.
    if (!_statUp) _statUp = CommonUnitStatUp::Make(characterViewer->statUpPanel, {0, 0, 0});
    // Both sides are dereferenced, so before must hold a Unit.
    _statUp->Set(*before.Unit, *SelectUnit());
}

bool LobbyCharacterManager::IsStatUpPlaying() const {
    return (_statUp && _statUp->IsPlaying()) || characterViewer->stat->overallRise->IsPlaying();
}

void LobbyCharacterManager::SetOverallDelay(float seconds) {
    characterViewer->stat->overallRise->SetDelay(seconds);
}

void LobbyCharacterManager::HoldFigure(bool isHeld) { characterViewer->HoldFigure(isHeld); }
Object* LobbyCharacterManager::EffectObj() const { return characterViewer->statUpPanel; }
Object* LobbyCharacterManager::ViewerObj() const { return characterViewer->GetObject(); }

// ---- skills have a screen of their own ----

void LobbyCharacterManager::OpenElsewhere(UpgradeType type) {
    // Passes on the list this screen was opened with; without an argument the skill screen gets an
    // empty one.
    auto* arg = GetSceneArg<SceneLobbyCharacterArg>();
    LobbyManager::GetInstance()->AddLobbyScene(
        SceneType::LobbySkill, SceneLobbySkillArg{SelectUnit()->ClassId(),
                                                  arg ? arg->InitUnitList : std::vector<const UnitInfo*>()});
}

}  // namespace vyr
