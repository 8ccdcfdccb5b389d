/*
 * Claims quest rewards in batches, one request after another, and gathers what they bring for a
 * single reward display. TakeQuestRewards fills a shared Taking, TakeNext sends a batch and is
 * called again from the answer, and Finish ends the run when no ids are left or a request is
 * refused. The callbacks hold the shared_ptr, which keeps this state alive between requests.
 */
#include "lobby/quest/QuestRewards.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "client/rules/ClanRules.h"
#include "data/records/QuestInstance.h"
#include "net/packets/QuestPackets.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {

namespace {

constexpr size_t MostAtOnce = 20;

struct Taking {
    std::vector<uint64_t> Left;
    bool IsClanQuest = false;
    uint32_t EventId = 0;
    Gains Gained;
    std::function<void()> End, Closed;

    // Points of the season pass come by a message of their own.
    void AddPassPoints() {
        // Read and set to 0 in one step, so that a later run does not show the same points again.
        int32_t points = std::exchange(MyPlayer()->AddedPassPoint, 0);
        if (points < 1) return;
        RewardGoodFixed good{GoodType::PlayerValue, static_cast<int32_t>(PlayerValueType::AddPassPoint), 0,
                             points};
        Gained.Goods.push_back({good, false});
    }
    void Finish() {
        // Must come before the display, which is given Gained as it stands then.
        AddPassPoints();
        if (End) End();
        FrontUiManager::ShowCommonReward(Gained, Closed);
    }
};

void TakeNext(const std::shared_ptr<Taking>& taking) {
    std::vector<uint64_t>& left = taking->Left;
    if (left.empty()) return taking->Finish();
    // 45 quests go out as 20, 20 and 5. The first id travels in QuestId, so ExtraQuestIds holds at
    // most 19.
    size_t count = std::min(left.size(), MostAtOnce);
    RequestQuestReward order;
    order.EventId = taking->EventId;
    order.IsClanQuest = taking->IsClanQuest;
    order.QuestId = left.front();
    for (size_t i = 1; i < count; i++) order.ExtraQuestIds.push_back(left[i]);
    left.erase(left.begin(), left.begin() + static_cast<std::ptrdiff_t>(count));
    Ask(
        order,
        [taking](const ResponseQuestReward&, const Gains& gains) {
            taking->Gained.AddGoods(gains.Goods);
            TakeNext(taking);
        },
        [taking](ResultCode code) {
            // For these clan errors ShowRefusal is passed over and the run ends at once; otherwise
            // Finish waits for its callback. Either way the ids still in Left are not asked for.
            if (taking->IsClanQuest && ClanRules::IsForceClanErrorProcessing(code)) return taking->Finish();
            ShowRefusal(code, [taking] { taking->Finish(); });
        });
}

}  // namespace

void TakeQuestRewards(const std::vector<std::shared_ptr<QuestInstance>>& quests, std::function<void()> end,
                      uint32_t eventId, std::function<void()> closed) {
    auto taking = std::make_shared<Taking>();
    taking->EventId = eventId;
    taking->End = std::move(end);
    taking->Closed = std::move(closed);
    for (const auto& quest : quests) {
        if (!quest->CanTakeReward()) continue;
        // One flag serves the whole run and the last takeable quest sets it, so a list should not
        // mix clan quests with others.
        taking->IsClanQuest = quest->IsClanQuest();
        taking->Left.push_back(quest->Id);
    }
    // With nothing to take, neither end nor closed runs.
    if (!taking->Left.empty()) TakeNext(taking);
}

}  // namespace vyr
