/*
 * Shows one place for a box and keeps its look in step with the player's data. Set binds the place
 * to its slot and calls Refresh, which clears the old look and then goes to ShowLock, to ShowBox,
 * or leaves the place empty. ShowBox chooses between waiting, opening and ready, and a running
 * countdown leads to ShowReady by itself. Init must come before a tap can be answered, and Set
 * before Box or Refresh, since both read TimeBoxSlot.
 */
#include "lobby/realtimepvp/LobbyRealtimePvpMainTimeBoxObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GachaInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/TimeBoxInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/effect/CommonEffect.h"
#include "ui/pieces/Countdown.h"

COMPONENT(vyr::LobbyRealtimePvpMainTimeBoxObj)

namespace vyr {

void LobbyRealtimePvpMainTimeBoxObj::Init(std::function<void(LobbyRealtimePvpMainTimeBoxObj&)> clickAction) {
    // Init runs again at each refresh of the row, so the touch is joined only while no action is
    // set. The handler reads the member, and a later action therefore replaces the earlier one.
    if (!_clickAction) _touches->Clicked.Add([this](TouchBox&) { _clickAction(*this); });
    _clickAction = std::move(clickAction);
    // Hours go on beyond a day.
    remainTime->Write = [](TimeSpan left) {
        // 90061 seconds are written as 25:01:01.
        auto seconds = int64_t(left.TotalSeconds());
        return FormatText("{0:00}:{1:00}:{2:00}", seconds / 3600, seconds % 3600 / 60, seconds % 60);
    };
}

void LobbyRealtimePvpMainTimeBoxObj::Set(const RealPvpInfo::TimeBoxSlot& slot) {
    // Only the address is kept, so the slot must outlive this object.
    TimeBoxSlot = &slot;
    Refresh();
}

std::shared_ptr<TimeBoxSlotInstance> LobbyRealtimePvpMainTimeBoxObj::Box() const {
    const auto* box = MyPlayer()->TimeBoxSlotList.Find(TimeBoxSlot->SlotId);
    // A slot that is missing from the player's list and one that is not opened both count as
    // closed.
    return box && (*box)->IsOpenedSlot() ? *box : nullptr;
}

void LobbyRealtimePvpMainTimeBoxObj::Refresh() {
    std::shared_ptr<TimeBoxSlotInstance> box = Box();
    // A new one comes with a show of its own.
    const auto& arriving = MyPlayer()->NewTimeBoxSlot;
    // While NewTimeBoxSlot names this place, its box is treated as absent and the place looks
    // empty.
    bool isArriving = box && arriving && arriving->BoxClassId != 0 && arriving->SlotId == box->SlotId;
    bool hasBox = box && box->BoxClassId != 0 && !isArriving;
    lockObj->SetActive(!box);
    boxSprite->SetActive(hasBox);
    // The object is used again for other slots and states, so all that a box may have turned on
    // goes off first. A countdown left running could call ShowReady on a place that has changed.
    readySprite->Off();
    remainTimeObj->Off();
    remainTime->Stop();
    ShowEffect(0);
    bgSprite->SetName(box ? "timebox_empty" : "kit/row:off");
    if (!box) return ShowLock();
    if (hasBox) ShowBox();
}

void LobbyRealtimePvpMainTimeBoxObj::ShowLock() {
    bool isForRuby = TimeBoxSlot->OpenType == RealPvpInfo::SlotOpenType::ByRuby;
    priceObj->SetActive(isForRuby);
    // OpenValue is a price in rubies or a tier index, depending on OpenType. Both labels are
    // written, but only the fitting one is shown.
    priceLabel->SetText(FormatText("{0:n0}", TimeBoxSlot->OpenValue));
    lockLabel->SetActive(!isForRuby);
    lockLabel->SetText(LanguageManager::GetTypeText(LanguageType::RealPvpTierName2, TimeBoxSlot->OpenValue) +
                       "\n" + LanguageManager::GetText(LanguageKey::TimeBoxOpenTypeTier));
}

void LobbyRealtimePvpMainTimeBoxObj::ShowBox() {
    constexpr int32_t finger = 90001, opening = 90269;
    // Called only when Refresh has found a box, so Box() is not null here. The player's list keeps
    // the instance alive after this temporary pointer is gone.
    const TimeBoxSlotInstance& box = *Box();
    const TimeBoxInfo& info = *InfoManager::TimeBoxInfos().At(box.BoxClassId);
    boxSprite->SetName(FormatText("timebox_{0}_{1}", info.IconId, info.BgId));
    if (!box.IsStartedOpening()) {
        bgSprite->SetName("kit/row");
        return ShowEffect(finger);
    }
    // The time may have run out while nobody looked, so ready is shown without a countdown.
    if (box.GetLeftOpenSeconds(InfoManager::Now()) == 0) return ShowReady();
    bgSprite->SetName("kit/button:sky");
    remainTimeObj->On();
    // A box started at 10:00 with 180 OpenMinutes counts down to 13:00.
    remainTime->Start(box.OpenStartDate.AddMinutes(info.OpenMinutes),
                      [this] { ShowReady(); });
    ShowEffect(opening);
}

void LobbyRealtimePvpMainTimeBoxObj::ShowReady() {
    constexpr int32_t ready = 90271;
    remainTimeObj->Off();
    readySprite->On();
    bgSprite->SetName("kit/button:sun");
    ShowEffect(ready);
}

void LobbyRealtimePvpMainTimeBoxObj::ShowEffect(int32_t effectId) {
    // The same id leaves a running effect alone. Id 0 only removes what is there.
    if (_effectId == effectId) return;
    _effectId = effectId;
    if (_effect) _effect->GetObject()->Destroy();
    if (effectId == 0) return;
    _effect = CommonEffect::Make(boxSprite->GetObject(), effectId);
    _effect->SetQueueBeside(*boxSprite);
    _effect->Play();
}

}  // namespace vyr
