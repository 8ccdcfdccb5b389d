#include "lobby/character/detail/LobbyCharacterManager.h"

#include <span>

#include "app/SoundManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/ScreenStyles.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/GachaTextInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/Scene.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Widget.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/character/detail/LobbyCharacterBase.h"
#include "lobby/character/detail/LobbyCharacterUpgradeLevel.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/NotOpenYet.h"
#include "ui/pieces/TabRow.h"
#include "ui/stat/CommonUnitStatUp.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::LobbyCharacterManager)

namespace vyr {

using UpgradeType = LobbyCharacterManager::UpgradeType;

ShowLobbyContainerType LobbyCharacterManager::ShowLobbyMenuType() const {
    using enum ShowLobbyContainerType;
    return Property | Menu | Bottom;
}

std::string LobbyCharacterManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::LobbyMainMenuLobbyCharacter);
}

void LobbyCharacterManager::InitDetail() {
    FitToScreen();
    ListUnits();
    characterViewer->Init(this);
    for (LobbyCharacterUpgrade& upgrade : characterUpgrades) upgrade.Init(this);
    InitTabs();
    ListenToSwipes();
    ShowUnit();
    auto* arg = GetSceneArg<SceneLobbyCharacterArg>();
    UpgradeType first = arg ? arg->InitUpgradeType : UpgradeType::None;
    SelectUpgradeTab(GetUpgrade(first) ? first : characterUpgrades[0].UpgradeType());
}

// Figure, stats and tab stand side by side; where there is no room for that they are smaller.
void LobbyCharacterManager::FitToScreen() {
    constexpr float NeededWidth = 1800;
    float scale = stageObj->Width() / NeededWidth;
    if (scale >= 1) return;
    stageObj->SetSize(NeededWidth, stageObj->Height() / scale);
    stageObj->GetObject()->SetLocalScale({scale, scale, 1});
    LayOutAgain(*stageObj->GetObject());
}

int32_t LobbyCharacterManager::GetTimelineId() const {
    auto* arg = GetSceneArg<SceneLobbyCharacterArg>();
    return arg ? static_cast<int32_t>(arg->InitUpgradeType) : 0;
}

void LobbyCharacterManager::CurrentRefresh() {
    characterViewer->RefreshUnit(true);
    UpdateUpgradeViewer();
}

void LobbyCharacterManager::TimeLineEndAction() {
    GetUpgrade(_currentUpgradeType)->ShowTimeLineEndEffectDetail();
}

// Whoever came from a lost match goes on in the list of players.
void LobbyCharacterManager::BackDetail() {
    SoundManager::StopVoice();
    LobbyManager* lobby = LobbyManager::GetInstance();
    auto* arg = GetSceneArg<SceneLobbyCharacterArg>();
    bool isOnAnother = lobby->AddSceneDict.Contains(Type());
    if (isOnAnother || !arg || arg->InitUpgradeType == UpgradeType::None)
        return lobby->LeaveLobbyScene(Type());
    lobby->ChangeLobbyScene(
        SceneType::LobbyCharacterInven,
        SceneLobbyCharacterInvenArg{CharacterInvenType::Unit, CharacterInvenMode::Upgrade});
}

// ---- whom it shows ----

// Those of the opener in his order, or all.
void LobbyCharacterManager::ListUnits() {
    auto add = [this](const std::shared_ptr<UnitInstance>& unit) {
        if (unit && unit->IsKnown() && unit->IsBorned()) _bornedUnitIdList.push_back(unit->Id());
    };
    auto* arg = GetSceneArg<SceneLobbyCharacterArg>();
    if (arg) {
        for (const UnitInfo* info : arg->InitUnitList) add(MyPlayer()->GetUnitByClassId(info->ClassId));
    }
    if (_bornedUnitIdList.empty()) {
        for (const auto& [id, unit] : MyPlayer()->UnitList) add(unit);
    }
    if (_bornedUnitIdList.empty()) throw DataError("the player has no unit to show");
    auto first = std::ranges::find(_bornedUnitIdList, arg ? arg->InitUnitId : 0);
    if (first != _bornedUnitIdList.end())
        _currentUnitIndex = static_cast<int>(first - _bornedUnitIdList.begin());
}

std::shared_ptr<UnitInstance> LobbyCharacterManager::SelectUnit() const {
    return MyPlayer()->GetUnit(_bornedUnitIdList.at(static_cast<size_t>(_currentUnitIndex)));
}

void LobbyCharacterManager::ShowUnit() {
    SoundManager::StopVoice();
    NewAlarmManager::GetInstance().SetSelectUnit(SelectUnit()->Id());
    const UnitInfo& info = *SelectUnit()->Info;
    if (const GachaTextInfo* text = InfoManager::GachaTextInfos().Find(info.GachaTextId))
        SoundManager::PlayVoice(text->VoiceFile);
    ScreenStyles::SetUnitBackGroundImg(info.Type, {.Bg = bgTexture});
    characterViewer->RefreshUnit(true);
}

void LobbyCharacterManager::ChangeUnit(int changeIndex) {
    int count = static_cast<int>(_bornedUnitIdList.size());
    if (count == 1) return;
    _currentUnitIndex = (_currentUnitIndex + changeIndex + count) % count;
    if (_statUp) _statUp->HideAllObj();
    ShowUnit();
    UpdateUpgradeViewer();
    PlayTimeline();
}

void LobbyCharacterManager::ShowStatUp(const UnitInstance& before, const UnitInstance& after) {
    if (!_statUp) _statUp = CommonUnitStatUp::Make(characterViewer->statUpPanel, {0, 0, 0});
    _statUp->Set(before, after);
}

// ---- swipes ----

void LobbyCharacterManager::ListenToSwipes() {
    auto place = [this] { return Input::PlaceOn(*rootObj, Input::FingerOn(*swipeArea)); };
    swipeArea->Pressed.Add([this, place](TouchBox&, bool isPressed) {
        if (!isPressed) return ReleaseBg();
        _startTouchPos = _endTouchPos = place();
    });
    swipeArea->Dragged.Add([this, place](TouchBox&, glm::vec2) { _endTouchPos = place(); });
}

void LobbyCharacterManager::ReleaseBg() {
    constexpr float LeastWay = 200;
    if (glm::distance(_startTouchPos, _endTouchPos) < LeastWay) return;
    ChangeUnit(_startTouchPos.x > _endTouchPos.x ? 1 : -1);
}

// ---- tabs ----

namespace {

struct Tab {
    UpgradeType Type{};
    LanguageKey Name{};
    const char* Picture = "";
    AlarmType Alarm{};
};
constexpr Tab Tabs[] = {  // the last one only when fans can be won
    {UpgradeType::Equipment, LanguageKey::EquipmentUp, "kit/glyph shield/F498", AlarmType::UnitEquipmentTab},
    {UpgradeType::Level, LanguageKey::LevelUpStat, "kit/glyph arrow-up-bold-circle/F05F"},
    {UpgradeType::Rank, LanguageKey::RankUpStat, "kit/glyph star/F4CE", AlarmType::UnitRankTab},
    {UpgradeType::Skill, LanguageKey::SkillUpStat, "kit/glyph flash/F241", AlarmType::UnitSkillTab},
    {UpgradeType::Fan, LanguageKey::StatUp, "kit/glyph heart/F2D1"}};

int TabOf(UpgradeType type) { return static_cast<int>(type) - 1; }

}  // namespace

void LobbyCharacterManager::InitTabs() {
    const auto& contents = MyPlayer()->ContentOpen;
    bool hasFans = contents && contents->IsOpenContent(SystemContent::FanCoin);
    std::span shown = std::span(Tabs).first(std::size(Tabs) - (hasFans ? 0 : 1));
    std::vector<std::string> names, pictures;
    for (const Tab& tab : shown) {
        names.push_back(LanguageManager::GetText(tab.Name));
        pictures.push_back(IsOpen(tab.Type) ? tab.Picture : TabRow::Lock);
    }
    tabs->SetTabs(names, pictures);
    tabs->Chosen.Add(this, &LobbyCharacterManager::ClickTab);
    for (const Tab& tab : shown) {
        if (tab.Alarm != AlarmType::None && IsOpen(tab.Type))
            NewAlarmManager::GetInstance().Watch(tab.Alarm, (*tabs)[TabOf(tab.Type)]);
    }
}

// Skills have a screen of their own.
bool LobbyCharacterManager::IsOpen(UpgradeType type) const {
    return type == UpgradeType::Skill ? Scenes::IsDefined(EnumName(SceneType::LobbySkill))
                                      : GetUpgrade(type) != nullptr;
}

void LobbyCharacterManager::ClickTab(int index) {
    auto type = static_cast<UpgradeType>(index + 1);
    if (GetUpgrade(type)) {
        SelectUpgradeTab(type);
        return PlayTimeline();
    }
    tabs->Select(TabOf(_currentUpgradeType));
    if (!IsOpen(type)) return NotOpenYet("the tab " + std::string(EnumName(type)));
    auto* arg = GetSceneArg<SceneLobbyCharacterArg>();
    LobbyManager::GetInstance()->AddLobbyScene(
        SceneType::LobbySkill, SceneLobbySkillArg{SelectUnit()->ClassId(),
                                                  arg ? arg->InitUnitList : std::vector<const UnitInfo*>()});
}

LobbyCharacterUpgrade* LobbyCharacterManager::GetUpgrade(UpgradeType type) const {
    for (LobbyCharacterUpgrade& upgrade : characterUpgrades) {
        if (upgrade.UpgradeType() == type) return &upgrade;
    }
    return nullptr;
}

void LobbyCharacterManager::SelectUpgradeTab(UpgradeType type) {
    _currentUpgradeType = type;
    UpdateUpgradeViewer();
}

void LobbyCharacterManager::UpdateUpgradeViewer() {
    for (LobbyCharacterUpgrade& upgrade : characterUpgrades) {
        bool isShown = upgrade.UpgradeType() == _currentUpgradeType;
        if (!isShown) upgrade.HideDetail();
        upgrade.SetActive(isShown);
        if (isShown) upgrade.ShowDetail();
    }
    tabs->Select(TabOf(_currentUpgradeType));
}

void LobbyCharacterManager::PlayTimeline() {
    if (!UiTimelineDirector::Play(Type(), static_cast<int32_t>(_currentUpgradeType),
                                  Bound(this, &LobbyCharacterManager::TimeLineEndAction)))
        TimeLineEndAction();
}

}  // namespace vyr
