/*
 * Runs the row of box places: it sorts them, opens them, and shows new boxes flying in.
 * TimeBoxRefresh is the centre, as it sorts the slots, binds a row to each and then lets
 * OpenReached ask for a place the tier has earned. That request, or one from a tap, leads to
 * CoPlayBuyNewBoxSlot, which ends in TimeBoxRefresh again. The order list and the row objects
 * share their indexes after a refresh, and PlaceOf relies on this. Init must come first and only
 * once, because it appends the slots to the list.
 */
#include "lobby/realtimepvp/LobbyRealtimePvpMainTimeBoxes.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "core/common/FormatText.h"
#include "data/enums/ExceptionSfxType.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GachaInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/TimeBoxInfo.h"
#include "engine/Tween.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "lobby/realtimepvp/LobbyRealtimePvpMain.h"
#include "lobby/realtimepvp/LobbyRealtimePvpMainTimeBoxObj.h"
#include "lobby/realtimepvp/PopupTimeBox.h"
#include "net/packets/RealPvpPackets.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyRealtimePvpMainTimeBoxes)

namespace vyr {

static bool IsOpen(const RealPvpInfo::TimeBoxSlot& slot) {
    const auto* box = MyPlayer()->TimeBoxSlotList.Find(slot.SlotId);
    return box && (*box)->IsOpenedSlot();
}
// Only slots opened by tier can be reached; those for rubies give false at any tier.
static bool IsReached(const RealPvpInfo::TimeBoxSlot& slot) {
    return slot.OpenType == RealPvpInfo::SlotOpenType::OverTier &&
           MyPlayer()->RealPvP->SeasonIndex() >= slot.OpenValue;
}

void LobbyRealtimePvpMainTimeBoxes::Init(LobbyRealtimePvpMain* main, GetReward getReward) {
    _main = main;
    _getReward = std::move(getReward);
    for (const auto& [slotId, slot] : InfoManager::RealPvpInfo().TimeBoxSlots)
        _timeBoxOrderList.push_back(&slot);
}

// Those that are closed keep their order behind the open ones.
void LobbyRealtimePvpMainTimeBoxes::Sort() {
    // Open slots sort by their id, and closed ones share the key 255, so the stable sort leaves
    // them as they were. With 1 and 3 open, the order 1, 2, 3, 4 becomes 1, 3, 2, 4.
    std::ranges::stable_sort(_timeBoxOrderList, {}, [](const RealPvpInfo::TimeBoxSlot* slot) {
        constexpr int last = 255;
        return IsOpen(*slot) ? int(slot->SlotId) : last;
    });
}

void LobbyRealtimePvpMainTimeBoxes::TimeBoxRefresh() {
    Sort();
    _timeBoxObjList.Show(*timeBoxPattern, int(_timeBoxOrderList.size()),
                         [&](int i, LobbyRealtimePvpMainTimeBoxObj& obj) {
                             obj.Init([this](auto& clicked) { ClickTimeBoxObj(clicked); });
                             obj.Set(*_timeBoxOrderList[size_t(i)]);
                         });
    OpenReached();
}

// What the player's tier opens, opens by itself, one after the other.
void LobbyRealtimePvpMainTimeBoxes::OpenReached() {
    for (const RealPvpInfo::TimeBoxSlot* slot : _timeBoxOrderList) {
        // Only the first match is requested. Its show ends in TimeBoxRefresh, which comes back
        // here for the next, until no reached slot is still closed.
        if (IsReached(*slot) && !IsOpen(*slot)) return RequestRealPvpBuyNewBoxSlot(slot->SlotId);
    }
}

int LobbyRealtimePvpMainTimeBoxes::PlaceOf(uint8_t slotId) const {
    auto slot = std::ranges::find(_timeBoxOrderList, slotId, &RealPvpInfo::TimeBoxSlot::SlotId);
    // An unknown id gives the first place, so callers get no sign that it was missing.
    return slot == _timeBoxOrderList.end() ? 0 : int(slot - _timeBoxOrderList.begin());
}

// ---- a tap ----

void LobbyRealtimePvpMainTimeBoxes::ClickTimeBoxObj(LobbyRealtimePvpMainTimeBoxObj& obj) {
    std::shared_ptr<TimeBoxSlotInstance> box = obj.Box();
    if (!box) return ClickLocked(*obj.TimeBoxSlot);
    // An open place without a box has nothing to show, so the tap does nothing.
    if (box->BoxClassId == 0) return;
    PopupManager::Show<PopupTimeBox>(
        {.slot = box,
         .refresh = Bound(this, &LobbyRealtimePvpMainTimeBoxes::TimeBoxRefresh),
         .getReward = _getReward});
}

void LobbyRealtimePvpMainTimeBoxes::ClickLocked(const RealPvpInfo::TimeBoxSlot& slot) {
    // A tap can ask again for a place the tier has earned, if it is still closed.
    if (IsReached(slot)) return RequestRealPvpBuyNewBoxSlot(slot.SlotId);
    if (slot.OpenType != RealPvpInfo::SlotOpenType::ByRuby) return;
    if (MyPlayer()->Ruby() < slot.OpenValue) return FrontUiManager::ShowToast(LanguageKey::LackRuby);
    // The id is copied, as the popup calls this after ClickLocked has returned.
    auto buy = [this, slotId = slot.SlotId] { RequestRealPvpBuyNewBoxSlot(slotId); };
    FrontUiManager::ShowCommonPopup(
        "", LanguageManager::GetText(LanguageKey::UseRubyTimeBoxUnLock, slot.OpenValue), Bound(this, buy),
        nullptr);
}

void LobbyRealtimePvpMainTimeBoxes::RequestRealPvpBuyNewBoxSlot(uint8_t slotId) {
    // The namespace is needed, since the method of the same name hides the packet type here.
    vyr::RequestRealPvpBuyNewBoxSlot order;
    order.SlotId = slotId;
    Ask(this, order, [this, slotId] { StartRoutine(CoPlayBuyNewBoxSlot(slotId)); });
}

// It takes its place among the open ones; those between move on.
Routine LobbyRealtimePvpMainTimeBoxes::CoPlayBuyNewBoxSlot(uint8_t slotId) {
    constexpr int32_t openStart = 90270;
    ScreenLock lock;
    // Taken before Sort changes the order list. The row objects keep their old order until the
    // refresh at the end, so `from` stays right for them throughout.
    int from = PlaceOf(slotId);
    CommonEffect::Make(_timeBoxObjList[from].GetObject(), openStart)->Play();
    _timeBoxObjList[from].Refresh();
    Sort();
    int to = PlaceOf(slotId);
    // Opening can only move a slot forward. If it already stands in its place, there is no slide
    // and the row is refreshed at once.
    if (from > to) {
        co_await RealSeconds(0.5f);
        auto placeOf = [this](int i) { return _timeBoxObjList[i].GetObject()->LocalPosition().x; };
        std::vector<float> places;
        // All places are read before any tween starts. With to 1 and from 3 they are x1, x2 and
        // x3: row 3 goes to x1, row 1 to x2 and row 2 to x3.
        for (int i = to; i <= from; i++) places.push_back(placeOf(i));
        TweenX(_timeBoxObjList[from].GetObject(), places.front(), 0.25f).RealTime();
        for (int i = to; i < from; i++)
            TweenX(_timeBoxObjList[i].GetObject(), places[size_t(i - to + 1)], 0.25f).RealTime();
        co_await RealSeconds(0.25f);
    }
    // Binds the rows to the new order once the slide has ended. Earlier, the boxes would change
    // places under the moving rows.
    TimeBoxRefresh();
}

// ---- a new box ----

// It appears in the middle of the screen, and flies to its place in a bow.
Routine LobbyRealtimePvpMainTimeBoxes::CoShowNewBox(uint8_t slotId) {
    ScreenLock lock;
    co_await Until([this] { return _main->HasEntered(); });
    // Needs rows from an earlier TimeBoxRefresh, as both the index and the target position come
    // from them.
    LobbyRealtimePvpMainTimeBoxObj& place = _timeBoxObjList[PlaceOf(slotId)];
    std::shared_ptr<TimeBoxSlotInstance> box = place.Box();
    const TimeBoxInfo* info = box ? InfoManager::TimeBoxInfos().Find(box->BoxClassId) : nullptr;
    // Without an open place or a known box there is nothing to fly, so the row is only brought up
    // to date.
    if (!info) co_return TimeBoxRefresh();
    newBoxSprite->SetName(FormatText("timebox_{0}_{1}", info->IconId, info->BgId));
    newBoxObj->On();
    Object& flying = *newBoxSprite->GetObject();
    Tween::CancelAll(&flying);
    // Read after the old tweens are cancelled, and set again after the flight, so that the next
    // box starts from the same spot.
    glm::vec3 start = flying.LocalPosition();
    flying.SetLocalScale({0, 0, 1});
    SoundManager::PlaySfxSound(ExceptionSfxType::UiRewardCollect02);
    TweenScale(&flying, {2, 2, 1}, 0.25f).Ease(EaseType::easeOutBack).RealTime();
    co_await RealSeconds(1);

    SoundManager::PlaySfxSound(ExceptionSfxType::UiBagSwish01);
    // The place belongs to another parent, so its position is brought into the space in which the
    // sprite moves.
    glm::vec3 end = flying.Parent()->ToLocal(place.GetObject()->Position());
    // The bow's control point lies halfway across and 420 above the start. The path bends towards
    // it without touching it.
    glm::vec3 bow((start.x + end.x) / 2, start.y + 420, 0);
    TweenScale(&flying, {1, 1, 1}, 0.8f).Ease(EaseType::easeInExpo).RealTime();
    TweenValue(&flying, 0, 1, 0.8f, [object = Ref<Object>(&flying), start, bow, end](float part) {
        // Mixing the two mixes gives a quadratic curve. At part 0.5 it is a quarter start, half
        // bow and a quarter end. The object is checked because it may be gone before the tween
        // ends.
        if (object) object->SetLocalPosition(glm::mix(glm::mix(start, bow, part), glm::mix(bow, end, part), part));
    }).Ease(EaseType::easeInQuart).RealTime();
    co_await RealSeconds(0.8f);
    flying.SetLocalPosition(start);
    newBoxObj->Off();
    TimeBoxRefresh();
    constexpr int32_t landings[] = {90283, 90284, 90285, 90282};
    // BgId 1 to 4 picks the landing effect, and other values fall to the nearest end: 0 gives
    // 90283, and 7 gives 90282 like 4.
    CommonEffect::Make(place.GetObject(), landings[std::clamp(info->BgId, 1, 4) - 1])->Play();
    co_await RealSeconds(0.5f);
}

}  // namespace vyr
