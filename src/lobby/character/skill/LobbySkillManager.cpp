/*
 * Runs a screen that shows one unit at a time: its skills in rows by type, its wild skill, its
 * charm, and the buttons to raise or reset skills. ListUnits settles which units can be paged
 * through and where to start. UnitRefresh lays out the rows anew for the current unit, while
 * Refresh updates what is already laid out and is where learning, level-ups, resets and news about
 * the player come together. RefreshButtons leaves behind the plan and the lock that the click
 * handlers read.
 */
#include "lobby/character/skill/LobbySkillManager.h"

#include <algorithm>
#include <array>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/ContentRules.h"
#include "client/rules/UnitOrder.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/character/skill/LobbySkillCategoryObj.h"
#include "lobby/character/skill/LobbySkillIcon.h"
#include "lobby/character/skill/LobbySkillIconSelect.h"
#include "lobby/character/skill/PopupCharmList.h"
#include "lobby/character/skill/PopupSkillReset.h"
#include "lobby/character/skill/PopupUnitSkillLevelUpAutoConfirm.h"
#include "lobby/character/skill/PopupWildSkillList.h"
#include "lobby/shell/LobbyManager.h"
#include "net/packets/UnitPackets.h"
#include "ui/SoundManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonCharmIcon.h"
#include "ui/icon/CommonSkillIcon.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbySkillManager)

namespace vyr {

using SkillType = SkillInfo::SkillType;

// The order here is the order of the rows: category i gets type i in InitDetail and the skills at
// i in UnitRefresh. Both use at(), which throws if there are more categories than types.
constexpr std::array CategoryTypes = {SkillType::Attack, SkillType::Receive, SkillType::Block,
                                      SkillType::Serve,  SkillType::Toss,    SkillType::Special};

ShowLobbyContainerType LobbySkillManager::ShowLobbyMenuType() const {
    using enum ShowLobbyContainerType;
    return Property | Menu | Bottom;
}

std::string LobbySkillManager::BackMainText() const { return LanguageManager::GetText(LanguageKey::Skill); }

void LobbySkillManager::InitDetail() {
    // Read before UnitRefresh selects the unit shown here; BackDetail puts this one back.
    _unitBefore = NewAlarmManager::GetInstance().SelectUnitId();
    ListUnits();
    _unitIcon = MakeIcon<CommonUnitIcon>(unitIconObj, 10, 0.9f, false);
    _wildSkillIcon = MakeIcon<CommonSkillIcon>(
        wildSkillIconObj, 10, 0.656f, [this](const auto*) { ClickWildSkillChangeBtn(); }, false, true);
    _charmIcon = MakeIcon<CommonCharmIcon>(charmIconObj, 10, 0.88f, nullptr, nullptr, false);
    NewAlarmManager::GetInstance().Watch(AlarmType::UnitWildSkill, *wildSkillChangeButton);
    iconSelect->Init(Bound(this, &LobbySkillManager::Refresh));
    // The callback asks for the unit at the time of the tap, so it stays right after ChangeUnit.
    for (int i = 0; i < categories.Count(); i++)
        categories[i].Init(
            CategoryTypes.at(static_cast<size_t>(i)),
            [this](LobbySkillIcon& icon) { iconSelect->Choose(Unit()->Id(), icon); },
            Bound(this, &LobbySkillManager::ClearSelectIcon));
    // Needs the icons and the rows set up above, since it fills them all.
    UnitRefresh();
    PlayerNews::Listen(this, {PlayerPart::Purse, PlayerPart::Units}, &LobbySkillManager::RefreshWhenShown);
}

void LobbySkillManager::BackDetail() {
    NewAlarmManager::GetInstance().SetSelectUnit(_unitBefore);
    LobbyManager::GetInstance()->LeaveLobbyScene(Type());
}

// ---- whom it shows ----

void LobbySkillManager::ListUnits() {
    auto* arg = GetSceneArg<SceneLobbySkillArg>();
    _bornedUnitIdList = UnitOrder::GetTeamUnitIds(arg ? arg->InitUnitList : UnitOrder::UnitRows());
    // Unit() reads an entry of this list and ChangeUnit divides by its length, so an empty one
    // must not get past here.
    if (_bornedUnitIdList.empty()) throw DataError("the player has no unit to show");
    auto first = std::ranges::find_if(_bornedUnitIdList, [arg](uint64_t id) {
        return arg && MyPlayer()->GetUnit(id)->ClassId() == arg->InitUnitClassId;
    });
    // Without an argument, or when its class is not in the list, nothing is found and the index
    // keeps the value it had.
    if (first != _bornedUnitIdList.end())
        _currentUnitIndex = static_cast<int>(first - _bornedUnitIdList.begin());
}

std::shared_ptr<UnitInstance> LobbySkillManager::Unit() const {
    return MyPlayer()->GetUnit(_bornedUnitIdList.at(static_cast<size_t>(_currentUnitIndex)));
}

void LobbySkillManager::ChangeUnit(int changeIndex) {
    int count = static_cast<int>(_bornedUnitIdList.size());
    if (count == 1) return;
    // The count is added because the remainder of a negative number is negative in C++. With 5
    // units, going back from 0 gives 4 and going on from 4 gives 0. This holds for steps back of
    // up to the count.
    _currentUnitIndex = (_currentUnitIndex + changeIndex + count) % count;
    UnitRefresh();
}

// The highest level first, then the rarest.
static SkillRules::Skills SkillsOf(const UnitInstance& unit, SkillType type) {
    SkillRules::Skills skills =
        SkillRules::GetCurrentUnitSkillList(unit, SkillRules::UnitSkillType::Normal, type);
    // A pair compares its first part first: level 3 with rarity 1 stands before level 2 with
    // rarity 5. The sort is stable, so equal skills keep the order in which SkillRules lists them.
    std::ranges::stable_sort(skills, std::greater(), [&](const UnitSkillInfo::SkillData* skill) {
        return std::pair(unit.GetSkillLevel(skill->OriginSkillClassId), skill->Info->Rarity);
    });
    return skills;
}

void LobbySkillManager::UnitRefresh() {
    // The icons are about to get other skills, so a choice made for the former unit has to end
    // first.
    ClearSelectIcon();
    std::shared_ptr<UnitInstance> unit = Unit();
    NewAlarmManager::GetInstance().SetSelectUnit(unit->Id());
    std::vector<SkillRules::Skills> skills;
    size_t most = 0;
    // The longest row is known only when all types have been gathered, hence the second loop. With
    // 2, 4, 1, 3, 0 and 2 skills, each row gets 4 places.
    for (SkillType type : CategoryTypes) {
        skills.push_back(SkillsOf(*unit, type));
        most = std::max(most, skills.back().size());
    }
    for (int i = 0; i < categories.Count(); i++)
        categories[i].Set(unit, skills.at(static_cast<size_t>(i)), static_cast<int>(most));
    scrollView->ResetPosition();
    Refresh();
}

void LobbySkillManager::ClearSelectIcon() { iconSelect->Hide(); }

// ---- how it stands ----

// Below other screens it waits until it is the current one again.
void LobbySkillManager::RefreshWhenShown() {
    if (rootObj->IsActive()) Refresh();
}

// The rows are not sorted again here, so a skill that was just raised stays where the player
// tapped it until UnitRefresh runs.
void LobbySkillManager::Refresh() {
    std::shared_ptr<UnitInstance> unit = Unit();
    _unitIcon->Set(unit);
    _unitIcon->SetShowPieceProgressObj(false);
    for (LobbySkillCategoryObj& category : categories) category.Refresh(unit);
    RefreshWildSkill(*unit);
    RefreshButtons(*unit);
}

void LobbySkillManager::RefreshWildSkill(const UnitInstance& unit) {
    // This asks which wild skills the unit could have, not which one it has, so the place also
    // shows while WildSkill is 0 and the icon is empty.
    wildSkillObj->SetActive(
        !SkillRules::GetUnitSkillList(*unit.Info, SkillRules::UnitSkillType::Wild).empty());
    if (unit.WildSkill > 0)
        _wildSkillIcon->Set(Unit(), InfoManager::UnitSkillInfo().GetSkill(unit.ClassId(), unit.WildSkill));
    else
        _wildSkillIcon->SetEmpty();
    _wildSkillIcon->SetShowExpProgressBar(false);
}

void LobbySkillManager::RefreshButtons(const UnitInstance& unit) {
    const ClientPlayerInstance& player = *MyPlayer();
    _autoLevelUpDict = player.GetSkillLevelUpAutoDict(unit.Id());
    // Any entry in the plan means no lock. Otherwise the first obstacle counts: the level is asked
    // about before the pieces, and gold is what remains when both of those suffice.
    _lockType = LockType::None;
    if (_autoLevelUpDict.Count() == 0)
        _lockType = !player.CanSkillLevelUpLevel(unit.Id())   ? LockType::Level
                    : !player.CanSkillLevelUpPiece(unit.Id()) ? LockType::Piece
                                                              : LockType::Gold;
    _canSkillReset = unit.GetSkillCountOverLevel(2) > 0;
    // Only the level lock takes the button away. With too few pieces or too little gold it turns
    // grey but can still be pressed, and the click then tells the reason.
    levelUpAutoButton->SetActive(_lockType != LockType::Level);
    levelUpAutoButton->GetComponent<Sprite>()->SetGrey(_lockType != LockType::None);
    skillResetButton->GetComponent<Sprite>()->SetGrey(!_canSkillReset);
}

// ---- the free skill and the charm ----

void LobbySkillManager::ClickWildSkillChangeBtn() {
    ClearSelectIcon();
    PopupManager::Show<PopupWildSkillList>({.unitId = Unit()->Id()});
}

void LobbySkillManager::ClickCharmChangeBtn() {
    PopupManager::Show<PopupCharmList>({.unitId = Unit()->Id()});
}

// ---- a plan for all of them ----

void LobbySkillManager::ClickLevelUpAutoBtn() {
    switch (_lockType) {
        case LockType::Gold: return FrontUiManager::ShowToast(LanguageKey::LackGold);
        case LockType::Piece: return FrontUiManager::ShowToast(LanguageKey::LackPiece);
        case LockType::Level: return FrontUiManager::ShowToast(LanguageKey::SkillLevelUpAutoNone);
        case LockType::None: break;
    }
    // The popup gets the plan that RefreshButtons stored, and LevelUpAuto takes unit and plan as
    // arguments, so it does not depend on what the members hold by then.
    PopupManager::Show<PopupUnitSkillLevelUpAutoConfirm>(
        {.unit = Unit(), .plan = _autoLevelUpDict, .ok = Bound(this, &LobbySkillManager::LevelUpAuto)});
}

void LobbySkillManager::LevelUpAuto(uint64_t unitId, Dict<int32_t, uint8_t> plan) {
    RequestUnitSkillLevelUpAuto order;
    order.UnitId = unitId;
    order.SkillLevelUps = plan;
    // The plan is captured by copy, since the answer comes after this method has returned. Refresh
    // goes first, so that the effects play on icons that already show the new state.
    Ask(this, order, [this, plan] {
        Refresh();
        for (LobbySkillCategoryObj& category : categories) category.PlayLevelUpFinishEffect(plan);
        SoundManager::PlaySfxSound(ExceptionSfxType::SkillLevelUpFinish);
    });
}

// ---- back to level 1 ----

static int32_t ResetTicket() {
    // Asked for in one place, so that the popup and the request name the same ticket.
    return ContentRules::GetResetTicketId(StackItemInfo::StackItemType::SkillResetTicket);
}

void LobbySkillManager::ClickSkillResetBtn() {
    // The grey button still takes clicks, so the reason is told here, from the state of the last
    // Refresh.
    if (!_canSkillReset) return FrontUiManager::ShowToast(LanguageKey::NotExistSkillResetUnit);
    PopupManager::Show<PopupSkillReset>({.unit = Unit(),
                                         .ticketId = ResetTicket(),
                                         .ok = Bound(this, &LobbySkillManager::RequestSkillReset)});
}

void LobbySkillManager::RequestSkillReset() {
    RequestUnitReset order;
    order.UnitId = Unit()->Id();
    order.ResetTicketClassId = ResetTicket();
    Ask(this, order, &LobbySkillManager::ResultSkillReset);
}

void LobbySkillManager::ResultSkillReset(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    // The icons look up the reached forms again, so skills that fell back in level change their
    // look without the rows being laid out anew.
    Refresh();
}

}  // namespace vyr
