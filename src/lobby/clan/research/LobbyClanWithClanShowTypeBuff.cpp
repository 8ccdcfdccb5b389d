/*
 * Runs the tab that lists bonuses, shows their slots and sends the orders to research, activate,
 * clear and speed them up. Choosing a tab sets _kind, which nearly all the other methods read,
 * then fetches the bonuses; ShowAll turns the content on and draws it. Later clan news redraws
 * through Refresh, which does nothing while the content is off. Clicks check permission and rules
 * first, open a popup, and the popup's callback sends the order. Refused orders end in ErrorBuff,
 * which fetches the data again.
 */
#include "lobby/clan/research/LobbyClanWithClanShowTypeBuff.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/ClanRules.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "lobby/clan/LobbyClanManager.h"
#include "lobby/clan/research/LobbyClanWithClanShowTypeBuffObj.h"
#include "lobby/clan/research/LobbyClanWithClanShowTypeBuffSlotObj.h"
#include "lobby/clan/research/PopupClanBuffBuy.h"
#include "lobby/clan/research/PopupClanBuffClear.h"
#include "lobby/clan/research/PopupClanBuffManageLevelUp.h"
#include "lobby/clan/research/PopupClanBuffStudy.h"
#include "lobby/clan/research/PopupClanBuffStudyingHelp.h"
#include "net/packets/ClanPackets.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/RowList.h"
#include "ui/pieces/ShortRow.h"
#include "ui/pieces/TabRow.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyClanWithClanShowTypeBuff)

namespace vyr {

// These are positions in the list given to SetTabs, so both must keep the same order.
constexpr int ClansTab = 0, MyTab = 1;

void LobbyClanWithClanShowTypeBuff::InitDetail() {
    using Row = LobbyClanWithClanShowTypeBuffObj;
    tabs->SetTabs({LanguageManager::GetText(LanguageKey::ClanBuffTabClan),
                   LanguageManager::GetText(LanguageKey::ClanBuffTabMine)});
    tabs->Chosen.Add(this, &LobbyClanWithClanShowTypeBuff::UpdateTab);
    // The first function runs to set a row up, the second to fill it for an index. The index goes
    // straight into _buffs, so _buffs has to be filled before the list is given its count.
    buffList->dragPanel->Init<Row>(
        [this](int, Row& row) {
            row.Init(Bound(this, &LobbyClanWithClanShowTypeBuff::ClickStudy),
                     Bound(this, &LobbyClanWithClanShowTypeBuff::ShowBuyPopup));
        },
        [this](int index, Row& row) { row.Set(_kind, _buffs[static_cast<size_t>(index)]); });
    // Result handlers of the orders don't redraw the tab themselves; clan news does it through
    // Refresh.
    PlayerNews::Listen(this, {PlayerPart::Clan}, &LobbyClanWithClanShowTypeBuff::Refresh);
}

void LobbyClanWithClanShowTypeBuff::ShowDetail() {
    auto* arg = GetSceneArg<SceneLobbyClanArg>();
    // The player's own tab opens only if the scene was entered for the bonus tab and that detail.
    // Any other way in, also without an argument, opens the clan's.
    bool isMine = arg && arg->ShowTabType == ClanTabType::Buff && arg->DetailTabType == ClanBuffTabType::My;
    // Hidden until the fetch answers. While obj is off, Refresh returns at once, so news arriving
    // in between can't draw half of the data.
    obj->Off();
    tabs->Select(isMine ? MyTab : ClansTab);
    UpdateTab(tabs->Selected());
}

void LobbyClanWithClanShowTypeBuff::UpdateTab(int tab) {
    // This has to come before the request: Type() is derived from it, and ShowAll draws whichever
    // kind is set when the answer arrives.
    _kind.IsMine = tab == MyTab;
    MyPlayer()->RefreshClanBuffGetMine(_kind.Type(), Bound(this, &LobbyClanWithClanShowTypeBuff::ShowAll),
                                       Bound(this, &LobbyClanWithClanShowTypeBuff::ErrorBuff), false);
}

void LobbyClanWithClanShowTypeBuff::ShowAll() {
    // obj must be on before Refresh, which would otherwise return early and leave _buffs as it was
    // for the count below.
    obj->On();
    Refresh();
    buffList->SetCount(static_cast<int>(_buffs.size()), true);
    // Refresh doesn't reset the slot view itself, so a redraw caused by news doesn't call for the
    // jump back that opening a tab does.
    slotView->ResetPosition();
    CenterShortRow(*slotRow, *slotView);
}

void LobbyClanWithClanShowTypeBuff::Refresh() {
    const ClientPlayerInstance& player = *MyPlayer();
    // The methods below dereference the clan and the member record without checking them, so this
    // test guards them all, for example after the player has left the clan.
    if (!obj->IsActive() || !player.PlayerClan || !player.PlayerClanMemberMine) return;
    RefreshManagement();
    RefreshSlots();
    RefreshObjs();
}

// ---- the management level ----

bool LobbyClanWithClanShowTypeBuff::IsHighestManagement() const {
    const ClanInfo& info = InfoManager::ClanInfo();
    // The two kinds have separate ceilings. The comparison is >=, so a level above a lowered
    // ceiling still counts as the highest.
    int32_t highest = _kind.IsMine ? info.PlayerMaxLevel : info.ClanMaxLevel;
    return MyPlayer()->GetClanBuffManagementLevel(_kind.IsMine) >= highest;
}

void LobbyClanWithClanShowTypeBuff::RefreshManagement() {
    int32_t level = MyPlayer()->GetClanBuffManagementLevel(_kind.IsMine);
    titleLabel->SetText(
        FormatText(IsHighestManagement() ? "{0} [FFD45C]Lv.{1} (MAX)[-]" : "{0} [FFD45C]Lv.{1}[-]",
                   LanguageManager::GetText(_kind.IsMine ? LanguageKey::ClanBuffManagementLevelMine
                                                         : LanguageKey::ClanBuffManagementLevelClan),
                   level));
    clanBuffJoinDayLabel->SetActive(!_kind.IsMine);
    manageExpProgressObj->SetActive(_kind.IsMine);
    if (_kind.IsMine) RefreshManageExp();
    // The same two conditions that the click tests, so the colour agrees with what a click will
    // do. Only the look changes here: a grey button still takes the click, which then tells the
    // reason.
    bool canRise = !FindManagementLack() && _kind.May(ClanPermission::ClanLevelUpBuffManage);
    Sprite* ground = manageLevelUpButton->GetComponent<Sprite>();
    ground->SetName(canRise ? "kit/button:sun" : "kit/button:grey");
    ground->SetGrey(!canRise);
}

void LobbyClanWithClanShowTypeBuff::RefreshManageExp() {
    const ClanInfo& info = InfoManager::ClanInfo();
    const ExpTableInfo& table = *InfoManager::ExpTableInfos().At(info.PlayerExpTableId);
    const ClanMemberInstance& mine = *MyPlayer()->PlayerClanMemberMine;
    // Experience is stored as a running total, so what was gained on this level is the total less
    // what the level itself took. With a total of 620, 500 for reaching the level and a step of
    // 200, gained is 120, the bar stands at 0.6 and the label reads 120/200.
    int32_t needed = table.GetStepNeedExp(mine.BuffManageLevel);
    int32_t gained = mine.BuffTotalExp - table.LevelToTotalExp(mine.BuffManageLevel);
    // A step of 0 would divide by zero below. It is treated like the highest level: a full bar and
    // MAX.
    bool canRise = needed != 0 && mine.BuffManageLevel < info.PlayerMaxLevel;
    manageExpProgress->SetValue(canRise ? static_cast<float>(gained) / static_cast<float>(needed) : 1);
    manageExpProgressLabel->SetText(canRise ? FormatText("{0:n0}/{1:n0}", gained, needed) : "MAX");
}

std::optional<LanguageKey> LobbyClanWithClanShowTypeBuff::FindManagementLack() const {
    const ClanInstance& clan = *MyPlayer()->PlayerClan;
    const ClanMemberInstance& mine = *MyPlayer()->PlayerClanMemberMine;
    // Tested first, so that at the top level the player isn't told to gather experience or raise
    // the clan's level.
    if (IsHighestManagement()) return LanguageKey::ClanBuffManageLevelMaxLevel;
    if (!_kind.IsMine) {
        // The clan's management level may at most equal the clan's level. In a clan of level 5,
        // management 4 can rise to 5, and at 5 the lack is reported. The player's own depends on
        // his experience instead.
        if (clan.BuffManageLevel < clan.ClanLevel) return std::nullopt;
        return LanguageKey::CannotLevelUpBuffManageClanLevel;
    }
    if (!mine.IsPossibleBuffManageLevelUp()) return LanguageKey::CannotLevelUpBuffManageExp;
    return std::nullopt;
}

void LobbyClanWithClanShowTypeBuff::ClickBuffManageLevelUpBtn() {
    // Membership and permission come before FindManagementLack, which dereferences the clan and
    // member records.
    if (!May(ClanPermission::ClanLevelUpBuffManage)) return;
    if (auto lack = FindManagementLack()) return FrontUiManager::ShowToast(*lack);
    PopupManager::Show<PopupClanBuffManageLevelUp>(
        {.kind = _kind, .ok = Bound(this, &LobbyClanWithClanShowTypeBuff::SendManageLevelUp)});
}

void LobbyClanWithClanShowTypeBuff::SendManageLevelUp() {
    // The clan and the player have different request types with the same two fields. The generic
    // lambda takes either by value, fills it and sends it.
    auto ask = [this](auto order) {
        order.ClanId = MyPlayer()->PlayerClan->ClanId;
        // The order names the level to reach, not a step: from 4 it asks for 5. It is worked out
        // when the popup is confirmed, not when it was opened.
        order.NextBuffManageLevel =
            static_cast<uint8_t>(MyPlayer()->GetClanBuffManagementLevel(_kind.IsMine) + 1);
        Ask(this, order, &LobbyClanWithClanShowTypeBuff::ResultManageLevelUp,
            &LobbyClanWithClanShowTypeBuff::ErrorBuff);
    };
    _kind.IsMine ? ask(RequestClanMemberBuffManageLevelUp()) : ask(RequestClanBuffManageLevelUp());
}

void LobbyClanWithClanShowTypeBuff::ResultManageLevelUp() {
    constexpr int32_t LevelUpGlow = 90365;
    CommonEffect::PlayAt(_manageLevelUpEffect, titleLabel->GetObject(), LevelUpGlow);
}

// ---- slots ----

void LobbyClanWithClanShowTypeBuff::RefreshSlots() {
    auto places = _kind.SlotRules().Slots.Values();
    // There is one object for each place in the rules, also for those still locked or empty; the
    // object itself finds out which it is.
    _slots.Show(*slotPattern, static_cast<int>(places.size()),
                [&](int i, LobbyClanWithClanShowTypeBuffSlotObj& slot) {
                    slot.Set(_kind, places[static_cast<size_t>(i)],
                             Bound(this, &LobbyClanWithClanShowTypeBuff::ShowBuffClearPopup));
                });
}

// A bonus that has one keeps it, also when it has run out there.
uint8_t LobbyClanWithClanShowTypeBuff::FindSlotFor(int32_t classId) const {
    // Reusing the slot lets an extension go to the same place, and keeps one bonus from taking up
    // two. The management level isn't checked on this path.
    if (auto slot = _kind.FindSlotOf(classId)) return slot->SlotId;
    int32_t level = MyPlayer()->GetClanBuffManagementLevel(_kind.IsMine);
    for (const auto& [slotId, place] : _kind.SlotRules().Slots) {
        auto slot = _kind.FindSlot(slotId);
        // A slot whose bonus has run out counts as free, just like one with no record.
        bool isFree = !slot || slot->GetActivateBuffClassId(InfoManager::Now()) == 0;
        // The first match in the order of the rules wins. If slots 1, 2 and 3 need levels 1, 3 and
        // 5, the level is 3 and slot 1 is taken, the answer is 2. With slot 2 taken as well it is
        // 0, so 0 can't serve as a real slot id.
        if (isFree && level >= place.NeedBuffManageLevel) return slotId;
    }
    return 0;
}

void LobbyClanWithClanShowTypeBuff::ShowBuyPopup(int32_t classId) {
    // An unresearched bonus is turned down before the permission check, so the player hears of the
    // research first.
    if (_kind.LevelOf(classId) == 0)
        return FrontUiManager::ShowToast(LanguageKey::NeedClanBuffStudyBeforeBuy);
    if (!May(ClanPermission::ClanBuffBuy)) return;
    auto slot = _kind.FindSlotOf(classId);
    // The limit on extending applies only to a bonus that already has a slot. It depends on the
    // expiry date and on the kind.
    if (slot && !ClanBuffSlotInstance::CanBuyMore(_kind.Type(), slot->ExpireDate, InfoManager::Now()))
        return FrontUiManager::ShowToast(LanguageKey::ClanBuffCannotExtendMore);
    uint8_t slotId = FindSlotFor(classId);
    if (slotId == 0) return FrontUiManager::ShowToast(LanguageKey::CannotActivateClanBuffNoSlot);
    PopupManager::Show<PopupClanBuffBuy>(
        {.kind = _kind, .classId = classId, .ok = Bound(this, [this, slotId, classId] {
                                                SendBuffSlot(slotId, classId);
                                            })});
}

void LobbyClanWithClanShowTypeBuff::ShowBuffClearPopup(uint8_t slotId) {
    auto slot = _kind.FindSlot(slotId);
    if (!slot || !May(ClanPermission::ClanBuffBuy)) return;
    PopupManager::Show<PopupClanBuffClear>(
        {.kind = _kind, .classId = slot->BuffClassId, .clear = Bound(this, [this, slotId] {
                                                          SendBuffSlot(slotId, 0);
                                                      })});
}

// Activating, extending and clearing share this one order; a class id of 0 is what makes it a
// clearing.
void LobbyClanWithClanShowTypeBuff::SendBuffSlot(uint8_t slotId, int32_t classId) {
    RequestClanBuffBuyOneDay order;
    order.MyClanId = MyPlayer()->PlayerClan->ClanId;
    order.ClanBuffType = _kind.Type();
    order.SlotId = slotId;
    order.BuffClassId = classId;
    Ask(
        this, order, [] {}, &LobbyClanWithClanShowTypeBuff::ErrorBuff);
}

// ---- research ----

// Those that were researched come first.
void LobbyClanWithClanShowTypeBuff::RefreshObjs() {
    _buffs.clear();
    for (int32_t classId : _kind.Buffs().Keys()) {
        // Researched bonuses without an entry in the table are left out, because the rows and
        // ShowStudyPopup look the entry up with At and read its MaxLevel.
        if (InfoManager::ClanBuffInfos().Find(classId)) _buffs.push_back(classId);
    }
    for (const auto& [classId, info] : InfoManager::ClanBuffInfos()) {
        // IsActivate filters only the unresearched, so a bonus that was switched off in the table
        // stays listed for those who have it. The Find test keeps those added above from appearing
        // twice.
        if (info->IsActivate && info->ClanBuff == _kind.Type() && !_kind.Find(classId))
            _buffs.push_back(classId);
    }
    buffList->SetCount(static_cast<int>(_buffs.size()), false);
}

// Unlike the kind's own May, this one also tells the player about a refusal, so it belongs in
// click and send handlers and not in drawing code.
bool LobbyClanWithClanShowTypeBuff::May(ClanPermission permission) {
    // This is needed for the player's own bonuses too, since _kind.May agrees to those without
    // looking at membership.
    if (!ClanRules::CheckClanMember()) return false;
    if (_kind.May(permission)) return true;
    FrontUiManager::ShowToast(LanguageKey::NotHaveClanPermission);
    return false;
}

void LobbyClanWithClanShowTypeBuff::ClickStudy(int32_t classId) {
    auto buff = _kind.Find(classId);
    // A study has three states. Not started opens the popup to begin one, started with its time
    // over sends the finishing order at once, and still running offers to finish it or ask for
    // help.
    if (!buff || !buff->IsStartedLevelUp()) return ShowStudyPopup(classId);
    if (!buff->IsPlayingLevelUp(InfoManager::Now())) return SendLevelUpFinish(classId);
    if (!May(ClanPermission::ClanBuffRequestHelp)) return;
    PopupManager::Show<PopupClanBuffStudyingHelp>(
        {.kind = _kind,
         .classId = classId,
         .finish = Bound(this, &LobbyClanWithClanShowTypeBuff::SendLevelUpFinish),
         .requestHelp = Bound(this, &LobbyClanWithClanShowTypeBuff::SendHelpRequest)});
}

void LobbyClanWithClanShowTypeBuff::ShowStudyPopup(int32_t classId) {
    if (!May(ClanPermission::ClanBuffLevelUp)) return;
    int32_t level = _kind.LevelOf(classId);
    if (level >= InfoManager::ClanBuffInfos().At(classId)->MaxLevel)
        return FrontUiManager::ShowToast(LanguageKey::ClanBuffMaxLevel);
    // Research can't go beyond the management level. With management at 4, a bonus at 3 may be
    // studied to 4, and one at 4 is refused even if its own maximum is 10.
    if (level >= MyPlayer()->GetClanBuffManagementLevel(_kind.IsMine))
        return FrontUiManager::ShowToast(LanguageKey::NeedBuffManagementLevelUpToast);
    PopupManager::Show<PopupClanBuffStudy>(
        {.kind = _kind,
         .classId = classId,
         .study = Bound(this, &LobbyClanWithClanShowTypeBuff::SendStudyBuff)});
}

void LobbyClanWithClanShowTypeBuff::SendStudyBuff(int32_t classId, uint8_t nextLevel) {
    RequestClanBuffLevelUpStart order;
    order.MyClanId = MyPlayer()->PlayerClan->ClanId;
    order.ClanBuffType = _kind.Type();
    order.BuffClassId = classId;
    order.NextLevel = nextLevel;
    Ask(
        this, order, [] {}, &LobbyClanWithClanShowTypeBuff::ErrorBuff);
}

// Only the player's own can be finished early.
void LobbyClanWithClanShowTypeBuff::SendLevelUpFinish(int32_t classId) {
    // This is reached both from a click on a study whose time is over and from the popup of a
    // running one, so the record and the permission are checked again here.
    auto buff = _kind.Find(classId);
    if (!buff || !May(ClanPermission::ClanBuffLevelUp)) return;
    RequestClanBuffLevelUpFinish order;
    order.MyClanId = MyPlayer()->PlayerClan->ClanId;
    order.ClanBuffType = _kind.Type();
    // The ruby cost is taken at the moment of sending, since it depends on the current time and
    // the popup may have been open for a while. For the clan's bonuses it is 0.
    order.UseRuby = _kind.IsMine ? buff->GetUseRubyForFinishLevelUp(InfoManager::Now()) : 0;
    order.BuffClassId = classId;
    Ask(this, order, &LobbyClanWithClanShowTypeBuff::ResultLevelUpBuff,
        &LobbyClanWithClanShowTypeBuff::ErrorBuff);
}

void LobbyClanWithClanShowTypeBuff::ResultLevelUpBuff(const ResponseClanBuffLevelUpFinish& answer) {
    FrontUiManager::ShowNews(LanguageKey::FinishClanBuffLevelUp);
    for (auto* row : buffList->dragPanel->GetAll<LobbyClanWithClanShowTypeBuffObj>()) {
        // Rows are matched by class and not by index, because the list may have been rebuilt since
        // the order was sent. If no active row shows the class, only the news appears.
        if (row->IsActive() && row->ClassId() == answer.ClanBuff->ClanBuffClassId) row->PlayFinishEffect();
    }
}

// ---- help with it ----

void LobbyClanWithClanShowTypeBuff::SendHelpRequest(int32_t classId) {
    const ClientPlayerInstance& player = *MyPlayer();
    // Each kind has its own last request, so waiting on one doesn't hold up the other. No earlier
    // request means no wait.
    std::shared_ptr<ClanHelpInstance> last = player.PlayerClanHelp;
    if (_kind.IsMine) last = player.PlayerClanMemberHelp;
    if (last && last->GetLeftTimeForNewHelpRequest(InfoManager::Now()) > 0) return TellHelpTooEarly();
    RequestClanRequestHelp order;
    order.MyClanId = player.PlayerClan->ClanId;
    order.ClanBuffType = _kind.Type();
    order.BuffClassId = classId;
    // This is the level reached so far, not the one being studied; it is 0 during the first
    // research.
    order.BuffLevel = static_cast<uint8_t>(_kind.LevelOf(classId));
    Ask(this, order, &LobbyClanWithClanShowTypeBuff::ResultHelp, &LobbyClanWithClanShowTypeBuff::ErrorBuff);
}

void LobbyClanWithClanShowTypeBuff::ResultHelp() {
    FrontUiManager::ShowNews(LanguageKey::ClanRequestHelpSuccess);
    MyPlayer()->SetForceUpdateClanHelp(true);
}

void LobbyClanWithClanShowTypeBuff::TellHelpTooEarly() const {
    const ClanInfo& info = InfoManager::ClanInfo();
    FrontUiManager::ShowToast(_kind.IsMine
                                  ? LanguageManager::GetText(LanguageKey::CannotClanRequestHelpYetMine,
                                                             info.HelpBuffMember.RequestHelpTermHours)
                                  : LanguageManager::GetText(LanguageKey::CannotClanRequestHelpYetClan,
                                                             info.HelpBuffClan.RequestHelpTermHours));
}

// ---- errors ----

// Others may have changed it meanwhile: it is fetched again.
void LobbyClanWithClanShowTypeBuff::ErrorBuff(ResultCode code) {
    // True means that the shared clan handling has dealt with the code, so neither a toast nor
    // another fetch follows.
    if (ClanRules::IsForceClanErrorProcessing(code)) return;
    // The server can refuse for the same reason that SendHelpRequest tests beforehand. Both paths
    // give the same text, with the waiting hours of the current kind.
    if (code == ResultCode::ClanCanNotRequestHelpYet)
        TellHelpTooEarly();
    else if (std::string text = ClanRules::GetClanErrorText(code); !text.empty())
        FrontUiManager::ShowToast(text);
    // The management level is stored with the clan and its member, not with the bonuses, so here
    // it is the clan that has to be fetched.
    if (code == ResultCode::ClanBuffManageLevelError)
        return MyPlayer()->RefreshPlayerClan(nullptr, false, true);
    MyPlayer()->RefreshClanBuffGetMine(
        _kind.Type(), Bound(this, &LobbyClanWithClanShowTypeBuff::ShowAll),
        [](ResultCode error) { ShowRefusal(error); }, true);
}

}  // namespace vyr
