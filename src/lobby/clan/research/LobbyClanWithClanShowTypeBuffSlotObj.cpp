/*
 * Draws one slot as taken, locked or empty and passes a click on with its id. Set stores the kind
 * and the place, and Refresh looks up the slot's present state. It runs again when the countdown
 * ends, so a bonus that runs out clears its slot without outside help.
 */
#include "lobby/clan/research/LobbyClanWithClanShowTypeBuffSlotObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/ClanRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "lobby/clan/research/ClanBuffFacts.h"
#include "ui/pieces/Countdown.h"

COMPONENT(vyr::LobbyClanWithClanShowTypeBuffSlotObj)

namespace vyr {

void LobbyClanWithClanShowTypeBuffSlotObj::Set(ClanBuffKind kind, const ClanInfo::BuffSlot& place,
                                               Action clicked) {
    _kind = kind;
    _place = place;
    _clicked = std::move(clicked);
    Refresh();
}

void LobbyClanWithClanShowTypeBuffSlotObj::Refresh() {
    auto slot = _kind.FindSlot(_place.SlotId);
    bool isTaken = slot && slot->GetActivateBuffClassId(InfoManager::Now()) != 0;
    // Taken outranks locked: a bonus that still works is shown even if the management level is
    // below what the place needs. Just one of the three objects is on at a time.
    bool isLocked =
        !isTaken && MyPlayer()->GetClanBuffManagementLevel(_kind.IsMine) < _place.NeedBuffManageLevel;
    buffButton->SetActive(isTaken);
    lockObj->SetActive(isLocked);
    emptyObj->SetActive(!isTaken && !isLocked);
    lockLabel->SetText(
        LanguageManager::GetText(LanguageKey::ClanBuffSlotNeedLevel, _place.NeedBuffManageLevel));
    if (isTaken) ShowBuff(*slot);
}

void LobbyClanWithClanShowTypeBuffSlotObj::ShowBuff(const ClanBuffSlotInstance& slot) {
    ClanBuffFacts::ShowIcon(*imgTexture, slot.BuffClassId);
    SetBuffLevel();
    // The slot can name a bonus whose record isn't there yet. The level then reads Lv.0 until the
    // fetch answers and SetBuffLevel writes it again.
    if (!_kind.Find(slot.BuffClassId)) {
        MyPlayer()->RefreshClanBuffGetMine(
            _kind.Type(), Bound(this, &LobbyClanWithClanShowTypeBuffSlotObj::SetBuffLevel),
            Bound(this, &LobbyClanWithClanShowTypeBuffSlotObj::ErrorGetBuff), false);
    }
    // The tag changes colour with less than 24 hours left: at 23:59 it is coral, at exactly one
    // day it isn't yet.
    bool isLastDay = slot.ExpireDate - InfoManager::Now() < TimeSpan(1, 0, 0, 0);
    remainTimeSprite->SetName(isLastDay ? "kit/tag:coral" : "kit/tag");
    remainTime->Start(slot.ExpireDate, [this] { Refresh(); });
}

void LobbyClanWithClanShowTypeBuffSlotObj::SetBuffLevel() {
    // The slot is looked up again because this also runs as the answer to a fetch, by when the
    // slot may have changed or gone.
    auto slot = _kind.FindSlot(_place.SlotId);
    levelLabel->SetText(FormatText("Lv.{0}", slot ? _kind.LevelOf(slot->BuffClassId) : 0));
}

void LobbyClanWithClanShowTypeBuffSlotObj::ErrorGetBuff(ResultCode code) {
    ClanRules::IsForceClanErrorProcessing(code);
}

}  // namespace vyr
