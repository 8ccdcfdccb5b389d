// One draw of a schedule: what it costs now, and the way from the tap to its show.
//
//   GachaDraw draw{schedule, GachaBuyType::Tenth};
//   if (!draw.Check()) return;                                 // the player has been told why
//   PopupManager::Show<PopupGachaConfirm>({.draw = draw, .confirmed = …});
//   draw.Send(*GachaShowManager::GetInstance(rootObj));        // the answer plays there
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "data/enums/GameEnums.h"
#include "data/records/RecordNames.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class GachaInfo;
class GachaShowManager;

struct GachaDraw {
    std::shared_ptr<GachaScheduleInstance> Schedule;
    GachaBuyType BuyType{};

    const GachaInfo& Info() const;
    bool UsesTicket() const;
    RewardGoodFixed Price() const;  // tickets, where they pay
    // Whether it can be asked for. If not, the player is told why, or led to where its money is sold: by
    // `supply`, or through the lobby.
    bool Check(std::function<void()> supply = {}) const;
    // `answered` runs when the player has the goods, and the show has begun.
    void Send(GachaShowManager& show, std::function<void()> answered = {}) const;

    int32_t PickUpIndex() const { return PickUpIndexOf(*Schedule); }  // of the goods in favour now; -1: none
    static int32_t PickUpIndexOf(const GachaScheduleInstance& schedule);
    // What the player has drawn there so far; null before the first draw.
    static const PlayerGachaInstance* FindOwn(uint32_t scheduleId);
    // Of the last answer, in the order of the draw. They stay until they are cleared.
    static std::vector<RewardGoodFixed> DrawnGoods();
};

}  // namespace vyr
