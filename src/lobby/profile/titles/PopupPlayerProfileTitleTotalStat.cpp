/*
 * Lists ten stats, each with the sum that the player's opened titles add to it. The sums are
 * worked out anew from the title table and the quest list whenever ShowDetail runs, so nothing is
 * stored.
 */
#include "lobby/profile/titles/PopupPlayerProfileTitleTotalStat.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/QuestInstance.h"
#include "data/tables/PlayerTitleStatInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/profile/titles/PlayerTitleSlot.h"

COMPONENT(vyr::PopupPlayerProfileTitleTotalStat)
COMPONENT(vyr::PopupPlayerProfileTitleTotalStatObj)

namespace vyr {

static float SumOfTitles(StatType type) {
    float sum = 0;
    for (const auto& [classId, info] : InfoManager::PlayerTitleStatInfos()) {
        const auto* quest = MyPlayer()->TitleQuestList.Find(classId);
        // EndReward is the state that counts: a quest in Finish, whose title still waits to be
        // opened, adds nothing.
        if (info->StatType == type && quest && (*quest)->State == QuestState::EndReward) sum += info->StatAdd;
    }
    return sum;
}

void PopupPlayerProfileTitleTotalStat::ShowDetail() {
    using enum StatType;
    // The order here is the order of the rows.
    constexpr std::array stats = {Power, Block, Serve, Receive, Toss, Jump, Int, Agi, Luck, Mental};
    _rows.Show(*statPattern, int(stats.size()), [&](int i, PopupPlayerProfileTitleTotalStatObj& row) {
        StatType type = stats[size_t(i)];
        row.imgSprite->SetName("stat_icon_" + EnumName(type));
        row.nameLabel->SetText(GameTexts::GetStatName(type));
        // The sum is made in table units and converted once: Luck titles of 150 and 100 give 250,
        // shown as +2.5.
        row.plusLabel->SetText("+" + TitleBonusText(type, SumOfTitles(type)));
    });
}

}  // namespace vyr
