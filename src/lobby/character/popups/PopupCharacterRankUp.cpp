/*
 * Shows a player before and after one more rank, side by side. InitDetail puts the fixed stat
 * names and two icons in place once, and ShowGrowth, which the base calls from its SetDetail,
 * fills in the numbers. The values after the rise are worked out here on a changed copy of the
 * unit, so nothing is asked of the server for them. NextCard hands the right-hand icon to the
 * base, which lights the new star on it.
 */
#include "lobby/character/popups/PopupCharacterRankUp.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/UnitStats.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::PopupCharacterRankUp)
COMPONENT(vyr::PopupCharacterRankUpStat)

namespace vyr {

void PopupCharacterRankUp::InitDetail() {
    // The base has to run too: it listens for changes of the purse, which keep the button's look
    // up to date.
    RankUpPopup::InitDetail();
    overall->SetName(LanguageManager::GetText(LanguageKey::Overall));
    // Row i belongs to StatTypes[i]. ShowGrowth fills the values by the same index, so both loops
    // must keep to that order.
    for (int i = 0; i < stats.Count(); i++)
        stats[i].SetName(GameTexts::GetStatName(UnitInfo::StatTypes[size_t(i)]));
    // The pairs hold the addresses of the members, so that the new icons are stored in them and
    // not in copies.
    for (auto [icon, place] :
         {std::pair(&_originIcon, originIconObj.Get()), {&_updateIcon, updateIconObj.Get()}}) {
        *icon = MakeIcon<CommonUnitIcon>(place, 10, 0.9f, false);
        (*icon)->SetShowPieceProgressObj(false);
        (*icon)->nameLabel->Off();
    }
}

CharacterCard& PopupCharacterRankUp::NextCard() const { return *_updateIcon; }

void PopupCharacterRankUp::ShowGrowth(const Grower& who) {
    const UnitInstance& unit = *who.Unit;
    const auto& titles = MyPlayer()->TitleStatAdds;
    _originIcon->Set(who.Unit);
    // This card is filled from single values and not from a unit, so its shirt has to be given by
    // hand.
    _updateIcon->Shirt = TeamColors::ShirtOf(unit);
    _updateIcon->Set(unit.Info, unit.TotalExp, unit.Rank() + 1, unit.Tier());
    // A copy takes the new rank; the unit itself, which others may share, stays as it is. At rank
    // 3 the copy has rank 4, with the same experience, and each difference below comes from the
    // rank alone.
    UnitInstance next = unit;
    next.SetRank(uint8_t(unit.Rank() + 1));
    overall->SetValue(unit.GetOverall(), next.GetOverall());
    for (int i = 0; i < stats.Count(); i++) {
        StatType type = UnitInfo::StatTypes[size_t(i)];
        stats[i].SetValue(UnitStats::GetUnitStat(unit, type, titles),
                          UnitStats::GetUnitStat(next, type, titles));
    }
    // Index 0 is before and 1 is after, as in the two label arrays.
    const UnitInstance* both[] = {&unit, &next};
    for (int i = 0; i < 2; i++) {
        atkLabels[i].SetText(FormatText("{0} {1:n0}", LanguageManager::GetText(LanguageKey::StatAttack),
                                        UnitStats::GetAtk(*both[i], titles)));
        defLabels[i].SetText(FormatText("{0} {1:n0}", LanguageManager::GetText(LanguageKey::StatDefence),
                                        UnitStats::GetDef(*both[i], titles)));
    }
}

// ---- a row ----

void PopupCharacterRankUpStat::SetName(const std::string& name) { nameLabel->SetText(name); }

void PopupCharacterRankUpStat::SetValue(int32_t originValue, int32_t updateValue) {
    originValueLabel->SetText(FormatText("{0:n0}", originValue));
    updateValueLabel->SetText(FormatText("{0:n0}", updateValue));
    // The plus sign is part of the pattern, so the new value is expected not to be lower: 1200 and
    // 1260 give "(+60)".
    plusValueLabel->SetText(FormatText("(+{0:n0})", updateValue - originValue));
    // The new texts may be wider or narrower than the old, so the row is arranged again once all
    // three are set.
    LayOutAgain(*GetObject());
}

}  // namespace vyr
