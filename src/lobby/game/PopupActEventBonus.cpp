/*
 * Shows what each player of an event category adds at each rank, and marks the rank the user's own
 * one has reached. SetDetail gathers the bonuses and fills one row for each; a row sets its icon,
 * name and deck mark, then hands its rank cells their percents. Rows and cells may be filled again
 * with other data, so each Set writes the off state as well as the on state.
 */
#include "lobby/game/PopupActEventBonus.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::PopupActEventBonus)
COMPONENT(vyr::PopupActEventBonusObj)
COMPONENT(vyr::PopupActEventBonusObjRank)

namespace vyr {

void PopupActEventBonus::SetDetail(const Values& values) {
    std::vector<const ActEventInfo::UnitBonus*> bonuses;
    for (const auto& [id, bonus] : values.category->UnitBonuses) {
        const UnitInfo* unit = InfoManager::UnitInfos().Find(id);
        // A bonus is left out if its unit has no info or is not shown in the book.
        if (unit && unit->IsShowBook()) bonuses.push_back(&bonus);
    }
    _objList.Show(*_objPref, int(bonuses.size()), [&](int i, PopupActEventBonusObj& row) {
        row.Set(*bonuses[size_t(i)], values.deck.get());
    });
    // Stopped first, so that a scroll still under way cannot move the list after the reset.
    scrollView->Stop();
    scrollView->ResetPosition();
}

void PopupActEventBonusObj::Set(const ActEventInfo::UnitBonus& bonus, const DeckInstance* deck) {
    constexpr float IconScale = 0.4f;
    // The exchange returns the old flag, so this setup runs at the first fill of a row and is
    // skipped when the row is used again.
    if (!std::exchange(_hasIcon, true)) {
        unitIcon->Init(20, IconScale, false);
        unitIcon->SetShowPieceProgressObj(false);
        unitIcon->healthProgressObj->Off();
        unitIcon->nameLabel->Off();
        unitIcon->SetTouchable(false);
    }
    std::shared_ptr<const UnitInstance> own = MyPlayer()->GetUnitByClassId(bonus.UnitClassId);
    bool isOwned = own && own->IsBorned();
    isOwned ? unitIcon->Set(own) : unitIcon->Set(InfoManager::UnitInfos().At(bonus.UnitClassId), 0, 1, 1);
    unitIcon->SetHave(isOwned);
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::UnitName, bonus.UnitClassId));
    // isOwned comes first because own may be null. Without a deck the mark stays off.
    deckLabel->SetActive(isOwned && deck && deck->UnitIds.Contains(own->Id()));
    for (int i = 0; i < ranks.Count(); i++) {
        // Cells past the end of the percents are hidden: with 4 percents, cells 4 and 5 go off.
        // Indexes start at 0 and ranks at 1, so cell 2 stands for rank 3.
        ranks[i].SetActive(i < bonus.BonusPercents.Count());
        if (i < bonus.BonusPercents.Count())
            ranks[i].Set(i + 1, bonus.BonusPercents[i], isOwned && own->Rank() == i + 1);
    }
}

void PopupActEventBonusObjRank::Set(int rank, int32_t plus, bool isOn) {
    constexpr Color dark = Color::Hex(0x4C4C4C);
    bgSprite->SetActive(isOn);
    for (int i = 0; i < rankSprites.Count(); i++)
        rankSprites[i].SetName(i < rank ? "kit/star" : "kit/star:off");
    plusLabel->SetText(FormatText("+{0}%", plus));
    plusLabel->SetColor(isOn ? Color{1, 1, 1} : dark);
}

}  // namespace vyr
