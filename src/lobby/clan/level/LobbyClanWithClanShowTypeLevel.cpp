/*
 * Shows the clan's level, tells what the next one asks for and sends the order to raise it.
 * ShowDetail fills the table of levels, scrolls it and calls Refresh, which redraws the clan's
 * figures and the next level's demands. A tap on the button goes through ClickLevelUpBtn, a
 * confirm popup and SendLevelUp, and ends in ResultClanLevelUp or ErrorClanLevelUp. The helpers
 * read the clan anew through MyClan at each call, and FindLack decides both the button's colour
 * and whether the confirm popup appears.
 */
#include "lobby/clan/level/LobbyClanWithClanShowTypeLevel.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/ClanRules.h"
#include "client/rules/TextChecks.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/clan/ClanMark.h"
#include "lobby/clan/LobbyClanManager.h"
#include "lobby/clan/level/PopupClanLevelUp.h"
#include "net/packets/ClanPackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyClanWithClanShowTypeLevel)
COMPONENT(vyr::LobbyClanWithClanShowTypeLevelObj)

namespace vyr {

namespace {

// Rows may still scroll when the player has just left.
const ClanInstance& MyClan() {
    // Static, so the reference returned stays valid without a clan and callers need no null check.
    static const ClanInstance none;
    const auto& clan = MyPlayer()->PlayerClan;
    return clan ? *clan : none;
}
const ClanInfo::LevelData* NextLevel() {
    // A clan at level 4 gets the data of level 5. Callers take null to mean that the top level is
    // reached.
    return InfoManager::ClanInfo().GetClanLevelData(MyClan().ClanLevel + 1);
}

// ---- what a level asks for ----

struct LevelAim {
    std::string Caption;
    int64_t Value = 0, Needed = 0;  // what the clan has; 0 is needed of what no rule knows
    // Reaching the need exactly is enough. With both numbers left at 0 the test is 0 >= 0, so a
    // condition without numbers counts as met here.
    bool IsMet() const { return Value >= Needed; }
};

LevelAim AimOf(const ClanInfo::ConditionData& condition) {
    LevelAim aim{GameTexts::GetClanLevelUpConditionText(condition)};
    // Just this kind gets numbers. Any other keeps 0 of 0 and is shown as a caption without
    // progress.
    if (condition.ConditionType == ClanInfo::LevelCondition::OverUseClanGold) {
        aim.Value = static_cast<int64_t>(MyClan().SumUseGold);
        aim.Needed = condition.ConditionValue;
    }
    return aim;
}

std::vector<LevelAim> GetAims(const ClanInfo::LevelData& data) {
    std::string caption = FormatArgument(data.NeedTotalExp).ToString("n0");
    // Experience comes first for every level, so the list has an entry even where the level has no
    // conditions.
    std::vector<LevelAim> aims = {{LanguageManager::GetText(LanguageKey::NeedLevelUpClanTotalExp, caption),
                                   MyClan().TotalExp, data.NeedTotalExp}};
    for (const auto& condition : data.Conditions) aims.push_back(AimOf(condition));
    return aims;
}

std::string GetLevelUpConditionText(const ClanInfo::LevelData& data, bool isShowCurrentState) {
    std::string text;
    for (const LevelAim& aim : GetAims(data)) {
        // The test for empty text puts line breaks between aims and none before the first.
        text += (text.empty() ? "[4C4C4C]" : "\n[4C4C4C]") + aim.Caption + "[-]";
        if (!isShowCurrentState || aim.Needed == 0) continue;
        // With 5000 needed, 3200 adds a line with both numbers, while 5000 adds the word for
        // completed instead.
        text += aim.IsMet() ? "\n[D05A92](" + LanguageManager::GetText(LanguageKey::Completed) + ")[-]"
                            : FormatText("\n[7391C6]{0:n0}/{1:n0}[-]", aim.Value, aim.Needed);
    }
    return text;
}

// What is missing for the next level, as a sentence; none when nothing is.
std::string FindLack(const ClanInfo::LevelData& next) {
    // Only the first lack is told: experience, then the conditions in table order, then gold.
    if (MyClan().TotalExp < next.NeedTotalExp)
        return LanguageManager::GetText(LanguageKey::LackLevelUpClanTotalExp);
    for (const auto& condition : next.Conditions) {
        // Goes through AimOf so that the refusal uses the same caption and the same test as the
        // mission text.
        if (LevelAim aim = AimOf(condition); !aim.IsMet())
            return LanguageManager::GetText(LanguageKey::ClanLevelUpConditionError, aim.Caption);
    }
    // Gold is the price and not an aim: GetAims leaves it out, and the button shows it on a label
    // of its own.
    if (MyClan().ClanGold < next.NeedClanGold)
        return LanguageManager::GetText(LanguageKey::LackLevelUpClanGold);
    return "";
}

}  // namespace

void LobbyClanWithClanShowTypeLevel::InitDetail() {
    // No build step is given, since these rows make nothing of their own and Set writes all they
    // show.
    levelList->dragPanel->Init<LobbyClanWithClanShowTypeLevelObj>(
        nullptr, [](int index, LobbyClanWithClanShowTypeLevelObj& row) {
            // Indexes the table by position, while the other lookups here go by level number.
            row.Set(InfoManager::ClanInfo().LevelDatas[static_cast<size_t>(index)]);
        });
}

// The table opens at the clan's own level.
void LobbyClanWithClanShowTypeLevel::ShowDetail() {
    levelList->SetCount(static_cast<int>(InfoManager::ClanInfo().LevelDatas.size()), true);
    // A clan at level 4 opens at row 3, and max keeps a level of 0 from giving row -1.
    levelList->dragPanel->MoveToRefresh(std::max(0, MyClan().ClanLevel - 1));
    Refresh();
}

void LobbyClanWithClanShowTypeLevel::Refresh() {
    const ClanInstance& clan = MyClan();
    // Null if the table has no entry for this level; both limits below then read 0.
    const ClanInfo::LevelData* level = InfoManager::ClanInfo().GetClanLevelData(clan.ClanLevel);
    clanMark->Set(clan.Mark);
    levelLabel->SetText(FormatText("Lv.{0}", clan.ClanLevel));
    nameLabel->SetText(TextChecks::GetPlainName(clan.Name.OrEmpty()));
    totalClanExpLabel->SetText(FormatText("{0:n0}", clan.TotalExp));
    totalClanGoldLabel->SetText(FormatText("{0:n0}", clan.ClanGold));
    memberCountLabel->SetText(FormatText("{0}/{1}", clan.MemberCount, level ? level->MaxMemberCount : 0));
    weekExpLabel->SetText(FormatText("{0:n0}/{1:n0}", clan.WeekExp, level ? level->MaxWeekExp : 0));
    ShowNextLevel(NextLevel());
}

void LobbyClanWithClanShowTypeLevel::ShowNextLevel(const ClanInfo::LevelData* next) {
    levelUpButton->SetActive(next != nullptr);
    levelUpMissionTextLabel->SetText(LanguageManager::GetText(LanguageKey::ClanLevelUpMission) +
                                     (next ? FormatText(" · Lv.{0}", next->Level) : ""));
    levelUpMissionLabel->SetText(next ? GetLevelUpConditionText(*next, true)
                                      : LanguageManager::GetText(LanguageKey::ClanLevelUpMissionMaxLevel));
    // The price and the colour belong to the button, which is hidden at the top level, so nothing
    // is left to fill.
    if (!next) return;
    levelUpClanGoldPriceLabel->SetText(FormatText("{0:n0}", next->NeedClanGold));
    LayOutAgain(*levelUpButton->GetObject());
    // Grey does not switch the button off: a tap still reaches ClickLevelUpBtn, which then says
    // what is lacking.
    levelUpButton->GetComponent<Sprite>()->SetName(FindLack(*next).empty() ? "kit/button:sun:big"
                                                                           : "kit/button:grey:big");
}

// ---- raising it ----

void LobbyClanWithClanShowTypeLevel::ClickLevelUpBtn() {
    const auto& mine = MyPlayer()->PlayerClanMemberMine;
    if (!mine) return Manager().TellError(ResultCode::ClanNotMember);
    // The role is tested before the needs, so a member who may not raise the level is not told of
    // missing experience or gold.
    if (!ClanInstance::HasPermission(mine->MemberType, ClanPermission::ClanLevelUp))
        return FrontUiManager::ShowToast(LanguageKey::NotHaveClanPermission);
    const ClanInfo::LevelData* next = NextLevel();
    if (!next) return FrontUiManager::ShowToast(LanguageKey::MaxClanLevel);
    // Tested again on the clan's present figures, because the button's colour dates from the last
    // Refresh.
    if (std::string lack = FindLack(*next); !lack.empty()) return FrontUiManager::ShowToast(lack);
    FrontUiManager::ShowCommonPopup(
        "",
        LanguageManager::GetText(LanguageKey::ClanLevelUpConfirm,
                                 LanguageManager::GetText(LanguageKey::ClanCoin), next->NeedClanGold),
        Bound(this, &LobbyClanWithClanShowTypeLevel::SendLevelUp), nullptr);
}

void LobbyClanWithClanShowTypeLevel::SendLevelUp() {
    // Looked up again, since the clan may have changed while the confirm popup was open.
    const ClanInfo::LevelData* next = NextLevel();
    if (!next) return;
    RequestClanLevelUp order;
    order.ClanId = MyClan().ClanId;
    // Names the level wanted instead of asking for one more: two members who both confirm at level
    // 4 both ask for level 5.
    order.NextClanLevel = next->Level;
    Ask(this, order, &LobbyClanWithClanShowTypeLevel::ResultClanLevelUp,
        &LobbyClanWithClanShowTypeLevel::ErrorClanLevelUp);
}

void LobbyClanWithClanShowTypeLevel::ResultClanLevelUp(const ResponseClanLevelUp& answer) {
    Refresh();
    // Level and mark come from the answer itself, so the popup shows what the server granted.
    PopupManager::Show<PopupClanLevelUp>({.level = answer.Clan->ClanLevel, .mark = answer.Clan->Mark});
}

// Somebody else may have raised it meanwhile.
void LobbyClanWithClanShowTypeLevel::ErrorClanLevelUp(ResultCode code) {
    if (ClanRules::IsForceClanErrorProcessing(code)) return;
    if (std::string text = ClanRules::GetClanErrorText(code); !text.empty()) FrontUiManager::ShowToast(text);
    // Other errors redraw from what is already known here. A level error means that the local
    // level may be out of date, so the clan is fetched first and drawn when it arrives.
    if (code != ResultCode::ClanLevelError) return Refresh();
    MyPlayer()->RefreshPlayerClan(Bound(this,
                                        [this](bool isKnown) {
                                            // The reply comes later, and the player may have no
                                            // clan by then, so both are tested before drawing.
                                            if (isKnown && MyPlayer()->PlayerClan) Refresh();
                                        }),
                                  false, true);
}

// ---- a level of the table ----

void LobbyClanWithClanShowTypeLevelObj::Set(const ClanInfo::LevelData& data) {
    auto number = [](int32_t value) { return FormatArgument(value).ToString("n0"); };
    levelLabel->SetText(FormatText("Lv.{0}", data.Level));
    effectLabel->SetText(
        LanguageManager::GetText(LanguageKey::ClanWeekExpUp, number(data.MaxWeekExp)) + "\n" +
        LanguageManager::GetText(LanguageKey::ClanMemberCountUp, number(data.MaxMemberCount)));
    // Level 1 hides the frame and missionLabel with it; the text below is still written but stays
    // out of sight.
    missionObj->SetActive(data.Level > 1);
    // Passing false leaves progress out, so a row states the demands alone, whatever the clan has
    // so far.
    missionLabel->SetText(GetLevelUpConditionText(data, false));
}

}  // namespace vyr
